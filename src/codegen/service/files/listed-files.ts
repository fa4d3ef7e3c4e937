import { readFile, stat } from 'node:fs/promises';
import { extname } from 'node:path';
import type { GeneratedFile } from '../../../bridge/codegen-operations.ts';
import { listFiles } from './list-files.ts';
import { resolveBelow } from './resolve-below.ts';

// Files that a conversion wrote. The editor shows them beside the code and asks for the contents
// of large ones when the user opens them.

/** Leaves a long text to the host: with many of them the page would stand still for seconds. */
export function withoutLongText(file: GeneratedFile): GeneratedFile {
  const deferredSize = Buffer.byteLength(file.content);
  return isLong(file.relativePath, deferredSize) ? { ...file, content: '', deferredSize } : file;
}

/** Hundreds of pictures make a long text together, and hardly anybody reads them. */
const isLong = (path: string, bytes: number) => bytes > (isArrayFile(path) ? 8 : 512) * 1024;

/** What the user copies onto a storage medium. */
export async function listStorageExportFiles(
  projectDir: string,
): Promise<readonly GeneratedFile[]> {
  return listFolder(projectDir, 'generated/storage_export');
}

export async function listGeneratedFontFiles(
  projectDir: string,
): Promise<readonly GeneratedFile[]> {
  return listFolder(projectDir, 'generated/font', isArrayFile);
}

/** The files of a folder that generating fills, without links that lead elsewhere. */
async function listFolder(
  projectDir: string,
  folder: 'generated/font' | 'generated/storage_export',
  isListed: (path: string) => boolean = () => true,
): Promise<readonly GeneratedFile[]> {
  const paths = (await listFiles(projectDir, folder)).filter(isListed);
  const files = paths.map((relativePath) => {
    const path = resolveBelow(projectDir, folder, relativePath);
    return path ? listedFile(path, relativePath) : [];
  });
  return (await Promise.all(files)).flat();
}

async function listedFile(path: string, relativePath: string): Promise<GeneratedFile> {
  const { size: deferredSize } = await stat(path);
  if (!isText(relativePath)) return { relativePath, content: '', deferredSize, binary: true };
  if (isLong(relativePath, deferredSize)) return { relativePath, content: '', deferredSize };
  return { relativePath, content: await readFile(path, 'utf8') };
}

export const isStorageExport = (path: string): boolean =>
  path.replaceAll('\\', '/').startsWith('generated/storage_export/');

export async function readStorageExportFile(projectDir: string, path: string): Promise<string> {
  const file = isText(path) && resolveBelow(projectDir, 'generated/storage_export', path);
  if (!file) throw new Error(`Invalid storage export file: ${path}`);
  return readFile(file, 'utf8');
}

/** The C file of a font or an image. */
export async function readGeneratedArrayFile(projectDir: string, path: string): Promise<string> {
  const folder = path.startsWith('generated/image/') ? 'generated/image' : 'generated/font';
  const file = isArrayFile(path) && resolveBelow(projectDir, folder, path);
  if (!file) throw new Error(`Invalid generated font file: ${path}`);
  return readFile(file, 'utf8');
}

const textExtensions = ['.json', '.c', '.h', '.txt', '.md', '.csv'];

const isText = (path: string) => textExtensions.includes(extname(path).toLowerCase());

/** Whether it is the C file of a font or an image, which the page can ask for. */
export const isArrayFile = (path: string): boolean =>
  /^generated\/(font|image)\/[^/\\]+\.c$/.test(path);
