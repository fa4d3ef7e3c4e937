import type { LogOperations } from '../../bridge/log-operations.ts';
import type { Handlers } from '../../bridge/operation.ts';
import type { Dialogs } from '../dialogs/dialogs.ts';
import { orFailure } from '../files/or-failure.ts';
import type { Folders } from '../folders/folders.ts';
import type { System } from '../system/system.ts';
import type { AppLogService } from './app-log-service.ts';
import { exportLogs } from './export-logs.ts';
import { ensureLogDir } from './log-file-store.ts';

export interface LogContext {
  readonly appLog: AppLogService;
  readonly folders: Pick<Folders, 'desktop'>;
  readonly dialogs: Dialogs;
  readonly system: System;
}

export function logHandlers({
  appLog,
  folders,
  dialogs,
  system,
}: LogContext): Handlers<LogOperations> {
  return {
    appLogWrite(entry) {
      appLog.write({ ...entry, proc: 'renderer' });
      return { success: true };
    },
    appLogGetDir: () => ({
      success: true,
      dir: appLog.getLogDir(),
      hadCrash: appLog.hadCrashOnLastRun(),
    }),
    appLogOpenDir: () =>
      orFailure(async () => {
        const dir = appLog.getLogDir();
        ensureLogDir(dir);
        return { ...(await system.openPath(dir)), dir };
      }),
    appLogExport: () => exportLogs(appLog.getLogDir(), folders.desktop, dialogs),
  };
}
