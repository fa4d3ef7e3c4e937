import { createHash } from 'node:crypto';
import { readdir } from 'node:fs/promises';
import { join, relative, sep } from 'node:path';
import { fileStemOf } from '../../base/file-name.ts';
import { toCIdentifier } from '../../model/naming/c-identifier.ts';
import {
  presetFontFileName,
  presetFonts,
  resolvePresetAlias,
} from '../../model/typographies/preset-fonts.ts';
import { fileExtensionOf } from '../folders/resource-paths.ts';
import { projectFonts, usableFontExtensions } from './project/font-folder.ts';

/** The C file that a font of the project is converted to. */
export interface FontTarget {
  /** The name of the font in C, and of its file. */
  readonly cName: string;
  readonly path: string;
}

export async function fontTarget(
  projectDir: string,
  fontValue: string,
  size: number,
  variantTag?: string,
): Promise<FontTarget> {
  const shipped = presetFonts.map(({ value }) => value);
  const stems = assignFontStems([
    ...shipped,
    ...(await listFonts(projectFonts.rootOf(projectDir))),
  ]);
  const value = resolvePresetAlias(fontValue);
  const cName = fontVariableName(stems.get(value) ?? fontStem(value), size, variantTag);
  return { cName, path: join(projectDir, 'generated', 'font', `${cName}.c`) };
}

function fontVariableName(stem: string, size: number, variantTag?: string): string {
  const words = ['font', stem, String(size), variantTag];
  return toCIdentifier(words.filter((word) => word).join('_'));
}

/**
 * The stem of each font's C names. Of fonts whose file names make the same one, the first keeps it.
 */
function assignFontStems(fontValues: readonly string[]): ReadonlyMap<string, string> {
  const taken = new Set<string>();
  const entries = fontValues.map((value): [string, string] => {
    const ownStem = fontStem(value);
    const stem = taken.has(ownStem) ? `${ownStem}_${shortHash(value)}` : ownStem;
    taken.add(stem);
    return [value, stem];
  });
  return new Map(entries);
}

/** "Noto Sans-Bold.ttf" becomes noto_sans_bold. */
function fontStem(fontValue: string): string {
  const name = fileStemOf(presetFontFileName(fontValue) ?? fontValue).trim();
  const words = name
    .toLowerCase()
    .replace(/[^a-z0-9_]+/g, '_')
    .replace(/^_+|_+$/g, '');
  // Names in other scripts leave nothing to tell them apart by.
  const hash = /\P{ASCII}/u.test(name) ? shortHash(name) : '';
  return [words, hash].filter((part) => part).join('_');
}

const shortHash = (text: string) => createHash('sha1').update(text).digest('hex').slice(0, 8);

/** The top level first, so that the fonts there keep their names when a folder is added. */
async function listFonts(folder: string): Promise<readonly string[]> {
  const entries = await readdir(folder, { recursive: true, withFileTypes: true }).catch(() => []);
  const isFont = (name: string) => usableFontExtensions.includes(fileExtensionOf(name));
  const paths = entries
    .filter((entry) => !entry.isDirectory() && isFont(entry.name))
    .map((entry) => relative(folder, join(entry.parentPath, entry.name)).replaceAll(sep, '/'));
  const depth = (path: string) => path.split('/').length;
  return paths.sort((a, b) => depth(a) - depth(b) || (a < b ? -1 : 1));
}
