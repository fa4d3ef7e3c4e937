import type { HostResult } from './host-result.ts';
import type { Kinds, Unsubscribe } from './operation.ts';

export type LogLevel = 'info' | 'warn' | 'error';

export type LogSource =
  'app' | 'compiler' | 'simulation' | 'project' | 'codegen' | 'mcp' | 'plugin' | 'ui';

/** Values for the placeholders of a message key. */
export type MessageParams = Readonly<Record<string, string | number>>;

/** A plain text, or a key of the dictionaries that the page translates. */
export interface LogMessage {
  readonly message?: string;
  readonly messageKey?: string;
  readonly messageParams?: MessageParams;
}

/** What a host service tells the user. */
export interface LogEntry extends LogMessage {
  readonly level: LogLevel;
  readonly source: LogSource;
  readonly timestamp: number;
}

export interface PageLogEntry {
  readonly level: LogLevel;
  readonly source: LogSource;
  readonly message: string;
  readonly stack?: string;
}

export interface LogOperations {
  onLogEntry(listener: (entry: LogEntry) => void): Unsubscribe;
  appLogWrite(entry: PageLogEntry): Promise<HostResult>;
  appLogGetDir(): Promise<HostResult<{ dir: string; hadCrash: boolean }>>;
  appLogOpenDir(): Promise<HostResult<{ dir: string }>>;
  appLogExport(): Promise<HostResult<{ filePath: string }>>;
}

export const logOperations: Kinds<LogOperations> = {
  onLogEntry: 'subscription',
  appLogWrite: 'request',
  appLogGetDir: 'request',
  appLogOpenDir: 'request',
  appLogExport: 'request',
};
