/*
 * Runs the text rules on small hand-built widgets and compares the findings, cut down to message,
 * hint and the arguments of the proposed fix. A text is measured first, then judged against the
 * room its widget leaves, and the fix has to be a place where all the misfitting texts fit. The
 * expected pixel numbers therefore depend on the font's letter widths, the line height, the insets
 * and the rounding of sizes up to multiples of 4. A change to one of these moves numbers in
 * several tests at once, so check first whether the measure or the rule has changed.
 */
import { expect, test } from 'vitest';
import type { StyleValue } from '../../../../model/styles/style-change.ts';
import { defaultPresetFont } from '../../../../model/typographies/preset-fonts.ts';
import type { TypographyVariant } from '../../../../model/typographies/typography.ts';
import type { WidgetNode } from '../../../../model/widgets/widget-node.ts';
import { aButton, aLabel, lint, mainStyles } from '../../../../testing/lint-widgets.ts';
import { aWidget } from '../../../../testing/records.ts';
import type { LintRule } from '../lint-finding.ts';

test('a text has to fit as it wraps', () => {
  const label = (fields: Partial<WidgetNode>, text = 'Setpoint Temperature on') =>
    lint([aLabel(text, fields)], 'text-fit').map(({ message, fix }) => [message, fix?.args]);
  expect(label({ w: 200, h: 20 })).toEqual([]);
  expect(label({ w: 60, h: 20, properties: { text: 'A b c', long_mode: 'DOT' } })).toEqual([]);
  // At 14px a line is 17px high, so three lines take 51px, more than the label's 40px. The fix
  // names no height, because at 172px the text is on one line and the old height is enough.
  expect(label({ w: 96, h: 40 })).toEqual([
    [
      'lv_label: "Setpoint Temperature on" at 14px needs about 3 lines (51px high) but the widget is 96x40px.',
      { id: 'lv_label', w: 172 },
    ],
  ]);
  // One line that is only too high leaves the width alone: `needsWidth` stays false, and the
  // height goes up to the first multiple of 4 at which the letters fit.
  expect(label({ w: 100, h: 4 }, 'One')).toMatchObject([[{}, { id: 'lv_label', h: 20 }]]);
  // The text keeps its right edge.
  const onTheRight = { x: 400, w: 40, h: 20, ...mainStyles({ text_align: 'RIGHT' }) };
  // The label grows by 16px, from 40 to 56, and all of that goes to the left: 400 - 16 = 384. The
  // right edge stays at 440.
  expect(label(onTheRight, 'English')).toMatchObject([[{}, { id: 'lv_label', x: 384, w: 56 }]]);
  const save = aButton({ w: 48, h: 60, properties: { text: 'Speichern' } });
  // A button without `text_mode` doesn't wrap, so the 67px of the word are held against its 48px.
  // The fix adds 12px of air for a button, and 79 is rounded up to 80.
  expect(lint([save], 'text-fit')).toMatchObject([
    {
      message:
        'lv_btn: "Speichern" at 14px needs 67px of width, as it does not wrap, but the widget is 48x60px.',
      fix: { args: { id: 'lv_btn', w: 80 } },
    },
  ]);
  const tight = (fields = {}) =>
    lint([aButton({ w: 70, properties: { text: 'Speichern' }, ...fields })], 'text-fit');
  // The word isn't cut at 70px, but 67 is more than 70 - 2 * 2 = 66, so it comes too near to the
  // edges. The message asks for 67 + 4 = 71, and the fix for 71 + 12 = 83, rounded up to 84.
  expect(tight()).toMatchObject([
    {
      message:
        'lv_btn: "Speichern" at 14px needs 71px of width, or it touches the edges, but the widget is 70x40px.',
      fix: { args: { w: 84 } },
    },
  ]);
  // At 72px the limit is 68 and the 67px pass. Without a visible background there is no edge to
  // touch, so the same 70px are enough.
  expect([tight({ w: 72 }), tight(mainStyles({ bg_opa: 0 }))]).toEqual([[], []]);
  const tab = (text: string) =>
    lint([aButton({ w: 100, h: 60, properties: { text, text_mode: 'WRAP' } })], 'text-fit');
  expect(tab('\uF013 Einstellungen')).toMatchObject([
    { message: expect.stringContaining('or its icon gets a line of its own') },
  ]);
  // A line feed right after the icon is taken as intended; only an icon that is parted from its
  // text by wrapping is reported.
  expect(tab('\uF013\nEinstellungen')).toEqual([]);
  const properties = { text: 'Test salinity now please', text_mode: 'WRAP' };
  expect(lint([aButton({ w: 120, properties })], 'text-fit')).toEqual([]);
  // In a card, whose padding takes 36 px, it would end up on the edge.
  const inCard = aWidget('lv_obj', { h: 80, children: [aLabel('Setpoint', { w: 40, h: 20 })] });
  const widthIn = (w: number) => lint([{ ...inCard, w }], 'text-fit').map(({ fix }) => fix?.args.w);
  // The cards leave 120px and 84px inside. In the narrow one the finding stays but has no fix,
  // since the label, widened to 64px, would lose its distance to the edge.
  expect([widthIn(156), widthIn(120)]).toEqual([[64], [undefined]]);
  // In the middle of a row it stays there.
  const inRow = aLabel('Setpoint', { y: 12, w: 80, h: 8 });
  const bare = mainStyles({ pad_top: 0, pad_bottom: 0, border_width: 0 });
  const row = aWidget('lv_obj', { w: 200, h: 32, ...bare, children: [inRow] });
  // The middle of the label stays at 16: before, 12 + 8 / 2, and after, 6 + 20 / 2. Without
  // padding and border, the row's 32px are all room for it.
  expect(lint([row], 'text-fit')[0]?.fix?.args).toEqual({ id: 'lv_label', y: 6, h: 20 });
});

test('what is advised against a long text can be done', () => {
  const hintFor = (type: string, fields: Partial<WidgetNode>) =>
    lint([aWidget(type, { properties: { text: 'Setpoint' }, ...fields })], 'text-fit')[0]?.hint;
  // A single line that is too high gets the exact height as advice, as neither widening nor
  // another mode would help it.
  expect(hintFor('lv_label', { w: 200, h: 10 })).toBe(
    'Make it 20px high, or use a smaller typography.',
  );
  expect(hintFor('lv_label', { w: 30, h: 30, properties: { text: 'on and off' } })).toBe(
    'Widen it to about 72px, make it taller, shorten the text, use a smaller typography, or set long_mode to DOT / SCROLL.',
  );
  expect(hintFor('lv_btn', { w: 48, h: 60 })).toMatch(/^Widen .* set text_mode to DOT/);
  // At 58px the text only touches the edges. Nothing is cut and no word is broken, so a change of
  // `text_mode` isn't offered.
  expect(hintFor('lv_btn', { w: 58 })).toMatch(/, or use a smaller typography\.$/);
  // This text is cut, but a checkbox has no entry in `textModeKeys`, so there is no mode to
  // advise.
  expect(hintFor('lv_checkbox', { w: 48, h: 20 })).toMatch(/, or use a smaller typography\.$/);
});

test('a text is judged in all languages, each in its own font', () => {
  const i18n = {
    languages: ['zh', 'en', 'de'].map((code) => ({ code, displayName: code })),
    fallbackLanguage: 'zh',
    entries: [{ key: 'temp', values: { zh: '温度\u2603', en: 'Temperature', de: 'Temperatur' } }],
  };
  // The variant without a language serves "en", which has none of its own. "de" differs in size
  // alone, and "zh" in its font and render mode, so each rule below finds its fault in another
  // language.
  const variants = [
    { language: '', fontFile: 'preset:NotoSansCJKsc-Regular.otf', size: 14 },
    { language: 'de', fontFile: 'preset:NotoSansCJKsc-Regular.otf', size: 30 },
    // Drawn from its file, it gets no letters of another font.
    {
      language: 'zh',
      fontFile: 'preset:Montserrat-Medium.ttf',
      size: 14,
      renderMode: 'vector' as const,
    },
  ];
  const widget = aLabel('温度', { w: 44, h: 20, textKeys: { text: 'temp' } });
  const found = (rule: LintRule, useMultiLanguage = true, shown = widget) =>
    lint([shown], rule, {
      i18n,
      typographies: [{ id: 'Default', variants }],
      settings: { useMultiLanguage },
    }).map(({ message, fix }) => [message, fix?.args]);
  // German is named because it needs the most width, and English is only mentioned. The one fix
  // has to hold both: a single line at 30px is 180 / 5 = 36px high, which gives 40 on the grid.
  expect(found('text-fit')).toEqual([
    [
      'lv_label in language "de": "Temperatur" at 30px needs about 5 lines (180px high) but the widget is 44x20px. It is too long in "en" as well.',
      { id: 'lv_label', w: 172, h: 40 },
    ],
  ]);
  expect(found('cjk-font')).toMatchObject([
    [expect.stringMatching(/^lv_label in language "zh" has Chinese/), undefined],
  ]);
  // The missing characters are split between two rules: `cjk-font` takes the Chinese ones and
  // `glyph` the rest, so the snowman is reported here alone.
  expect(found('glyph')).toMatchObject([
    [expect.stringMatching(/"zh": the font .* \(U\+2603\)/), undefined],
  ]);
  // Whoever chose the dots has seen one language only.
  const dotted = { ...widget, properties: { text: '温度', long_mode: 'DOT' } };
  // A cut text is excused by DOT only if it has neither a language nor an event that sets it, so
  // the translations are still reported, together in one finding.
  expect(found('text-fit', true, dotted)).toHaveLength(1);
  // The product stays in the first language.
  expect(found('text-fit', false)).toEqual([]);
});

test('signs that no font has become symbols', () => {
  const found = (text: string) =>
    lint([aLabel(text)], 'glyph').map(({ details, fix }) => [details?.missing, fix?.args]);
  // The invisible variation selector after the sign isn't listed as missing, and it has to go from
  // the repaired text along with the sign.
  expect(found('\u23EE\uFE0F Back')).toEqual([
    [['\u23EE'], { id: 'lv_label', properties: { text: '\uF048 Back' } }],
  ]);
  // No symbol stands in for this one, so the finding comes without a fix.
  expect(found('\u{1F600}')).toEqual([[['\u{1F600}'], undefined]]);
});

test('a text is measured as LVGL draws it', () => {
  const title = { language: '', fontFile: defaultPresetFont, size: 24 };
  const typographies = [{ id: 'Title', variants: [title] }];
  const fits = (widget: WidgetNode) => lint([widget], 'text-fit', { typographies }).length === 0;
  const panel = (styles: Record<string, StyleValue>) =>
    aWidget('lv_obj', {
      w: 200,
      h: 80,
      ...mainStyles(styles),
      children: [aLabel('Frost alarm', box)],
    });
  // `panel` reads this constant although it is written above it. That works because `panel` is
  // first called further down; a call moved above this line would throw.
  const box = { w: 80, h: 20 };
  expect(fits(panel({}))).toBe(true);
  // A font is handed down.
  expect(fits(panel({ text_font: 'typo:Title' }))).toBe(false);
  // One more pixel for each letter is enough to push the text over 80px. It then wraps, and two
  // lines don't fit into 20px.
  expect(fits(aLabel('Frost alarm', { ...box, ...mainStyles({ text_letter_space: 1 }) }))).toBe(
    false,
  );
  expect(fits(aLabel('Frost\nalarm', { w: 80, h: 40 }))).toBe(true);
  const spaced = { w: 80, h: 40, ...mainStyles({ text_line_space: 16 }) };
  // The line space counts between lines, not after the last: 17 + 16 + 17 = 50px, against 34px
  // without it.
  expect(fits(aLabel('Frost\nalarm', spaced))).toBe(false);
  // The box to tick takes 29px.
  const checkbox = (w: number) =>
    aWidget('lv_checkbox', { w, properties: { text: 'Frost alarm' } });
  // After the 29px, 79px and 67px are left for the text.
  expect([fits(checkbox(108)), fits(checkbox(96))]).toEqual([true, false]);
});

test('a text is cut when letters are lost, not when its lines have little room', () => {
  const variants = [{ language: '', fontFile: defaultPresetFont, size: 24 }];
  const fits = (widget: WidgetNode, lvglVersion: string) =>
    lint([widget], 'text-fit', { lvglVersion, typographies: [{ id: 'Default', variants }] })
      .length === 0;
  const low = { w: 200, h: 24 };
  const onTwoLines = { properties: { text: 'Add step', text_mode: 'WRAP' }, w: 60, h: 56 };
  // In LVGL 8 the text hangs out of its label.
  expect(fits(aLabel('Setpoint', low), 'v8.3.11')).toBe(true);
  // LVGL 9 cuts at the label's own edge, so the tail of the "p" is lost. "Kettle" has no letter
  // that reaches below the line and passes at the same height.
  expect(fits(aLabel('Setpoint', low), 'v9.6.0')).toBe(false);
  expect(fits(aLabel('Kettle', low), 'v9.6.0')).toBe(true);
  expect(fits(aButton(onTwoLines), 'v9.6.0')).toBe(true);
  expect(fits(aButton({ ...onTwoLines, h: 44 }), 'v9.6.0')).toBe(false);
  // An accent raises all lines of the font.
  const card = aWidget('lv_obj', {
    w: 240,
    h: 120,
    children: [aLabel('Setpoint', { w: 200, h: 28 }), aLabel('Été', { y: 60, h: 40 })],
  });
  expect(fits(card, 'v9.6.0')).toBe(false);
  // Without the accented label, the same "Setpoint" at the same height fits: the line's reach
  // depends on the other texts in that font as well.
  expect(fits({ ...card, children: card.children.slice(0, 1) }, 'v9.6.0')).toBe(true);
});

test('padding and borders take room, and the advice says how much', () => {
  const found = (widget: WidgetNode) =>
    lint([widget], 'text-fit', { lvglVersion: 'v9.6.0' }).map(({ hint, fix }) => [hint, fix?.args]);
  const label = aLabel('Label', { w: 100, h: 20, ...mainStyles({ border_width: 5 }) });
  // The border takes 5px above and below, so only 10 of the 20px are left for letters; at 24px
  // there are 14.
  expect(found(label)).toEqual([
    ['Make it 24px high, or use a smaller typography.', { id: 'lv_label', h: 24 }],
  ]);
  expect(found({ ...label, h: 24 })).toEqual([]);
  // A text of nothing but white space is never a misfit.
  expect(found(aLabel('\r'))).toEqual([]);

  const button = (w: number, pad_right: number) =>
    found(
      aButton({
        ...{ w, properties: { text: 'Temperature', text_mode: 'WRAP' } },
        ...mainStyles({ pad_left: 40, pad_right }),
      }),
    );
  expect(button(112, 40)).toEqual([]);
  // Uneven padding moves the centred text, and the difference of 40 - 8 = 32px is lost to it. That
  // leaves 80px of the 112, while equal padding of 40 on both sides costs nothing in the test
  // above.
  expect(button(112, 8)).toEqual([[expect.any(String), { id: 'lv_btn', w: 132 }]]);
  expect(button(132, 8)).toEqual([]);
});

test('a word that is longer than its line is named, also where the text ends in dots', () => {
  const problems = (type: string, properties: WidgetNode['properties'], fields = {}) =>
    lint([aWidget(type, { x: 20, y: 20, w: 152, h: 44, properties, ...fields })], 'text-fit').map(
      ({ message, hint, fix }) => [message, hint, fix?.args.w],
    );
  const text = 'Kesselreinigungsprogramm';
  const found = [
    'lv_btn: "Kesselreinigungsprogramm" at 14px needs 184px of width, or a word breaks in the middle, but the widget is 152x44px.',
    'Widen it to about 196px, shorten the text, use a smaller typography, or set text_mode to SCROLL.',
    196,
  ];
  expect(problems('lv_btn', { text, text_mode: 'WRAP' })).toEqual([found]);
  // In DOT mode a broken word counts only if the line after the break is shown too: two lines take
  // 34px and the button has 44px. The label below, 20px high, shows one line that ends in dots,
  // which its author has seen.
  expect(problems('lv_btn', { text, text_mode: 'DOT' })).toEqual([found]);
  expect(problems('lv_label', { text, long_mode: 'DOT' }, { h: 20 })).toEqual([]);
  // Chinese text may wrap between its characters, so a second line doesn't mean a broken word.
  expect(problems('lv_label', { text: '温度已达到设定值温度已达到设定值' })).toEqual([]);
  // The word's 184px, 29px for the box and 4px of air make 217px. The hint gives that number as it
  // is, the fix rounds it up to 220.
  expect(problems('lv_checkbox', { text })).toMatchObject([
    [{}, 'Widen it to about 217px, shorten the text, or use a smaller typography.', 220],
  ]);
});

test('a vector font misses letters that a bitmap font borrows from others', () => {
  const hints = (text: string, font: Partial<TypographyVariant>, rule: LintRule = 'glyph') =>
    lint([aLabel(text)], rule, {
      typographies: [
        { id: 'Default', variants: [{ language: '', fontFile: montserrat, size: 14, ...font }] },
      ],
    }).map(({ hint }) => hint);
  // `hints` uses this constant too, so it has to be set before the first call.
  const montserrat = 'preset:Montserrat-Medium.ttf';
  const text = 'Łódź 温度 온도 \uF240';
  for (const fontFile of [montserrat, defaultPresetFont]) {
    expect([...hints(text, { fontFile }), ...hints(text, { fontFile }, 'cjk-font')]).toEqual([]);
  }
  const vector = { fontFile: defaultPresetFont, renderMode: 'vector' } as const;
  expect(hints('Łódź', vector)).toEqual([expect.stringContaining(`to ${montserrat}`)]);
  // No font that the tool ships has these letters when drawn from its own file, so the hint can
  // only advise an import, while "Łódź" above gets a font by name.
  expect(hints('온도', vector, 'cjk-font')).toEqual([
    'Import a CJK font with font_import for the typography it uses.',
  ]);
  expect(hints('온도', { fontFile: 'own.ttf' }, 'cjk-font')).toEqual([]);
});
