import { readdir } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, relative, resolve } from 'node:path';
import { newId } from '../base/ids.ts';
import { isProjectFilePath } from '../model/project/project-file-name.ts';
import type { Folders } from '../platform/folders/folders.ts';

/** The examples that come with the application. */
export const examplesDir = ({ shipped }: Pick<Folders, 'shipped'>): string =>
  join(shipped, 'examples');

/** An example is unpacked into a folder of this name, right inside the temporary folder. */
export const exampleTempPrefix = 'kz54-example-';

export const newExampleTempDir = (): string => join(tmpdir(), `${exampleTempPrefix}${newId()}`);

/** Whether a path is the folder of an unpacked example, or lies in one. */
export const isExampleTempPath = (path: string): boolean =>
  relative(tmpdir(), path).startsWith(exampleTempPrefix);

export const isExampleTempDir = (path: string): boolean =>
  isExampleTempPath(path) && resolve(path, '..') === resolve(tmpdir());

/** The first project file, wherever it lies in the folder. */
export async function findProjectFileIn(folder: string): Promise<string | undefined> {
  for (const entry of await readdir(folder, { withFileTypes: true })) {
    const path = join(folder, entry.name);
    const found = entry.isDirectory()
      ? await findProjectFileIn(path)
      : isProjectFilePath(path) && path;
    if (found) return found;
  }
  return undefined;
}
