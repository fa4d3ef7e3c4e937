/*
 * Connects the page's log requests to the host's log service, the file manager and the save
 * dialog. Writing and asking for the folder go straight to `appLog`; opening and exporting work on
 * the folder it names and run inside `orFailure`, so that an error there becomes a failure result.
 */
import { basename, join } from 'node:path';
import { nowIso } from '../../base/clock.ts';
import { canceled, type HostResult } from '../../bridge/host-result.ts';
import type { LogOperations } from '../../bridge/log-operations.ts';
import type { Handlers } from '../../bridge/operation.ts';
import type { Dialogs } from '../dialogs/dialogs.ts';
import { orFailure } from '../files/or-failure.ts';
import { writeArchive } from '../files/write-archive.ts';
import type { Folders } from '../folders/folders.ts';
import type { System } from '../system/system.ts';
import type { AppLogService } from './app-log-service.ts';
import { ensureLogDir, listLogFiles } from './log-file-store.ts';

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
      // `proc` comes last so that an entry cannot pass itself off as the host's. Success means
      // that the entry is queued: `write` returns before the file is touched and swallows later
      // errors.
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
        // The folder may not exist yet, for instance when it could not be made at the start.
        ensureLogDir(dir);
        // `dir` is added to a failure too, so the page can still tell the user where to look.
        return { ...(await system.openPath(dir)), dir };
      }),
    appLogExport: () => exportLogs(appLog.getLogDir(), folders.desktop, dialogs),
  };
}

/** Packs every log file into one archive, where the user wants it. */
function exportLogs(
  logDir: string,
  desktop: string,
  dialogs: Dialogs,
): Promise<HostResult<{ filePath: string }>> {
  return orFailure(async () => {
    const files = listLogFiles(logDir);
    if (files.length === 0) return { success: false, error: 'no logs' };

    // The date is the first ten characters of the ISO time, such as "2027-03-04". That is the UTC
    // date, while the log files are named by the local one.
    const filePath = await dialogs.saveFile({
      defaultPath: join(desktop, `tarnwick-logs-${nowIso().slice(0, 10)}.zip`),
      filters: [{ name: 'ZIP', extensions: ['zip'] }],
    });
    // A closed dialog gives no path, and nothing has been written by then.
    if (!filePath) return canceled;

    await writeArchive(
      filePath,
      files.map((path) => ({ name: basename(path), path })),
    );
    return { success: true, filePath };
  });
}
