import { readFile, stat } from 'node:fs/promises';
import { extname, join } from 'node:path';
import type { GeneratedFile } from '../../../bridge/codegen-operations.ts';
import { listFiles } from './list-files.ts';
import { resolveBelow } from './resolve-below.ts';

// Files that a conversion wrote. The editor shows them beside the code and asks for the contents
// of large ones when the user opens them.

const maxListedBytes = 512 * 1024;

/** What the user copies onto a storage medium. */
export async function listStorageExportFiles(
  projectDir: string,
): Promise<readonly GeneratedFile[]> {
  const paths = await listFiles(projectDir, 'generated/storage_export');
  return Promise.all(paths.map((path) => listedFile(projectDir, path)));
}

export async function listGeneratedFontFiles(
  projectDir: string,
): Promise<readonly GeneratedFile[]> {
  const paths = await listFiles(projectDir, 'generated/font');
  return Promise.all(paths.filter(isFontSource).map((path) => listedFile(projectDir, path)));
}

async function listedFile(projectDir: string, relativePath: string): Promise<GeneratedFile> {
  const path = join(projectDir, relativePath);
  const { size: deferredSize } = await stat(path);
  if (!isText(relativePath)) return { relativePath, content: '', deferredSize, binary: true };
  if (deferredSize > maxListedBytes) return { relativePath, content: '', deferredSize };
  return { relativePath, content: await readFile(path, 'utf8') };
}

export const isStorageExport = (path: string): boolean =>
  path.replaceAll('\\', '/').startsWith('generated/storage_export/');

export async function readStorageExportFile(projectDir: string, path: string): Promise<string> {
  const file = isText(path) && resolveBelow(projectDir, 'generated/storage_export', path);
  if (!file) throw new Error(`Invalid storage export file: ${path}`);
  return readFile(file, 'utf8');
}

export async function readGeneratedFontFile(projectDir: string, path: string): Promise<string> {
  const file = isFontSource(path) && resolveBelow(projectDir, 'generated/font', path);
  if (!file) throw new Error(`Invalid generated font file: ${path}`);
  return readFile(file, 'utf8');
}

const textExtensions = ['.json', '.c', '.h', '.txt', '.md', '.csv'];

const isText = (path: string) => textExtensions.includes(extname(path).toLowerCase());
const isFontSource = (path: string) => /^generated\/font\/[^/\\]+\.c$/.test(path);
