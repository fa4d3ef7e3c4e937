/*
 * Adjusts a freshly imported CMake project so that CMake itself finds the generated and custom
 * sources of GUI_APP. One function puts a globbing block into CMakeLists.txt, the other removes
 * the same sources from .project.json, since they would otherwise be listed twice. Both can run
 * again without further change, keep the file's line ending style and write only when something
 * changes.
 */
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { isRecord } from '../../base/is-record.ts';
import { replaceFile } from '../../platform/files/replace-file.ts';

/**
 * Has the CMake project of a board compile whatever the user interface consists of, also after the
 * next change.
 */
export async function patchGuiAppSources(cmakeProject: string): Promise<void> {
  const path = join(cmakeProject, 'CMakeLists.txt');
  // Any encoding stays as it is: one character for each byte.
  const text = await readOrFail(path, 'CMakeLists.txt', 'latin1');
  // The marker is the first line of the inserted block, so a second run stops here instead of
  // adding the block twice.
  if (text.includes(guiAppSyncMarker)) return;
  // The block goes right before this line, inside the user zone and after SOURCES has been set,
  // which its list commands rely on.
  const end = /^# ---- \[vostrel:user\] END sources ----[ \t]*$/m.exec(text);
  if (!end) throw new Error('vostrel sources user zone not found in CMakeLists.txt');
  const block = guiAppSyncBlock.map((line) => line + lineEndOf(text)).join('');
  const patched = text.slice(0, end.index) + block + text.slice(end.index);
  await replaceFile(path, Buffer.from(patched, 'latin1'));
}

const guiAppSyncMarker = '# GUI_APP sources sync';

const guiAppSyncBlock = [
  guiAppSyncMarker,
  'list(FILTER SOURCES EXCLUDE REGEX "/GUI_APP/(generated|custom)/")',
  'file(GLOB_RECURSE GUI_APP_SOURCES CONFIGURE_DEPENDS',
  '    "${CMAKE_SOURCE_DIR}/../GUI_APP/generated/*.c"',
  '    "${CMAKE_SOURCE_DIR}/../GUI_APP/custom/*.c")',
  'list(FILTER GUI_APP_SOURCES EXCLUDE REGEX "/generated/storage_export/")',
  'list(APPEND SOURCES ${GUI_APP_SOURCES})',
];

/** Takes the sources that are found this way off the project's own list. Answers how many. */
export async function pruneGuiSourcesFromProjectJson(cmakeProject: string): Promise<number> {
  const path = join(cmakeProject, '.project.json');
  const text = await readOrFail(path, '.project.json');
  const project: unknown = JSON.parse(text);
  if (!isRecord(project)) throw new Error('Invalid .project.json');
  const { sourceFiles } = project;
  if (!Array.isArray(sourceFiles)) throw new Error('.project.json has no sourceFiles list');
  // Entries that aren't text are kept as they are: of '../Core/main.c',
  // '../GUI_APP/generated/ui.c' and 7, just the second goes, and the count is 1.
  const others = sourceFiles.filter(
    (source) => typeof source !== 'string' || !guiAppSourcePattern.test(source),
  );
  const count = sourceFiles.length - others.length;
  if (count > 0) {
    const json = `${JSON.stringify({ ...project, sourceFiles: others }, null, 2)}\n`;
    await replaceFile(path, json.replaceAll('\n', lineEndOf(text)));
  }
  return count;
}

const guiAppSourcePattern = /^\.\.\/GUI_APP\/(?:generated|custom)\//;

/**
 * A single CRLF anywhere makes the whole text count as CRLF.
 */
const lineEndOf = (text: string) => (text.includes('\r\n') ? '\r\n' : '\n');

async function readOrFail(
  path: string,
  name: string,
  encoding: 'utf8' | 'latin1' = 'utf8',
): Promise<string> {
  try {
    return await readFile(path, encoding);
  } catch (error) {
    // Only a missing file gets the short message; other errors, such as denied access, pass
    // through unchanged.
    if ((error as NodeJS.ErrnoException).code !== 'ENOENT') throw error;
    throw new Error(`${name} not found: ${path}`);
  }
}
