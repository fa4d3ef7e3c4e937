import { createHash } from 'node:crypto';
import { groupBy } from '../../../../base/lists.ts';
import { profileIdOf } from '../../../../model/lvgl/versions.ts';
import { findResourceDataMacro } from '../../../../model/macros/macro-lookup.ts';
import { toCIdentifier } from '../../../../model/naming/c-identifier.ts';
import type { ProjectDocument } from '../../../../model/project/project-document.ts';
import { findStorageMedium, storageFullPath } from '../../../../model/resources/storage-media.ts';
import {
  defaultFontFilePath,
  normalizeStoragePath,
} from '../../../../model/resources/storage-paths.ts';
import { withDefaultTypography } from '../../../../model/typographies/default-typography.ts';
import type { TypographyVariant } from '../../../../model/typographies/typography.ts';
import { isVectorVariant } from '../../../../model/typographies/vector-settings.ts';

/** A font file at one size, which the product draws at run time. */
export interface VectorFont extends FontPlace {
  readonly fontFile: string;
  readonly size: number;
  /** The `lv_font_t` that styles refer to. */
  readonly symbol: string;
}

/** Where the product finds the font file. */
export interface FontPlace {
  /** direct: compiled into the program. virtual: at an address. */
  readonly source: 'direct' | 'file' | 'virtual';
  /** The path of a file, or the macro that holds the address. */
  readonly place: string;
}

/** The vector fonts of a design, one for each symbol. A font without a place is left out. */
export function listVectorFonts(project: ProjectDocument): readonly VectorFont[] {
  const fonts = vectorVariants(project).flatMap((variant) => {
    const place = findPlace(variant, project);
    const { fontFile, size } = variant;
    const symbol = toCIdentifier(`ui_vfont_${vectorFontStem(fontFile)}_${size}`);
    return 'issue' in place ? [] : { ...place, fontFile, size: Math.round(size), symbol };
  });
  return [...groupBy(fonts, ({ symbol }) => symbol).values()].map(([first]) => first);
}

/** Why fonts have no place. */
export function vectorFontIssues(project: ProjectDocument): readonly string[] {
  const issues = vectorVariants(project).flatMap((variant) => {
    const place = findPlace(variant, project);
    return 'issue' in place ? `${variant.fontFile}: ${place.issue}` : [];
  });
  return [...new Set(issues)];
}

export function vectorVariants({ typographies }: ProjectDocument): readonly TypographyVariant[] {
  return withDefaultTypography(typographies)
    .flatMap(({ variants }) => variants)
    .filter((variant) => variant.fontFile && isVectorVariant(variant));
}

/** Tells font files apart in C, also where little of the file name is left. */
function vectorFontStem(fontFile: string): string {
  const hash = createHash('sha1').update(fontFile).digest('hex').slice(0, 6);
  return `${fileWords(fontFile).toLowerCase()}_${hash}`;
}

/** The arrays that hold a font file, each in a C file of its own. */
export const directArray = (fontFile: string): string => `ui_ttf_${vectorFontStem(fontFile)}`;
/** What the user brings to the address. */
export const virtualArray = (fontFile: string): string =>
  `ui_virtual_ttf_${vectorFontStem(fontFile)}`;
/** What the simulator reads in place of the address. */
export const hostArray = (fontFile: string): string => `ui_host_ttf_${vectorFontStem(fontFile)}`;

/** Tells how many bytes lie at the address of a virtual font. */
export const sizeMacroOf = (dataMacro: string): string => `${dataMacro.replace(/_DATA$/, '')}_SIZE`;

/** "sub/DIN Pro.ttf" becomes DIN_Pro. */
export function fileWords(fontFile: string): string {
  const words = fontFile
    .replace(/^.*[\\/]/s, '')
    .replace(/\.[^.]*$/, '')
    .replace(/[^A-Za-z0-9]+/g, '_')
    .replace(/^_|_$/g, '');
  return words || 'font';
}

type PlaceOrIssue = FontPlace | { readonly issue: string };

function findPlace(variant: TypographyVariant, project: ProjectDocument): PlaceOrIssue {
  const { vectorEngine: engine = 'tinyttf' } = variant;
  // The project file may name anything.
  const source: string = variant.vectorSource ?? 'direct';
  if (engine !== 'tinyttf') return { issue: `vector engine "${engine}" is not supported yet` };
  if (source === 'direct') return { source, place: '' };
  if (source === 'file') return findFile(variant, project);
  if (source === 'virtual') return findAddress(variant, project);
  const profile = profileIdOf(project.lvglVersion);
  return { issue: `vector engine "tinyttf" does not support the "${source}" source on ${profile}` };
}

function findFile(
  { fontFile, vectorPath = '', vectorMedia }: TypographyVariant,
  { storageMedia }: ProjectDocument,
): PlaceOrIssue {
  const medium = findStorageMedium(storageMedia, vectorMedia);
  if (vectorMedia && !medium) return { issue: `storage medium "${vectorMedia}" is not defined` };
  const fileName = fontFile.split(/[\\/:]/).at(-1);
  const defaultPath = medium ? defaultFontFilePath(fontFile) : `0:/font/${fileName}`;
  const path = vectorPath.trim() || defaultPath;
  if (!normalizeStoragePath(path)) return { issue: `invalid file path "${path}"` };
  return { source: 'file', place: medium ? storageFullPath(medium, path) : path };
}

function findAddress(
  { fontFile, vectorMacro }: TypographyVariant,
  { macros = [] }: ProjectDocument,
): PlaceOrIssue {
  const place = vectorMacro?.trim() || findResourceDataMacro(macros, 'font', fontFile);
  if (!place) return { issue: 'virtual source needs a data macro' };
  const isKnown = macros.some(({ name }) => name === place);
  return isKnown
    ? { source: 'virtual', place }
    : { issue: `macro ${place} is not defined in the macro table` };
}
