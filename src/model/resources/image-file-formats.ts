import { fileStemOf } from '../../base/file-name.ts';

// How an image that stays a file is named and in which format it is stored.

const nativeFormats = ['png', 'bmp', 'jpg', 'jpeg'] as const;

/** LVGL's own format, or the format that the image already has. */
export const imageFileFormats = ['bin', ...nativeFormats] as const;

export type ImageFileFormat = (typeof imageFileFormats)[number];

/** "bin" for a format that LVGL can't read from a file. */
export function imageNativeFormat(path: string): ImageFileFormat {
  const extension = nativeExtension.exec(path)?.[1] ?? 'bin';
  return extension.toLowerCase() as ImageFileFormat;
}

const nativeExtension = new RegExp(`\\.(${nativeFormats.join('|')})$`, 'i');

export function imageFileFormatOptions(path: string): readonly ImageFileFormat[] {
  return [...new Set(['bin', imageNativeFormat(path)] as const)];
}

/** An image is never stored in the format of another kind of image. */
export function resolveImageFileFormat(path: string, fileFormat = 'bin'): ImageFileFormat {
  return fileFormat === 'bin' ? 'bin' : imageNativeFormat(path);
}

/** Where the file of an image lies that has no storage medium. */
export function defaultImageFilePath(path: string, format: string): string {
  return `0:/image/${mediumFileName(path, format)}`;
}

export function mediumFileName(path: string, format: string): string {
  return `${shortenStorageName(fileStemOf(path))}.${format}`;
}

const longestName = 12;

/** Long names are cut and told apart by a hash, since many drivers only know short ones. */
export function shortenStorageName(name: string): string {
  if (name.length <= longestName) return name;
  let hash = 5381;
  for (let i = 0; i < name.length; i++) hash = (hash * 33 + name.charCodeAt(i)) % 36 ** 4;
  return `${name.slice(0, 7)}_${hash.toString(36).padStart(4, '0')}`;
}

/**
 * The path with the ending by which LVGL knows the format: LVGL 8 knows no "JPG" or "jpeg". Its own
 * format may have an ending that nobody knows, with a warning.
 */
export function matchStorageExtension(path: string, format: ImageFileFormat): string {
  const name = path.replace(knownEnding, '');
  return name === path && format === 'bin' ? path : `${name}.${format.replace('jpeg', 'jpg')}`;
}

const knownEnding = new RegExp(`\\.(${imageFileFormats.join('|')})$`, 'i');
