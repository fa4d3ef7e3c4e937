import type { HostFailure, HostResult } from '../../bridge/host-result.ts';
import type { LogOperations } from '../../bridge/log-operations.ts';
import type { Handlers } from '../../bridge/operation.ts';
import type { Dialogs } from '../dialogs/dialogs.ts';
import type { Folders } from '../folders/folders.ts';
import type { System } from '../system/system.ts';
import type { AppLogService } from './app-log-service.ts';
import { errorText } from '../../base/error-text.ts';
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
    appLogOpenDir: () => openLogDir(appLog.getLogDir(), system),
    appLogExport: () => exportLogs(appLog.getLogDir(), folders.desktop, dialogs),
  };
}

type OpenLogDirAnswer = HostResult<{ dir: string }> | (HostFailure & { dir: string });

async function openLogDir(dir: string, system: System): Promise<OpenLogDirAnswer> {
  try {
    ensureLogDir(dir);
    return { ...(await system.openPath(dir)), dir };
  } catch (error) {
    return { success: false, error: errorText(error) };
  }
}
