/*
 * Checks which font a text_font value leads to, through typographies, their language variants and
 * the fallbacks, and for plain font files.
 */
import { expect, test } from 'vitest';
import { aProject } from '../../testing/records.ts';
import { resolveFontFile, resolveFontSpec, resolveTextFontSpec } from './font-spec.ts';

const project = aProject({
  typographies: [
    { id: 'Default', variants: [{ language: '', fontFile: 'plain.ttf', size: 14 }] },
    {
      id: 'Title',
      variants: [
        { language: '', fontFile: 'title.ttf', size: 30, bpp: 2 },
        { language: 'zh', fontFile: 'cjk.otf', size: 28, wildcardChars: '好' },
      ],
    },
  ],
});

const plain = { fontFile: 'plain.ttf', size: 14, bpp: 4, extraChars: '', typographyId: 'Default' };
const title = { fontFile: 'title.ttf', size: 30, bpp: 2, extraChars: '好', typographyId: 'Title' };

// The Chinese variant has no bpp, so it gets 4 and not the 2 of the base variant. Its wildcard
// also shows up for French, as extra characters are gathered from all variants. A removed
// typography and an empty value both lead to Default.
test.each([
  ['typo:Title', 'zh', { ...title, fontFile: 'cjk.otf', size: 28, bpp: 4 }],
  ['typo:Title', 'fr', title],
  ['typo:Removed', 'zh', plain],
  [undefined, 'zh', plain],
  ['', 'zh', plain],
  ['old.ttf', 'zh', { fontFile: 'old.ttf', size: 16, bpp: 4, extraChars: '' }],
])('text_font %j in %s is drawn with %o', (value, language, spec) => {
  expect(resolveTextFontSpec(value, project, language)).toEqual(spec);
});

test('a plain font takes its size from the same part and state', () => {
  const change = { property: 'text_font', part: 'main', state: 'pressed', value: 'old.ttf' };
  const size = { ...change, property: 'font_size', value: 20 };
  // The size of 9 comes first but belongs to another state, so a search by property alone would
  // fail here.
  const spec = resolveFontSpec([{ ...size, state: 'default', value: 9 }, size], change, project);
  expect(spec.size).toBe(20);
});

test('without a text_font value there is no font file to load', () => {
  expect(resolveFontFile(undefined, project)).toBeUndefined();
  expect(resolveFontFile('typo:Title', project, 'zh')).toBe('cjk.otf');
});
