import { mkdir, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import type { HostResult } from '../../bridge/host-result.ts';
import type { ImageConvertRequest } from '../../bridge/image-operations.ts';
import { freeName } from '../../model/naming/free-name.ts';
import { findInside, notFound } from '../folders/resource-paths.ts';
import { toImageSymbolName } from '../../model/naming/image-names.ts';
import { mergedImageCHead } from './encode/merged-image-c.ts';
import type { RunImageTask } from './image-tasks.ts';
import { projectImages } from './project-images.ts';

export interface ConvertImageContext {
  readonly runImageTask: RunImageTask;
  /** The comment that every generated C file begins with. */
  readonly buildFileHeader: (fileName: string) => string;
}

/** Writes an image for use outside the project: its pixels, or a C file that may hold several. */
export async function convertImage(
  { runImageTask, buildFileHeader }: ConvertImageContext,
  request: ImageConvertRequest,
): Promise<HostResult<{ readonly fileName: string; readonly filePath: string }>> {
  const { projectDir, relativePath, exportDir, exportFormat, mergeWith = [] } = request;
  if (exportFormat === 'BIN' && mergeWith.length > 0) {
    return { success: false, error: 'BIN export does not support merging multiple images' };
  }
  const { binaryFormat, imageColorFormat } = request;
  const format = { exportFormat, binaryFormat, imageColorFormat };
  const packing = [...distinctSymbols([relativePath, ...mergeWith])].map(([symbol, path]) => {
    const file = findInside(projectImages.rootOf(projectDir), path);
    return file ? runImageTask('packImage', file, { ...format, symbol }) : notFound('file', path);
  });
  const contents: Uint8Array[] = [];
  for (const image of await Promise.all(packing)) {
    if (!image.success) return image;
    contents.push(image.content);
  }

  const name = toImageSymbolName(relativePath);
  const ending = exportFormat === 'BIN' ? '.bin' : mergeWith.length > 0 ? '_merged.c' : '.c';
  const fileName = `${name}${ending}`;
  if (exportFormat === 'C') {
    contents.unshift(Buffer.from(mergedImageCHead(buildFileHeader(fileName))));
  }
  const filePath = join(exportDir, fileName);
  await mkdir(exportDir, { recursive: true });
  // One after the other: joined, large images would hold up the host.
  await writeFile(filePath, contents);
  return { success: true, fileName, filePath };
}

/** By C symbol. Images whose names differ only in their folder or extension could share one. */
function distinctSymbols(paths: readonly string[]): ReadonlyMap<string, string> {
  const bySymbol = new Map<string, string>();
  for (const path of new Set(paths)) {
    const symbol = freeName(toImageSymbolName(path), (name) => bySymbol.has(name));
    bySymbol.set(symbol, path);
  }
  return bySymbol;
}
