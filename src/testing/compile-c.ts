import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { test } from 'vitest';
import type { GeneratedFile } from '../bridge/codegen-operations.ts';
import { buildAllFiles } from '../codegen/build-all-files.ts';
import type { BuildInputs } from '../codegen/core/build-context.ts';
import { hostFsFiles } from '../codegen/core/simulator/host-fs-files.ts';
import { resolveLvglProfile } from '../codegen/profiles.ts';
import { readLvConfTemplate } from '../codegen/read-lv-conf-template.ts';
import { lvglVersions, profileIdOf } from '../model/lvgl/versions.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { createFolders } from '../platform/folders/folders.ts';
import { lvglSourceDir } from '../platform/folders/lvgl-folders.ts';
import { buildInputs } from './generated-code.ts';
import { aTempFolder } from './temp-folder.ts';
import { writeFiles } from './write-files.ts';

const folders = createFolders(process.env, process.cwd());
/** For this machine and for boards, where enums are smaller and integers are longs. */
const compilers = ['gcc', 'arm-none-eabi-gcc'].filter(
  (compiler) => spawnSync(compiler, ['--version']).status === 0,
);
const canCompile =
  lvglVersions.every(({ id }) => existsSync(lvglSourceDir(folders, id))) &&
  compilers.includes('gcc');

/** Needs GCC and LVGL's sources, and is skipped where one of them is missing. */
export function testWithGcc(name: string, run: () => void): void {
  // Seconds, and many more on a busy machine.
  test.skipIf(!canCompile)(name, { timeout: 300_000 }, run);
}

/**
 * Generates a project for each LVGL version, whatever its own is, and gives back what GCC has to say
 * about it: nothing when all is well.
 */
export function compilerMessages(
  project: ProjectDocument,
  fields: Partial<BuildInputs> = {},
): string {
  return lvglVersions
    .map(({ id: lvglVersion }) => {
      const lvConfTemplate = readLvConfTemplate(folders, lvglVersion);
      const design = { ...project, lvglVersion };
      const files = [
        ...buildAllFiles(buildInputs(design, { lvConfTemplate, ...fields })),
        ...hostFsFiles(profileIdOf(lvglVersion)),
      ];
      return messagesAbout(files, design);
    })
    .join('');
}

/** What the compiler says of a project that nothing has been generated for. */
export function scaffoldMessages(projectData: ProjectDocument): string {
  const { lvglVersion, projectInfo } = projectData;
  const lvConfTemplate = readLvConfTemplate(folders, lvglVersion);
  const { files, customFiles } = resolveLvglProfile(lvglVersion).profile.buildScaffold({
    projectName: projectInfo.name,
    projectData,
    lvConfTemplate,
  });
  // Its main program is for Windows.
  const forHere = files.filter(({ relativePath }) => relativePath !== 'simulator/main.c');
  return messagesAbout([...forHere, ...customFiles], projectData);
}

function messagesAbout(files: readonly GeneratedFile[], { lvglVersion }: ProjectDocument): string {
  const lvgl = lvglSourceDir(folders, lvglVersion);
  const cwd = aTempFolder();
  writeFiles(cwd, Object.fromEntries(files.map((file) => [file.relativePath, file.content])));
  const sources = files.map((file) => file.relativePath).filter((path) => path.endsWith('.c'));
  const flags = [
    '-fsyntax-only',
    '-Wall',
    '-Wextra',
    '-Isimulator',
    '-include',
    'simulator/host/ui_host_config.h',
    ...lvglFlags(lvgl),
  ];
  return compilers
    .map(
      (compiler) => spawnSync(compiler, [...flags, ...sources], { cwd, encoding: 'utf8' }).stderr,
    )
    .join('');
}

/** How a compiler finds LVGL, and LVGL its configuration. LVGL 9 has its headers in a folder. */
export function lvglFlags(lvglDir: string): readonly string[] {
  const headers = join(lvglDir, 'include');
  return existsSync(headers)
    ? ['-DLV_CONF_PATH="lv_conf_custom.h"', `-I${headers}`, `-I${headers}/lvgl`]
    : ['-DLV_CONF_PATH=lv_conf_custom.h', `-I${lvglDir}`];
}
