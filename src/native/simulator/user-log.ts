/*
 * Binds a window and a log source once, so that services can log with just a level and a message.
 */
import type { LogLevel, LogMessage, LogSource } from '../../bridge/log-operations.ts';
import { type LogWindow, pushLog } from '../../platform/log/push-log.ts';

/** Tells the user what happens. */
export type UserLog = (level: LogLevel, message: LogMessage) => void;

export const userLog =
  (window: LogWindow, source: LogSource): UserLog =>
  (level, message) =>
    pushLog(window, level, source, message);
