/*
 * Applies one edit to the storage of an image and returns the result without altering the storage
 * passed in. The key that the edit carries decides what happens: a source starts afresh, the
 * others adjust storage of the fitting kind. A file's path depends on the image's name, the format
 * and the medium, so a new format or medium may also change the path and drop the variants' paths.
 */
import {
  defaultImageFilePath,
  imageNativeFormat,
  matchStorageExtension,
  mediumFileName,
  resolveImageFileFormat,
} from './image-file-formats.ts';
import type { ImageStorage } from './image-settings.ts';
import type { StorageMedium } from './storage-medium.ts';

/** One change of where an image is stored. An empty medium or macro removes it. */
export type ImageStorageEdit =
  | { readonly source: 'direct' | ImageStorage['source'] }
  | { readonly fileFormat: string }
  | { readonly media: string | undefined }
  | { readonly path: string }
  | { readonly macro: string | undefined };

/** Absent storage, before and after: compiled into the program. */
export function applyImageStorageEdit(
  storage: ImageStorage | undefined,
  imagePath: string,
  edit: ImageStorageEdit,
  media: readonly StorageMedium[],
): ImageStorage | undefined {
  // This comes first because it also works on absent storage. Path, macro and variants of the old
  // storage are not carried over.
  if ('source' in edit) return newImageStorage(edit.source, imagePath, media);
  if (storage?.source === 'virtual' && 'macro' in edit) {
    return { ...storage, macro: edit.macro || undefined };
  }
  // An edit that doesn't fit the kind of storage changes nothing, such as a path for a virtual
  // image or a macro for a file.
  if (storage?.source !== 'file' || 'macro' in edit) return storage;
  if ('path' in edit) return { ...storage, path: edit.path };
  if ('media' in edit) return withMedium(storage, imagePath, edit.media);
  return withFileFormat(storage, imagePath, edit.fileFormat);
}

/**
 * Without any medium the file gets the default path that has no medium.
 */
function newImageStorage(
  source: 'direct' | ImageStorage['source'],
  imagePath: string,
  [firstMedium]: readonly StorageMedium[],
): ImageStorage | undefined {
  if (source === 'direct') return undefined;
  if (source === 'virtual') return { source };
  const fileFormat = imageNativeFormat(imagePath);
  const media = firstMedium?.id;
  return { source, fileFormat, media, path: defaultPath(imagePath, fileFormat, media) };
}

/**
 * Whether a path is made from the image's own, also with the number that tells it from another
 * image's.
 */
export function isDefaultPath(
  path: string,
  imagePath: string,
  format: string,
  media: string | undefined,
): boolean {
  const ownPath = defaultPath(imagePath, format, media);
  // For icons/logo.png as "bin" on a medium the own path is "logo.bin": "logo_2.bin" loses its
  // number and matches, "mine.bin" doesn't. The plain comparison is needed for an image whose own
  // name ends in a number, such as logo_7.png.
  return path === ownPath || path.replace(/_\d+(\.\w+)$/, '$1') === ownPath;
}

function defaultPath(imagePath: string, format: string, media: string | undefined): string {
  return media ? mediumFileName(imagePath, format) : defaultImageFilePath(imagePath, format);
}

/** The path keeps its name, whoever has chosen it. */
function withFileFormat(storage: ImageStorage, imagePath: string, format: string): ImageStorage {
  const { media, path = '', fileFormat } = storage;
  // Both formats are resolved for this image before they are compared: "jpg" asked for a PNG image
  // gives "png". Variant paths are thus dropped only if the stored format really changes.
  const oldFormat = resolveImageFileFormat(imagePath, fileFormat);
  const newFormat = resolveImageFileFormat(imagePath, format);
  return {
    ...(newFormat === oldFormat ? storage : withoutVariantPaths(storage)),
    fileFormat: newFormat,
    path: path.trim()
      ? matchStorageExtension(path.trim(), newFormat)
      : defaultPath(imagePath, newFormat, media),
  };
}

function withMedium(storage: ImageStorage, imagePath: string, media = ''): ImageStorage {
  // A path on a medium is kept on another medium, so "mine.bin" survives a move from one to the
  // next. Leaving or entering a medium derives a new path and drops the variants' paths.
  const staysOnMedium = Boolean(media && storage.media);
  const keepsVariants = Boolean(media) === Boolean(storage.media);
  const format = resolveImageFileFormat(imagePath, storage.fileFormat);
  return {
    ...(keepsVariants ? storage : withoutVariantPaths(storage)),
    media: media || undefined,
    path:
      staysOnMedium && storage.path?.trim() ? storage.path : defaultPath(imagePath, format, media),
  };
}

/** Paths of the old place or format would be wrong; addresses hold wherever the file lies. */
function withoutVariantPaths({ variants = {}, ...storage }: ImageStorage): ImageStorage {
  // A variant with only a path disappears; one that also has a macro keeps just the macro.
  const kept = Object.entries(variants).flatMap(([key, { macro }]) =>
    macro?.trim() ? [[key, { macro }]] : [],
  );
  // Here storage no longer has its variants, so with none kept the field is absent.
  return kept.length > 0 ? { ...storage, variants: Object.fromEntries(kept) } : storage;
}

export interface ImageStorageIssue {
  readonly code: 'image-file-path-missing' | 'image-file-format-missing';
  readonly ref: string;
}

export function imageStorageIssues(
  ref: string,
  storage: ImageStorage | undefined,
): readonly ImageStorageIssue[] {
  // Only a file needs a path and a format. Both can be missing at once, and a path of blanks
  // counts as missing.
  if (storage?.source !== 'file') return [];
  const issues: ImageStorageIssue[] = [];
  if (!storage.path?.trim()) issues.push({ code: 'image-file-path-missing', ref });
  if (!storage.fileFormat) issues.push({ code: 'image-file-format-missing', ref });
  return issues;
}
