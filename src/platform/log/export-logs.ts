/*
 * Collects the log files, asks for a target and writes the archive there, with each way out
 * reported as a result.
 */
import { basename, join } from 'node:path';
import { nowIso } from '../../base/clock.ts';
import { canceled, type HostResult } from '../../bridge/host-result.ts';
import type { Dialogs } from '../dialogs/dialogs.ts';
import { orFailure } from '../files/or-failure.ts';
import { writeArchive } from '../files/write-archive.ts';
import { listLogFiles } from './log-file-store.ts';

/** Packs every log file into one archive, where the user wants it. */
export function exportLogs(
  logDir: string,
  desktop: string,
  dialogs: Dialogs,
): Promise<HostResult<{ filePath: string }>> {
  return orFailure(async () => {
    const files = listLogFiles(logDir);
    // Checked before the dialog, so nobody chooses a place for an archive that would be empty.
    if (files.length === 0) return { success: false, error: 'no logs' };

    const filePath = await dialogs.saveFile({
      defaultPath: join(desktop, `tarnwick-logs-${nowIso().slice(0, 10)}.zip`),
      filters: [{ name: 'ZIP', extensions: ['zip'] }],
    });
    if (!filePath) return canceled;

    // Entries carry the bare file name, so the archive unpacks flat and does not reveal the
    // folders above.
    await writeArchive(
      filePath,
      files.map((path) => ({ name: basename(path), path })),
    );
    return { success: true, filePath };
  });
}
