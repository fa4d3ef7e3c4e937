/*
 * Checks the C tables that give each typography its fonts, and how the language list refers to
 * them. One typography has a base variant and two language variants. The first test supplies fonts
 * for two of the three, the second for none.
 */
import { expect, test } from 'vitest';
import { aBuild } from '../../../testing/generated-code.ts';
import { aProject } from '../../../testing/records.ts';
import { noFonts } from '../build-context.ts';
import { typographyVariantFontKey } from '../fonts/font-keys.ts';
import { orvLangFiles } from '../languages/orv_lang.ts';
import { uiTypographyFiles } from './ui_typography.ts';

/**
 * The base variant, with an empty language, has size 14 and the others 18, so the symbols below
 * can be told apart.
 */
const variant = (language: string) => ({ language, fontFile: 'a.ttf', size: language ? 18 : 14 });
const typography = { id: 'Default', variants: ['', 'zh-CN', 'de'].map(variant) };
const fontKeyOf = (language: string) => typographyVariantFontKey(typography, variant(language));

/**
 * German has a variant but isn't a language of the project, so it must not get a column. English
 * is a language without a variant of its own.
 */
const project = aProject({
  settings: { useMultiLanguage: true },
  typographies: [typography],
  i18n: {
    languages: ['en', 'zh-CN'].map((code) => ({ code, displayName: code })),
    entries: [],
  },
});

test('a typography has a font for all languages, and others where a language needs them', () => {
  const fontNameByKey = new Map([
    [fontKeyOf(''), 'font_a_14'],
    [fontKeyOf('zh-CN'), 'font_a_18'],
  ]);
  const build = aBuild(project, { fonts: { ...noFonts, fontNameByKey } });
  const [, source] = uiTypographyFiles(build);
  expect(source?.content).toContain(`[UI_TYPO_COUNT] = {
    &font_a_14
};`);
  // Columns follow the project's languages: NULL for en, then the font of zh-CN.
  expect(source?.content).toContain(`[UI_TYPO_COUNT][ORV_LANG_COUNT] = {
    {NULL, &font_a_18}
};`);
  const [, languages] = orvLangFiles(build);
  // English has no fonts of its own and gets -1. Chinese gets 1, the same number that its font is
  // added under below.
  expect(languages?.content).toContain(`    {"en", -1, false},
    {"zh-CN", 1, false}
`);
  expect(languages?.content).toContain('orv_font_list_add(1, 18, &font_a_18);');
});

// aBuild gets no fonts here, so every lookup fails and the tables still have to be valid C.
test('a font that failed to convert leaves the default one', () => {
  const [, source] = uiTypographyFiles(aBuild(project));
  expect(source?.content).toContain('    LV_FONT_DEFAULT\n');
  expect(source?.content).toContain('    {NULL, NULL}\n');
});
