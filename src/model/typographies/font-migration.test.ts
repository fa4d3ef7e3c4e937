/*
 * Runs whole projects through the font migration and looks at both sides of the result: what is
 * left in styles and spans, and the typographies that were made or reused.
 */
import { expect, test } from 'vitest';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import { newDefaultTypography } from './default-typography.ts';
import { migrateProjectFonts } from './font-migration.ts';

const main = { part: 'main', state: 'default' };
const font = (value: string) => ({ ...main, property: 'text_font', value });
const size = (value: number) => ({ ...main, property: 'font_size', value });

/**
 * The label sits inside a box, so the migration also has to reach nested widgets for these tests
 * to pass.
 */
function migrate(...styleChanges: ReturnType<typeof font | typeof size>[]) {
  const label = aWidget('lv_label', { styleChanges });
  const box = aWidget('lv_obj', { children: [label] });
  const project = migrateProjectFonts(aProject({ screens: [aScreen({ widgets: [box] })] }));
  return {
    styleChanges: project.screens[0]?.widgets[0]?.children[0]?.styleChanges,
    typographies: project.typographies,
  };
}

test('a font file with its size becomes a typography', () => {
  // The size comes first in the list and still reaches the font; its own change is gone
  // afterwards.
  expect(migrate(size(20), font('fonts/Montserrat-Medium.ttf'))).toEqual({
    styleChanges: [font('typo:Auto_MontserratMedium_20')],
    typographies: [
      newDefaultTypography(),
      {
        id: 'Auto_MontserratMedium_20',
        variants: [{ language: '', fontFile: 'fonts/Montserrat-Medium.ttf', size: 20, bpp: 4 }],
      },
    ],
  });
});

test('a font that a typography has already is shared with it', () => {
  // File, size and bpp equal those of the Default typography's variant, so nothing is added.
  expect(migrate(size(14), font('preset:NotoSansCJKsc-Regular.otf'))).toEqual({
    styleChanges: [font('typo:Default')],
    typographies: [newDefaultTypography()],
  });
});

test('different fonts of the same name get typographies of their own', () => {
  // Both files shorten to "x" and, without a fontSize, get size 14, so the second path needs a
  // suffix. The third item repeats the first path and shares its typography.
  const spanItems = ['a/x.ttf', 'b/x.ttf', 'a/x.ttf'].map((file) => ({ text: '', font: file }));
  const widgets = [aWidget('lv_span', { spanItems })];
  const project = migrateProjectFonts(aProject({ screens: [aScreen({ widgets })] }));
  expect(project.screens[0]?.widgets[0]?.spanItems).toEqual([
    { text: '', font: 'typo:Auto_x_14' },
    { text: '', font: 'typo:Auto_x_14_2' },
    { text: '', font: 'typo:Auto_x_14' },
  ]);
});

test('the font of a language becomes a variant of the Default typography', () => {
  const languages = [
    { code: 'en', displayName: 'English' },
    { code: 'zh', displayName: '中文', fontFile: 'cjk.otf' },
  ];
  const project = migrateProjectFonts(aProject({ i18n: { languages, entries: [] } }));
  expect(project.typographies?.[0]?.variants[1]).toEqual({
    language: 'zh',
    fontFile: 'cjk.otf',
    size: 14,
    bpp: 4,
  });
  // The first run emptied the font files of the languages, so a second one finds nothing to do and
  // returns the same object.
  expect(migrateProjectFonts(project)).toBe(project);
});
