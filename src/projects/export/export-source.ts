import { realpath } from 'node:fs/promises';
import { join, relative, sep } from 'node:path';
import { entriesBelow, type EntryBelow } from '../../platform/files/entries-below.ts';
import { isOutsideDir } from '../../platform/files/is-outside-dir.ts';

/** The folder that is exported, and what of it. */
export interface ExportSource {
  readonly root: string;
  /** Each folder before its contents. */
  readonly entries: readonly EntryBelow[];
  /** Links that lead out of the folder or to another one, pipes and the like. */
  readonly skipped: readonly string[];
}

/** Whoever gets the project gets none of the files beside it, whatever links there are. */
export async function findExportSource(
  root: string,
  isExported: (path: string) => boolean = () => true,
): Promise<ExportSource> {
  const isWanted = (path: string) => isExported(path) || simulatorExe.startsWith(`${path}/`);
  const all = (await entriesBelow(root, isWanted)).filter(({ path }) => isExported(path));
  const realRoot = await realpath(root);
  const isOwn = async ({ path, kind, isLink }: EntryBelow) => {
    if (kind === 'other') return false;
    if (!isLink) return true;
    const target = await realpath(join(root, path));
    const place = relative(realRoot, target).replaceAll(sep, '/');
    return !isOutsideDir(realRoot, target) && isExported(place);
  };
  const own = await Promise.all(all.map(isOwn));
  return {
    root,
    entries: all.filter((_, index) => own[index]),
    skipped: all.filter((_, index) => !own[index]).map(({ path }) => path),
  };
}

export const simulatorExe = 'simulator/build/simulator.exe';

/** Paths are relative to the project, with slashes. Builds and the editor's own files stay behind. */
export function isExportablePath(path: string, includeSimulatorExe = false): boolean {
  if (path === simulatorExe) return includeSimulatorExe;
  const isPrivate = assistantConfig.test(path) || gitEntry.test(path);
  return !isPrivate && !excludedDirs.some((dir) => `${path}/`.startsWith(dir));
}

const excludedDirs = ['simulator/build/', 'simulator/.kz54/', 'build/', '.kz54/'];

/**
 * Files such as .mcp.json or .cursor/mcp.json: AI clients find there how to reach this editor, and
 * the token.
 */
const assistantConfig = /(^|\/)(\.[^/]+\/|\.)mcp\.json$/i;

/** The history, and the remote address, which may hold a password. */
const gitEntry = /(^|\/)\.git(\/|$)/i;
