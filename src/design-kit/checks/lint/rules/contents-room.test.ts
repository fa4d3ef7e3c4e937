import { expect, test } from 'vitest';
import { defaultPresetFont } from '../../../../model/typographies/preset-fonts.ts';
import { widgetDefs } from '../../../../model/widgets/widget-catalogue.ts';
import type { WidgetNode } from '../../../../model/widgets/widget-node.ts';
import { lint, mainStyles } from '../../../../testing/lint-widgets.ts';
import { aWidget } from '../../../../testing/records.ts';
import { aNewWidget } from '../../../../testing/widget-samples.ts';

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

test.each(['v8.3.11', 'v9.6.0'])('a new widget of LVGL %s shows all of its contents', (version) => {
  const found = [320, 480, 800].flatMap((width) =>
    widgetDefs.flatMap(({ type }) => {
      const widget = aNewWidget(type, width, version);
      const display = { width, height: 480, colorDepth: 16 };
      return widget ? lint([widget], 'text-fit', { lvglVersion: version, display }) : [];
    }),
  );
  expect(found.map(({ message }) => message)).toEqual([]);
});

test('what LVGL leaves out of a list needs no room', () => {
  const found = (type: string, fields: Partial<WidgetNode>) =>
    lint([aWidget(type, { w: 200, h: 120, ...fields })], 'text-fit').map(({ message }) => message);
  const tabPages = ['Measurements', '', ''].map((name, at) => ({ id: `${at}`, name, content: '' }));
  expect(found('lv_tabview', { tabPages })).toEqual([]);
  expect(found('lv_btnmatrix', { btnMatrixMap: [['Temperature', '', ''], ['']] })).toEqual([]);
  expect(found('lv_dropdown', { dropdownOptions: ['One\nTwo\nThree\nFour\nFive'] })).toEqual([]);
  expect(found('lv_table', { tableCells: [['温度过高请打开窗户', '']] })).toEqual([]);
  expect(found('constructor', {})).toEqual([]);
});

test('accented capitals make each line of their font higher', () => {
  const body = { id: 'Body', variants: [{ language: '', fontFile: defaultPresetFont, size: 16 }] };
  const inBody = mainStyles({ text_font: 'typo:Body' });
  const area = aWidget('lv_textarea', { w: 280, h: 44, ...inBody });
  const fixesBeside = (type: string, fields: Partial<WidgetNode>) =>
    lint([area, aWidget(type, { y: 200, w: 200, h: 40, ...fields, ...inBody })], 'text-fit', {
      typographies: [body],
    }).map(({ fix }) => fix?.args);
  const lower = [{ id: 'lv_textarea', styles: { pad_top: 9, pad_bottom: 9 } }];
  expect(fixesBeside('lv_label', { properties: { text: 'Elan' } })).toEqual([]);
  expect(fixesBeside('lv_label', { properties: { text: 'Élan' } })).toEqual(lower);
  expect(fixesBeside('lv_dropdown', { dropdownOptions: ['Élan'] })).toEqual(lower);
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
  expect(area({ h: 40, ...mainStyles({ pad_top: 9, pad_bottom: 9 }) })).toEqual([]);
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

test('words that break in the middle, and texts that meet, are named', () => {
  const fixOf = (type: string, lvglVersion: string, fields: Partial<WidgetNode>) =>
    lint([aWidget(type, fields)], 'text-fit', { lvglVersion }).map(({ fix }) => fix?.args);
  const text = 'The Temperature';
  const span = { w: 70, h: 60, spanItems: [{ text }] };
  expect(fixOf('lv_span', 'v9.6.0', span)).toEqual([{ id: 'lv_span', w: 88 }]);
  const area = { w: 90, h: 90, properties: { wrap_mode: 'ON', text } };
  expect(fixOf('lv_textarea', 'v9.6.0', area)).toEqual([{ id: 'lv_textarea', w: 112 }]);
  const box = { w: 90, h: 160, properties: { text } };
  expect(fixOf('lv_msgbox', 'v8.3.11', box)).toEqual([{ id: 'lv_msgbox', w: 124 }]);
  const question = { w: 232, h: 150, msgboxButtons: ['Cancel now', 'Delete everything'] };
  expect(fixOf('lv_msgbox', 'v8.3.11', question)).toEqual([undefined]);
  expect(fixOf('lv_msgbox', 'v9.6.0', question)).toEqual([{ id: 'lv_msgbox', w: 264 }]);
  const picture = { w: 64, h: 64, properties: { text } };
  expect(fixOf('lv_imgbtn', 'v8.3.11', picture)).toEqual([undefined]);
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
  const tabs = {
    tabPages: [{ id: 'a', name: 'Temperature', content: '' }],
    properties: { dir: 'LEFT' },
  };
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
