import { defaultTypographyId } from '../../../model/typographies/default-typography.ts';
import { findPresetFont } from '../../../model/typographies/preset-fonts.ts';
import { toTypographyRef, typographyIdOfRef } from '../../../model/typographies/typography-ref.ts';
import { type TextKey, useTexts } from '../../i18n/texts.ts';
import { fontName, useFontMeta } from './project-fonts.ts';

/** What a stored font value is called: a typography, a font of the tool, or a file. */
export function useFontLabel(value: string): string {
  const t = useTexts();
  const meta = useFontMeta();
  const preset = findPresetFont(value);
  if (preset) return t(`properties.presetFonts.${preset.labelKey}` as TextKey);
  return typographyIdOfRef(value) ?? fontName(value, meta);
}

/** A stored font. What is no text or empty stands for the Default typography. */
export function fontOrDefault(value: unknown): string {
  return typeof value === 'string' && value ? value : toTypographyRef(defaultTypographyId);
}
