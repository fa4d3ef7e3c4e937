/*
 * Puts into words which font file is missing and who names it, either a widget or a typography in
 * one language.
 */
import type { FontUse } from '../../model/resources/font-usage.ts';
import type { MissingFontFile } from '../../model/resources/missing-font-files.ts';
import type { I18nLanguage } from '../../model/texts/i18n-table.ts';
import { t } from '../i18n/texts.ts';

/** A font file with those that name it. */
export function fontUseText(
  { file, sources }: MissingFontFile,
  languages: readonly I18nLanguage[],
): string {
  // A set, because several uses can give the same text, which should be listed once.
  const texts = new Set(sources.map((source) => sourceText(source, languages)));
  return t('logs.font.missingFileEntry', { file, sources: [...texts].join(t('common.comma')) });
}

function sourceText(source: FontUse, languages: readonly I18nLanguage[]): string {
  if (source.kind === 'widget') {
    return t('logs.font.missingSourceWidget', { varName: source.varName });
  }
  const { typographyId: typography, language: code } = source;
  const displayName = languages.find((language) => language.code === code)?.displayName;
  // A use without a code is the default variant. A code that isn't among the languages stands for
  // itself, so 'fr' shows as 'fr'.
  const language = code ? (displayName ?? code) : t('logs.font.missingSourceDefaultVariant');
  return t('logs.font.missingSourceTypography', { typography, language });
}
