import type { AppLogService } from '../log/app-log-service.ts';

type CrashLog = Pick<AppLogService, 'writeSync'>;

/** Writes down what nobody caught. The process goes on. */
export function installCrashHandlers(appLog: CrashLog): void {
  for (const kind of ['uncaughtException', 'unhandledRejection']) {
    process.on(kind, (error: unknown) => reportCrash(appLog, kind, error));
  }
  // Without a listener, each line for a terminal that was closed would be a crash, and the report
  // of that the next one.
  for (const output of [process.stdout, process.stderr]) output.on('error', () => {});
}

/** Writes the error at once, since the process may be about to end. */
export function reportCrash(appLog: CrashLog, kind: string, error: unknown): void {
  const text = error instanceof Error ? (error.stack ?? error.message) : String(error);
  const message = `${kind}: ${text}`;
  console.error(message);
  appLog.writeSync({ level: 'error', source: 'app', proc: 'main', message });
}
