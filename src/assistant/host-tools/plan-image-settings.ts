/*
 * Works out what the settings of one image become, without writing anything. planImageSettings
 * lays the given arguments over the present settings, and those over the defaults, then settles
 * the compression and has planStorage apply the storage arguments as a chain of edits. Both add to
 * one list of warnings and throw for combinations that can't be. The plan carries the full
 * settings for the answer and a patch of just the changed fields for the file. Whoever plans
 * several images must enter each plan's settings into the map before planning the next.
 */
import { ownValue } from '../../base/own-value.ts';
import { withFreeFilePaths } from '../../model/resources/free-file-paths.ts';
import {
  defaultImageFilePath,
  imageFileFormatOptions,
  mediumFileName,
} from '../../model/resources/image-file-formats.ts';
import {
  defaultImageSettings,
  type ImageSettings,
  type ImageSettingsMap,
  type ImageStorage,
} from '../../model/resources/image-settings.ts';
import {
  applyImageStorageEdit,
  type ImageStorageEdit,
  imageStorageIssues,
} from '../../model/resources/image-storage-edits.ts';
import { isValidStoragePath } from '../../model/resources/storage-paths.ts';
import { refusal } from '../calls/tool-result.ts';
import type { ArgsOf } from '../catalogue/catalogue.ts';
import type { ProjectImages } from './image-settings-set.ts';

type SettingsArgs = ArgsOf<'image_settings_set'>;

/**
 * These names are keys of both the arguments and ImageSettings, which is what lets values be
 * copied over by name.
 */
const conversionNames = [
  'colorFormat',
  'compression',
  'ditherAlgorithm',
  'alphaDither',
  'rotation',
] as const;
/**
 * The order decides which field a refusal names when several are given.
 */
const fileNames = ['storageFileFormat', 'storageMedia', 'storagePath'] as const;

export const settingNames = [...conversionNames, 'storageSource', ...fileNames] as const;

/** What becomes of one image. */
export interface ImagePlan {
  readonly path: string;
  readonly settings: ImageSettings;
  /**
   * Can hold the key storage with the value undefined, when an image goes back to direct storage.
   */
  readonly patch: Partial<ImageSettings>;
  readonly changed: readonly (keyof ImageSettings)[];
  readonly warnings: readonly string[];
}

type Media = ProjectImages['storageMedia'];

const invalid = (message: string, hint?: string) => refusal('invalid-argument', message, hint);

/** Refuses what can't be; what only has no effect is a warning. */
export function planImageSettings(
  path: string,
  present: ImageSettingsMap,
  args: SettingsArgs,
  { storageMedia, colorDepth }: Pick<ProjectImages, 'storageMedia' | 'colorDepth'>,
): ImagePlan {
  const warnings: string[] = [];
  // An image without an entry of its own starts from the defaults.
  const current = { ...defaultImageSettings, ...ownValue(present, path) };
  const given = conversionNames.filter((name) => args[name] !== undefined);
  const wanted = {
    ...current,
    ...Object.fromEntries(given.map((name) => [name, args[name]])),
  } as ImageSettings;
  const { colorFormat } = wanted;
  // The prefix covers INDEXED_8BIT and INDEXED_8BIT_ALPHA alike.
  const isIndexed = colorFormat.startsWith('INDEXED_8BIT');
  // L4 without an indexed format ends in one of two ways. If this call asks for L4, it is refused;
  // if L4 was only left from before and the call changes the color format, compression falls back
  // to NONE with a warning.
  const losesPalette = wanted.compression === 'L4' && !isIndexed;
  if (losesPalette && args.compression === 'L4') {
    throw invalid(
      `compression: L4 needs an INDEXED colorFormat but ${path} would be ${colorFormat}.`,
      'Add colorFormat "INDEXED_8BIT" or "INDEXED_8BIT_ALPHA", or use NONE or RLE.',
    );
  }
  if (losesPalette) {
    warnings.push(
      `${path}: compression L4 was reset to NONE because the color format is no longer indexed.`,
    );
  }
  const planned = planStorage(path, current.storage, args, storageMedia, warnings);
  // The present map already holds the paths of images planned earlier in this call. Without a
  // storage edit planStorage returns the very object it was given, and the identity test below
  // then keeps that storage, path included.
  const [free] = withFreeFilePaths([{ path, storage: planned }], present);
  // Settings of other kinds leave a file where the product looks for it.
  const storage = planned === current.storage ? planned : free?.storage;
  // Looks at the argument and not at the merged settings, so a dither algorithm stored earlier
  // brings no warning on unrelated changes.
  if ((args.ditherAlgorithm ?? 'NONE') !== 'NONE' && !isIndexed && colorDepth !== 16) {
    warnings.push(
      `${path}: dithering has no effect for ${colorFormat} at ${colorDepth ?? 'this'}-bit color depth.`,
    );
  }
  if (args.alphaDither && colorFormat !== 'INDEXED_8BIT_ALPHA') {
    warnings.push(`${path}: alphaDither only has an effect with INDEXED_8BIT_ALPHA.`);
  }

  const compression = losesPalette ? 'NONE' : wanted.compression;
  const settings: ImageSettings = { ...wanted, compression, storage };
  // Compared as JSON because storage is an object that an edit may have rebuilt: equal content in
  // the same key order is then no change, where comparing references would report one.
  const changed = [...conversionNames, 'storage' as const].filter(
    (name) => JSON.stringify(settings[name]) !== JSON.stringify(current[name]),
  );
  const patch = Object.fromEntries(changed.map((name) => [name, settings[name]]));
  return { path, settings, patch, changed, warnings };
}

function planStorage(
  path: string,
  current: ImageStorage | undefined,
  args: SettingsArgs,
  media: Media,
  warnings: string[],
): ImageStorage | undefined {
  // Undefined when the call has no file field.
  const [firstFileField] = fileNames.filter((name) => args[name] !== undefined);
  const { storageSource } = args;
  if (storageSource === 'direct' && firstFileField) {
    throw invalid(`${firstFileField}: only valid with storageSource "file".`);
  }
  // Virtual storage gives way only when the call names a source; without storageSource it stays.
  if (storageSource && current?.source === 'virtual') {
    const place = storageSource === 'file' ? 'file storage' : 'the internal flash';
    warnings.push(`${path}: the memory-address storage was replaced by ${place}.`);
  }
  // No storage object is how direct storage is written down.
  if (storageSource === 'direct') return undefined;

  // Each edit builds on the result of the one before, so their order below counts.
  let storage = current;
  const edit = (change: ImageStorageEdit) => {
    storage = applyImageStorageEdit(storage, path, change, media);
  };
  // An image already in file storage skips this edit and keeps its format, medium and path as the
  // starting point.
  if (storageSource === 'file' && current?.source !== 'file') edit({ source: 'file' });
  // Tested after the switch above, so storageSource "file" and the file fields can come in one
  // call.
  if (firstFileField && storage?.source !== 'file') {
    throw invalid(
      `${firstFileField}: the image is not stored in a file system.`,
      'Add storageSource "file" to this call.',
    );
  }
  const { storageFileFormat, storageMedia, storagePath } = args;
  // Format and medium go before the path, because an empty storagePath is filled in from both.
  if (storageFileFormat !== undefined) edit(checkedFormat(path, storageFileFormat));
  if (storageMedia !== undefined) edit(checkedMedium(storageMedia, media));
  if (storagePath !== undefined) edit(checkedPath(path, storagePath, storage));
  // Judges the end result, not the single edits, and runs even when no storage argument was given.
  // Only the first issue is reported.
  const [issue] = imageStorageIssues(path, storage);
  if (issue) {
    const hint = 'Give storagePath and storageFileFormat for file storage.';
    throw invalid(`storage: ${issue.code} for ${path}.`, hint);
  }
  return storage;
}

function checkedFormat(path: string, fileFormat: string): ImageStorageEdit {
  const formats = imageFileFormatOptions(path);
  if (formats.some((format) => format === fileFormat)) return { fileFormat };
  throw invalid(
    `storageFileFormat: "${fileFormat}" is not available for ${path}.`,
    `Use one of: ${formats.join(', ')}.`,
  );
}

function checkedMedium(id: string, media: Media): ImageStorageEdit {
  // An empty id is allowed and means that no medium is used; storagePath then has to be the full
  // path.
  if (id === '' || media.some((medium) => medium.id === id)) return { media: id };
  throw invalid(
    `storageMedia: storage medium "${id}" does not exist in the project.`,
    media.length > 0
      ? `Existing media ids: ${media.map((medium) => medium.id).join(', ')}.`
      : 'The project has no storage media; use storageMedia "" with a full storagePath, or ask the user to add a medium in the app.',
  );
}

function checkedPath(
  path: string,
  storagePath: string,
  { fileFormat = 'bin', media }: Partial<ImageStorage> = {},
): ImageStorageEdit {
  // An empty path asks for the default: a file name when a medium is set, else a full default
  // path. Both follow the file format, which is "bin" if none is set.
  if (storagePath === '') {
    return { path: (media ? mediumFileName : defaultImageFilePath)(path, fileFormat) };
  }
  if (isValidStoragePath(storagePath)) return { path: storagePath };
  throw invalid(
    `storagePath: "${storagePath}" is not a valid storage path.`,
    'Use a path that ends with a file name, such as "a.bin" (with a medium) or "0:/image/a.bin"; no trailing slash, no ".." segments.',
  );
}
