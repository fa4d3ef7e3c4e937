import type { LogMessage } from '../../../bridge/log-operations.ts';

/** A project on its way to today's build files, and who hears what became of the older ones. */
export interface Migration {
  readonly projectDir: string;
  tell(message: LogMessage): void;
}
