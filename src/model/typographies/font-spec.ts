import type { ProjectDocument } from '../project/project-document.ts';
import type { StyleChange, StyleValue } from '../styles/style-change.ts';
import {
  defaultTypographyId,
  newDefaultTypography,
  newDefaultTypographyVariant,
} from './default-typography.ts';
import { typographyExtraChars } from './extra-chars.ts';
import type { Typography, TypographyVariant } from './typography.ts';
import { findTypography, pickTypographyVariant } from './typography-lookup.ts';
import { isTypographyRef, typographyIdOfRef } from './typography-ref.ts';
import { isVectorVariant } from './vector-settings.ts';

/** The font that a text is drawn with, and what has to be in it. */
export interface FontSpec {
  readonly fontFile: string;
  readonly size: number;
  readonly bpp: number;
  readonly extraChars: string;
  /** Absent: the style names a font file, as older projects do. */
  readonly typographyId?: string;
  /** The product draws it from the font file. Absent: it is converted. */
  readonly isVector?: boolean;
}

type WithTypographies = Pick<ProjectDocument, 'typographies'>;

/** The font of a `text_font` change; without one, that of the Default typography. */
export function resolveFontSpec(
  styleChanges: readonly StyleChange[],
  textFontChange: StyleChange | undefined,
  project: ProjectDocument,
  language?: string,
): FontSpec {
  if (textFontChange && isPlainFont(textFontChange.value)) {
    const size = fontSizeForPartState(styleChanges, textFontChange);
    return { fontFile: textFontChange.value, size, bpp: 4, extraChars: '' };
  }
  const typography = typographyOf(textFontChange?.value, project);
  const variant = variantOf(typography, language);
  const { fontFile, size, bpp = 4 } = variant;
  return {
    fontFile,
    size,
    bpp,
    extraChars: typographyExtraChars(typography),
    typographyId: typography.id,
    ...(isVectorVariant(variant) && { isVector: true }),
  };
}

/** The font of a widget's main part, by its `text_font` value. */
export function resolveTextFontSpec(
  value: StyleValue | undefined,
  project: ProjectDocument,
  language?: string,
): FontSpec {
  const main = { property: 'text_font', part: 'main', state: 'default' };
  const change = value === undefined ? undefined : { ...main, value };
  return resolveFontSpec([], change, project, language);
}

export function resolveFontFile(
  value: StyleValue | undefined,
  project: WithTypographies,
  language?: string,
): string | undefined {
  if (isPlainFont(value)) return value;
  return isTypographyRef(value)
    ? variantOf(typographyOf(value, project), language).fontFile
    : undefined;
}

/** Only typographies bring a size; a plain font takes it from the `font_size` style. */
export function resolveFontSize(
  value: StyleValue | undefined,
  project: WithTypographies,
  language?: string,
): number | undefined {
  return isTypographyRef(value)
    ? variantOf(typographyOf(value, project), language).size
    : undefined;
}

/** Whether the product draws the font itself instead of having it converted. */
export function isVectorFont(
  value: StyleValue | undefined,
  project: WithTypographies,
  language?: string,
): boolean {
  return (
    isTypographyRef(value) && isVectorVariant(variantOf(typographyOf(value, project), language))
  );
}

export function fontSizeForPartState(
  styleChanges: readonly StyleChange[],
  { part, state }: Pick<StyleChange, 'part' | 'state'>,
): number {
  const size = styleChanges.find(
    (change) => change.property === 'font_size' && change.part === part && change.state === state,
  )?.value;
  return typeof size === 'number' ? size : 16;
}

/** Names a font file instead of a typography. */
export function isPlainFont(value: unknown): value is string {
  return typeof value === 'string' && value.trim() !== '' && !isTypographyRef(value);
}

function typographyOf(value: StyleValue | undefined, project: WithTypographies): Typography {
  const typographies = project.typographies ?? [];
  return (
    findTypography(typographies, typographyIdOfRef(value) ?? defaultTypographyId) ??
    findTypography(typographies, defaultTypographyId) ??
    newDefaultTypography()
  );
}

function variantOf(typography: Typography, language: string | undefined): TypographyVariant {
  return pickTypographyVariant(typography, language) ?? newDefaultTypographyVariant();
}
