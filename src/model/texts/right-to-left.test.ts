import { expect, test } from 'vitest';
import { directionOf, lvglText, shownText } from './right-to-left.ts';
import { lineRules } from './text-lines.ts';

// Nobody sees the marks: | stands for them here.
const readable = (text: string) => text.replace(/[\u200C\u200E]/g, '|');

test.each([
  ['an accent by itself', 'u\u0308ber Vie\u0323\u0302t \u304B\u3099', 'über Việt が'],
  ['parts of a Korean syllable', '\u1112\u1161\u11AB\u1100\u1173\u11AF', '한글'],
  ['soft hyphens and marks', 'Wasser\u00ADstand \u2068a\u2069\u200B\uFEFF', 'Wasserstand a'],
  ['thin blanks and tabs', '10\u202F000\tkm', '10\u00A0000  km'],
  ['the variant of a symbol', '\u2714\uFE0F ok', '\u2714 ok'],
  ['letters that only look like others', '5 k\u2126 \uF00C', '5 k\u2126 \uF00C'],
])('%s: the page and LVGL get what LVGL can show', (_, text, shown) => {
  expect([shownText(text), lvglText(text)]).toEqual([shown, shown]);
});

test.each([
  ['a time', 'שעה 12:30', 'שעה |12:30|'],
  ['a time at the start, which LVGL writes from behind', '12:30 שעה', '30:12 שעה'],
  ['a number below zero', 'טמפ -5', 'טמפ |-5|'],
  ['a hyphen', 'ב-5', 'ב-5'],
  ['percent', '50% הנחה', '|50%| הנחה'],
  ['a unit', 'מהירות 120 km/h', 'מהירות |120| km/h'],
  ['Arabic digits', 'سعر ٤٥٦', 'سعر ٦٥٤'],
  ['Persian digits', '۱۲:۳۴ ساعت', '۴۳:٢١ ساعت'],
  ['quotes', 'خبر «مهم» جدا', 'خبر »مهم« جدا'],
  ['Persian without a joint', 'می\u200Cخواهم', 'می|خواهم'],
  ['no Hebrew letters', 'at 12:30, 50%', 'at 12:30, 50%'],
])('LVGL gets %s so that it is read as on the page', (_, text, written) => {
  expect(readable(lvglText(text))).toBe(written);
});

test('a text begins where LVGL begins it', () => {
  const directions = (text: string) => [
    directionOf(text, lineRules.v8),
    directionOf(text, lineRules.v9),
  ];
  expect(directions('(שלום) OK')).toEqual(['rtl', 'rtl']);
  expect(directions('OK שלום')).toEqual(['ltr', 'rtl']);
  expect(directions('50% הנחה')).toEqual(['ltr', 'rtl']);
  expect(directions('12:30')).toEqual(['ltr', 'ltr']);
});
