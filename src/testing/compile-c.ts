import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { test } from 'vitest';
import { buildAllFiles } from '../codegen/build-all-files.ts';
import type { BuildInputs } from '../codegen/core/build-context.ts';
import { readLvConfTemplate } from '../codegen/read-lv-conf-template.ts';
import { defaultLvglVersion } from '../model/lvgl/versions.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { createFolders } from '../platform/folders/folders.ts';
import { lvglSourceDir } from '../platform/folders/lvgl-folders.ts';
import { buildInputs } from './generated-code.ts';
import { aTempFolder } from './temp-folder.ts';
import { writeFiles } from './write-files.ts';

const folders = createFolders(process.env, process.cwd());
const canCompile =
  existsSync(lvglSourceDir(folders, defaultLvglVersion.id)) &&
  spawnSync('gcc', ['--version']).status === 0;

/** Needs GCC and LVGL's sources, and is skipped where one of them is missing. */
export function testWithGcc(name: string, run: () => void): void {
  // Seconds, and many more on a busy machine.
  test.skipIf(!canCompile)(name, { timeout: 60_000 }, run);
}

/** Generates a project and gives back what GCC has to say about it: nothing when all is well. */
export function compilerMessages(
  project: ProjectDocument,
  fields: Partial<BuildInputs> = {},
): string {
  const lvgl = lvglSourceDir(folders, project.lvglVersion);
  const lvConfTemplate = readLvConfTemplate(folders, project.lvglVersion);
  const files = buildAllFiles(buildInputs(project, { lvConfTemplate, ...fields }));

  const cwd = aTempFolder();
  writeFiles(cwd, Object.fromEntries(files.map((file) => [file.relativePath, file.content])));
  const sources = files.map((file) => file.relativePath).filter((path) => path.endsWith('.c'));
  const flags = [
    '-fsyntax-only',
    '-Wall',
    '-Wextra',
    '-DLV_CONF_PATH=lv_conf_custom.h',
    '-Isimulator',
  ];
  return spawnSync('gcc', [...flags, `-I${lvgl}`, ...sources], { cwd, encoding: 'utf8' }).stderr;
}
