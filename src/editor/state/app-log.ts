import type { LogLevel } from '../../bridge/log-operations.ts';
import { hostApi } from './host-api.ts';

/** Writes a line into the application's log file, which the user sees only on request. */
export function writeUiAppLog(message: string, level: LogLevel = 'info', stack?: string): void {
  hostApi()
    ?.appLogWrite({ level, source: 'ui', message, stack })
    .catch(() => {});
}
