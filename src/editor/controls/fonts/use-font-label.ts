import { findPresetFont } from '../../../model/typographies/preset-fonts.ts';
import { typographyIdOfRef } from '../../../model/typographies/typography-ref.ts';
import { type TextKey, useTexts } from '../../i18n/texts.ts';

/** What a stored font value is called: a typography, a font of the tool, or a file. */
export function useFontLabel(value: string): string {
  const t = useTexts();
  const preset = findPresetFont(value);
  if (preset) return t(`properties.presetFonts.${preset.labelKey}` as TextKey);
  return typographyIdOfRef(value) ?? value;
}
