/*
 * Answers a read of the project's code folders with a listing or with a numbered range of lines.
 * The path is split and resolved with links followed, and only then tested for lying inside its
 * folder; what is found there decides between listing and text. Text is streamed and reading ends
 * soon after the range is full, so a huge file costs no more than the part needed. For files that
 * may be written, the answer carries the hash that a later write has to present.
 */
import { createReadStream, type Stats } from 'node:fs';
import { lstat, open, readdir, readFile, realpath, stat } from 'node:fs/promises';
import { join } from 'node:path';
import { isOutsideDir } from '../../platform/files/is-outside-dir.ts';
import { refusal, type ToolResult } from '../calls/tool-result.ts';
import type { ArgsOf } from '../catalogue/catalogue.ts';
import {
  customCodeMaxFileBytes,
  fileReadDefaultLines,
  fileReadMaxChars,
  fileReadMaxEntries,
  fileReadMaxLineChars,
  fileReadMaxLines,
} from '../catalogue/tools/code-files.ts';
import { computeContentHash } from './content-hash.ts';
import type { HostToolContext } from './host-tool-handlers.ts';
import { diskRefusal, isOwnFolder, realProjectDir, splitProjectPath } from './project-paths.ts';

const readableFolders = ['custom', 'generated'];
const readHint =
  'Only the custom/ and generated/ folders of the project can be read. Use path "." to list them.';

export async function fileRead(
  { getProjectDir }: Pick<HostToolContext, 'getProjectDir'>,
  { path, startLine = 1, endLine = startLine + fileReadDefaultLines - 1 }: ArgsOf<'file_read'>,
): Promise<ToolResult> {
  const projectDir = getProjectDir();
  if (!projectDir) {
    throw refusal(
      'precondition-failed',
      'The project has not been saved to disk yet, so it has no folder to read from.',
      'Ask the user to save the project once, then retry.',
    );
  }
  if (endLine < startLine) {
    throw refusal('invalid-argument', `endLine (${endLine}) is before startLine (${startLine}).`);
  }
  // Too large a range is shortened without an error; the client learns from hasMore and
  // nextStartLine where to go on.
  const lastLine = Math.min(endLine, startLine + fileReadMaxLines - 1);
  try {
    return { ok: true, data: await read(projectDir, path, startLine, lastLine) };
  } catch (error) {
    throw diskRefusal(error, 'Failed to read from the project folder.');
  }
}

async function read(projectDir: string, path: string, first: number, last: number) {
  const segments = splitProjectPath(path, readHint);
  const project = await realProjectDir(projectDir);
  // No segments means the project folder itself, of which only the readable folders are shown.
  if (segments.length === 0) {
    return { path: '.', type: 'directory', entries: await listReadableFolders(project) };
  }
  const target = await resolveReadablePath(project, segments);
  const info = await stat(target.file);
  if (info.isDirectory()) {
    return { path: target.path, type: 'directory', ...(await listFolderEntries(target.file)) };
  }
  return { path: target.path, type: 'file', ...(await readText(target, info, first, last)) };
}

async function listReadableFolders(project: string) {
  // lstat does not follow links, so a linked folder is left out here, in line with the refusal in
  // resolveReadablePath. A missing one is left out too.
  const infos = await Promise.all(
    readableFolders.map((name) => lstat(join(project, name)).catch(() => undefined)),
  );
  return readableFolders
    .filter((_, index) => infos[index]?.isDirectory())
    .map((name) => ({ name, type: 'directory' }));
}

interface ReadablePath {
  /** Below the project. */
  readonly path: string;
  /** On the disk, links followed. */
  readonly file: string;
}

async function resolveReadablePath(
  project: string,
  [given = '', ...rest]: readonly string[],
): Promise<ReadablePath> {
  // The listed names are in lower case, so "Custom" is found as "custom", and the answer uses that
  // spelling.
  const folder = given.toLowerCase();
  if (!readableFolders.includes(folder)) {
    throw refusal('invalid-argument', `"${given}" is not a readable folder.`, readHint);
  }
  const realFolder = await realPathOrNone(join(project, folder));
  if (!realFolder || !(await stat(realFolder)).isDirectory()) {
    const hint =
      folder === 'generated'
        ? 'The generated/ folder appears after build_generate or build_compile has run once.'
        : 'The project has no custom/ folder yet.';
    throw refusal('not-found', `"${folder}" does not exist.`, hint);
  }
  // Tested before anything below it is resolved, because the later test measures against this
  // folder and would accept all that a linked folder holds.
  if (!isOwnFolder(project, folder, realFolder)) {
    const message = `The ${folder}/ folder is a link and cannot be read.`;
    throw refusal('invalid-argument', message, readHint);
  }
  const path = [folder, ...rest].join('/');
  const file = await realPathOrNone(join(realFolder, ...rest));
  if (!file) {
    const parent = [folder, ...rest.slice(0, -1)].join('/');
    const hint = `Call file_read on "${parent}" to list the existing files.`;
    throw refusal('not-found', `"${path}" does not exist.`, hint);
  }
  // Works on the resolved path, so a link that stays within the folder can be read and one that
  // leaves it is refused.
  if (isOutsideDir(realFolder, file)) {
    const message = 'The path leads outside the readable folders.';
    throw refusal('invalid-argument', message, readHint);
  }
  return { path, file };
}

async function realPathOrNone(path: string): Promise<string | undefined> {
  try {
    return await realpath(path);
  } catch (error) {
    const { code = '' } = error as NodeJS.ErrnoException;
    // ENOTDIR arises when a file stands where a folder is needed, as in custom/a.c/b.c. For the
    // client that is also a path that does not exist.
    if (['ENOENT', 'ENOTDIR'].includes(code)) return undefined;
    throw error;
  }
}

async function listFolderEntries(folder: string) {
  const found = await readdir(folder, { withFileTypes: true });
  // The entries describe links as links, so these are neither folder nor file here and drop out of
  // the listing.
  const listed = found
    .filter((entry) => entry.isDirectory() || entry.isFile())
    .sort(
      (a, b) => Number(b.isDirectory()) - Number(a.isDirectory()) || a.name.localeCompare(b.name),
    );
  // Cuts the list before asking for sizes, so a crowded folder does not cause a disk call for each
  // file in it.
  const entries = await Promise.all(
    listed.slice(0, fileReadMaxEntries).map(async (entry) => {
      const { name } = entry;
      if (entry.isDirectory()) return { name, type: 'directory' };
      return { name, type: 'file', sizeBytes: (await lstat(join(folder, name))).size };
    }),
  );
  const omittedEntries = listed.length - entries.length;
  return { entries, ...(omittedEntries > 0 && { omittedEntries }) };
}

async function readText({ path, file }: ReadablePath, info: Stats, first: number, last: number) {
  // Leaves out things such as pipes and devices, where opening or reading might never end.
  if (!info.isFile()) throw refusal('invalid-argument', `"${path}" is not a regular file.`);
  if (await looksBinary(file)) {
    const message = `"${path}" looks like a binary file and cannot be read as text.`;
    throw refusal('invalid-argument', message);
  }
  const { lines, lineCount, hasMore } = await readLineRange(file, first, last);
  // Happens when the file ends before the first line wanted. An empty file has 0 lines, so even
  // startLine 1 ends here, without a hint as there is no line to suggest.
  if (lines.length === 0) {
    throw refusal(
      'invalid-argument',
      `startLine ${first} is past the end of the file, which has ${lineCount} line(s).`,
      lineCount > 0 ? `Use a startLine between 1 and ${lineCount}.` : undefined,
    );
  }
  const end = first + lines.length - 1;
  // A hash is useful only for a write, so it is given just for files that custom_code_write could
  // take. It covers the whole file, however few lines are shown.
  const isWritable = path.startsWith('custom/') && info.size <= customCodeMaxFileBytes;
  return {
    startLine: first,
    endLine: end,
    hasMore,
    ...(hasMore ? { nextStartLine: end + 1 } : { totalLines: lineCount }),
    sizeBytes: info.size,
    ...(isWritable && { contentHash: computeContentHash(await readFile(file)) }),
    content: lines.join('\n'),
  };
}

async function looksBinary(path: string): Promise<boolean> {
  const file = await open(path);
  try {
    const { buffer, bytesRead } = await file.read(Buffer.alloc(8192), 0, 8192, 0);
    // The buffer starts out filled with zeros. Without the cut to the bytes read, any file shorter
    // than 8192 bytes would look binary.
    return buffer.subarray(0, bytesRead).includes(0);
  } finally {
    await file.close();
  }
}

/** Each line with its number. Reads no further than it has to. */
async function readLineRange(file: string, first: number, last: number) {
  const lines: string[] = [];
  let lineCount = 0;
  let size = 0;
  for await (const group of lineGroupsOf(file)) {
    for (const line of group) {
      const text =
        line.length > fileReadMaxLineChars
          ? `${line.slice(0, fileReadMaxLineChars)}…[line cut]`
          : line;
      // The number and the tab take their space too.
      size += lineCount + 1 >= first ? text.length + 8 : 0;
      // lineCount is still the number of lines before this one, so stopping here proves that there
      // is more. With last = 2, the third line ends the loop. The first line wanted is let through
      // whatever its size, or the client could never get past it. Returning also ends the
      // generator and with it the file stream.
      if (lineCount >= last || (lines.length > 0 && size > fileReadMaxChars)) {
        return { lines, lineCount, hasMore: true };
      }
      lineCount++;
      if (lineCount >= first) lines.push(`${lineCount}\t${text}`);
    }
  }
  return { lines, lineCount, hasMore: false };
}

/** The lines that end in each piece of the file. Of very long ones only the beginning. */
async function* lineGroupsOf(file: string): AsyncGenerator<readonly string[]> {
  // The unfinished line at the end of a piece, completed by the pieces that follow.
  let line = '';
  // A return at the end of a piece may have its line feed in the next one.
  let heldReturn = '';
  // The mark can stand only at the very start; the same character later in the file is content.
  let isStart = true;
  for await (const piece of createReadStream(file, 'utf8') as AsyncIterable<string>) {
    const text = heldReturn + (isStart ? piece.replace(/^\uFEFF/, '') : piece);
    isStart = false;
    heldReturn = text.endsWith('\r') ? '\r' : '';
    // If one piece ends in "a\r" and the next begins with "\nb", the held return makes the second
    // "\r\nb", which is one break. Splitting at once would count an empty line in between.
    const [end = '', ...others] = text.slice(0, text.length - heldReturn.length).split(/\r\n?|\n/);
    const lines = [line + end, ...others];
    // Keeps one character more than is shown, so that readLineRange still sees that the line is
    // too long and marks the cut. This also keeps a line of many megabytes from piling up in
    // memory.
    line = lines.pop()?.slice(0, fileReadMaxLineChars + 1) ?? '';
    yield lines;
  }
  // A final line break adds no line: "a\n" has one. A held return at the end still closes its
  // line, even an empty one.
  if (line || heldReturn) yield [line];
}
