/*
 * Decides where the pixels of an image go: into the program, into a file or to a virtual address.
 * The image's settings are checked against the project's macros or storage media. If the image's
 * own place can't be used, the result is internal storage with an issue; if only a variant's place
 * is unusable, the image keeps its place and the variant is reported and left to its derived one.
 * Both branches share the same pass over the variants and differ in the check they hand to it.
 */
import type { MacroDef } from '../macros/macro-def.ts';
import { findResourceDataMacro } from '../macros/macro-lookup.ts';
import { isValidMacroName } from '../macros/macro-rules.ts';
import {
  defaultImageFilePath,
  type ImageFileFormat,
  matchStorageExtension,
  mediumFileName,
  resolveImageFileFormat,
} from './image-file-formats.ts';
import type { ImageStorage, ImageVariantStorage } from './image-settings.ts';
import { resolveMediumPath } from './storage-media.ts';
import type { StorageMedium } from './storage-medium.ts';
import { normalizeStoragePath } from './storage-paths.ts';

/** Where the pixels of an image lie in the product. */
export type ImagePlace =
  | { readonly kind: 'direct' }
  | {
      readonly kind: 'file';
      readonly format: ImageFileFormat;
      /** With its drive letter. */
      readonly path: string;
      /** By variant key, like the macros: only those that don't follow from the image's own. */
      readonly variantPaths: Readonly<Record<string, string>>;
    }
  | {
      readonly kind: 'virtual';
      readonly macro: string;
      readonly variantMacros: Readonly<Record<string, string>>;
    };

/**
 * An issue comes only with a direct place and no variant issues, because variants aren't looked at
 * once the image itself has fallen back.
 */
export interface ResolvedImageStorage {
  readonly storage: ImagePlace;
  /** Why the image is compiled in all the same. */
  readonly issue?: string;
  /** Which variants don't lie where their settings say. */
  readonly variantIssues: readonly string[];
}

/** Settings that can't be carried out never stop a generation: they give way, with a reason. */
export function resolveImageStorage(
  imagePath: string,
  storage: ImageStorage | undefined,
  macros: readonly MacroDef[],
  media: readonly StorageMedium[],
): ResolvedImageStorage {
  // Images without settings, or with any other source, pass both tests and are compiled in without
  // an issue.
  if (storage?.source === 'virtual') return resolveVirtualImage(imagePath, storage, macros);
  if (storage?.source === 'file') return resolveImageFile(imagePath, storage, media);
  return { storage: { kind: 'direct' }, variantIssues: [] };
}

function resolveVirtualImage(
  imagePath: string,
  storage: ImageStorage,
  macros: readonly MacroDef[],
): ResolvedImageStorage {
  // A name has to be well formed and also stand in the macro table; either alone is not enough.
  const isDefined = (name: string) =>
    isValidMacroName(name) && macros.some((macro) => macro.name === name);
  const undefinedMacro = (name: string) =>
    `virtual address macro "${name}" is not defined in the macro table`;

  // A macro typed into the settings goes before the one that the table holds for this image. A
  // blank one counts as not typed.
  const macro = storage.macro?.trim() || findResourceDataMacro(macros, 'image', imagePath) || '';
  if (!isDefined(macro)) return compiledIn(`${imagePath}: ${undefinedMacro(macro)}`);
  const { resolved, refused } = resolveVariants(storage, 'macro', (name) =>
    isDefined(name) ? name : undefined,
  );
  return {
    storage: { kind: 'virtual', macro, variantMacros: resolved },
    variantIssues: refused.map(
      ([key, name]) => `${imagePath} [${key}]: ${undefinedMacro(name)}, using the derived macro`,
    ),
  };
}

function resolveImageFile(
  imagePath: string,
  storage: ImageStorage,
  media: readonly StorageMedium[],
): ResolvedImageStorage {
  const format = resolveImageFileFormat(imagePath, storage.fileFormat);
  // The extension is adjusted to the file format first, then the medium adds its letter and root
  // folder. Without a medium the adjusted path is used as it stands.
  const fullPath = (path: string) =>
    resolveMediumPath(media, storage.media, matchStorageExtension(path, format));
  const namesFile = (...paths: readonly string[]) =>
    paths.every((path) => normalizeStoragePath(path) !== undefined);

  // The default name depends on whether a medium is chosen, since a medium contributes its own
  // letter and root folder.
  const defaultPath = (storage.media ? mediumFileName : defaultImageFilePath)(imagePath, format);
  const stored = storage.path?.trim() || defaultPath;
  const path = fullPath(stored);
  // The path is undefined only if the settings name a medium that isn't in the list. This has to
  // be ruled out before the path can be checked.
  if (path === undefined) {
    return compiledIn(`${imagePath}: storage medium "${storage.media}" is not defined`);
  }
  // The path is checked both as typed and as completed, and the message shows the typed form that
  // the user can find in the settings.
  if (!namesFile(stored, path)) return compiledIn(`${imagePath}: invalid file path "${stored}"`);
  const { resolved, refused } = resolveVariants(storage, 'path', (variantPath) => {
    // The medium was found for the image's own path above, so the empty fallback merely satisfies
    // the types.
    const full = fullPath(variantPath) ?? '';
    return namesFile(variantPath, full) ? full : undefined;
  });
  return {
    storage: { kind: 'file', format, path, variantPaths: resolved },
    variantIssues: refused.map(
      ([key, entry]) =>
        `${imagePath} [${key}]: invalid file path "${entry}", using the derived path`,
    ),
  };
}

const compiledIn = (reason: string): ResolvedImageStorage => ({
  storage: { kind: 'direct' },
  issue: `${reason}, falling back to internal storage`,
  variantIssues: [],
});

/** Goes through the variants that have a path or macro of their own. */
function resolveVariants(
  { variants = {} }: ImageStorage,
  field: keyof ImageVariantStorage,
  resolve: (entry: string) => string | undefined,
) {
  // Entries are keyed by variant, such as FIT_100X50. Each one lands in one of the two collections
  // or, if it is blank, in neither.
  const resolved: Record<string, string> = {};
  const refused: (readonly [key: string, entry: string])[] = [];
  for (const [key, variant] of Object.entries(variants)) {
    const entry = variant[field]?.trim();
    // A blank entry is no mistake: the variant simply follows the image's own place and raises no
    // issue.
    if (!entry) continue;
    const result = resolve(entry);
    // The refused entry is kept as typed, without outer blanks, so that the caller can quote it in
    // its message.
    if (result === undefined) refused.push([key, entry]);
    else resolved[key] = result;
  }
  return { resolved, refused };
}
