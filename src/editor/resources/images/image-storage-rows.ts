/*
 * Turns the storage settings of one image into a table row, and applies a bulk choice to such a
 * row. The row builder works out the source, the location and a possible issue from the media and
 * macros it is given. The bulk function takes the key and storage of a row and passes them through
 * one edit after another, each starting from the result of the last.
 */
import type { MacroDef } from '../../../model/macros/macro-def.ts';
import { findResourceDataMacro } from '../../../model/macros/macro-lookup.ts';
import {
  defaultImageFilePath,
  imageNativeFormat,
  mediumFileName,
  resolveImageFileFormat,
} from '../../../model/resources/image-file-formats.ts';
import { type ImageStorage, isGifPath } from '../../../model/resources/image-settings.ts';
import {
  applyImageStorageEdit,
  type ImageStorageEdit,
} from '../../../model/resources/image-storage-edits.ts';
import { findStorageMedium, storageFullPath } from '../../../model/resources/storage-media.ts';
import type { StorageMedium } from '../../../model/resources/storage-medium.ts';
import type { BulkStorage, StorageRow } from '../storage/storage-overview.tsx';
import { mediumLabel } from '../storage/storage-selects.tsx';

export interface ImageStorageRow extends StorageRow {
  readonly storage: ImageStorage | undefined;
}

export function imageStorageRow(
  path: string,
  storage: ImageStorage | undefined,
  media: readonly StorageMedium[],
  macros: readonly MacroDef[],
): ImageStorageRow {
  const row = {
    key: path,
    names: [path],
    storage,
    source: storage?.source ?? ('direct' as const),
    isFixed: isGifPath(path),
    medium: '',
    location: '',
  };
  if (storage?.source === 'virtual') {
    // A macro of blanks only falls through to the one found for the path. With neither, the
    // location is empty.
    const macro = storage.macro?.trim() || findResourceDataMacro(macros, 'image', path) || '';
    const isDefined = macros.some(({ name }) => name === macro);
    return { ...row, location: macro, issue: isDefined ? undefined : 'macroMissing' };
  }
  if (storage?.source !== 'file') return row;
  const stored = storage.path?.trim() ?? '';
  const format = resolveImageFileFormat(path, storage.fileFormat);
  // Without a medium there is nothing to put before the path, so the typed path or the default one
  // is shown as it is.
  if (!storage.media) return { ...row, location: stored || defaultImageFilePath(path, format) };
  const medium = findStorageMedium(media, storage.media);
  // The full path can't be built without the medium, so only the typed path is shown, with the
  // issue.
  if (!medium) return { ...row, location: stored, issue: 'mediumMissing' };
  const location = storageFullPath(medium, stored || mediumFileName(path, format));
  return { ...row, medium: mediumLabel(medium), location };
}

export interface BulkImageStorage extends BulkStorage {
  /** LVGL's own format, or that of each image. */
  readonly format: 'native' | 'bin';
}

/** The storage that the image then has. What it has already of it stays, down to typed paths. */
export function applyBulkImageStorage(
  { key: path, storage }: ImageStorageRow,
  { source, media: wantedMedium, format }: BulkImageStorage,
  media: readonly StorageMedium[],
): ImageStorage | undefined {
  const apply = (present: ImageStorage | undefined, edit: ImageStorageEdit) =>
    applyImageStorageEdit(present, path, edit, media);
  // The same source again makes no edit, which is what keeps typed paths.
  let next = storage?.source === source ? storage : apply(storage, { source });
  if (next?.source !== 'file') return next;
  // An empty medium counts as none, so '' against undefined makes no edit.
  if ((next.media || undefined) !== wantedMedium) next = apply(next, { media: wantedMedium });
  const fileFormat = format === 'bin' ? 'bin' : imageNativeFormat(path);
  // Compares the resolved format: an image that already ends up with the wanted one keeps
  // fileFormat unset.
  const isSameFormat = resolveImageFileFormat(path, next?.fileFormat) === fileFormat;
  return isSameFormat ? next : apply(next, { fileFormat });
}
