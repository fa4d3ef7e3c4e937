/*
 * Checks what describeCanvas tells of small made-up screens: the character map, the rows, the
 * elements with their places and font sizes, and the findings. Most tests go through
 * describeWidgets, which puts the widgets on a single screen of an 80x40 project unless another
 * design is given. The expected numbers follow from the boxes in each test, so a change to a box
 * changes the map and the messages with it.
 */
import { expect, test } from 'vitest';
import { defaultPresetFont } from '../../model/typographies/preset-fonts.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { aProject, aScreen, aStyle, aWidget } from '../../testing/records.ts';
import { describeCanvas } from './describe-canvas.ts';

const project = aProject({ display: { width: 80, height: 40, colorDepth: 16 } });

/**
 * The given design lends its display, fonts and LVGL version; its screens are replaced by one with
 * these widgets.
 */
function describeWidgets(widgets: readonly WidgetNode[], design = project) {
  const shown = { ...design, screens: [aScreen({ widgets })] };
  return describeCanvas(shown, 'screen', { maxElements: 80, language: 'en' });
}

test('a screen is drawn with a letter a widget', () => {
  const label = aWidget('lv_label', {
    // LVGL's theme pads a panel by 15 px on such a display.
    x: -11,
    y: -11,
    w: 40,
    h: 20,
    properties: { text: 'Hello\n you' },
  });
  // The map has cells of 2x4 px, as 80 / 60 rounds up to 2. The panel's 28 px fill rows 0 to 6.
  // The label lies at -11 + 15 = 4 in both directions, which gives it rows 1 to 5 and 20 columns
  // from column 2.
  const panel = aWidget('lv_obj', { x: 0, y: 0, w: 80, h: 28, children: [label] });
  // One pixel covers no cell's centre, yet it must still show as a letter: column 35, row 8.
  const dot = aWidget('lv_led', { x: 70, y: 32, w: 1, h: 1 });
  const hidden = aWidget('lv_btn', { id: 'menu', y: 30, hidden: true });
  const { map, rows, elements, widgetCount } = describeWidgets([panel, dot, hidden]);
  expect(map).toEqual({
    cell: '2x4 px per character; the map is 40 x 10 characters for the 80x40 screen',
    lines: [
      `+${'-'.repeat(40)}+`,
      `|${'A'.repeat(40)}|`,
      ...Array(5).fill(`|AA${'B'.repeat(20)}${'A'.repeat(18)}|`),
      `|${'A'.repeat(40)}|`,
      `|${' '.repeat(40)}|`,
      `|${' '.repeat(35)}C    |`,
      `|${' '.repeat(40)}|`,
      `+${'-'.repeat(40)}+`,
    ],
    legend: [
      'A = lv_obj (lv_obj) x=0 y=0 80x28',
      'B = lv_label (lv_label) "Hello you" x=4 y=4 40x20',
      'C = lv_led (lv_led) x=70 y=32 1x1',
    ],
  });
  // The label is missing here because rows are made of top-level widgets, and the button because
  // it is hidden.
  expect(rows).toEqual([
    'y 0-28 (28px high): lv_obj (lv_obj) x 0-80',
    'y 32-33 (1px high): lv_led (lv_led) x 70-71',
  ]);
  // The hidden button counts here and is among the elements, though it has no letter on the map.
  expect(widgetCount).toBe(4);
  expect(elements[1]).toMatchObject({ parent: 'lv_obj', text: 'Hello you', fontSize: 14 });
  expect(elements.at(-1)).toMatchObject({ varName: 'menu', hidden: true });
});

test('a text is told in the size of its own font, or of the one that it gets from its card', () => {
  // Title gets 24 - 0 = 24 px and Body 24 - 8 = 16 px.
  const typographies = ['Title', 'Body'].map((id, index) => ({
    id,
    variants: [{ language: '', fontFile: defaultPresetFont, size: 24 - 8 * index }],
  }));
  const withFont = (font: string): Partial<WidgetNode> => ({
    styleChanges: [
      { property: 'text_font', part: 'main', state: 'default', value: `typo:${font}` },
    ],
  });
  const properties = { text: 'Hi' };
  const children = [
    aWidget('lv_label', { properties }),
    aWidget('lv_label', { properties, ...withFont('Body') }),
  ];
  const card = aWidget('lv_obj', { children, ...withFont('Title') });
  const { elements } = describeWidgets([card], { ...project, typographies });
  // The card has no text and so no font size. The first label sets no font and gets the card's 24,
  // the second has its own 16.
  expect(elements.map(({ fontSize }) => fontSize)).toEqual([undefined, 24, 16]);
});

test('what lies on a page is told where LVGL draws it, and only the open page is drawn', () => {
  const display = { width: 480, height: 272, colorDepth: 16 };
  const chart = aWidget('lv_chart', { y: 24, w: 416, h: 120 });
  // The chart lies on the first page, and parentSlot 1 puts the button on the second.
  const children = [chart, aWidget('lv_btn', { parentSlot: 1 })];
  const tabPages = ['first', 'second'].map((name) => ({ id: name, name, content: '' }));
  const tabs = aWidget('lv_tabview', { x: 12, y: 56, w: 456, h: 204, tabPages, children });
  const { elements, map, findings } = describeWidgets([tabs], {
    ...project,
    lvglVersion: 'v9.6.0',
    display,
  });
  // The pages begin at (28, 122), where the button is; the chart lies 24 px below that, at 146.
  // Elements of a closed page are listed with their places too.
  expect(elements.map(({ x, y }) => [x, y])).toEqual([
    [12, 56],
    [28, 146],
    [28, 122],
  ]);
  // Only the tab view and the chart have letters; the button's page isn't open.
  expect(map.legend).toHaveLength(2);
  // The chart ends at 24 + 120 = 144, beyond the 122 px of the content area, while its width of
  // 416 fits into 424.
  expect(findings.map(({ message }) => message)).toEqual([
    'lv_chart (x=0, y=24, 416x120) sticks out of the 424x122 content area of lv_tabview.',
  ]);
});

test('what a careful look shows is found', () => {
  const display = { width: 400, height: 200, colorDepth: 16 };
  const at = (id: string, x: number, y: number, fields: Partial<WidgetNode> = {}) =>
    aWidget('lv_btn', { id, x, y, ...fields });
  // The buttons are 100x40 unless told otherwise. b and c share 122 - 70 = 52 px of their width,
  // hence 52%. d and e share only 10x38 px, 9.5% of a button, and their tops differ by 2 px;
  // neither gives a finding.
  const { findings, summary } = describeWidgets(
    [
      at('a', 20, 0),
      at('b', 22, 50),
      at('c', 70, 50),
      at('d', 150, 150),
      at('e', 240, 152),
      at('far', 390, 0),
      // On a panel or a picture others may lie.
      aWidget('lv_obj', { x: 290, y: 60 }),
      at('on_panel', 300, 64, { w: 20, h: 20 }),
      aWidget('lv_slider', { x: 0, y: 120, w: 120, h: 20 }),
    ],
    { ...project, display },
  );
  expect(findings.map(({ message }) => message)).toEqual([
    'far (x=390, y=0, 100x40) sticks out of the 400x200 screen.',
    'b and c overlap by 52% of the smaller one.',
    'lv_slider (lv_slider) draws its knob around its box, over the edge.',
    'a and b are stacked but their left edges differ by 2px (x=20 vs 22).',
  ]);
  expect(summary).toEqual({ warnings: 3, infos: 1 });
});

test('many findings of a kind are cut', () => {
  // Twelve buttons in one place make 66 overlapping pairs. Ten of them are told, and the eleventh
  // finding says that there were more.
  const stack = Array.from({ length: 12 }, (_, id) => aWidget('lv_btn', { id: `b${id}`, w: 60 }));
  const overlaps = describeWidgets(stack).findings.filter(({ kind }) => kind === 'overlap');
  expect(overlaps).toHaveLength(11);
  expect(overlaps.at(-1)).toEqual({
    kind: 'overlap',
    severity: 'info',
    message: 'More overlap findings were left out; fix the ones above first.',
  });
});

test('what is wrong in an open component is told, however much is wrong on the screens', () => {
  const faint = (id: string) =>
    aWidget('lv_label', {
      id,
      properties: { text: 'Hi' },
      styleChanges: [aStyle('main', 'text_color', '#FFFFFF')],
    });
  const box = { id: 'card', name: 'Card', w: 100, h: 50, background: '#FFFFFF' };
  // White text on white is faint everywhere. The 60 labels on the screen are more than the 50 lint
  // findings that are kept, so the component's one finding survives only if issues are filtered by
  // component before they are cut.
  const project = aProject({
    screens: [aScreen({ widgets: Array.from({ length: 60 }, (_, index) => faint(`w${index}`)) })],
    components: [{ ...box, backgroundOpacity: 255, widgets: [faint('title')] }],
  });
  const options = { openComponentId: 'card', maxElements: 9, language: '' };
  expect(describeCanvas(project, 'screen', options).findings).toMatchObject([
    { kind: 'contrast', widgets: ['title'] },
  ]);
});
