/*
 * Checks how paths become macro names, from the base of a resource to its variants, memory
 * attributes and aliases.
 */
import { expect, test } from 'vitest';
import { imageAliasName } from './alias-names.ts';
import {
  imageAttributeMacro,
  resourceMacroBase,
  variantMacroName,
} from './resource-macro-names.ts';

// Slash, backslash and colon all end a folder part, so "preset:" vanishes. "___" leaves no words
// and falls back to IMAGE, without a hash because it is ASCII. The hash covers the stem alone, so
// image and font get the same digits.
test.each([
  ['image', 'icons/IMG_home.png', 'IMG_HOME'],
  ['image', 'icons\\my.big logo-2.png', 'IMG_MY_BIG_LOGO_2'],
  ['image', '图标.png', 'IMG_IMAGE_0A7BC9'],
  ['image', '___.png', 'IMG_IMAGE'],
  ['font', 'fonts/my font.ttf', 'FONT_TTF_MY_FONT'],
  ['font', '图标.ttf', 'FONT_TTF_FONT_0A7BC9'],
  ['font', 'preset:unscii-8.ttf', 'FONT_TTF_UNSCII_8'],
] as const)('the macros of the %s %s begin with %s', (type, path, base) => {
  expect(resourceMacroBase(type, path)).toBe(base);
});

test('a variant has its key within the name', () => {
  expect(variantMacroName('IMG_HOME_DATA', 'FIT_10X20')).toBe('IMG_HOME_FIT_10X20_DATA');
});

// In "a.b/logo" the dot belongs to the folder, and "p-g" isn't purely letters and digits, so both
// fall back to IMG.
test('LVGL 8 places images by file type, LVGL 9 each by itself', () => {
  expect(imageAttributeMacro('a.b/logo.png', false)).toBe('IMAGE_ATTRIBUTE_PNG_EXT');
  expect(imageAttributeMacro('a.b/logo', false)).toBe('IMAGE_ATTRIBUTE_IMG_EXT');
  expect(imageAttributeMacro('logo.p-g', false)).toBe('IMAGE_ATTRIBUTE_IMG_EXT');
  expect(imageAttributeMacro('a.b/logo.png', true)).toBe('LV_ATTRIBUTE_IMG_IMG_A_B_LOGO');
});

test('only a name that C can hold becomes an alias', () => {
  expect(imageAliasName(' my__logo ')).toBe('UI_IMAGE_MY_LOGO');
  for (const name of ['my logo', '__', '', undefined]) expect(imageAliasName(name)).toBeUndefined();
});
