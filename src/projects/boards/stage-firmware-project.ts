import { existsSync } from 'node:fs';
import { cp, mkdir, mkdtemp, readdir, readFile, realpath, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { basename, dirname, join } from 'node:path';
import { errorText } from '../../base/error-text.ts';
import type { HostResult } from '../../bridge/host-result.ts';
import type { ExportStage } from '../../bridge/project-export-operations.ts';
import { copyFileWhole } from '../../platform/files/copy-file.ts';
import { removeWhenFree } from '../../platform/files/remove-when-free.ts';
import { resolveInside } from '../../platform/files/resolve-inside.ts';
import { sha256Of } from '../../platform/files/sha256.ts';
import type { Folders } from '../../platform/folders/folders.ts';
import { isLvglSourceTree, lvglSourceDir } from '../../platform/folders/lvgl-folders.ts';
import type { Processes } from '../../platform/processes/processes.ts';
import { unpackArchive } from '../unpack-archive.ts';
import { findBoardFile, readBoardTemplates } from './board-templates.ts';
import { patchGuiAppSources, pruneGuiSourcesFromProjectJson } from './gui-sources.ts';
import { guiAppDir } from './tools/sync-ui.ts';

export interface FirmwareContext extends BoardToolContext {
  readonly folders: Pick<Folders, 'shipped' | 'external'>;
}

export interface FirmwareRequest {
  /** A board template's id. */
  readonly boardId: string;
  /** The project's. */
  readonly lvglVersion: string | undefined;
  readonly projectDir: string;
  /** Paths in the project. A tool that was shipped copies whatever links lead to. */
  readonly leftOut?: readonly string[];
  readonly onStage?: (stage: FirmwareStage) => void;
}

export type FirmwareStage = Exclude<ExportStage, 'compress' | 'copy'>;

export type StagedFirmware = HostResult<{
  /** The board's whole project, in a temporary folder. */
  readonly sdkRoot: string;
  /** Deletes that folder, and never fails. To be run in the end, whatever came of the rest. */
  readonly cleanup: () => Promise<void>;
}>;

/** Puts a project into the firmware of a board, where it can be built. */
export async function stageFirmwareProject(
  context: FirmwareContext,
  { boardId, lvglVersion, projectDir, leftOut = [], onStage }: FirmwareRequest,
): Promise<StagedFirmware> {
  const { folders } = context;
  const board = (await readBoardTemplates(folders)).find(({ id }) => id === boardId);
  if (!board) return failure(`Board template not found: ${boardId}`);
  const archive = findBoardFile(folders, board.zip);
  if (!archive) return failure(`Board template package missing: ${board.zip}`);
  const uiSync = findUiSync(context);
  if (!uiSync) return failure('ui_sync.exe not found in the tools directory');
  const vostrel = findVostrel(context);
  if (!vostrel) return failure('vostrel.exe not found in the tools directory');
  const lvglDir = lvglSourceDir(folders, lvglVersion);
  if (!isLvglSourceTree(lvglDir)) return failure(`LVGL source not found for ${lvglVersion}`);

  const folder = await mkdtemp(join(tmpdir(), firmwareTempPrefix));
  const cleanup = () => removeWhenFree(folder).catch(() => {});
  try {
    onStage?.('verify');
    const bytes = await step('verify board package', () => readVerified(archive, board.sha256));
    onStage?.('extract');
    const sdkRoot = await step('extract board package', () => unpackBoard(bytes, folder));
    const cmakeProject = join(sdkRoot, 'Template', 'Cmake_project');
    onStage?.('sync');
    await step('run ui_sync', async () => {
      await uiSync(sdkRoot, projectDir);
      for (const path of leftOut) await removeWhenFree(join(guiAppDir(sdkRoot), path));
    });
    await step('remove GUI_APP simulator CMake', () => removeGuiAppSimulatorCmake(sdkRoot));
    onStage?.('lvgl');
    await step('copy LVGL source', () => copyLvglSource(lvglDir, sdkRoot));
    await step('replace lv_conf.h', () => replaceLvConf(projectDir, sdkRoot));
    onStage?.('convert');
    await step('run vostrel', async () => {
      const ideProject = join(sdkRoot, 'Template', 'Brannock_project');
      if (!existsSync(ideProject)) throw new Error(`Brannock_project not found: ${ideProject}`);
      await vostrel('project', 'import-eclipse', ideProject, '--output', cmakeProject);
    });
    await step('sync GUI_APP sources', async () => {
      await patchGuiAppSources(cmakeProject);
      const isChanged = (await pruneGuiSourcesFromProjectJson(cmakeProject)) > 0;
      if (isChanged) await vostrel('project', 'sync', cmakeProject);
    });
    return { success: true, sdkRoot, cleanup };
  } catch (error) {
    await cleanup();
    return failure(errorText(error));
  }
}

/** The folder of each staging. What a crash leaves behind is swept at a later start. */
export const firmwareTempPrefix = 'kz54-firmware-';

const failure = (error: string) => ({ success: false, error }) as const;

async function step<Result>(label: string, work: () => Promise<Result>): Promise<Result> {
  try {
    return await work();
  } catch (error) {
    throw new Error(`[${label}] ${errorText(error)}`);
  }
}

async function readVerified(archive: string, sha256: string): Promise<Buffer> {
  const bytes = await readFile(archive);
  if ((await sha256Of(bytes)) === sha256.toLowerCase()) return bytes;
  throw new Error('Board template package checksum mismatch');
}

/** Gives the folder that holds Template: the archive's own, or one right in it. */
async function unpackBoard(archive: Buffer, folder: string): Promise<string> {
  await unpackArchive(archive, folder);
  const inner = (await readdir(folder)).map((name) => join(folder, name));
  const sdkRoot = [folder, ...inner].find((each) => existsSync(join(each, 'Template')));
  if (!sdkRoot) throw new Error('Template folder not found in board package');
  return sdkRoot;
}

/** Removes files that are for the simulator, as another CMake project is about to be made. */
async function removeGuiAppSimulatorCmake(sdkRoot: string): Promise<void> {
  for (const path of ['CMakeLists.txt', 'simulator/CMakeLists.txt']) {
    await rm(join(guiAppDir(sdkRoot), path), { force: true });
  }
}

/**
 * Copies LVGL without its own CMake files, which would make a second project in that of the board.
 */
async function copyLvglSource(sourceDir: string, sdkRoot: string): Promise<void> {
  const target = join(sdkRoot, 'Utilities', 'lvgl', 'lvgl');
  await removeWhenFree(target);
  await cp(await realpath(sourceDir), target, {
    recursive: true,
    filter: (path) => basename(path).toLowerCase() !== 'cmakelists.txt',
  });
}

async function replaceLvConf(projectDir: string, sdkRoot: string): Promise<void> {
  const source = resolveInside(projectDir, 'simulator/lv_conf_custom.h');
  if (!existsSync(source)) throw new Error(`lv_conf_custom.h not found: ${source}`);
  const target = join(sdkRoot, 'Utilities', 'lvgl', 'lvgl_port', 'lv_conf.h');
  await mkdir(dirname(target), { recursive: true });
  await copyFileWhole(source, target, { overwrite: true });
}

interface BoardToolContext {
  readonly folders: Pick<Folders, 'shipped'>;
  readonly processes: Processes;
  /** Where the application's own version of a tool lies, a script for Node. */
  readonly ownTool: (name: 'ui-sync' | 'vostrel') => string;
}

/** Runs to the end, or throws with what the tool has to say. */
type BoardTool = (...args: readonly string[]) => Promise<void>;

/** Puts a project's user interface into the board's project. */
const findUiSync = (context: BoardToolContext): BoardTool | undefined =>
  findTool(context, 'ui_sync', 'ui_sync.exe', context.ownTool('ui-sync'));

/** Makes a CMake project of the board's own one. */
const findVostrel = (context: BoardToolContext): BoardTool | undefined =>
  findTool(context, 'vostrel', join('vostrel', 'vostrel.exe'), context.ownTool('vostrel'));

/** A tool that was shipped for the boards goes before the application's own. */
function findTool(
  { folders, processes }: BoardToolContext,
  name: string,
  shippedPath: string,
  ownPath: string,
): BoardTool | undefined {
  const program = join(folders.shipped, 'tools', shippedPath);
  if (existsSync(program)) return (...args) => run(program, args);
  if (existsSync(ownPath)) return (...args) => run(process.execPath, [ownPath, ...args]);
  return undefined;

  async function run(file: string, args: readonly string[]): Promise<void> {
    const command = { file, args, cwd: dirname(file) };
    const { exitCode, signal, stderr, error } = await processes.run(command, {
      timeoutMs: boardToolTimeoutMs,
    }).result;
    if (exitCode === 0 && !error) return;
    const detail = stderr.trim().split(/\r?\n/).slice(-3).join(' ');
    throw new Error(`${name} failed: ${detail || (error ?? `ended with ${exitCode ?? signal}`)}`);
  }
}

const boardToolTimeoutMs = 120_000;
