import { resolveImageFileFormat } from './image-file-formats.ts';
import type { ImageSettingsMap, ImageStorage } from './image-settings.ts';
import { isDefaultPath } from './image-storage-edits.ts';
import { appendPathSuffix, normalizeStoragePath } from './storage-paths.ts';

export interface StorageChange {
  /** The path of the image. */
  readonly path: string;
  /** None: compiled into the program. */
  readonly storage: ImageStorage | undefined;
}

/**
 * Numbers the files of images that have the same name in different folders. On the storage medium
 * one would stand for both, and the product would show the wrong picture. A typed path stays.
 */
export function withFreeFilePaths(
  changes: readonly StorageChange[],
  settings: ImageSettingsMap,
): readonly StorageChange[] {
  const changed = new Set(changes.map(({ path }) => path));
  const others = Object.entries(settings).filter(([path]) => !changed.has(path));
  const taken = new Set(others.flatMap(([, { storage }]) => comparablePath(storage?.path) ?? []));
  return changes.map((change) => {
    const { path: image, storage } = change;
    if (storage?.source !== 'file' || !storage.path) return change;
    const { media, fileFormat, path } = storage;
    const format = resolveImageFileFormat(image, fileFormat);
    let freePath = path;
    if (isDefaultPath(path, image, format, media)) {
      for (let number = 2; taken.has(comparablePath(freePath) ?? ''); number++) {
        freePath = appendPathSuffix(path, String(number));
      }
    }
    taken.add(comparablePath(freePath) ?? '');
    return freePath === path ? change : { ...change, storage: { ...storage, path: freePath } };
  });
}

/** Most storage media don't tell upper from lower case. */
const comparablePath = (path = '') => normalizeStoragePath(path)?.toLowerCase();
