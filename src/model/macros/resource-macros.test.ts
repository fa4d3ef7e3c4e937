/*
 * Follows system macros through their life: created for fonts and images at an address, renamed,
 * kept or dropped as settings change, and merged with the macros of image variants. The builders
 * below make macros in the exact shape the code returns, so whole lists can be compared, order
 * included.
 */
import { expect, test } from 'vitest';
import type { ImageSettings } from '../resources/image-settings.ts';
import type { Typography } from '../typographies/typography.ts';
import type { MacroDef } from './macro-def.ts';
import { groupVirtualImagesByMacro, macrosEqual } from './macro-lookup.ts';
import { syncResourceMacros } from './resource-macros.ts';
import { mergeVariantMacros } from './variant-macros.ts';

const image: ImageSettings = {
  colorFormat: 'TRUE_COLOR',
  compression: 'NONE',
  ditherAlgorithm: 'NONE',
  alphaDither: false,
  rotation: 0,
};
const virtualImage: ImageSettings = { ...image, storage: { source: 'virtual' } };

const virtualFont = { renderMode: 'vector', vectorSource: 'virtual', size: 14 } as const;
/**
 * Two variants use a.ttf, which must still give one pair of macros. The one with b.ttf takes its
 * font from a file and must give none.
 */
const typography: Typography = {
  id: 'Default',
  variants: [
    { ...virtualFont, language: '', fontFile: 'a.ttf' },
    { ...virtualFont, language: 'de', fontFile: 'a.ttf' },
    { ...virtualFont, language: 'fr', fontFile: 'b.ttf', vectorSource: 'file' },
  ],
};

const userMacro = (name: string): MacroDef => ({ name, value: '1', kind: 'user' });
const imageMacro = (name: string, ref: string, value = '', variant?: string): MacroDef => ({
  name,
  value,
  kind: 'system',
  resource: { type: 'image', ref, ...(variant && { variant }) },
});
const fontMacro = (name: string, value = ''): MacroDef => ({
  name,
  value,
  kind: 'system',
  resource: { type: 'font', ref: 'a.ttf' },
});

test('fonts and images at an address have system macros, in front of those of the user', () => {
  const imageSettings = { 'home.png': virtualImage, 'off.png': image };
  expect(syncResourceMacros([userMacro('MINE')], [typography], imageSettings)).toEqual([
    fontMacro('FONT_TTF_A_DATA'),
    fontMacro('FONT_TTF_A_SIZE'),
    imageMacro('IMG_HOME_DATA', 'home.png'),
    userMacro('MINE'),
  ]);
});

// The user's macro takes only the DATA name, but DATA and SIZE share one stem. It moves to
// FONT_TTF_A_2 for both, and the old values are found again by resource and suffix.
test('a typed value stays with its resource, whatever the macro is called now', () => {
  const before = [fontMacro('FONT_TTF_A_DATA', '0x10'), fontMacro('FONT_TTF_A_SIZE', '99')];
  const taken = userMacro('FONT_TTF_A_DATA');
  expect(syncResourceMacros([...before, taken], [typography])).toEqual([
    fontMacro('FONT_TTF_A_2_DATA', '0x10'),
    fontMacro('FONT_TTF_A_2_SIZE', '99'),
    taken,
  ]);
});

// Without settings, the images that already have macros stand in for the virtual ones. Once
// home.png is known not to be virtual, its macros go, variant and typed values included.
test('macros of images stay until the image settings are known, then follow them', () => {
  const macros = [
    imageMacro('IMG_HOME_DATA', 'home.png', '0x10'),
    imageMacro('IMG_HOME_FIT_1X1_DATA', 'home.png', '0x20', 'FIT_1X1'),
  ];
  expect(macrosEqual(syncResourceMacros(macros, []), macros)).toBe(true);
  expect(syncResourceMacros(macros, [], { 'home.png': image })).toEqual([]);
});

// Three conditions have to meet: a typed value, a path the project still lists, and no settings
// for it. deleted.png isn't listed, and blank.png has no value to lose.
test('an address that was typed for an image stays while its file is away', () => {
  const macros = [
    imageMacro('IMG_AWAY_DATA', 'away.png', '0x10'),
    imageMacro('IMG_DELETED_DATA', 'deleted.png', '0x20'),
    imageMacro('IMG_BLANK_DATA', 'blank.png'),
  ];
  expect(syncResourceMacros(macros, [], {}, ['away.png', 'blank.png'])).toEqual([macros[0]]);
});

// FIT_1X1 of a.png is no longer wanted and goes, while FIT_2X2 finds its value again by name.
// own.png has no macro to stand behind, so its variant goes after the last system macro. The
// variant of b.png is left out, because the user already has a macro called MINE.
test('variant macros follow their image and keep their values', () => {
  const macros = [
    imageMacro('IMG_A_DATA', 'a.png'),
    imageMacro('IMG_A_FIT_1X1_DATA', 'a.png', '0x10', 'FIT_1X1'),
    imageMacro('IMG_A_FIT_2X2_DATA', 'a.png', '0x20', 'FIT_2X2'),
    imageMacro('IMG_B_DATA', 'b.png'),
    userMacro('MINE'),
  ];
  const wanted = [
    { ref: 'own.png', variant: 'FIT_9X9', name: 'OWN_FIT_9X9_DATA' },
    { ref: 'a.png', variant: 'FIT_3X3', name: 'IMG_A_FIT_3X3_DATA' },
    { ref: 'a.png', variant: 'FIT_2X2', name: 'IMG_A_FIT_2X2_DATA' },
    { ref: 'b.png', variant: 'FIT_1X1', name: 'MINE' },
  ];
  expect(mergeVariantMacros(macros, wanted)).toEqual([
    imageMacro('IMG_A_DATA', 'a.png'),
    imageMacro('IMG_A_FIT_3X3_DATA', 'a.png', '', 'FIT_3X3'),
    imageMacro('IMG_A_FIT_2X2_DATA', 'a.png', '0x20', 'FIT_2X2'),
    imageMacro('IMG_B_DATA', 'b.png'),
    imageMacro('OWN_FIT_9X9_DATA', 'own.png', '', 'FIT_9X9'),
    userMacro('MINE'),
  ]);
});

// b.png names the macro itself, and the blanks around the name don't count. c.png is virtual but
// has no macro of either sort, so it is in no group, and d.png isn't virtual.
test('images share an address by their own macro or by the system macro', () => {
  const imageSettings = {
    'a.png': virtualImage,
    'b.png': { ...image, storage: { source: 'virtual', macro: ' IMG_A_DATA ' } as const },
    'c.png': virtualImage,
    'd.png': image,
  };
  const groups = groupVirtualImagesByMacro([imageMacro('IMG_A_DATA', 'a.png')], imageSettings);
  expect([...groups]).toEqual([['IMG_A_DATA', ['a.png', 'b.png']]]);
});
