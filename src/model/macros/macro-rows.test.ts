/*
 * Follows a small set of images and one typography through the macro table, its search and the
 * aliases. The fixtures are shared by the tests: `images` feeds both the aliases and the rows, so
 * a changed image can alter the results of several tests.
 */
import { expect, test } from 'vitest';
import { defaultImageSettings } from '../resources/image-settings.ts';
import type { MacroDef } from './macro-def.ts';
import { buildMacroRows, findMacroRows } from './macro-rows.ts';
import { collectAliases, mapAliasSourceFiles } from './resource-aliases.ts';

const user = (name: string, value = ''): MacroDef => ({ name, value, kind: 'user' });
const system = (name: string, type: 'font' | 'image', ref: string): MacroDef => ({
  name,
  value: '0x24000000',
  kind: 'system',
  resource: { type, ref },
});
const virtual = (macro?: string) => ({
  ...defaultImageSettings,
  storage: { source: 'virtual', macro } as const,
});
/**
 * `a.png` names no macro and is found through the system macro that refers to it. `b.png` names
 * the same macro with spaces around it, which are trimmed, so both share one address. `c.png`
 * belongs to a user macro that has no resource of its own.
 */
const images = {
  'a.png': virtual(),
  'b.png': virtual(' IMG_A_DATA '),
  'c.png': virtual('MINE'),
  'd.png': { ...defaultImageSettings, referenceName: 'Main_logo' },
};
const aliases = collectAliases([{ id: 'Big title', variants: [] }], images);
const rows = (macros: readonly MacroDef[]) =>
  buildMacroRows(macros, images, aliases, { font: 'Font', image: 'Image', comma: ', ' });

test.each([
  [user('MINE', '1'), { resources: 'Image: c.png' }],
  [user('TWICE'), { issues: ['name-duplicate', 'value-invalid'] }],
  [user('bad name', '1 // one'), { issues: ['name-invalid', 'value-invalid'] }],
  [user(' '), { issues: ['name-empty'] }],
  [user('UI_FONT_BIG_TITLE'), { hasAliasName: true }],
  [
    system('IMG_A_DATA', 'image', 'a.png'),
    { resources: 'Image: a.png, b.png', isAddressShared: true },
  ],
  [system('FONT_SIZE', 'font', 'x.ttf'), { resources: 'Font: x.ttf' }],
])('of %o the table tells what is to be known', (macro, told) => {
  const { name, value, kind } = macro;
  // What a row has unless its case says otherwise; `told` is spread last to override it.
  const nothing = { resources: '', isAddressShared: false, issues: [], hasAliasName: false };
  // The address of the first image is needed wherever it is looked up.
  const others = [system('IMG_A_DATA', 'image', 'a.png'), user('TWICE', '/*'), user('TWICE')];
  // The macro under test comes first, so its row is `table[0]`. Others of the same name are left
  // out to avoid a false duplicate, except for TWICE, which is there to be one.
  const table = rows([macro, ...others.filter((other) => other.name !== name || name === 'TWICE')]);
  expect(table[0]).toEqual({ index: 0, name, value, kind, ...nothing, ...told });
});

test('macros are found by name, value and resource, and keep their places', () => {
  const table = rows([user('A'), user('B', '0x2400'), system('IMG_A_DATA', 'image', 'a.png')]);
  // The search ignores case and outer spaces. It finds B and the system macro by their values,
  // 0x2400 and 0x24000000.
  expect(findMacroRows(table, ' 0X24 ').map(({ index }) => index)).toEqual([1, 2]);
  expect(findMacroRows(table, 'b.png').map(({ index }) => index)).toEqual([2]);
});

test('each alias leads to the file that defines what it stands for', () => {
  expect(aliases.map(({ name, source }) => [name, source])).toEqual([
    ['UI_FONT_DEFAULT', 'Default'],
    ['UI_FONT_BIG_TITLE', 'Big title'],
    ['UI_IMAGE_MAIN_LOGO', 'd.png'],
  ]);
  // Image sources are matched by file name, as the empty `img_d.c` shows, and fonts by their
  // definition, whatever its spacing. No listed file defines `lv_font_montserrat_14`, so
  // `UI_FONT_DEFAULT` is absent from the result.
  const files = {
    'generated/ui_fonts.h':
      '#define UI_FONT_DEFAULT (&lv_font_montserrat_14)\n#define UI_FONT_BIG_TITLE (&ttf_big)\n',
    'generated/ui_images.h': '#define UI_IMAGE_MAIN_LOGO (&img_d)\n',
    'generated/ui_vector_font.c': 'lv_font_t  ttf_big ;\n',
    'generated/image/img_d.c': '',
  };
  const listed = Object.entries(files).map(([relativePath, content]) => ({
    relativePath,
    content,
  }));
  expect(Object.fromEntries(mapAliasSourceFiles(listed))).toEqual({
    UI_FONT_BIG_TITLE: 'generated/ui_vector_font.c',
    UI_IMAGE_MAIN_LOGO: 'generated/image/img_d.c',
  });
});
