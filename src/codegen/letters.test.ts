/*
 * Checks what the letters in a design's texts change in the generated output: the settings for
 * Hebrew and Arabic, the characters of the fonts, and the warnings about texts that LVGL can't
 * shape. The designs have a single screen called home, which is where /home.c and home/note in the
 * expectations come from.
 */
import { expect, test } from 'vitest';
import { lvglVersions } from '../model/lvgl/versions.ts';
import type { WidgetNode } from '../model/widgets/widget-node.ts';
import { buildInputs } from '../testing/generated-code.ts';
import { aProject, aScreen, aWidget } from '../testing/records.ts';
import { buildAllFiles } from './build-all-files.ts';
import { charsOfFont, collectFontRequests } from './core/fonts/font-requests.ts';
import { unshapedTextWarnings } from './service/advice/unshaped-texts.ts';

const aDesign = (lvglVersion: string, ...widgets: readonly WidgetNode[]) =>
  aProject({ lvglVersion, screens: [aScreen({ name: 'home', widgets })] });

const label = (text: string) => aWidget('lv_label', { varName: 'note', properties: { text } });

test.each(lvglVersions)(
  'LVGL $id learns of Hebrew and Arabic letters where there are some',
  (version) => {
    // Gathers the matches from all files. A setting only matches with the value 1, so an empty
    // result means that neither is on.
    const settings = (text: string) =>
      buildAllFiles(buildInputs(aDesign(version.id, label(text)))).flatMap(
        ({ content }) => content.match(/LV_USE_(BIDI|ARABIC)\w* 1|LV_BASE_DIR_AUTO/g) ?? [],
      );
    expect(settings('Hello, Grüße, 你好')).toEqual([]);
    expect(settings('שלום').toSorted()).toEqual(['LV_BASE_DIR_AUTO', 'LV_USE_BIDI 1']);
    // Arabic runs from right to left as Hebrew does, but its letters also join, which takes one
    // more setting.
    expect(settings('سلام').toSorted()).toEqual([
      'LV_BASE_DIR_AUTO',
      'LV_USE_ARABIC_PERSIAN_CHARS 1',
      'LV_USE_BIDI 1',
    ]);
  },
);

test('what nobody reads stays as it was typed', () => {
  // An e with a separate accent and a Hebrew letter: composing or reordering the text would change
  // it.
  const data = 'cafe\u0301 12:30 \u05D0';
  const files = buildAllFiles(
    buildInputs(
      aDesign(
        'v9.6.0',
        aWidget('lv_qrcode', { varName: 'code', properties: { data } }),
        aWidget('lv_textarea', { varName: 'name', properties: { accepted_chars: data } }),
      ),
    ),
  );
  const code = files.find(({ relativePath }) => relativePath.endsWith('/home.c'))?.content ?? '';
  // Three parts mean that the text was found twice, once for the QR code and once for the accepted
  // characters.
  expect(code.split(`"${data}"`)).toHaveLength(3);
});

test('a font has the forms of joined letters, and all that a keyboard of LVGL 9 offers then', () => {
  const charsOf = (version: string, ...widgets: readonly WidgetNode[]) =>
    [...collectFontRequests(aDesign(version, ...widgets)).values()].map(charsOfFont).join('');
  const keyboard = aWidget('lv_keyboard', { varName: 'keys' });
  // The end form of alef, the initial form of lam and the two as one sign, in the order of their
  // code points.
  expect(charsOf('v8.3.11', label('لا'), keyboard)).toMatch(/ﺎ.*ﻟ.*ﻻ/);
  // This letter isn't in the label, so it can only come from the keyboard.
  expect(charsOf('v8.3.11', label('لا'), keyboard)).not.toContain('ض');
  expect(charsOf('v9.6.0', label('لا'), keyboard)).toContain('ض');
  expect(charsOf('v9.6.0', label('Hello'), keyboard)).not.toContain('ض');
});

test('texts that LVGL can only show letter by letter are named', () => {
  const spans = aWidget('lv_span', { varName: 'spans', spanItems: [{ text: 'שלום' }] });
  const name = aWidget('lv_textarea', { varName: 'name', properties: { placeholder: 'الاسم' } });
  const named = (version: string, ...widgets: readonly WidgetNode[]) =>
    unshapedTextWarnings(aDesign(version, ...widgets)).map(({ messageParams }) => messageParams);
  expect(named('v9.6.0', label('नमस्ते'))).toEqual([{ count: 1, widgets: 'home/note' }]);
  // Here a vowel and a tone mark both stand above one consonant. In the Thai text below, no
  // consonant carries two marks on the same side, and no warning is expected.
  expect(named('v9.6.0', label('ที่'))).toEqual([{ count: 1, widgets: 'home/note' }]);
  expect(named('v9.6.0', label('สวัส อยู่ שלום سلام'), spans)).toEqual([]);
  // The same spans give no warning for 9.6.0.
  expect(named('v8.3.11', spans, name)).toEqual([{ count: 2, widgets: 'home/spans, home/name' }]);
});
