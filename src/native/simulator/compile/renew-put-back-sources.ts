import { readdir, stat, utimes } from 'node:fs/promises';
import { join, posix } from 'node:path';
import { nowMs } from '../../../base/clock.ts';
import { listFiles } from '../../../codegen/service/files/list-files.ts';
import { findBelow } from '../../../platform/files/resolve-inside.ts';

/**
 * Only what is newer than its last result is compiled. A source that somebody puts back, as from a
 * backup, keeps its old date, and the program would go on with what stood there before.
 */
export async function renewPutBackSources(projectDir: string, executable: string): Promise<void> {
  const program = await stat(executable);
  const ownNames = await readdir(join(projectDir, 'simulator')).catch(() => []);
  const paths = [
    ...(await listFiles(projectDir, 'generated')),
    ...(await listFiles(projectDir, 'custom')),
    ...(await listFiles(projectDir, 'simulator/host')),
    ...ownNames.map((name) => posix.join('simulator', name)),
  ];
  for (const path of paths.filter((name) => /\.[ch]$/.test(name))) {
    const times = await stat(join(projectDir, path)).catch(() => undefined);
    // It came to its place after the program was made, but looks older.
    if (!times || times.ctimeMs < program.ctimeMs || times.mtimeMs > program.ctimeMs) continue;
    // A link may lead to a file of another project.
    const source = findBelow(projectDir, path);
    const now = new Date(nowMs());
    // A file of another user keeps its date.
    if (source) await utimes(source, now, now).catch(() => {});
  }
}
