import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { isLvglAwaited } from '../../../platform/folders/bring-lvgl-sources.ts';
import type { Folders } from '../../../platform/folders/folders.ts';
import { isLvglSourceTree, lvglSourceDir } from '../../../platform/folders/lvgl-folders.ts';
import type { BuildMachine } from '../build-machine.ts';
import { resolveLvglLibCachePath } from './lvgl-library-cache.ts';
import { resolveToolDir } from './tool-dir.ts';

export interface Toolchain {
  readonly toolDir: string;
  readonly cmakePath: string;
  readonly gccPath: string;
  readonly gxxPath: string;
  readonly ninjaPath: string;
  readonly makePath: string;
  readonly lvglDir: string;
  /** Headers by which the user's own sources find LVGL 8, too. */
  readonly includeDir: string;
  /** Where the compiled LVGL is kept, or will be. Absent for a project with an LVGL of its own. */
  readonly lvglLibPath?: string;
}

export interface ToolchainContext {
  readonly folders: Folders;
  readonly machine: BuildMachine;
}

/** Throws when something is missing. The flags tell apart libraries that are compiled differently. */
export async function resolveToolchain(
  { folders, machine }: ToolchainContext,
  projectDir: string,
  cacheFlags: string,
  lvglVersion: string | undefined,
): Promise<Toolchain> {
  const toolDir = machine.toolDir ?? resolveToolDir(folders, machine);
  const tool = (name: string) => {
    const path = join(toolDir, name);
    if (existsSync(path)) return path;
    throw new Error(`${name} not found: ${path}${machine.installHint}`);
  };
  const tools = {
    toolDir,
    cmakePath: tool(machine.cmake),
    gccPath: tool(machine.gcc),
    gxxPath: tool(machine.gxx),
    ninjaPath: tool(machine.ninja),
    makePath: tool(machine.make),
    lvglDir: resolveLvglDir(folders, lvglVersion),
    includeDir: join(folders.shipped, 'include'),
  };
  const lvglLibPath = await resolveLvglLibCachePath(folders, {
    projectDir,
    gccPath: tools.gccPath,
    lvglDir: tools.lvglDir,
    flags: cacheFlags,
  });
  return { ...tools, lvglLibPath };
}

/** The variables with which the tools are run. */
export const toolEnvironment = ({ toolDir, includeDir }: Toolchain) => ({
  PATH: `${toolDir}${delimiter}${process.env.PATH ?? ''}`,
  // The compiler looks there last.
  CPATH: [process.env.CPATH, includeDir].filter(Boolean).join(delimiter),
  // The compiler speaks the user's language otherwise, and nobody finds the errors in it.
  LANGUAGE: 'en',
});

function resolveLvglDir(folders: Folders, lvglVersion: string | undefined): string {
  const dir = lvglSourceDir(folders, lvglVersion);
  if (isLvglSourceTree(dir)) return dir;
  const prospect = isLvglAwaited(lvglVersion)
    ? ' (still being fetched)'
    : '. Tarnwick fetches it at its start, when it reaches the network.';
  throw new Error(`LVGL source not found: ${dir}${prospect}`);
}
