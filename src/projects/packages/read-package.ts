/*
 * Opens a package file and gives its checked content together with its images and fonts, which
 * stay packed until someone reads them. Names, counts and stated sizes of the entries are checked
 * first, then the JSON files are unpacked and checked, and only then are the entries sorted into
 * images and fonts. Whatever breaks a limit or a rule throws, so a caller gets a whole package or
 * none. Rules about the components themselves are not applied here, but by
 * `validatePackageContent`.
 */
import { readFile, stat } from 'node:fs/promises';
import { errorText } from '../../base/error-text.ts';
import { isRecord } from '../../base/is-record.ts';
import {
  type ComponentPackage,
  readComponentPackage,
} from '../../model/components/component-package.ts';
import { isTooDeep } from '../../model/project/normalize-project.ts';
import { parseJson } from '../../platform/files/json-file.ts';
import { type ArchiveEntry, readArchive } from '../../platform/files/read-archive.ts';
import { sha256Of } from '../../platform/files/sha256.ts';
import { isSafePackagePath, packageLimits } from './package-rules.ts';

export interface PackageFile {
  /**
   * Covers the bytes of the whole file, not just the content.
   */
  readonly sha256: string;
  readonly content: ComponentPackage;
  /** By path below the folder for images, and for fonts. */
  readonly images: PackedFiles;
  readonly fonts: PackedFiles;
}

/**
 * In `listEntries` the keys are full names in the archive, after `filesBelow` they are paths below
 * one folder.
 */
export type PackedFiles = ReadonlyMap<string, ArchiveEntry>;

/** Reads a package that may have been made to do harm. */
export async function readPackage(path: string): Promise<PackageFile> {
  // Asked of the file system first, so that a huge file isn't loaded into memory.
  if ((await stat(path)).size > packageLimits.fileSize) throw new Error('Package is too large');
  // Read once, so that what is used is what the checksum stands for.
  const bytes = await readFile(path);
  const entries = await listEntries(bytes);
  const content = await readContent(entries);
  return {
    sha256: await sha256Of(bytes),
    content,
    images: filesBelow('assets/images/', entries),
    fonts: filesBelow('assets/fonts/', entries),
  };
}

async function listEntries(bytes: Buffer): Promise<PackedFiles> {
  const files = new Map<string, ArchiveEntry>();
  let entryCount = 0;
  let totalSize = 0;
  for await (const entry of readArchive(bytes)) {
    const { name, kind, size } = entry;
    // Folders count too, though they are not kept. The entry after the 5,000th is refused.
    if (++entryCount > packageLimits.entries) throw new Error('Package has too many files');
    // The name of a folder ends with a slash, which would leave an empty last part that no rule
    // accepts. Folders are checked like files, hence before they are skipped.
    if (kind === 'other' || !isSafePackagePath(name.replace(/\/$/, ''))) {
      throw new Error(`Unsafe entry name in package: ${name}`);
    }
    if (kind === 'folder') continue;
    // Adds up what the archive states, so that the limits apply before anything is unpacked.
    totalSize += size;
    if (size > packageLimits.entrySize) throw new Error(`Package file is too large: ${name}`);
    if (totalSize > packageLimits.totalSize) throw new Error('Package is too large');
    // The map would silently keep the later entry, and another program might take the first.
    if (files.has(name)) throw new Error(`Duplicate entry in package: ${name}`);
    files.set(name, entry);
  }
  return files;
}

async function readContent(entries: PackedFiles): Promise<ComponentPackage> {
  const manifest = await readJson(entries, 'manifest.json');
  const components = await readJson(entries, 'components.json');
  const isManifest =
    isRecord(manifest) &&
    typeof manifest.formatVersion === 'number' &&
    Array.isArray(manifest.components);
  if (!isManifest) throw new Error('manifest.json is invalid');
  if (!Array.isArray(components)) throw new Error('components.json is invalid');
  // Both lists are counted before `readComponentPackage` goes through their items.
  if ([manifest.components, components].some(hasTooMany)) {
    throw new Error('Package has too many components');
  }
  // These two files may be absent, and then count as empty.
  const typographies = await readJson(entries, 'typographies.json', []);
  const i18n = await readJson(entries, 'i18n.json', {});
  const content = readComponentPackage({ manifest, components, typographies, i18n });
  if (!content) throw new Error('manifest.json is invalid');
  // Each is looked for in the project.
  const { images, fonts } = content.manifest.dependencies;
  if (images.length + fonts.length > packageLimits.entries) {
    throw new Error('Package has too many files');
  }
  return content;
}

const hasTooMany = (list: unknown) => Array.isArray(list) && list.length > packageLimits.components;

/**
 * A file without a fallback is required. The fallback is given back as it is, without the checks
 * for size and depth.
 */
async function readJson(entries: PackedFiles, name: string, absent?: object): Promise<unknown> {
  const entry = entries.get(name);
  if (!entry) {
    if (absent) return absent;
    throw new Error(`Package is missing ${name}`);
  }
  // Has to come before `read`, which would unpack the entry into memory.
  if (entry.size > packageLimits.jsonSize) throw new Error(`${name} is too large`);
  const json = parseEntry(name, (await entry.read()).toString('utf8'));
  // In a project it lies one level deeper, and that has to open again.
  if (isTooDeep({ json })) throw new Error(`${name} is invalid`);
  return json;
}

/**
 * Puts the name of the file before the parser's message, which can't know it.
 */
function parseEntry(name: string, text: string): unknown {
  try {
    return parseJson(text);
  } catch (error) {
    throw new Error(`${name} is not valid JSON: ${errorText(error)}`);
  }
}

/**
 * `assets/images/icons/a.png` becomes `icons/a.png`, the form in which the manifest names images.
 * Entries outside the folder are left out without an error.
 */
function filesBelow(folder: string, entries: PackedFiles): PackedFiles {
  const files = [...entries].filter(([name]) => name.startsWith(folder));
  return new Map(files.map(([name, entry]) => [name.slice(folder.length), entry]));
}
