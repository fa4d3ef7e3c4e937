import { nowIso } from '../../base/clock.ts';
import type { LogLevel, LogMessage, LogSource } from '../../bridge/log-operations.ts';

/** What the log file holds of one event, besides the time of writing. */
export interface AppLogEntry extends LogMessage {
  readonly level: LogLevel;
  readonly source: LogSource;
  readonly timestamp?: number;
  readonly stack?: string;
  /** Who wrote it: the host or the page. */
  readonly proc: 'main' | 'renderer';
}

export function logLine(entry: AppLogEntry): string {
  return JSON.stringify({ ts: nowIso(), ...entry }).replace(secrets, '***');
}

// The user sends these files to others. Errors may quote a request with the assistant's
// access token, which is 64 hex digits long.
const secrets = /(?<=\bBearer )[\w.~+/=-]+|\b[0-9a-f]{64}\b/gi;
