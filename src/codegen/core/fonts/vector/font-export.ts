import { createHash } from 'node:crypto';
import { crc32 } from 'node:zlib';
import { normalizeStoragePath } from '../../../../model/resources/storage-paths.ts';

/** A font that the user copies onto a storage medium, or burns to an address. */
export interface ExportedFont {
  readonly fontFile: string;
  readonly path: string;
  readonly data: Buffer;
  /** The font was reduced to the characters of the project. */
  readonly subset: boolean;
  /** Only for a C file that brings a font to its address: the bytes of the font in it. */
  readonly ttfSize?: number;
}

/** The files of an export, with a list that tells what each of them is. */
export function buildFontStorageExport(fonts: readonly ExportedFont[]): {
  readonly files: ReadonlyMap<string, string | Buffer>;
  readonly errors: readonly string[];
} {
  const files = new Map<string, string | Buffer>();
  const errors: string[] = [];
  const records = fonts.flatMap(({ fontFile, data, subset, ttfSize, ...font }) => {
    const path = normalizeStoragePath(font.path);
    if (!path) errors.push(`${fontFile}: cannot export, invalid file path "${font.path}"`);
    else if (files.has(path))
      errors.push(`${fontFile}: cannot export, duplicate file path "${path}"`);
    if (!path || files.has(path)) return [];
    files.set(path, data);
    return {
      fontFile,
      path,
      size: data.length,
      crc32: `0x${crc32(data).toString(16).toUpperCase().padStart(8, '0')}`,
      sha256: createHash('sha256').update(data).digest('hex'),
      subset,
      ...(ttfSize !== undefined && { kind: 'virtual-burn', ttfSize }),
    };
  });
  if (records.length > 0) {
    const layout = JSON.stringify({ version: 2, fonts: records }, null, 2);
    files.set('font/font_layout.json', `${layout}\n`);
  }
  return { files, errors };
}
