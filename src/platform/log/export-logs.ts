import { once } from 'node:events';
import { createReadStream, createWriteStream, type ReadStream } from 'node:fs';
import { rm } from 'node:fs/promises';
import { basename, join } from 'node:path';
import { pipeline } from 'node:stream/promises';
import { ZipFile } from 'yazl';
import { nowIso } from '../../base/clock.ts';
import type { HostResult } from '../../bridge/host-result.ts';
import type { Dialogs } from '../dialogs/dialogs.ts';
import { errorText } from '../../base/error-text.ts';
import { listLogFiles } from './log-file-store.ts';

/** Packs every log file into one archive, where the user wants it. */
export async function exportLogs(
  logDir: string,
  desktop: string,
  dialogs: Dialogs,
): Promise<HostResult<{ filePath: string }>> {
  try {
    const files = listLogFiles(logDir);
    if (files.length === 0) return { success: false, error: 'no logs' };

    const filePath = await dialogs.saveFile({
      defaultPath: join(desktop, `tarnwick-logs-${nowIso().slice(0, 10)}.zip`),
      filters: [{ name: 'ZIP', extensions: ['zip'] }],
    });
    if (!filePath) return { success: false, error: 'canceled' };

    await writeArchive(files, filePath);
    return { success: true, filePath };
  } catch (error) {
    return { success: false, error: errorText(error) };
  }
}

async function writeArchive(files: readonly string[], target: string): Promise<void> {
  const archive = new ZipFile();
  const output = archive.outputStream;
  archive.on('error', (error) => output.destroy(error));
  let reading: ReadStream | undefined;
  for (const file of files) {
    // Read to its end, wherever that is by then: the log goes on while it is packed.
    archive.addReadStreamLazy(basename(file), { compressionLevel: 9 }, (take) => {
      reading = createReadStream(file);
      take(null, reading);
    });
  }
  archive.end();
  try {
    await pipeline(output, createWriteStream(target));
  } catch (error) {
    // Windows deletes no log that is still open.
    reading?.destroy();
    if (reading?.closed === false) await once(reading, 'close');
    await rm(target, { force: true });
    throw error;
  }
}
