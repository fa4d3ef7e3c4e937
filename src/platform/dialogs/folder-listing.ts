import { mkdir, readdir, stat } from 'node:fs/promises';
import { dirname, join, resolve, sep } from 'node:path';
import type { HostResult } from '../../bridge/host-result.ts';
import type { FolderEntry, FolderListing } from '../../bridge/window-operations.ts';
import { orFailure } from '../files/or-failure.ts';
import { assertUsablePath } from '../files/windows-names.ts';

/** What a file dialog shows of a folder: folders first, nothing hidden. */
export function listFolder(path: string): Promise<HostResult<FolderListing>> {
  return orFailure(async () => {
    // To Windows, "D:" alone is the folder that this process is in on that drive.
    const folder = resolve(`${path}${sep}`);
    const names = (await readdir(folder)).filter((name) => !hiddenNames.test(name));
    const entries = await Promise.all(names.map((name) => readEntry(folder, name)));
    return {
      success: true,
      path: folder,
      ...(dirname(folder) !== folder && { parent: dirname(folder) }),
      entries: entries.filter((entry) => entry !== undefined).sort(foldersFirst),
    };
  });
}

// Node can't tell which files Windows marks as hidden. These are the ones that people meet.
const hiddenNames = /^(\..*|desktop\.ini|thumbs\.db|\$recycle\.bin|system volume information)$/i;

/** One entry of a folder. Nothing for what can't be opened anyway, such as a broken link. */
async function readEntry(folder: string, name: string): Promise<FolderEntry | undefined> {
  const path = join(folder, name);
  const found = await stat(path).catch(() => undefined);
  return (
    found && {
      name,
      path,
      isFolder: found.isDirectory(),
      size: found.size,
      modifiedAt: Math.round(found.mtimeMs),
    }
  );
}

const { compare } = new Intl.Collator(undefined, { numeric: true, sensitivity: 'base' });

const foldersFirst = (a: FolderEntry, b: FolderEntry): number =>
  Number(b.isFolder) - Number(a.isFolder) || compare(a.name, b.name);

export function createFolder(parent: string, name: string): Promise<HostResult<{ path: string }>> {
  return orFailure(async () => {
    if (!folderName.test(name)) throw new Error(`not a folder name: ${name}`);
    assertUsablePath(name);
    const path = join(parent, name);
    await mkdir(path);
    return { success: true, path };
  });
}

// Without a leading dot: the new folder would be hidden at once.
const folderName = /^(?!\.)[^/\\:]+$/;
