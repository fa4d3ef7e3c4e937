/*
 * Turns the path a client gives into a file below custom/ that may be written, or refuses it. The
 * names are checked first, without the disk; then the way is walked folder by folder with lstat,
 * which does not follow links, so that a link is noticed wherever it stands. Nothing is created
 * here.
 */
import { lstat, realpath } from 'node:fs/promises';
import { join } from 'node:path';
import { isDeviceName } from '../../platform/files/windows-names.ts';
import { refusal } from '../calls/tool-result.ts';
import { isOwnFolder, realProjectDir, splitProjectPath } from './project-paths.ts';

export interface WriteTarget {
  /** Below the project. */
  readonly path: string;
  /**
   * On the disk, below the project's real path.
   */
  readonly file: string;
  /**
   * As found during the check; it can be out of date by the time of the write.
   */
  readonly exists: boolean;
}

/**
 * Counts custom/ itself, so at most seven names may follow it.
 */
const maxDepth = 8;
const maxSegmentLength = 100;
const maxPathLength = 220;
const writeHint =
  'Only files inside the custom/ folder can be written, for example "custom/app_logic.c".';

const refuse = (message: string, hint = writeHint) => refusal('invalid-argument', message, hint);

/** Refuses all but a file in the user's own code that no link leads to. */
export async function resolveCustomWritePath(
  projectDir: string,
  given: string,
): Promise<WriteTarget> {
  const [folder = '', ...names] = splitProjectPath(given, writeHint);
  if (folder.toLowerCase() !== 'custom') {
    throw refuse(
      'Only the custom/ folder can be written.',
      'generated/ is rewritten on every build; change the design instead. Project files and other folders cannot be written.',
    );
  }
  checkNames(names);
  // The folder gets its plain spelling whatever the client wrote; the other names keep theirs.
  const path = ['custom', ...names].join('/');
  if (path.length > maxPathLength) throw refuse('The path is too long.');
  const project = await realProjectDir(projectDir);
  const file = join(project, 'custom', ...names);
  return { path, file, exists: await findTarget(project, names) };
}

function checkNames(names: readonly string[]): void {
  if (names.length === 0) {
    throw refuse('Give a file path inside custom/, for example "custom/app_logic.c".');
  }
  if (names.length >= maxDepth) {
    throw refuse(`The path is nested too deeply (at most ${maxDepth} levels).`);
  }
  for (const name of names) {
    if (name.length > maxSegmentLength) throw refuse('A path segment is too long.');
    if (name.startsWith('.')) throw refuse('File and folder names must not start with a dot.');
    if (isDeviceName(name)) throw refuse(`"${name}" is a reserved device name on Windows.`);
  }
}

/** Whether the file exists. Refuses a way that leads over a link. */
async function findTarget(project: string, names: readonly string[]): Promise<boolean> {
  const custom = join(project, 'custom');
  const info = await infoOf(custom);
  // Without custom/ there is nothing below it either, so the file is simply new.
  if (!info) return false;
  if (!info.isDirectory()) {
    throw refuse('The custom/ folder is a link or not a folder and cannot be written.');
  }
  if (!isOwnFolder(project, 'custom', await realpath(custom))) {
    throw refuse('The custom/ folder is a link and cannot be written.');
  }
  // Stops short of the last name. For lib/sub/a.c it looks at lib, then at lib/sub.
  for (let depth = 1; depth < names.length; depth++) {
    const parents = names.slice(0, depth);
    const parent = await infoOf(join(custom, ...parents));
    // Below a missing folder nothing can exist, so the rest of the way needs no check.
    if (!parent) return false;
    const shown = parents.join('/');
    if (parent.isSymbolicLink()) throw refuse(`"${shown}" is a link and cannot be used.`);
    if (!parent.isDirectory()) throw refuse(`"${shown}" is a file, not a folder.`);
  }
  const target = await infoOf(join(custom, ...names));
  if (!target) return false;
  // lstat reports a link as neither folder nor file, so without this line a link would get the
  // vaguer message below.
  if (target.isSymbolicLink()) throw refuse('The target is a link and cannot be written.');
  if (target.isDirectory()) throw refuse('The target is a folder, not a file.');
  if (!target.isFile()) throw refuse('The target is not a regular file.');
  return true;
}

/** What lies at a path, be it a link. Nothing when nothing does. */
export async function infoOf(path: string) {
  try {
    return await lstat(path);
  } catch (error) {
    // Only a missing entry counts as nothing. Other errors, such as denied access, must not pass
    // for a free path.
    if ((error as NodeJS.ErrnoException).code === 'ENOENT') return undefined;
    throw error;
  }
}
