/*
 * Builds the C header and source with a project's languages, translations and language fonts. Both
 * files are rendered from one model, so their constants agree. In that model the order of the
 * language codes is binding: the language rows, the columns of each translation row and the font
 * numbers all follow it.
 */
import { readI18n } from '../../../model/texts/languages.ts';
import { lookupTranslation } from '../../../model/texts/translations.ts';
import {
  defaultTypographyId,
  withDefaultTypography,
} from '../../../model/typographies/default-typography.ts';
import { findTypography } from '../../../model/typographies/typography-lookup.ts';
import type { BuildContext } from '../build-context.ts';
import { toCDataLiteral, toCStringLiteral } from '../c/c-text.ts';
import { findLanguageVariant, variantFontName } from '../fonts/font-references.ts';
import type { FileMaker } from '../lvgl-target.ts';
import { textFile } from '../templates/generated-files.ts';
import { languageConstants } from './language-codes.ts';
import orvLangC from './orv_lang.c.hbs?raw';
import orvLangH from './orv_lang.h.hbs?raw';
import { textKeyConstants } from './text-keys.ts';

/** The texts of the product in all its languages. */
export const orvLangFiles: FileMaker = (build) => {
  const context = buildLanguageModel(build);
  return [
    textFile('generated/lang/orv_lang.h', orvLangH, context),
    textFile('generated/lang/orv_lang.c', orvLangC, context),
  ];
};

function buildLanguageModel(build: BuildContext) {
  const i18n = readI18n(build.project);
  const constants = languageConstants(build.project);
  const codes = [...constants.keys()];
  // A font's number is the index of its language, so numbers can have gaps. If just the third of
  // three languages has a font, its number is 2 and the others get -1 in their rows.
  const fonts = codes.flatMap((code, fontId) => {
    const font = languageFont(code, build);
    return font ? [{ fontId, ...font }] : [];
  });
  // The first candidate that is a language of the project wins: the one asked for, the startup
  // language where this LVGL's target supports it, the fallback, then the first in the list. A
  // removed language is thus passed over.
  const startLanguage = [
    build.initialLanguage,
    build.target.traits.hasStartupLanguage ? i18n.startupLanguage : undefined,
    i18n.fallbackLanguage,
    ...codes,
  ].find((code = '') => constants.has(code));
  return {
    languages: [...constants].map(([code, enumName], index) => {
      const fontId = fonts.some((font) => font.fontId === index) ? index : -1;
      return { enumName, row: `{${toCDataLiteral(code)}, ${fontId}, false}` };
    }),
    startLanguage: constants.get(startLanguage ?? ''),
    entries: [...textKeyConstants(build.project)].map(([key, enumName]) => {
      // One text per language, in the order of the language rows, so that a language's index also
      // picks its column.
      const texts = codes.map((code) => toCStringLiteral(lookupTranslation(i18n, key, code)));
      return { enumName, row: `{${texts.join(', ')}}` };
    }),
    fonts,
    fontNames: [...new Set(fonts.map(({ name }) => name))],
  };
}

/** The font that the Default typography has for this language alone. */
function languageFont(code: string, build: BuildContext) {
  const typographies = withDefaultTypography(build.project.typographies);
  const typography = findTypography(typographies, defaultTypographyId);
  // Either step may find nothing. Without a font name the result is undefined, and the language
  // gets no font entry.
  const variant = typography && findLanguageVariant(typography, code);
  const name = typography && variantFontName(typography, variant, build);
  return name ? { name, size: variant?.size } : undefined;
}
