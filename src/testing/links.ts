import { cpSync, lstatSync, mkdtempSync, rmSync, symlinkSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join, resolve } from 'node:path';

/** Wine makes no links, and Windows does for some users only. Tests that are about them skip then. */
export const hasLinks = canMakeLinks();

function canMakeLinks(): boolean {
  const folder = mkdtempSync(join(tmpdir(), 'tarnwick-link-'));
  try {
    symlinkSync(folder, join(folder, 'link'));
    return lstatSync(join(folder, 'link')).isSymbolicLink();
  } catch {
    return false;
  } finally {
    rmSync(folder, { recursive: true });
  }
}

/** For tests to which a copy is as good as a link. */
export function linkOrCopy(target: string, path: string): void {
  if (hasLinks) symlinkSync(target, path);
  else cpSync(resolve(dirname(path), target), path, { recursive: true });
}
