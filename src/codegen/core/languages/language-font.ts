import { withDefaultTypography } from '../../../model/typographies/default-typography.ts';
import {
  findTypography,
  hasLanguageVariants,
} from '../../../model/typographies/typography-lookup.ts';
import { assignTypographyMacroNames } from '../../../model/typographies/typography-macro-names.ts';
import { typographyIdOfRef } from '../../../model/typographies/typography-ref.ts';
import type { BuildContext } from '../build-context.ts';

const lookupFunction = 'ui_typo_font_lang';

/**
 * The font of a typography in `build.language`, as C. Absent when it is the same in all languages,
 * and for font files.
 */
export function languageFont(
  font: unknown,
  { project, language }: BuildContext,
): string | undefined {
  if (!language || !project.settings?.useMultiLanguage) return undefined;
  const typographies = withDefaultTypography(project.typographies);
  const typography = findTypography(typographies, typographyIdOfRef(font) ?? '');
  if (!typography || !hasLanguageVariants(typography)) return undefined;
  const enumName = assignTypographyMacroNames(typographies).get(typography.id);
  return `${lookupFunction}(${enumName}, ${language})`;
}

/** Whether code needs ui_typography.h. */
export function usesLanguageFonts(code: readonly string[]): boolean {
  return code.some((text) => text.includes(lookupFunction));
}
