/*
 * Turns the description of a C project into a CMakeLists.txt that can be made again at any time.
 * The description goes into .project.json first, and the text is then built from that file, so a
 * first write and a later sync take the same path. Lines between the two zone marks are read from
 * the former CMakeLists.txt and put back.
 */
import { existsSync } from 'node:fs';
import { mkdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { isRecord } from '../../../base/is-record.ts';
import { replaceFile } from '../../../platform/files/replace-file.ts';

/** What is built, as it stands in .project.json. */
export interface CMakeProject {
  readonly name: string;
  /** The IDE's project, relative to the CMake one. As `${ProjDirPath}` the others may name it. */
  readonly ideProject: string;
  /** Relative to the CMake project. */
  readonly sourceFiles: readonly string[];
  readonly includePaths: readonly string[];
  /** Each source begins with them. */
  readonly includeFiles: readonly string[];
  readonly symbols: readonly string[];
  readonly libraries: readonly string[];
}

export async function writeCMakeProject(folder: string, project: CMakeProject): Promise<void> {
  await mkdir(folder, { recursive: true });
  await replaceFile(join(folder, '.project.json'), `${JSON.stringify(project, null, 2)}\n`);
  await syncCMakeProject(folder);
}

/** Writes CMakeLists.txt again. What stands in the user's zone stays. */
export async function syncCMakeProject(folder: string): Promise<void> {
  // Broken JSON throws here, before CMakeLists.txt is touched.
  const json: unknown = JSON.parse(await readFile(join(folder, '.project.json'), 'utf8'));
  if (!isRecord(json)) throw new Error('Invalid .project.json');
  const path = join(folder, 'CMakeLists.txt');
  const former = existsSync(path) ? await readFile(path, 'utf8') : '';
  // Without a former file, or without a zone in it, the zone starts out empty.
  const [, userLines = ''] = userZone.exec(former) ?? [];
  await replaceFile(path, cmakeText(json as unknown as CMakeProject, userLines));
}

const zoneBegin = '# ---- [vostrel:user] BEGIN sources ----';
const zoneEnd = '# ---- [vostrel:user] END sources ----';
/**
 * Repeats the text of both marks, so the three must change together. The group ends at the first
 * END mark that begins a line, so captured lines bring their own last line break.
 */
const userZone =
  /^# ---- \[vostrel:user\] BEGIN sources ----[ \t]*\r?\n([^]*?)^# ---- \[vostrel:user\] END/m;

function cmakeText(project: CMakeProject, userLines: string): string {
  // R&D becomes R_D, for the project and its target alike.
  const name = project.name.replace(/[^\w-]/g, '_');
  const lines = (values: readonly string[]) => values.map((value) => `\n    ${value}`).join('');
  const inProject = (path: string) => quoted(`\${CMAKE_SOURCE_DIR}/${path}`);
  // ProjDirPath is set ahead of the include paths that may name it. SHELL: keeps each -include
  // next to its path, where CMake would otherwise drop a repeated -include.
  return `# Made by vostrel from .project.json. Only what stands in the user's zone is kept.
cmake_minimum_required(VERSION 3.12)
project(${name} C)

set(ProjDirPath ${inProject(project.ideProject)})
set(SOURCES${lines(project.sourceFiles.map(inProject))}
)

${zoneBegin}
${userLines}${zoneEnd}

add_executable(${name} \${SOURCES})
target_include_directories(${name} PRIVATE${lines(project.includePaths.map(quoted))}
)
target_compile_definitions(${name} PRIVATE${lines(project.symbols.map(quoted))}
)
target_compile_options(${name} PRIVATE${lines(
    project.includeFiles.map((path) => quoted(`SHELL:-include "${path}"`)),
  )}
)
target_link_libraries(${name} PRIVATE${lines(project.libraries)}
)
`;
}

/**
 * Leaves $ alone, so CMake still expands ${ProjDirPath} within the quotes.
 */
const quoted = (text: string) => `"${text.replace(/[\\"]/g, '\\$&')}"`;
