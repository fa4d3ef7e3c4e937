/*
 * Makes two C tables: the default font of each typography, and its fonts by language. Symbols are
 * looked up first and then written as C expressions, with a fallback for each one that is missing.
 * Rows follow the typographies and columns the language codes.
 */
import { withDefaultTypography } from '../../../model/typographies/default-typography.ts';
import type { Typography } from '../../../model/typographies/typography.ts';
import {
  baseTypographyVariant,
  hasLanguageVariants,
} from '../../../model/typographies/typography-lookup.ts';
import { assignTypographyMacroNames } from '../../../model/typographies/typography-macro-names.ts';
import type { BuildContext } from '../build-context.ts';
import { findLanguageVariant, variantFontName } from '../fonts/font-references.ts';
import { languageCodes } from '../languages/language-codes.ts';
import type { FileMaker } from '../lvgl-target.ts';
import { textFile } from '../templates/generated-files.ts';
import uiTypographyC from './ui_typography.c.hbs?raw';
import uiTypographyH from './ui_typography.h.hbs?raw';

/** The fonts of each typography by language, for products that have more than one. */
export const uiTypographyFiles: FileMaker = (build) => {
  const { settings, typographies } = build.project;
  const all = withDefaultTypography(typographies);
  // Both conditions must hold: the project uses several languages, and at least one typography has
  // a variant for a language. Otherwise no files are made.
  if (!settings?.useMultiLanguage || !all.some(hasLanguageVariants)) return [];
  const context = buildTypographyContext(all, build);
  return [
    textFile('generated/ui_typography.h', uiTypographyH, context),
    textFile('generated/ui_typography.c', uiTypographyC, context),
  ];
};

function buildTypographyContext(typographies: readonly Typography[], build: BuildContext) {
  const enumNames = assignTypographyMacroNames(typographies);
  // This order sets the columns of every row, so it has to agree with the order of the language
  // enum.
  const codes = languageCodes(build.project);
  const fonts = typographies.map((typography) => ({
    enumName: enumNames.get(typography.id),
    ownFont: variantFontName(typography, baseTypographyVariant(typography), build),
    byLanguage: codes.map((code) =>
      variantFontName(typography, findLanguageVariant(typography, code), build),
    ),
  }));
  // Typographies and languages can share a font, so the names are gathered from both and each is
  // declared once. Those that weren't found are dropped.
  const names = fonts.flatMap(({ ownFont, byLanguage }) => [ownFont, ...byLanguage]);
  // A missing default font becomes LV_FONT_DEFAULT, so there is always one to use. A missing
  // language font becomes NULL: with one for the second of two languages only, the row is {NULL,
  // &font_a_18}.
  return {
    fontNames: [...new Set(names.filter((name) => name !== undefined))],
    typographies: fonts.map(({ enumName, ownFont, byLanguage }) => ({
      enumName,
      defaultFont: ownFont ? `&${ownFont}` : 'LV_FONT_DEFAULT',
      languageFonts: `{${byLanguage.map((name) => (name ? `&${name}` : 'NULL')).join(', ')}}`,
    })),
  };
}
