import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { test } from 'vitest';
import { newId } from '../base/ids.ts';
import { buildAllFiles } from '../codegen/build-all-files.ts';
import type { BuildInputs } from '../codegen/core/build-context.ts';
import { resolveLvglProfile } from '../codegen/profiles.ts';
import { readLvConfTemplate } from '../codegen/read-lv-conf-template.ts';
import { simulatorTexts } from '../codegen/simulator-texts.ts';
import { defaultLvglVersion } from '../model/lvgl/versions.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { createDefaultSystemSettings } from '../model/project/system-settings.ts';
import { thisBuildMachine } from '../native/simulator/build-machine.ts';
import { CompilerBridge } from '../native/simulator/compile/compiler-bridge.ts';
import { replaceFile } from '../platform/files/replace-file.ts';
import { createFolders } from '../platform/folders/folders.ts';
import { isLvglSourceTree, lvglSourceDir } from '../platform/folders/lvgl-folders.ts';
import { childProcesses } from '../platform/processes/child-processes.ts';
import { buildInputs } from './generated-code.ts';
import { aTempFolder } from './temp-folder.ts';
import { writeFiles } from './write-files.ts';

const installed = createFolders(process.env, process.cwd());
const folders = { ...installed, userData: join(process.cwd(), 'node_modules/.cache/simulator') };

const {
  toolDir = join(folders.external, 'mingw64', 'bin'),
  launcher,
  ...machine
} = thisBuildMachine;
const tools = [machine.cmake, machine.ninja, machine.gcc].map((name) => join(toolDir, name));
export const canRunSimulator =
  isLvglSourceTree(lvglSourceDir(folders, defaultLvglVersion.id)) &&
  [...tools, ...(launcher ? [launcher] : [])].every((path) => existsSync(path));
if (!canRunSimulator) {
  console.warn(`Skipped: the simulator's picture needs LVGL's sources${machine.installHint}`);
}

/** Skipped where the simulator can't be built. The first one waits for LVGL and for Wine. */
export function testWithSimulator(name: string, run: () => Promise<void>): void {
  test.skipIf(!canRunSimulator)(name, { timeout: 900_000 }, run);
}

export interface PictureOptions {
  /** The first one when absent. */
  readonly screen?: string;
  readonly language?: string;
  /** Steps of 33 ms until the picture is taken. */
  readonly ticks?: number;
  /** Nothing has been generated yet. */
  readonly isNew?: boolean;
  /** Converted images and fonts, the user's code. */
  readonly inputs?: Partial<BuildInputs>;
  /** What lies on the storage media, by its path in the project. */
  readonly storageFiles?: Readonly<Record<string, Uint8Array>>;
}

export interface Picture {
  readonly width: number;
  readonly height: number;
  /** Red, green and blue, from the top left. */
  readonly pixels: Uint8Array;
}

/**
 * What the product's display shows: the project is generated, built and run as a user does it.
 * A picture of the same code is kept, and so is LVGL, compiled for the same configuration.
 */
export async function simulatorPicture(
  project: ProjectDocument,
  options: PictureOptions = {},
): Promise<Picture> {
  const files = projectFiles(project, options);
  const args = programArgs(options);
  const path = join(folders.userData, 'pictures', `${hashOf([files, args])}.ppm`);
  if (!existsSync(path)) {
    const picture = await takePicture(await buildOnce(project, files), args);
    mkdirSync(dirname(path), { recursive: true });
    await replaceFile(path, picture);
  }
  return readPpm(path);
}

const hashOf = (value: unknown) => createHash('sha1').update(JSON.stringify(value)).digest('hex');

/** By path. */
type ProjectFiles = Readonly<Record<string, string | Uint8Array>>;

/** What lies in the project's folder when it has been generated. */
export function projectFiles(
  document: ProjectDocument,
  { inputs, isNew, storageFiles }: PictureOptions,
): ProjectFiles {
  // Without settings LVGL has too little memory for most designs.
  const projectData = { systemSettings: createDefaultSystemSettings(), ...document };
  const lvConfTemplate = readLvConfTemplate(folders, projectData.lvglVersion);
  const { buildScaffold } = resolveLvglProfile(projectData.lvglVersion).profile;
  const { name: projectName } = projectData.projectInfo;
  const { files, customFiles } = buildScaffold({ projectName, projectData, lvConfTemplate });
  const generated = isNew
    ? []
    : buildAllFiles(buildInputs(projectData, { lvConfTemplate, ...inputs }));
  const texts = Object.fromEntries(
    [...files, ...customFiles, ...generated].map((file) => [file.relativePath, file.content]),
  );
  const lvConf = 'simulator/lv_conf_custom.h';
  const cmake = 'simulator/CMakeLists.txt';
  return {
    ...storageFiles,
    ...texts,
    [lvConf]: withAllModules(texts[lvConf] ?? ''),
    [cmake]: `${texts[cmake]}\ntarget_compile_options(simulator PRIVATE -Wall -Werror)\n`,
  };
}

/** With them on, most designs share one compiled LVGL. They change nothing in the picture. */
export function withAllModules(lvConf: string): string {
  return lvConf.replace(
    /(?<=#define LV_(?:FONT_MONTSERRAT_\d+|USE_(?:GIF|QRCODE|BARCODE|IME_PINYIN)) )0/g,
    '1',
  );
}

function programArgs({ screen, language, ticks }: PictureOptions): readonly string[] {
  return [
    ...(screen ? ['--screen', screen] : []),
    ...(language ? ['--lang', language] : []),
    ...(ticks ? ['--ticks', String(ticks)] : []),
  ];
}

/** The last project that was built: its other screens may be asked for as well. */
let lastBuild = { key: '', projectPath: '', isBuilt: Promise.resolve() };

async function buildOnce(project: ProjectDocument, files: ProjectFiles): Promise<string> {
  const key = hashOf(files);
  if (lastBuild.key !== key || !existsSync(lastBuild.projectPath)) {
    const projectPath = aTempFolder();
    lastBuild = { key, projectPath, isBuilt: buildProgram(projectPath, project, files) };
  }
  const { projectPath, isBuilt } = lastBuild;
  await isBuilt;
  return projectPath;
}

async function buildProgram(
  projectPath: string,
  { lvglVersion, display }: ProjectDocument,
  files: ProjectFiles,
): Promise<void> {
  writeFiles(projectPath, files);
  const compiler = new CompilerBridge({
    folders,
    processes: childProcesses,
    machine: thisBuildMachine,
    codegenTexts: simulatorTexts,
  });
  const size = { displayWidth: display.width, displayHeight: display.height };
  const build = await compiler.build({ projectPath, lvglVersion, ...size }, () => {});
  if (build.exitCode !== 0) throw new Error(build.error ?? build.stdout + build.stderr);
}

/** Two runs that differ would mean that the product reads memory which it never wrote. */
async function takePicture(projectPath: string, args: readonly string[]): Promise<Buffer> {
  const [picture, other] = await Promise.all([
    runProgram(projectPath, args),
    runProgram(projectPath, args),
  ]);
  if (!picture.equals(other)) throw new Error('each run shows something else');
  return picture;
}

async function runProgram(projectPath: string, options: readonly string[]): Promise<Buffer> {
  const program = join(projectPath, 'simulator', 'build', 'simulator.exe');
  const name = `${newId()}.ppm`;
  const picture = join(projectPath, name);
  const args = ['--screenshot', name, ...options];
  const command = {
    ...(launcher ? { file: launcher, args: [program, ...args] } : { file: program, args }),
    cwd: projectPath,
    // Nothing but the program: Wine's desktop and services take seconds to start.
    env: { WINEDEBUG: '-all', WINEDLLOVERRIDES: 'mscoree,mshtml=;explorer.exe,services.exe=d' },
  };
  // LVGL waits for ever when something is wrong, such as too little memory.
  const { stderr, error } = await childProcesses.run(command, { timeoutMs: 300_000 }).result;
  if (!existsSync(picture)) throw new Error(error ?? stderr);
  return readFileSync(picture);
}

export function readPpm(path: string): Picture {
  const file = readFileSync(path);
  const header = /^P6\n(\d+) (\d+)\n255\n/.exec(file.toString('latin1', 0, 40));
  if (!header) throw new Error('no PPM file');
  const [start, width, height] = header;
  return { width: Number(width), height: Number(height), pixels: file.subarray(start.length) };
}
