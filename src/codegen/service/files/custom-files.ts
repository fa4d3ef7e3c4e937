import { isUtf8 } from 'node:buffer';
import { existsSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { dirname } from 'node:path';
import type { GeneratedFile, SaveCustomFileRequest } from '../../../bridge/codegen-operations.ts';
import type { HostResult } from '../../../bridge/host-result.ts';
import { changedOnDisk } from '../../../bridge/project-operations.ts';
import { makeFolderInside } from '../../../platform/files/change-inside.ts';
import { orFailure } from '../../../platform/files/or-failure.ts';
import { replaceFile } from '../../../platform/files/replace-file.ts';
import { findBelow } from '../../../platform/files/resolve-inside.ts';
import { listFiles } from './list-files.ts';
import { resolveBelow } from './resolve-below.ts';

/**
 * Every file under custom/, which belongs to the user. A link out of the project may lead to the whole
 * disk, and isn't followed.
 */
export async function listCustomPaths(projectDir: string): Promise<readonly string[]> {
  return findBelow(projectDir, 'custom') ? listFiles(projectDir, 'custom') : [];
}

/** The user's files with their contents, without those that can't be read. */
export async function listCustomFiles(projectDir: string): Promise<readonly GeneratedFile[]> {
  const files: GeneratedFile[] = [];
  for (const relativePath of await listCustomPaths(projectDir)) {
    const path = resolveBelow(projectDir, 'custom', relativePath);
    const bytes = path && (await readFile(path).catch(() => undefined));
    if (bytes) files.push(customFile(relativePath, bytes));
  }
  return files;
}

/** A text in another encoding counts as binary: saved from the editor, it would lose characters. */
function customFile(relativePath: string, bytes: Buffer): GeneratedFile {
  return isUtf8(bytes)
    ? { relativePath, content: bytes.toString() }
    : { relativePath, content: '', deferredSize: bytes.length, binary: true };
}

export async function writeCustomFile({
  projectDir,
  relativePath,
  content,
  replaced,
}: SaveCustomFileRequest): Promise<HostResult> {
  const path = resolveBelow(projectDir, 'custom', relativePath);
  if (!path) return { success: false, error: `Invalid custom file path: ${relativePath}` };
  return orFailure(async () => {
    const expected = replaced === undefined ? undefined : [replaced, content];
    if (expected && !(await holdsOneOf(path, expected))) {
      return { success: false, error: changedOnDisk };
    }
    await makeFolderInside(projectDir, dirname(path));
    await replaceFile(path, content);
    return { success: true };
  });
}

/** Whatever its line ends are. A file that is not there has nothing to lose. */
async function holdsOneOf(path: string, texts: readonly string[]): Promise<boolean> {
  if (!existsSync(path)) return true;
  const withLf = (text: string) => text.replace(/\r\n?/g, '\n');
  const present = withLf(await readFile(path, 'utf8'));
  return texts.some((text) => withLf(text) === present);
}
