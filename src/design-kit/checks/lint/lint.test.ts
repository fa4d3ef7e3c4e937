import { expect, test } from 'vitest';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import type { StyleValue } from '../../../model/styles/style-change.ts';
import { defaultPresetFont } from '../../../model/typographies/preset-fonts.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';
import { aNewWidget } from '../../../testing/widget-samples.ts';
import { computeDesignCheck, widgetCountWarning } from '../design-check.ts';
import { type LintRule, lintRuleIds } from './lint-finding.ts';
import { lintDesign } from './lint.ts';

const display = { width: 480, height: 272, colorDepth: 16 };

/** The widgets stand on the first screen. */
function lint(widgets: readonly WidgetNode[], rule: LintRule, project?: Partial<ProjectDocument>) {
  const [first = aScreen(), ...others] = project?.screens ?? [];
  const design = aProject({ display, ...project, screens: [{ ...first, widgets }, ...others] });
  const options = { rules: new Set([rule]), maxIssues: 100 };
  return lintDesign(design, 'screen', options).issues;
}

const styled = (styles: Readonly<Record<string, StyleValue>>) => ({
  styleChanges: Object.entries(styles).map(([property, value]) => ({
    property,
    part: 'main',
    state: 'default',
    value,
  })),
});

const aLabel = (text: string, fields: Partial<WidgetNode> = {}) =>
  aWidget('lv_label', { x: 20, y: 20, properties: { text }, ...fields });

const aButton = (fields: Partial<WidgetNode> = {}) =>
  aWidget('lv_btn', { x: 20, y: 40, ...fields });

test('a widget too close to the edge is moved to the margin', () => {
  expect(lint([aButton({ id: 'btn_ok', x: 0 })], 'margin')).toEqual([
    {
      rule: 'margin',
      severity: 'warning',
      widget: { id: 'btn_ok', varName: 'btn_ok' },
      screen: 'screen',
      message:
        'btn_ok is 0px from the left edge of the 480x272 display; keep at least 8px (12px is recommended) unless it is meant to be full-bleed.',
      hint: 'Move or resize it with widget_update, or make it span the whole width / height on purpose.',
      fix: { tool: 'widget_update', args: { id: 'btn_ok', x: 12 } },
    },
  ]);
  const fixes = (fields: Partial<WidgetNode>) =>
    lint([aButton(fields)], 'margin').map(({ fix }) => fix?.args);
  expect(fixes({ x: 0, y: 0, w: 480 })).toEqual([]);
  expect(fixes({ x: 2, w: 476 })).toEqual([{ id: 'lv_btn', x: 12, w: 456 }]);
  expect(fixes({ x: 376, y: 230 })).toEqual([{ id: 'lv_btn', x: 368, y: 220 }]);
  expect(fixes({ x: -10 })).toEqual([]);
  // What lies on a bar is as close to the edge as the bar.
  const bar = aWidget('lv_obj', { w: 480, h: 24 });
  const onBar = (fields: Partial<WidgetNode>) =>
    lint([bar, aButton({ y: 6, h: 12, ...fields })], 'margin').map(({ fix }) => fix?.args);
  expect([onBar({}), onBar({ x: 2 })]).toEqual([[], [{ id: 'lv_btn', x: 12 }]]);
});

test('places are rounded to the grid, small ones never onto the edge', () => {
  const fixOf = (type: string, fields: Partial<WidgetNode>) =>
    lint([aWidget(type, { x: 8, y: 8, ...fields })], 'grid').map(({ fix }) => fix?.args);
  expect(fixOf('lv_label', { x: 1, y: 6, w: 50 })).toEqual([{ id: 'lv_label', x: 4, y: 8 }]);
  expect(fixOf('lv_obj', { x: -1, y: -6, w: 50 })).toEqual([{ id: 'lv_obj', x: 0, y: -4, w: 52 }]);
  // Its lower edge is on the grid.
  expect(fixOf('lv_obj', { y: 150, h: 70 })).toEqual([{ id: 'lv_obj', y: 152, h: 68 }]);

  // Each by itself, they would stand 8 and 4 pixels apart.
  const places = (xs: readonly number[]) =>
    lint(
      xs.map((x) => aButton({ id: `at ${x}`, x, w: 100, y: 41 })),
      'grid',
    ).map(({ fix }) => fix?.args);
  expect(places([8, 114, 220])).toEqual([8, 114, 220].map((x) => ({ id: `at ${x}`, y: 40 })));
  expect(places([10, 118, 226]).map((fix) => fix?.x)).toEqual([12, 120, 228]);
});

test('a finger needs room on a button and between two of them', () => {
  const at = (id: string, x: number, fields = {}) => aButton({ id, x, w: 40, ...fields });
  expect(lint([at('small', 20, { h: 30 })], 'touch-size')[0]).toMatchObject({
    message: 'small (lv_btn) is 40x30px, below the 40px minimum touch target.',
    fix: { args: { id: 'small', y: 36, h: 40 } },
  });
  expect(lint([at('high', 20, { y: 8, h: 24 })], 'touch-size')[0]?.fix?.args).toEqual({
    id: 'high',
    h: 40,
  });
  // One too close, one that touches, one above, one on another page.
  const row = [at('c', 143), at('a', 20), at('b', 63), at('d', 103), at('e', 20, { y: 86 })];
  expect(lint([...row, at('f', 63, { parentSlot: 1 })], 'touch-gap').map((f) => f.message)).toEqual(
    [
      'a and b are 3px apart; keep at least 8px between tappable widgets.',
      'a and e are 6px apart; keep at least 8px between tappable widgets.',
    ],
  );
});

test('texts are judged against the colour that lies behind them', () => {
  const white = styled({ text_color: '#FFFFFF' });
  const panel = aWidget('lv_obj', {
    ...styled({ bg_color: '#202020' }),
    children: [aLabel('Hi', white)],
  });
  const screens = [aScreen({ background: '#FFFFFF' })];
  expect(lint([panel, aButton({ ...white, properties: { text: 'OK' } })], 'contrast')).toEqual([]);
  expect(lint([aLabel('Hi', white)], 'contrast', { screens })).toMatchObject([
    {
      message: 'lv_label: text #FFFFFF on #FFFFFF has contrast 1.0:1, below 4.5:1.',
      fix: { args: { styles: { text_color: '#000000' } } },
    },
  ]);

  // A card or a picture may lie behind a text without being its parent.
  const dark = { ...styled({ bg_color: '#202020' }), w: 200, h: 100 };
  const onDark = { x: 30, y: 30 };
  expect(
    lint([aWidget('lv_obj', dark), aLabel('Hi', { ...white, ...onDark })], 'contrast'),
  ).toEqual([]);
  expect(lint([aWidget('lv_img', { w: 480, h: 272 }), aLabel('Hi', white)], 'contrast')).toEqual(
    [],
  );
  expect(lint([aWidget('lv_obj', dark), aLabel('Hi', onDark)], 'contrast')).toMatchObject([
    { message: 'lv_label: text #212121 on #202020 has contrast 1.0:1, below 4.5:1.' },
  ]);

  const grey = styled({ text_color: '#767676', bg_color: '#EEEEEE', bg_opa: 255 });
  const typographies = [14, 30].map((size) => ({
    id: `${size}`,
    variants: [{ language: '', fontFile: 'preset:NotoSansCJKsc-Regular.otf', size }],
  }));
  const sized = (id: string) => ({
    styleChanges: [...grey.styleChanges, ...styled({ text_font: `typo:${id}` }).styleChanges],
  });
  const found = lint(
    [aLabel('Hi', { id: 'small', ...sized('14') }), aLabel('Hi', { id: 'large', ...sized('30') })],
    'contrast',
    { typographies },
  );
  expect(found.map(({ widget }) => widget?.id)).toEqual(['small']);
});

test('whatever is written or drawn on a ground has to stand out', () => {
  const screens = [aScreen({ background: '#101820' })];
  const found = (widget: WidgetNode) =>
    lint([widget], 'contrast', { screens, lvglVersion: 'v9.6.0' }).map(({ message, fix }) => [
      message.replace(/ has contrast.*/, ''),
      fix?.args.styles,
    ]);
  const spanItems = [{ text: 'Hi', color: '#FFFFFF' }, { text: 'you' }];
  expect(found(aWidget('lv_span', { spanItems }))).toEqual([
    ['lv_span: text #212121 on #101820', { text_color: '#FFFFFF' }],
  ]);
  expect(found(aWidget('lv_span', { spanItems: spanItems.slice(0, 1) }))).toEqual([]);
  expect(found(aWidget('lv_line'))).toEqual([
    ['lv_line: line #212121 on #101820', { line_color: '#FFFFFF' }],
  ]);
  expect(found(aWidget('lv_line', styled({ line_color: '#202830' })))).toEqual([]);
  expect(found(aWidget('lv_scale', styled({ text_color: '#FFFFFF' })))).toEqual([
    ['lv_scale: ticks #212121 on #101820', undefined],
  ]);

  // LVGL has white cards, and colours of its own for what stands on them.
  expect(found(aWidget('lv_dropdown'))).toEqual([]);
  expect(found(aWidget('lv_dropdown', styled({ bg_color: '#202830' })))).toEqual([
    ['lv_dropdown: text #212121 on #202830', { text_color: '#FFFFFF' }],
  ]);
  expect(
    found(aButton({ properties: { text: 'OK' }, ...styled({ bg_color: '#E0E0E0' }) })),
  ).toEqual([['lv_btn: text #FFFFFF on #E0E0E0', { text_color: '#000000' }]]);
  expect(found(aWidget('lv_obj', { children: [aLabel('Hi')] }))).toEqual([]);
  expect(found(aWidget('lv_obj', { ...styled({ bg_opa: 0 }), children: [aLabel('Hi')] }))).toEqual([
    ['lv_label: text #212121 on #101820', { text_color: '#FFFFFF' }],
  ]);
  const glass = styled({ bg_color: '#FFFFFF', bg_opa: 26, text_color: '#FFFFFF' });
  expect(found(aWidget('lv_obj', { ...glass, children: [aLabel('Hi')] }))).toEqual([]);
  expect(found(aLabel('Hi', styled({ text_color: '#FFFFFF', text_opa: 60 })))).toEqual([
    ['lv_label: text #484E54 on #101820', undefined],
  ]);
  const white = { property: 'bg_color', part: 'main', state: 'checked', value: '#FFFFFF' };
  const toggle = aButton({ properties: { text: 'On' }, styleChanges: [white] });
  expect(lint([toggle], 'contrast')).toMatchObject([
    {
      message: expect.stringMatching(/^lv_btn while it is checked: text #FFFFFF on #FFFFFF/),
      fix: { args: { state: 'checked', styles: { text_color: '#000000' } } },
    },
  ]);
  const repaint = { id: 'a', type: 'set-style' as const, styleChanges: [white] };
  const event = { id: 'e', code: 'LV_EVENT_CLICKED', actions: [repaint] };
  const button = aButton({ properties: { text: 'On' }, events: [event] });
  expect(lint([button], 'contrast')).toMatchObject([
    { message: expect.stringMatching(/^lv_btn after lv_btn LV_EVENT_CLICKED: text/) },
  ]);
  // A label has none until it gets an opacity.
  expect(found(aLabel('Hi', styled({ bg_color: '#FFD000' })))).toEqual([
    ['lv_label: text #212121 on #101820', { bg_opa: 255 }],
  ]);
});

test.each([
  ['lv_calendar', 'v8.3.11', [200, 180], [190, 168]],
  ['lv_meter', 'v8.3.11', [124, 124], [100, 100]],
  ['lv_chart', 'v8.3.11', [180, 120], [100, 60]],
  ['lv_scale', 'v9.6.0', [90, 90], [50, 50]],
  ['lv_arclabel', 'v9.6.0', [200, 150], [120, 120]],
  ['lv_qrcode', 'v9.6.0', [50, 50], [40, 40]],
  ['lv_keyboard', 'v9.6.0', [480, 120], [192, 64]],
  ['lv_menu', 'v8.3.11', [300, 200], [200, 200]],
  ['lv_msgbox', 'v8.3.11', [240, 130], [240, 110]],
  ['lv_msgbox', 'v9.6.0', [240, 130], [240, 90]],
  ['lv_spinner', 'v9.6.0', [40, 40], [24, 24]],
  // Two repairs at once: a widget has one problem of each kind.
  ['lv_btnmatrix', 'v8.3.11', [200, 80], [120, 48]],
])('what is drawn in %s of LVGL %s needs room, and gets it', (type, lvglVersion, large, small) => {
  const sized = ([w = 0, h = 0]: readonly number[]) => ({
    ...(aNewWidget(type, 480, lvglVersion) ?? aWidget(type)),
    ...{ w, h },
  });
  const found = (widget: WidgetNode) => lint([widget], 'text-fit', { lvglVersion });
  expect(found(sized(large))).toEqual([]);
  const [problem] = found(sized(small));
  expect(problem?.fix?.tool).toBe('widget_update');
  expect(found({ ...sized(small), ...problem?.fix?.args })).toEqual([]);
});

test('a message box and a text area have room for their texts in every language', () => {
  const i18n = {
    languages: ['en', 'fr'].map((code) => ({ code, displayName: code })),
    fallbackLanguage: 'en',
    entries: [
      {
        key: 'frost',
        values: {
          en: 'Close the vents.',
          fr: 'La température descendra au-dessous de 2 °C cette nuit. Fermez les aérations.',
        },
      },
    ],
  };
  const settings = { useMultiLanguage: true };
  const fixFor = (widget: WidgetNode, lvglVersion: string) =>
    lint([widget], 'text-fit', { i18n, settings, lvglVersion }).map(({ fix }) => fix?.args);
  const box = aWidget('lv_msgbox', {
    ...{ w: 228, h: 140, msgboxButtons: ['OK'], textKeys: { text: 'frost' } },
    properties: { title: 'Frost', text: 'Close the vents.' },
  });
  expect(fixFor(box, 'v9.6.0')).toEqual([{ id: 'lv_msgbox', h: 164 }]);
  expect(fixFor(box, 'v8.3.11')).toEqual([{ id: 'lv_msgbox', h: 164 }]);
  expect(fixFor({ ...box, textKeys: {} }, 'v9.6.0')).toEqual([]);

  const area = (properties: WidgetNode['properties']) =>
    fixFor(
      aWidget('lv_textarea', {
        ...{ w: 300, h: 64, textKeys: { placeholder: 'frost' }, properties },
      }),
      'v9.6.0',
    );
  expect(area({ wrap_mode: 'ON' })).toEqual([]);
  expect(area({})).toEqual([undefined]);
});

test('a low text area gets less padding, so that its line needs no scroll bar', () => {
  const area = (fields: Partial<WidgetNode>) =>
    lint([aWidget('lv_textarea', fields)], 'text-fit').map(({ fix }) => fix?.args);
  expect(area({ h: 44 })).toEqual([]);
  const [repair] = area({ h: 40 });
  expect(repair).toEqual({ id: 'lv_textarea', styles: { pad_top: 9, pad_bottom: 9 } });
  expect(area({ h: 40, ...styled({ pad_top: 9, pad_bottom: 9 }) })).toEqual([]);
  expect(area({ h: 16 })).toEqual([{ id: 'lv_textarea', h: 44 }]);

  const spinbox = (h: number) => lint([aWidget('lv_spinbox', { w: 160, h })], 'text-fit');
  expect(spinbox(40)).toEqual([]);
  expect(spinbox(32)).toMatchObject([
    {
      message:
        'lv_spinbox (lv_spinbox) is 32px high and moves its number up and down: with its padding a line needs 40px.',
      fix: { args: { styles: { pad_top: 5, pad_bottom: 5 } } },
    },
  ]);
});

test('a text has to fit as it wraps', () => {
  const label = (fields: Partial<WidgetNode>, text = 'Setpoint Temperature on') =>
    lint([aLabel(text, fields)], 'text-fit').map(({ message, fix }) => [message, fix?.args]);
  expect(label({ w: 200, h: 20 })).toEqual([]);
  expect(label({ w: 60, h: 20, properties: { text: 'A b c', long_mode: 'DOT' } })).toEqual([]);
  expect(label({ w: 96, h: 40 })).toEqual([
    [
      'lv_label: "Setpoint Temperature on" at 14px needs about 3 lines (51px high) but the widget is 96x40px.',
      { id: 'lv_label', w: 172 },
    ],
  ]);
  expect(label({ w: 100, h: 4 }, 'One')).toMatchObject([[{}, { id: 'lv_label', h: 20 }]]);
  // The text keeps its right edge.
  const onTheRight = { x: 400, w: 40, h: 20, ...styled({ text_align: 'RIGHT' }) };
  expect(label(onTheRight, 'English')).toMatchObject([[{}, { id: 'lv_label', x: 384, w: 56 }]]);
  const save = aButton({ w: 48, h: 60, properties: { text: 'Speichern' } });
  expect(lint([save], 'text-fit')).toMatchObject([
    {
      message:
        'lv_btn: "Speichern" at 14px needs 67px of width, as it does not wrap, but the widget is 48x60px.',
      fix: { args: { id: 'lv_btn', w: 80 } },
    },
  ]);
  const tight = (fields = {}) =>
    lint([aButton({ w: 70, properties: { text: 'Speichern' }, ...fields })], 'text-fit');
  expect(tight()).toMatchObject([
    {
      message:
        'lv_btn: "Speichern" at 14px needs 71px of width, or it touches the edges, but the widget is 70x40px.',
      fix: { args: { w: 84 } },
    },
  ]);
  expect([tight({ w: 72 }), tight(styled({ bg_opa: 0 }))]).toEqual([[], []]);
  const tab = (text: string) =>
    lint([aButton({ w: 100, h: 60, properties: { text, text_mode: 'WRAP' } })], 'text-fit');
  expect(tab('\uF013 Einstellungen')).toMatchObject([
    { message: expect.stringContaining('or its icon gets a line of its own') },
  ]);
  expect(tab('\uF013\nEinstellungen')).toEqual([]);
  const properties = { text: 'Test salinity now please', text_mode: 'WRAP' };
  expect(lint([aButton({ w: 120, properties })], 'text-fit')).toEqual([]);
  // In a card, whose padding takes 36 px, it would end up on the edge.
  const inCard = aWidget('lv_obj', { h: 80, children: [aLabel('Setpoint', { w: 40, h: 20 })] });
  const widthIn = (w: number) => lint([{ ...inCard, w }], 'text-fit').map(({ fix }) => fix?.args.w);
  expect([widthIn(156), widthIn(120)]).toEqual([[64], [undefined]]);
  // In the middle of a row it stays there.
  const inRow = aLabel('Setpoint', { y: 12, w: 80, h: 8 });
  const bare = styled({ pad_top: 0, pad_bottom: 0, border_width: 0 });
  const row = aWidget('lv_obj', { w: 200, h: 32, ...bare, children: [inRow] });
  expect(lint([row], 'text-fit')[0]?.fix?.args).toEqual({ id: 'lv_label', y: 6, h: 20 });
});

test('what is advised against a long text can be done', () => {
  const hintFor = (type: string, fields: Partial<WidgetNode>) =>
    lint([aWidget(type, { properties: { text: 'Setpoint' }, ...fields })], 'text-fit')[0]?.hint;
  expect(hintFor('lv_label', { w: 200, h: 10 })).toBe(
    'Make it 20px high, or use a smaller typography.',
  );
  expect(hintFor('lv_label', { w: 30, h: 30, properties: { text: 'on and off' } })).toBe(
    'Widen it to about 72px, make it taller, shorten the text, use a smaller typography, or set long_mode to DOT / SCROLL.',
  );
  expect(hintFor('lv_btn', { w: 48, h: 60 })).toMatch(/^Widen .* set text_mode to DOT/);
  expect(hintFor('lv_btn', { w: 58 })).toMatch(/, or use a smaller typography\.$/);
  expect(hintFor('lv_checkbox', { w: 48, h: 20 })).toMatch(/, or use a smaller typography\.$/);
});

test('a text is judged in all languages, each in its own font', () => {
  const i18n = {
    languages: ['zh', 'en', 'de'].map((code) => ({ code, displayName: code })),
    fallbackLanguage: 'zh',
    entries: [{ key: 'temp', values: { zh: '温度\u2603', en: 'Temperature', de: 'Temperatur' } }],
  };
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
  expect(found('text-fit')).toEqual([
    [
      'lv_label in language "de": "Temperatur" at 30px needs about 5 lines (180px high) but the widget is 44x20px. It is too long in "en" as well.',
      { id: 'lv_label', w: 172, h: 40 },
    ],
  ]);
  expect(found('cjk-font')).toMatchObject([
    [expect.stringMatching(/^lv_label in language "zh" has Chinese/), undefined],
  ]);
  expect(found('glyph')).toMatchObject([
    [expect.stringMatching(/"zh": the font .* \(U\+2603\)/), undefined],
  ]);
  // Whoever chose the dots has seen one language only.
  const dotted = { ...widget, properties: { text: '温度', long_mode: 'DOT' } };
  expect(found('text-fit', true, dotted)).toHaveLength(1);
  // The product stays in the first language.
  expect(found('text-fit', false)).toEqual([]);
});

test('signs that no font has become symbols', () => {
  const found = (text: string) =>
    lint([aLabel(text)], 'glyph').map(({ details, fix }) => [details?.missing, fix?.args]);
  expect(found('\u23EE\uFE0F Back')).toEqual([
    [['\u23EE', '\uFE0F'], { id: 'lv_label', properties: { text: '\uF048 Back' } }],
  ]);
  expect(found('\u{1F600}')).toEqual([[['\u{1F600}'], undefined]]);
});

test('a text is measured as LVGL draws it', () => {
  const title = { language: '', fontFile: defaultPresetFont, size: 24 };
  const typographies = [{ id: 'Title', variants: [title] }];
  const fits = (widget: WidgetNode) => lint([widget], 'text-fit', { typographies }).length === 0;
  const panel = (styles: Record<string, StyleValue>) =>
    aWidget('lv_obj', { w: 200, h: 80, ...styled(styles), children: [aLabel('Frost alarm', box)] });
  const box = { w: 80, h: 20 };
  expect(fits(panel({}))).toBe(true);
  // A font is handed down.
  expect(fits(panel({ text_font: 'typo:Title' }))).toBe(false);
  expect(fits(aLabel('Frost alarm', { ...box, ...styled({ text_letter_space: 1 }) }))).toBe(false);
  expect(fits(aLabel('Frost\nalarm', { w: 80, h: 40 }))).toBe(true);
  const spaced = { w: 80, h: 40, ...styled({ text_line_space: 16 }) };
  expect(fits(aLabel('Frost\nalarm', spaced))).toBe(false);
  // The box to tick takes 29px.
  const checkbox = (w: number) =>
    aWidget('lv_checkbox', { w, properties: { text: 'Frost alarm' } });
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
  expect(fits({ ...card, children: card.children.slice(0, 1) }, 'v9.6.0')).toBe(true);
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
  expect(problems('lv_btn', { text, text_mode: 'DOT' })).toEqual([found]);
  expect(problems('lv_label', { text, long_mode: 'DOT' }, { h: 20 })).toEqual([]);
  expect(problems('lv_label', { text: '温度已达到设定值温度已达到设定值' })).toEqual([]);
  expect(problems('lv_checkbox', { text })).toMatchObject([
    [{}, 'Widen it to about 217px, shorten the text, or use a smaller typography.', 220],
  ]);
});

test('a text on an arc needs a long one, and room around it', () => {
  const arc = (text: string, side: number) =>
    lint(
      [aWidget('lv_arclabel', { x: 20, y: 20, w: side, h: side, properties: { text } })],
      'text-fit',
      { lvglVersion: 'v9.6.0' },
    ).map(({ message, hint }) => [message, hint]);
  expect(arc('Arced Text', 200)).toEqual([]);
  expect(arc('Temperatur der Maische im großen Kessel', 200)).toEqual([
    [
      'lv_arclabel: only 37 of the 39 letters of "Temperatur der Maische im großen Kessel" have room on the arc.',
      'Set radius to about 84 or angle_size to 188, shorten the text, or use a smaller typography.',
    ],
  ]);
  expect(arc('Arced Text', 100)).toEqual([
    [expect.stringContaining('too small for what is drawn'), expect.any(String)],
  ]);
});

test('letters are missed when neither the font nor the default one has them', () => {
  const hints = (text: string, fontFile: string, rule: LintRule = 'glyph') =>
    lint([aLabel(text)], rule, {
      typographies: [{ id: 'Default', variants: [{ language: '', fontFile, size: 14 }] }],
    }).map(({ hint }) => hint);
  const montserrat = 'preset:Montserrat-Medium.ttf';
  expect(hints('Łódź 温度 \uF240', montserrat)).toEqual([]);
  expect(hints('温度', montserrat, 'cjk-font')).toEqual([]);
  expect(hints('Łódź', defaultPresetFont)).toEqual([expect.stringContaining(`to ${montserrat}`)]);
  expect(hints('온도', defaultPresetFont, 'cjk-font')).toEqual([
    'Import a CJK font with font_import for the typography it uses.',
  ]);
  expect(hints('온도', 'own.ttf', 'cjk-font')).toEqual([]);
});

test('the active tab of a bar is no dead button', () => {
  const tabs = (active: string) =>
    ['home', 'data'].map((text) =>
      aButton({
        id: `${active}-${text}`,
        properties: { text },
        events: text === active ? [] : [aJump(text)],
      }),
    );
  const screens = ['home', 'data'].map((id) => aScreen({ id, name: id, widgets: tabs(id) }));
  const idleOn = (screen: string, project = aProject({ display, screens })) =>
    lintDesign(project, '', { rules: new Set(['dead-control']), screen, maxIssues: 1 }).issues;
  expect([idleOn('home'), idleOn('data')]).toEqual([[], []]);
  const alone = aProject({ display, screens: screens.slice(0, 1) });
  expect(idleOn('home', alone)).toMatchObject([{ details: { widgets: ['home-home'] } }]);

  // As the parts draw it: no other screen has a bar yet.
  const mark = aWidget('lv_obj', { x: 20, y: 36, w: 100, h: 4 });
  expect(lint([...tabs('home'), mark], 'dead-control')).toEqual([]);
  expect(lint([aButton({ flags: ['checkable'] })], 'dead-control')).toEqual([]);
});

const aJump = (targetScreenId: string) => ({
  id: 'jump',
  code: 'LV_EVENT_CLICKED',
  actions: [{ id: 'a', type: 'screen-jump' as const, targetScreenId }],
});

test('a report lists warnings first and counts all', () => {
  const widgets = [aButton({ x: 21, y: 41 }), aButton({ id: 'edge', x: 0 })];
  const screens = [aScreen({ widgets }), aScreen({ id: 'other', name: 'page' })];
  const project = aProject({ display, screens });
  const rules = new Set(lintRuleIds);
  const report = lintDesign(project, 'screen', { rules, screen: 'screen', maxIssues: 1 });
  expect(report).toMatchObject({
    ok: false,
    scope: 'screen screen',
    checked: { screens: 1, widgets: 2 },
    summary: { warnings: 1, infos: 2, total: 3, byRule: { margin: 1, grid: 1, 'dead-control': 1 } },
    issues: [{ rule: 'margin' }],
    truncated: 2,
  });
  expect(() => lintDesign(project, '', { rules, screen: 'gone', maxIssues: 1 })).toThrow(
    'Screen not found: gone',
  );
});

test('after an edit the client is told what it left open', () => {
  const check = (widgets: readonly WidgetNode[], activeComponentId: string | null = null) =>
    computeDesignCheck({
      kzProject: aProject({ display, screens: [aScreen({ widgets })] }),
      activeScreenId: 'screen',
      activeComponentId,
    });
  expect(check([], 'card')).toBeUndefined();
  expect(check([aLabel('Hi', { x: 21 })])).toEqual({
    screen: 'screen',
    warnings: 0,
    infos: 1,
  });
  const idle =
    'Give the idle buttons events with widget_set_events (screen-jump, set-value, set-general, set-style) before you finish.';
  expect(check([aButton()])).toEqual({
    screen: 'screen',
    warnings: 0,
    infos: 0,
    idleControls: ['lv_btn'],
    next: idle,
  });
  const stacked = [aLabel('Hi'), aLabel('Ho', { id: 'b' }), aLabel('Hu', { id: 'c', x: 500 })];
  expect(check(stacked)).toMatchObject({
    warnings: 0,
    layout: {
      errors: 1,
      warnings: 1,
      top: [
        expect.stringMatching(/^bounds: c \(lv_label\) is completely outside the 480x272 display/),
        expect.stringMatching(/^overlap: lv_label .* overlaps b .* by 100%/),
      ],
    },
    next: expect.stringContaining('project_validate'),
  });
  const crowded = Array.from({ length: 5 }, (_, id) =>
    aButton({ id: `b${id}`, x: 20 + id, h: 36 }),
  );
  const result = check(crowded);
  expect(result).toMatchObject({ warnings: 5, infos: 3 });
  expect(result?.top).toHaveLength(3);
  expect(result?.next).toMatch(/^Run design_autofix.* design_options .*Give the idle buttons/);
  expect([widgetCountWarning(100), widgetCountWarning(101)]).toEqual([
    undefined,
    expect.stringContaining('101 widgets'),
  ]);
});

test.each([
  ['lv_btnmatrix', 'btnMatrixMap', [['Cool', 'Stop', 'Go']], 200],
  ['lv_tabview', 'tabPages', ['Cool', 'Stop', 'Go'].map((name) => ({ name })), 130],
  ['lv_table', 'tableCells', [['Cool', 'Stop']], 100],
  ['lv_dropdown', 'dropdownOptions', ['Cool', 'Stop'], 90],
  ['lv_roller', 'rollerOptions', ['Cool', 'Stop'], 50],
])('the texts of %s have room beside each other in all languages', (type, field, texts, w) => {
  const project = {
    settings: { useMultiLanguage: true },
    i18n: {
      languages: ['en', 'de'].map((code) => ({ code, displayName: code })),
      entries: [{ key: 'cool', values: { en: 'Cool', de: 'Abkühlen' } }],
    },
  };
  const widget = aWidget(type, { w, h: 120, [field]: texts });
  expect(lint([widget], 'text-fit', project)).toEqual([]);
  const translated = { ...widget, listTextKeys: { [field]: ['cool'] } };
  const [problem] = lint([translated], 'text-fit', project);
  expect(problem?.message).toContain('"Abkühlen" needs');
  expect(lint([{ ...translated, ...problem?.fix?.args }], 'text-fit', project)).toEqual([]);
});

test('texts that wrap make their widget higher, or a window wider', () => {
  const fixOf = (type: string, fields: Partial<WidgetNode>) =>
    lint([aWidget(type, fields)], 'text-fit').map(({ fix }) => fix?.args);
  const text = 'Too hot: open the vents';
  const span = { w: 100, h: 24, spanItems: [{ text }] };
  expect(fixOf('lv_span', span)).toEqual([{ id: 'lv_span', h: 36 }]);
  expect(fixOf('lv_span', { ...span, properties: { mode: 'BREAK' } })).toEqual([]);
  const tableCells = [['8:00', text], ['9:00']];
  expect(fixOf('lv_table', { w: 160, h: 80, tableCells })).toEqual([{ id: 'lv_table', h: 112 }]);
  const win = (w: number) => fixOf('lv_win', { w, h: 120, properties: { title: 'Temperature' } });
  expect([win(120), win(60)]).toEqual([[], [{ id: 'lv_win', w: 96 }]]);
  // Such tabs are as wide as the user set them, whatever the width of the pages.
  const tabs = { tabPages: [{ name: 'Temperature' }], properties: { dir: 'LEFT' } };
  expect(fixOf('lv_tabview', { w: 300, h: 200, ...tabs })).toEqual([undefined]);
});

test('the number of a spin box has room between its buttons', () => {
  const fixOf = (fields: Partial<WidgetNode>) =>
    lint([aWidget('lv_spinbox', { w: 120, ...fields })], 'text-fit').map(({ fix }) => fix?.args);
  expect(fixOf({})).toEqual([{ id: 'lv_spinbox', w: 144 }]);
  expect(fixOf({ w: 144 })).toEqual([]);
  expect(fixOf({ properties: { min: 0, digit_count: 3, separator_position: 0 } })).toEqual([]);
  expect(fixOf({ properties: { show_buttons: false } })).toEqual([]);
  expect(fixOf({ x: 400 })).toEqual([undefined]);
});
