import { readdir, readFile } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';
import { fileNameOf } from '../base/file-name.ts';
import { projectFileExtension } from '../model/project/project-file-name.ts';
import { unusedFiles } from '../model/resources/unused-files.ts';
import { isPlainFile } from '../platform/files/is-plain-file.ts';
import { sameNameKey } from '../platform/files/same-file.ts';
import { parseProject } from './project-file.ts';

/**
 * Those of the resource files that no other project of the folder names, nor a recovery copy of one.
 * Versions of a project often lie side by side, and share their images and fonts.
 */
export async function unusedByOtherVersions(
  filePath: string,
  paths: readonly string[],
): Promise<readonly string[]> {
  const folder = dirname(filePath);
  const own = sameNameKey(basename(filePath));
  const others = (await readdir(folder)).filter((name) => {
    const key = sameNameKey(name);
    const isOwn = key === own || key.startsWith(`${own}.`);
    return isProjectOrCopy.test(name) && !isOwn && isPlainFile(join(folder, name));
  });
  let unused = paths;
  for (const name of others) unused = unusedIn(await readFile(join(folder, name), 'utf8'), unused);
  return unused;
}

const isProjectOrCopy = new RegExp(`\\${projectFileExtension}(\\..*autosave)?$`, 'i');

/** What stands in a damaged file may be mended one day. */
function unusedIn(text: string, paths: readonly string[]): readonly string[] {
  const parsed = parseProject(text);
  if (parsed.success) return unusedFiles(paths, parsed.data);
  return paths.filter((path) => !text.toLowerCase().includes(fileNameOf(path).toLowerCase()));
}
