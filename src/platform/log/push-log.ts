import { nowMs } from '../../base/clock.ts';
import type { LogEntry, LogLevel, LogMessage, LogSource } from '../../bridge/log-operations.ts';
import type { AppLogEntry } from './log-line.ts';

/** The page that shows the log. What is sent after its window has gone is dropped there. */
export interface LogWindow {
  send(event: 'onLogEntry', entry: LogEntry): void;
}

export interface AppLogWriter {
  write(entry: AppLogEntry): void;
}

let appLog: AppLogWriter = { write() {} };

/** The one way a host service reports to the user: in the log panel, and in the log file. */
export function pushLog(
  window: LogWindow | undefined,
  level: LogLevel,
  source: LogSource,
  message: LogMessage,
): void {
  const entry: LogEntry = { level, source, timestamp: nowMs(), ...message };
  appLog.write({ ...entry, proc: 'main' });
  window?.send('onLogEntry', entry);
}

/** Where `pushLog` writes, until the returned function is called. The host sets it at its start. */
export function replaceAppLog(next: AppLogWriter): () => void {
  const previous = appLog;
  appLog = next;
  return () => {
    appLog = previous;
  };
}
