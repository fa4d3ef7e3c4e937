import { createHash } from 'node:crypto';
import { crc32 } from 'node:zlib';
import type { ImageFileFormat } from '../../../model/resources/image-file-formats.ts';
import { normalizeStoragePath } from '../../../model/resources/storage-paths.ts';

/** An image that lies outside the program. */
export interface StoredImageEntry {
  /** The image's C symbol. */
  readonly symbol: string;
  /** The image, below assets/images. */
  readonly source: string;
  /** Where the product looks for it, with the drive letter. */
  readonly path: string;
  readonly format: ImageFileFormat;
  readonly width: number;
  readonly height: number;
  readonly data: Uint8Array;
  /** Only of a C file that is burnt to an address: how many bytes of pixels are in it. */
  readonly virtualBurn?: { readonly pixelSize: number };
}

export interface ImageStorageExport {
  /** By their path on the storage medium. */
  readonly files: ReadonlyMap<string, Uint8Array>;
  readonly errors: readonly string[];
}

/** Lists the files for whoever fills the storage medium. */
const imageLayoutFile = 'image/image_layout.json';

/**
 * The files for the storage media. Of two images that can't both have their path, the first one
 * gets it.
 */
export function buildImageStorageExport(entries: readonly StoredImageEntry[]): ImageStorageExport {
  const files = new Map<string, Uint8Array>();
  const images: object[] = [];
  const errors: string[] = [];
  for (const entry of entries) {
    const path = normalizeStoragePath(entry.path);
    const problem = path
      ? findClash(path, [...files.keys(), imageLayoutFile])
      : `invalid file path "${entry.path}"`;
    if (path && !problem) {
      files.set(path, entry.data);
      images.push(layoutEntry(entry, path));
    } else {
      errors.push(`${entry.source}: cannot export, ${problem}`);
    }
  }
  if (images.length > 0) {
    const layout = JSON.stringify({ version: 1, images }, null, 2);
    files.set(imageLayoutFile, Buffer.from(`${layout}\n`));
  }
  return { files, errors };
}

function findClash(path: string, takenPaths: readonly string[]): string | undefined {
  // Most storage media don't tell upper from lower case.
  const isSame = (a: string, b: string) => a.toLowerCase() === b.toLowerCase();
  const isInside = (inner: string, folder: string) =>
    isSame(inner.slice(0, folder.length + 1), `${folder}/`);

  if (takenPaths.some((taken) => isSame(taken, path))) return `duplicate file path "${path}"`;
  const other = takenPaths.find((taken) => isInside(taken, path) || isInside(path, taken));
  return other && `file path "${path}" conflicts with "${other}" (one is a folder of the other)`;
}

function layoutEntry(
  { symbol, source, format, width, height, data, virtualBurn }: StoredImageEntry,
  path: string,
) {
  const checksum = crc32(data).toString(16).toUpperCase().padStart(8, '0');
  return {
    symbol,
    source,
    path,
    format,
    width,
    height,
    size: data.length,
    crc32: `0x${checksum}`,
    sha256: createHash('sha256').update(data).digest('hex'),
    ...(virtualBurn && { kind: 'virtual-burn', pixelSize: virtualBurn.pixelSize }),
  };
}
