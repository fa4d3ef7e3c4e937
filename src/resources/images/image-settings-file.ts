import { join } from 'node:path';
import { isRecord, type UnknownRecord } from '../../base/is-record.ts';
import {
  effectiveImageSettings,
  type ImageSettings,
  type ImageSettingsMap,
  readStoredImageSettings,
} from '../../model/resources/image-settings.ts';
import { assertNotMoved } from '../../platform/files/change-inside.ts';
import { changeJsonMap, type JsonMap, readJsonMap } from '../../platform/files/json-map-file.ts';
import { resolveInside } from '../../platform/files/resolve-inside.ts';
import { findInfo, findInside, withSlashes } from '../folders/resource-paths.ts';
import { projectImages } from './project-images.ts';

/**
 * The file of the settings, to be written. Throws for a link out of the folder of the images, which
 * may itself be one.
 */
export const settingsFileOf = (projectDir: string) =>
  resolveInside(projectImages.rootOf(projectDir), settingsName);

const settingsName = '.kz54-image-settings.json';

export async function readImageSettings(projectDir: string): Promise<ImageSettingsMap> {
  const file = join(projectImages.rootOf(projectDir), settingsName);
  return migrateImageSettings(await readJsonMap(file));
}

/**
 * Changes the settings of images by their paths, all of them or none, and answers those of every
 * image. A change to undefined removes the field.
 */
export async function changeImageSettings(
  projectDir: string,
  changes: Readonly<Record<string, Partial<ImageSettings>>>,
): Promise<ImageSettingsMap> {
  await assertNotMoved(projectDir);
  const changed = await changeJsonMap(settingsFileOf(projectDir), (stored) => {
    const settings = migrateImageSettings(stored);
    const changedImages = Object.entries(changes).map(([path, patch]) => {
      const fields = Object.entries({ ...settings[path], ...patch });
      const given = Object.fromEntries(fields.filter(([, value]) => value !== undefined));
      return [path, effectiveImageSettings(path, given)];
    });
    // The others stay as they are: a newer version may have written more than this one knows.
    return { ...stored, ...Object.fromEntries(changedImages) };
  });
  return migrateImageSettings(changed);
}

/**
 * The settings of the images that are there. Those of others stay in the file: a picture may be away
 * only for a while, as on another branch.
 */
export async function withoutMissingImages(
  projectDir: string,
  settings: ImageSettingsMap,
): Promise<ImageSettingsMap> {
  const root = projectImages.rootOf(projectDir);
  const isThere = async ([path]: readonly [string, unknown]) => {
    const file = findInside(root, path);
    return file !== undefined && (await findInfo(file)) !== undefined;
  };
  const images = Object.entries(settings);
  const there = await Promise.all(images.map(isThere));
  return Object.fromEntries(images.filter((_, index) => there[index]));
}

/** Drops the settings of a deleted image, or of all that lay in a deleted folder. */
export async function forgetImageSettings(projectDir: string, deletedPath: string): Promise<void> {
  const deleted = normalizeRelativePath(deletedPath);
  const isGone = (path: string) => `${normalizeRelativePath(path)}/`.startsWith(`${deleted}/`);
  await changeJsonMap(settingsFileOf(projectDir), (stored) => {
    const settings = Object.entries(stored);
    const kept = settings.filter(([path]) => !isGone(path));
    return kept.length === settings.length ? stored : Object.fromEntries(kept);
  });
}

const normalizeRelativePath = (path: string) => withSlashes(path).replace(/^\/+|\/+$/g, '');

function migrateImageSettings(stored: JsonMap): ImageSettingsMap {
  const settings = Object.entries(stored).filter((entry): entry is [string, UnknownRecord] =>
    isRecord(entry[1]),
  );
  return Object.fromEntries(
    settings.map(([path, fields]) => {
      return [path, effectiveImageSettings(path, readStoredImageSettings(withIndexBits(fields)))];
    }),
  );
}

/** Palettes of 16 colours used to be a colour format of their own. */
function withIndexBits(fields: { readonly colorFormat?: string }): object {
  const isOld = fields.colorFormat === 'INDEXED_4BIT';
  const current = { colorFormat: 'INDEXED_8BIT_ALPHA', compression: 'L4' };
  return isOld ? { ...fields, ...current } : fields;
}
