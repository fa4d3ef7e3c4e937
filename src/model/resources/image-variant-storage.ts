import {
  defaultImageFilePath,
  mediumFileName,
  resolveImageFileFormat,
} from './image-file-formats.ts';
import type { ImageStorage, ImageVariantStorage } from './image-settings.ts';
import type { ImageVariant } from './image-variant-usage.ts';
import { appendPathSuffix } from './storage-paths.ts';

type VariantKey = Pick<ImageVariant, 'variant'>;

/** A file has paths, an image at an address has macros. An empty value removes the entry. */
export function setImageVariantStorage(
  storage: ImageStorage,
  variant: string,
  patch: ImageVariantStorage,
): ImageStorage {
  const isOfSource = 'macro' in patch ? storage.source === 'virtual' : storage.source === 'file';
  if (!isOfSource) return storage;
  const { variants = {}, ...others } = storage;
  const merged = { ...variants, [variant]: { ...variants[variant], ...patch } };
  const kept = Object.entries(merged).flatMap(([key, { macro, path }]) => {
    const entry = {
      ...(macro?.trim() && { macro: macro.trim() }),
      ...(path?.trim() && { path: path.trim() }),
    };
    return Object.keys(entry).length > 0 ? [[key, entry] as const] : [];
  });
  return kept.length > 0 ? { ...others, variants: Object.fromEntries(kept) } : others;
}

/** Where the file of a variant lies unless the user says otherwise: beside that of the image. */
function derivedVariantPath(path: string, storage: ImageStorage, variant: string): string {
  const format = resolveImageFileFormat(path, storage.fileFormat);
  const defaultPath = (storage.media ? mediumFileName : defaultImageFilePath)(path, format);
  return appendPathSuffix(storage.path?.trim() || defaultPath, variant.toLowerCase());
}

/** Gives the variants of a file their derived paths: all of them, or those that have none. */
export function fillVariantPaths(
  path: string,
  storage: ImageStorage,
  variants: readonly VariantKey[],
  which: 'all' | 'missing',
): ImageStorage {
  return variants
    .filter(({ variant }) => which === 'all' || !storage.variants?.[variant]?.path)
    .reduce(
      (filled, { variant }) =>
        setImageVariantStorage(filled, variant, {
          path: derivedVariantPath(path, storage, variant),
        }),
      storage,
    );
}

/** The variants whose place the user has chosen. */
export function countCustomVariants(
  path: string,
  storage: ImageStorage,
  variants: readonly VariantKey[],
): number {
  return variants.filter(({ variant }) => {
    const entry = storage.variants?.[variant];
    return storage.source === 'virtual'
      ? Boolean(entry?.macro)
      : entry?.path !== derivedVariantPath(path, storage, variant);
  }).length;
}

/** Macros and paths that stand there more than once. */
export function repeatedVariantPlaces({ variants = {} }: ImageStorage): ReadonlySet<string> {
  const places = Object.values(variants).flatMap(({ macro = '', path = '' }) => [macro, path]);
  const given = places.filter((place) => place.trim() !== '');
  return new Set(given.filter((place, index) => given.indexOf(place) !== index));
}
