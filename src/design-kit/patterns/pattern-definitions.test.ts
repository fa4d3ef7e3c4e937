/*
 * Draws design-kit patterns through `draw` and judges the operations, notes and boxes that come
 * back. For geometry the operations are first turned into a widget tree by drawnWidgets, in which
 * children count their position from their parent. The first two tests sweep the examples of each
 * pattern over display sizes and over shrinking boxes, with findFaults as the judge of what sticks
 * out, overlaps or is cut. The later tests pin single behaviours: exact refusals, notes, centring,
 * contrast and events. Many of them collect the failing cases in a list and expect it to be empty,
 * so that a failure names the cases.
 */
import { expect, test } from 'vitest';
import type { Box } from '../../model/geometry/box.ts';
import { defaultFontMetrics } from '../../model/typographies/default-font-metrics.ts';
import { defaultPresetFont } from '../../model/typographies/preset-fonts.ts';
import type { WidgetNode, WidgetTree } from '../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../model/widgets/widget-tree.ts';
import { designedProject, drawnWidgets } from '../../testing/drawn-operations.ts';
import { aScreen } from '../../testing/records.ts';
import { textContext } from '../checks/device/text-context.ts';
import { flattenWidgets } from '../checks/layout/flat-widgets.ts';
import { layoutFindings } from '../checks/layout/layout-findings.ts';
import { lintDesign } from '../checks/lint/lint.ts';
import { contrastRatio, statusKinds } from '../color.ts';
import { designIconNames } from '../icons.ts';
import { createDesignContext, type DesignContext, typographyRoles } from '../metrics.ts';
import { widthInFont } from '../text/text-size.ts';
import { designThemes, findTheme } from '../themes.ts';
import { PatternError } from './pattern.ts';
import { findPattern, type PatternId, type PatternParams } from './pattern-definitions.ts';
import { runPattern } from './run-pattern.ts';

/**
 * The first theme serves wherever a test doesn't set its own. The check stops the file at load
 * when the list is empty, and tells the compiler that `theme` is defined from here on.
 */
const [theme] = designThemes;
if (!theme) throw new Error('no theme');
const display = (width: number, height: number) => createDesignContext(width, height, theme);
/**
 * Runs one pattern with parameters that are typed by its id. Besides the display, a test gives
 * just the box fields it cares about, such as `{ w: 240 }`; `ctx` is taken out first, so that the
 * rest is a plain partial box.
 */
const draw = <Id extends PatternId>(
  id: Id,
  params: PatternParams[Id],
  { ctx = display(480, 272), ...box }: Partial<Box> & { readonly ctx?: DesignContext } = {},
) => {
  const definition = findPattern(id);
  if (!definition) throw new Error(`no part ${id}`);
  return runPattern(definition, ctx, params, box);
};

/** Texts as products have them, some with wide letters, umlauts, or in Chinese. */
const examples: { readonly [Id in PatternId]: readonly PatternParams[Id][] } = {
  status_bar: [{ left: 'Wärmepumpe', right: '12:34', icons: ['wifi', 'bluetooth', 'battery'] }],
  title_bar: [
    { title: 'Home', back: 'home', action: { icon: 'settings' } },
    { title: 'MMMM mmmm' },
    { title: '删除配方？' },
  ],
  bottom_nav: [
    {
      items: [
        { label: 'Home', icon: 'home' },
        { label: 'Daten', icon: 'list', target: 'data' },
        { label: '设置', icon: 'settings' },
      ],
      active: 4,
    },
  ],
  banner: [
    { message: 'Filter', kind: 'success' },
    { message: 'Bitte den Filter am Ende des Programms gründlich reinigen', kind: 'danger' },
  ],
  settings_list: [
    {
      items: [
        {
          label: 'Language',
          icon: 'keyboard',
          kind: 'value',
          value: '简体中文',
          target: 'language',
        },
        { label: 'Wi-Fi', kind: 'switch' },
        { label: 'Softwareaktualisierung und Wartung', target: 'update' },
      ],
    },
  ],
  tile_grid: [
    {
      tiles: [
        { label: 'Memory', icon: 'save', value: '21.5 °C', target: 'memory' },
        { label: 'Fußbodenheizung', state: 'off' },
      ],
    },
  ],
  data_card: [
    { title: 'Maximum Memory', value: '58.4', unit: '%', icon: 'gps', trend: 'up' },
    { title: '湿度', value: '1234.5 mmHg', status: 'danger' },
  ],
  progress_card: [
    { title: 'Battery', value: 99.5, icon: 'battery', detail: '2 h left', status: 'warning' },
  ],
  gauge: [
    { value: 71.25, unit: 'km/h', title: 'Speed' },
    { value: -12, min: -40, max: 60, title: 'Außentemperatur' },
    { value: 5, unit: 'bar', title: 'Druck' },
  ],
  scale_ruler: [
    { value: 62, unit: '°C', caption: 'Solltemperatur', between: 4 },
    { value: 150, min: 100, max: 250, major: 50 },
    { value: 0, min: -2000, max: 2000, major: 1000 },
  ],
  clock_card: [
    { time: '12:34', date: 'Mittwoch, 14. Juni', caption: 'Wecker 6:30', accent: 'info' },
    { time: '12:34' },
  ],
  media_cover: [{}, { style: 'art' }, { style: 'ring' }, { style: 'disc', accent: 'success' }],
  track_info: [
    {
      title: '月亮代表我的心',
      artist: '邓丽君',
      eyebrow: 'NOW PLAYING',
      badges: ['FLAC', '24bit'],
    },
    { title: 'Mmmm Mmmm', badges: ['LIVE'], align: 'center' },
  ],
  media_progress: [{ progress: 40, elapsed: '1:24', total: '103:58' }],
  media_controls: [{}, { playing: true, extras: true, style: 'pill' }, { style: 'minimal' }],
  slider_row: [
    {
      items: [
        { label: 'Brightness', value: 60, icon: 'eye' },
        { label: '音量', value: 100, unit: '' },
      ],
    },
  ],
  param_panel: [
    {
      items: [
        { label: 'Temperatur', value: '180', unit: '°C', icon: 'charge' },
        { label: 'Time', value: '45', unit: 'min' },
      ],
    },
  ],
  button_row: [{ buttons: [{ label: 'Abbrechen' }, { label: 'Start', icon: 'play' }] }],
  icon_button: [{ icon: 'power', caption: 'MEMORY', size: 'large' }, { icon: 'wifi' }],
  badge: [{ text: 'ALARM', tone: 'danger', solid: true }, { text: 'ÖKO' }],
  keypad: [{}],
  keyboard: [
    { password: true, value: 'secret' },
    { mode: 'number', placeholder: '' },
  ],
  confirm_dialog: [
    {
      title: 'Rezept löschen?',
      message: 'Das Rezept wird mit allen Schritten und Bildern endgültig gelöscht.',
      kind: 'danger',
    },
    { title: 'OK', message: '配方及其所有步骤和图片将被永久删除，此操作无法撤销。', cancel: '' },
  ],
};

/**
 * A small and a medium landscape display, a portrait one and a large one. Tests that loop over
 * these catch layouts that work in one shape only.
 */
const sizes = [display(320, 240), display(480, 272), display(320, 480), display(800, 480)];

// Draws each example in its default box on each display. A refusal isn't caught here, so it fails
// the test too: a default box has to be large enough for its example. `examples` is keyed by
// PatternId, so a new pattern doesn't compile until it has an entry, and with it this sweep.
test.for(Object.keys(examples) as PatternId[])(
  '%s shows all its letters and keeps its widgets apart',
  (id) => {
    const faults = sizes.flatMap((ctx) =>
      examples[id].flatMap((params) => {
        const { ops } = draw(id, params, { ctx });
        const screen = { x: 0, y: 0, w: ctx.width, h: ctx.height };
        // The width in front of a fault helps to tell on which display it arose.
        return findFaults(drawnWidgets(ops), screen, ctx).map((fault) => `${ctx.width}: ${fault}`);
      }),
    );
    expect(faults).toEqual([]);
  },
);

// Shrinks the default box step by step. A pattern may refuse a box at any point, but what it does
// accept must be free of faults.
test.for(Object.keys(examples) as PatternId[])(
  '%s refuses a box in which its widgets would lie on each other',
  (id) => {
    const ctx = display(480, 272);
    const accepted = examples[id].flatMap((params) =>
      smallerBoxes(draw(id, params).box).flatMap((box) => drawIfAccepted(id, params, box)),
    );
    const faults = accepted.flatMap(({ ops, box, notes }) =>
      findFaults(drawnWidgets(ops), { x: 0, y: 0, w: ctx.width, h: ctx.height }, ctx)
        .filter((fault) => !fault.endsWith('is cut') || notes.length === 0)
        .map((fault) => `${box.w}x${box.h}: ${fault}`),
    );
    expect(faults).toEqual([]);
  },
);

/**
 * Shortens one side at a time in steps of 4 px and keeps the other. A length of 48 gives twelve
 * values, 48, 44 and so on down to 4, so the full size is tried as well and zero is not.
 */
function smallerBoxes(box: Box): readonly Box[] {
  const lessThan = (length: number) => Array.from({ length: length / 4 }, (_, i) => length - 4 * i);
  return [
    ...lessThan(box.w).map((w) => ({ ...box, w })),
    ...lessThan(box.h).map((h) => ({ ...box, h })),
  ];
}

/**
 * Gives a list of one result or of none, so that flatMap drops the refused boxes. Just a
 * PatternError counts as a refusal; another error, such as the one for a duplicate alias, is
 * thrown on and fails the test.
 */
function drawIfAccepted<Id extends PatternId>(
  id: Id,
  params: PatternParams[Id],
  place: Parameters<typeof draw>[2],
) {
  try {
    return [draw(id, params, place)];
  } catch (error) {
    if (error instanceof PatternError) return [];
    throw error;
  }
}

/**
 * Checks siblings against each other and against the size of their parent, then goes down into the
 * children with the widget itself as the parent. Only `w` and `h` of the parent are used, because
 * positions count from its corner.
 */
function findFaults(widgets: WidgetTree, parent: Box, ctx: DesignContext): readonly string[] {
  return widgets.flatMap((widget, index) => {
    const { id, x, y, w, h, children } = widget;
    const isOutside = x < 0 || y < 0 || x + w > parent.w || y + h > parent.h;
    // Comparing with earlier siblings only reports each pair once.
    const over = widgets.slice(0, index).filter((other) => areOver(widget, other));
    return [
      ...(isOutside ? [`${id} sticks out`] : []),
      ...over.map((other) => `${id} lies on ${other.id}`),
      ...(isCut(widget, ctx) ? [`${id} is cut`] : []),
      ...findFaults(children, widget, ctx),
    ];
  });
}

/** The texts of a dial stand inside of its arc. */
function areOver(a: WidgetNode, b: WidgetNode): boolean {
  if (a.type === 'lv_arc' || b.type === 'lv_arc') return false;
  // The comparisons are strict, so widgets that merely touch are apart: one that ends at x = 40
  // doesn't lie on one that begins there.
  return a.x < b.x + b.w && b.x < a.x + a.w && a.y < b.y + b.h && b.y < a.y + a.h;
}

/**
 * Compares the width of the text in its font with the width of the widget. Texts without a known
 * role, of other widget types, or in `ui_message`, which may take several lines, are not judged.
 * Neither is a text that ends in dots, but CLIP is no excuse: such a text must really fit.
 */
function isCut({ type, id, w, properties, styleChanges }: WidgetNode, ctx: DesignContext): boolean {
  const font = styleChanges?.find(({ property }) => property === 'text_font')?.value;
  const role = typographyRoles.find((r) => font === `typo:${r}`);
  const isOneLine = ['lv_label', 'lv_btn'].includes(type) && id !== 'ui_message';
  if (!role || !isOneLine || properties.long_mode === 'DOT') return false;
  return widthInFont(String(properties.text), ctx.sizes[role]) > w;
}

// Draws a part with a short text and then asks whether a longer one would fit into the same
// widget, as when a clock goes from 9:59 to 10:00 or the language changes. Nothing is laid out
// again for the longer text.
test('a text has room for longer numbers and for other languages', () => {
  const findCut = <Id extends PatternId>(
    id: Id,
    params: PatternParams[Id],
    later: Readonly<Record<string, string>>,
  ) =>
    sizes.flatMap((ctx) =>
      [...walkWidgets(drawnWidgets(draw(id, params, { ctx }).ops))].flatMap((widget) => {
        // `later` is keyed by alias, while drawn ids carry a `ui_` prefix. A key without a
        // matching widget is passed over silently, so the keys must follow when an alias is
        // renamed.
        const text = later[widget.id.replace('ui_', '')];
        if (text === undefined) return [];
        // Replaces the properties as a whole. That also removes `long_mode`, so a label that would
        // end in dots is judged by its plain width.
        const changed = { ...widget, properties: { text } };
        return isCut(changed, ctx) ? [`${text} at ${ctx.width}`] : [];
      }),
    );
  // Without `as const` the kind would widen to string and no longer match the parameters of
  // settings_list.
  const language = { label: 'Language', kind: 'value', value: 'English' } as const;
  expect([
    ...findCut('status_bar', { right: '9:59', icons: ['wifi'] }, { right: '10:00' }),
    ...findCut('data_card', { title: 'A', value: '9.9', trend: 'up' }, { value: '10.0' }),
    ...findCut('clock_card', { time: '9:59' }, { time: '10:00' }),
    ...findCut('gauge', { value: 9, title: 'A' }, { value: '100', title: 'Druck' }),
    ...findCut('scale_ruler', { value: 9, unit: '°C' }, { value: '100 °C' }),
    ...findCut('media_progress', { progress: 0, elapsed: '9:59', total: '' }, { elapsed: '10:00' }),
    ...findCut('slider_row', { items: [{ label: 'A', value: 9 }] }, { value0: '100%' }),
    ...findCut(
      'param_panel',
      { items: [{ label: 'Time', value: '9', unit: 'min' }] },
      { label0: 'Backzeit', value0: '10 min' },
    ),
    ...findCut(
      'settings_list',
      { items: [{ label: 'Wake-up time' }, language] },
      { label0: 'Heure de réveil du matin', label1: 'Sprachauswahl', right1: 'Nederlands' },
    ),
  ]).toEqual([]);
});

// Tries each icon as the action of a title bar on a narrow display; an empty result means that the
// button refused it. The keypad is then drawn in a box of 104x140 and has to be accepted.
test('icons fit into the smallest buttons', () => {
  const ctx = display(240, 320);
  const refused = designIconNames.filter(
    (icon) => !drawIfAccepted('title_bar', { title: 'A', action: { icon } }, { ctx }).length,
  );
  expect(refused).toEqual([]);
  expect(drawIfAccepted('keypad', {}, { ctx, w: 104, h: 140 })).toHaveLength(1);
});

// Goes through each theme with each accent and keeps the pairs whose eyebrow has a contrast under
// 4.5, the WCAG ratio for normal text, on either ground. It guards the choice of the harder ground
// in track_info.
test('the small line over a track can be read on the screen and on a card', () => {
  const faint = designThemes.flatMap((each) =>
    statusKinds.filter((accent) => {
      // Only the theme is swapped; the metrics stay those of the display made with the default
      // theme.
      const ctx = { ...display(480, 272), theme: each };
      const { ops } = draw('track_info', { title: 'A', eyebrow: 'NOW', accent }, { ctx });
      const eyebrow = drawnWidgets(ops)[0]?.children.find(({ id }) => id === 'ui_eyebrow');
      const styles = eyebrow?.styleChanges ?? [];
      const color = String(styles.find(({ property }) => property === 'text_color')?.value);
      const { background, surface } = each.colors;
      return [background, surface].some((ground) => contrastRatio(color, ground) < 4.5);
    }),
  );
  expect(faint).toEqual([]);
});

// Pins message and hint word for word, with their numbers. A change of metrics or wording
// therefore has to be made here as well. The numbers can be followed: a text box at y = 100 with a
// height of 32 ends at 132, past the middle of a 240 px display at 120; and 20 major steps, each
// split in three by two short ticks, make 61 ticks.
test('what a client can mend is told in words', () => {
  const item = { label: 'Row' };
  // The draws are wrapped in functions so that each throws inside the try below and not while the
  // table is built.
  const refusals: readonly [() => unknown, string][] = [
    [
      () => draw('settings_list', { items: [item, item, item, item, item] }),
      '5 rows need 252px of height but the box is 204px high. Use fewer items (at most 4 fit), or give a taller h / a smaller y.',
    ],
    [
      () => draw('bottom_nav', { items: [item, { label: 'Mmmmmmmmmmmm' }] }, { w: 240 }),
      '"Mmmmmmmmmmmm" does not fit in a tab (120px wide for 2 tabs). Use shorter tab labels, no icons, or fewer tabs.',
    ],
    [
      () => draw('data_card', { title: 'A', value: '1' }, { h: 66 }),
      'A data card 66px high is too low. Give h of at least 72.',
    ],
    [
      () => draw('status_bar', { left: 'Wärmepumpe', right: '12:34' }, { w: 120 }),
      'The texts and icons need 156px but the status bar is 120px wide. Use shorter texts, or fewer icons.',
    ],
    [
      () => draw('gauge', { value: 100.5 }),
      'The value 100.5 is outside the scale 0..100. Change min / max or the value.',
    ],
    [
      () => draw('gauge', { value: 5, max: 100_000 }),
      "LVGL 8 can't draw a dial from 0 to 100000: its arcs hold values from -32768 to 32767. Show the reading in a larger unit, such as kW for W.",
    ],
    [
      () => draw('scale_ruler', { value: 100, min: 100, max: 250, major: 40 }),
      '(max - min) = 150 is not a multiple of major = 40. Pick a major step that divides the range.',
    ],
    [
      () => draw('scale_ruler', { value: 0, major: 5, between: 2 }),
      '61 ticks are too many (at most 41). Use a larger major step or fewer short ticks between.',
    ],
    [
      () => draw('icon_button', { icon: 'power', caption: 'Power', size: 'large' }, { w: 56 }),
      'The icon button needs 60x80px. Give a box of at least 60x80.',
    ],
    [
      () => draw('keyboard', {}, { ctx: display(320, 240), y: 100, h: 32 }),
      'The text box ends at y=132, but the keyboard takes the lower half of the screen (from y=120). Give a smaller y (or no title bar) so the text box ends above the middle of the screen.',
    ],
    [
      () =>
        draw('settings_list', { items: [{ ...item, kind: 'value', value: 'Deutsch' }] }, { w: 90 }),
      'There is no room for "Row" beside the other texts. Use shorter texts, or a wider box.',
    ],
    [
      () =>
        draw('param_panel', { items: [{ label: 'Milk', value: '62', unit: '°C' }] }, { w: 200 }),
      'The values are too wide (168px) to leave room for the labels. Use shorter values or units. Or give w of at least 240.',
    ],
    [
      () => draw('button_row', { buttons: [item, { label: 'Programm speichern' }] }, { w: 240 }),
      'The text "Programm speichern" needs about 168px but its button is only 116px wide. Use a shorter label, or fewer buttons / tabs.',
    ],
  ];
  const told = refusals.map(([run]) => {
    try {
      // A draw that isn't refused puts its result into the list, which then differs from the
      // expected text.
      return run();
    } catch (error) {
      const { message, hint } = error as { message: string; hint: string };
      return `${message} ${hint}`;
    }
  });
  expect(told).toEqual(refusals.map(([, text]) => text));
});

// Pins the complete operations, in order: a widget is added before it is styled, and the panel
// before the label that names it as parent. The text is 32 px wide, so a panel of 48 leaves 8 on
// each side, and half of its height of 20 is the radius. The label fills the height, and a
// `pad_top` of 3 brings its line to the middle.
test('a badge is a panel with its text in the middle', () => {
  const { ops, box } = draw('badge', { text: 'NEW', tone: 'danger', solid: true });
  expect(box).toEqual({ x: 12, y: 56, w: 48, h: 20 });
  expect(ops).toEqual([
    { tool: 'widget_add', args: { type: 'lv_obj', ...box }, as: 'root' },
    {
      tool: 'widget_set_style',
      args: { id: '$root', styles: { bg_color: '#F85149', border_width: 0, radius: 10 } },
    },
    {
      tool: 'widget_add',
      args: {
        ...{ type: 'lv_label', x: 8, y: 0, w: 32, h: 20 },
        parentId: '$root',
        properties: { text: 'NEW' },
      },
      as: 'text',
    },
    {
      tool: 'widget_set_style',
      args: {
        id: '$text',
        styles: {
          text_font: 'typo:Caption',
          text_color: '#000000',
          pad_left: 0,
          pad_right: 0,
          pad_top: 3,
          text_align: 'CENTER',
        },
      },
    },
  ]);
});

// Lists the sides of the circles from the outside in; operations without an alias are styles and
// drop out. With 96 px these are disc, two rims, two grooves, label and hole. With 48 px the
// grooves are missing, the label should be 19 inside of 32 and lands on 16, and the hole should be
// 3 but is held at 8.
test('a record has grooves when it is large enough for them', () => {
  const sides = (side: number) =>
    draw('media_cover', {}, { x: 0, y: 0, w: side, h: side })
      .ops.filter(({ as }) => as && as !== 'root')
      .map(({ args }) => args.w);
  expect(sides(96)).toEqual([96, 88, 80, 64, 56, 40, 8]);
  expect(sides(48)).toEqual([48, 40, 32, 16, 8]);
});

// The x of the caption tells whether the icon was drawn: 32 beside it, 12 without it.
test('where both have no room, the caption of a card stays and its icon goes', () => {
  const params = { title: '温度', value: '23.5', unit: '°C', icon: 'power' } as const;
  const captionAt = (w: number) => {
    const { ops, notes } = draw('data_card', params, { w });
    const [caption] = drawnWidgets(ops).flatMap(({ children }) =>
      children.filter(({ id }) => id === 'ui_caption'),
    );
    return [caption?.x, caption?.properties.long_mode, notes];
  };
  // Written out instead of imported, so that a change of the wording shows up here.
  const leftOut = 'Left out an icon: it would leave no room for the text beside it.';
  expect(captionAt(120)).toEqual([32, 'WRAP', []]);
  expect(captionAt(92)).toEqual([12, 'WRAP', [leftOut]]);
  // LVGL puts no dots into so short a text, but breaks it.
  expect(captionAt(80)).toEqual([12, 'CLIP', [leftOut]]);
});

// At 320 px both rows keep their icon and the first label has 116 px. At 240 px both icons are
// gone together, rather than one row keeping its own, and the label has 60 px.
test('rows to set numbers show their labels, with icons as long as all have room', () => {
  const items: PatternParams['param_panel']['items'] = [
    { label: 'Temperature', value: '180', unit: '°C', icon: 'charge' },
    { label: 'Time', value: '45', unit: 'min', icon: 'bell' },
  ];
  const drawnAt = (width: number) => {
    const { ops, notes } = draw('param_panel', { items }, { ctx: display(width, 320) });
    // The texts lie two levels below the root: in the rows, which are its children.
    const texts = drawnWidgets(ops).flatMap(({ children }) =>
      children.flatMap((row) => row.children),
    );
    return [
      texts.filter(({ id }) => id.startsWith('ui_icon')).length,
      texts.find(({ id }) => id === 'ui_label0')?.w,
      notes.length,
    ];
  };
  expect([drawnAt(320), drawnAt(240)]).toEqual([
    [2, 116, 0],
    [0, 60, 2],
  ]);
});

// Puts three parts on one screen, at heights that keep them apart, and asks two questions: do the
// controls stand in the middle of their rows, and do the grid rule and the layout check then have
// nothing to say?
test('controls stand in the middle of their rows, where the checks leave them', () => {
  const [item, controls] = [{ label: 'A', value: '1' }, ['lv_btn', 'lv_switch']];
  for (const ctx of sizes) {
    const found = [
      draw('title_bar', { title: 'A', back: 'home', action: { icon: 'settings' } }, { ctx }),
      draw('settings_list', { items: [{ ...item, icon: 'wifi', kind: 'switch' }] }, { ctx, y: 60 }),
      draw('param_panel', { items: [item] }, { ctx, y: 120 }),
    ].flatMap(({ ops }, index) => drawnWidgets(ops, `part${index}`));
    const rows = found.flatMap((root) => [root, ...root.children]);
    const offsets = rows.flatMap(({ h: room, children }) =>
      children.filter(({ type }) => controls.includes(type)).map(({ y, h }) => y - (room - y - h)),
    );
    // Five zeros also fix the number of controls found, so a search that finds none can't pass.
    expect(offsets).toEqual([0, 0, 0, 0, 0]);

    const project = designedProject(ctx, [aScreen({ widgets: found })]);
    const rules = new Set(['grid'] as const);
    expect(lintDesign(project, 'screen', { rules, maxIssues: 9 }).issues).toEqual([]);
    const context = textContext(project);
    const screen = { w: ctx.width, h: ctx.height };
    const layout = layoutFindings(flattenWidgets(found, context), screen, context);
    expect(layout.filter(({ kind }) => kind === 'near-alignment')).toEqual([]);
  }
});

// Measures where the line of text is, not where its label is, since the padding moves the line
// inside of the label. A distance of up to 1 px is allowed, because offsets are rounded to whole
// pixels.
test('texts stand in the middle of their rows', () => {
  const item = { label: 'Ag', value: '1' };
  const off = sizes.flatMap((ctx) => {
    const rows = [
      ...drawnWidgets(draw('title_bar', { title: 'Ag' }, { ctx }).ops),
      ...drawnWidgets(draw('banner', { message: 'Ag' }, { ctx }).ops),
      ...drawnWidgets(draw('clock_card', { time: '12:34' }, { ctx }).ops),
      ...(drawnWidgets(draw('param_panel', { items: [item] }, { ctx }).ops)[0]?.children ?? []),
    ];
    return rows.flatMap(({ h, children }) =>
      children
        .filter(({ type }) => type === 'lv_label')
        .map((label) => lineMiddle(label, ctx) - h / 2)
        .filter((distance) => Math.abs(distance) > 1),
    );
  });
  expect(off).toEqual([]);
});

/**
 * LVGL draws the line at the top of the label, below its padding, so the middle is y + padding +
 * half a line. A label at y = 0 with a padding of 3 and a line of 14 has it at 10. The line height
 * is that of the default preset font, so it holds for texts drawn in that font.
 */
function lineMiddle({ y, styleChanges = [] }: WidgetNode, { sizes }: DesignContext): number {
  const valueOf = (key: string) => styleChanges.find(({ property }) => property === key)?.value;
  const role = typographyRoles.find((each) => valueOf('text_font') === `typo:${each}`) ?? 'Body';
  const { lineHeight = 0 } = defaultFontMetrics(defaultPresetFont, sizes[role]) ?? {};
  return y + Number(valueOf('pad_top') ?? 0) + lineHeight / 2;
}

// Compares middles rather than left edges, as ticks and numbers differ in width.
test('the ticks of a ruler are evenly apart, each above the middle of its number', () => {
  for (const ctx of sizes) {
    const { ops } = draw('scale_ruler', { value: 66, max: 120 }, { ctx });
    const parts = drawnWidgets(ops).flatMap(({ children }) => children);
    const middlesOf = (name: string) =>
      parts.filter(({ id }) => id.startsWith(`ui_${name}`)).map(({ x, w }) => x + w / 2);
    const ticks = middlesOf('tick');
    // `slice(1)` shifts the list by one, so `ticks[index]` is the tick before. One single value in
    // the set means equal distances; a ruler without ticks would give an empty set and fail.
    const gaps = ticks.slice(1).map((middle, index) => middle - (ticks[index] ?? 0));
    expect(new Set(gaps).size).toBe(1);
    // Major and short ticks take turns here, so the numbers belong to the ticks with an even
    // index.
    expect(middlesOf('label')).toEqual(ticks.filter((_, index) => index % 2 === 0));
  }
});

// The knob is centred on the end of the track, so it reaches out by half of its own size: 9 px for
// a track 8 px high. Both sides of the row must leave more than that, whatever the value.
test('the knob of a slider stays in its row', () => {
  // LVGL makes it 5 px larger on each side.
  const reach = (h: number) => h / 2 + 5;
  for (const ctx of sizes) {
    const { ops } = draw('slider_row', { items: [{ label: 'A', value: 100 }] }, { ctx });
    const [row] = drawnWidgets(ops).flatMap(({ children }) => children);
    const slider = row?.children.find(({ type }) => type === 'lv_slider');
    if (!row || !slider) throw new Error('no slider');
    expect(slider.x).toBeGreaterThan(reach(slider.h));
    expect(row.w - slider.x - slider.w).toBeGreaterThan(reach(slider.h));
  }
});

// A knob style without a state applies by default and is listed as such. The light theme has no
// more than that; the high-contrast theme adds a black knob for the checked state.
test('the knob of a switch is bright as long as it is off', () => {
  const knobs = ['clean-light', 'high-contrast'].map((id) => {
    const ctx = { ...display(480, 272), theme: findTheme(id) ?? theme };
    const { ops } = draw('settings_list', { items: [{ label: 'A', kind: 'switch' }] }, { ctx });
    return ops
      .filter(({ args }) => args.part === 'knob')
      .map(({ args: { state = 'default', styles } }) => [state, styles]);
  });
  expect(knobs).toEqual([
    [['default', { bg_color: '#FFFFFF' }]],
    [
      ['default', { bg_color: '#FFFFFF' }],
      ['checked', { bg_color: '#000000' }],
    ],
  ]);
});

// Follows fittingTexts: at 108 px nothing goes, at 80 px dropping the tags is enough, at 32 px
// just the title is left. The names in the note stand in the order in which the texts were
// dropped.
test('track info leaves out what does not fit, and says so', () => {
  const params = { title: 'Title', artist: 'Artist', eyebrow: 'NOW', badges: ['A', 'B'] };
  const notesAt = (h: number) => draw('track_info', params, { h }).notes;
  expect(notesAt(32)).toEqual([
    'Left out the tags, the eyebrow line, the artist: not enough height in this box.',
  ]);
  expect(notesAt(80)).toEqual(['Left out the tags: not enough height in this box.']);
  expect(notesAt(108)).toEqual([]);
});

// The last note of the gauge is set aside with `slice`, so that the list holds only what comes
// before it. The scale ends at 30000, which an arc can still hold, so the size of the dial is the
// one thing that differs.
test('a dial that is too small for the end of its scale says so', () => {
  const notesAt = (side: number) =>
    draw('gauge', { value: 5, max: 30_000 }, { w: side, h: side }).notes.slice(0, -1);
  expect(notesAt(204)).toEqual([]);
  expect(notesAt(160)).toEqual([
    'The dial is too small to show 30000 in its middle. Give a larger w / h.',
  ]);
});

// Gives each part the same box of 204 px and expects the returned box to end at its lowest child.
// Each listed part has one example, hence five zeros. For media_progress that example needs a
// time: without one the lowest child would be the slider, which ends above the row's fixed height.
test('the answer tells where the rows of a part end, however high its box was', () => {
  const ids = [
    'settings_list',
    'tile_grid',
    'slider_row',
    'param_panel',
    'media_progress',
  ] as const;
  const unfilled = ids.flatMap((id) =>
    examples[id].map((params) => {
      const { ops, box } = draw(id, params, { y: 56, h: 204 });
      const [root] = drawnWidgets(ops);
      return box.h - Math.max(...(root?.children ?? []).map(({ y, h }) => y + h));
    }),
  );
  expect(unfilled).toEqual([0, 0, 0, 0, 0]);
});

// The jump must carry `autoDelete: false`, which keeps the old screen as it was left. The first
// events operation is the one looked at, and it belongs to the item with a target.
test('a part opens another screen, and keeps the one that it leaves', () => {
  const items = [{ label: 'A', target: 'home' }, { label: 'B' }];
  const { ops } = draw('bottom_nav', { items });
  const jump = { type: 'screen-jump', screen: 'home', animation: 'none', autoDelete: false };
  expect(ops.find(({ tool }) => tool === 'widget_set_events')?.args.add).toEqual([
    { code: 'LV_EVENT_CLICKED', actions: [jump] },
  ]);
});

// Cancel hides the root and so the whole dialog, while confirm jumps to its target. This jump has
// no animation or autoDelete, unlike the one that screenJumpEvent makes, and toEqual would report
// either if it were added.
test('the buttons of a dialog close it, or open a screen', () => {
  const actions = draw('confirm_dialog', { title: 'A', message: 'B', confirmTarget: 'home' })
    .ops.filter(({ tool }) => tool === 'widget_set_events')
    .map(({ args }) => args);
  const clicked = (action: object) => [{ code: 'LV_EVENT_CLICKED', actions: [action] }];
  const hide = { type: 'set-general', target: '$root', property: 'visible', value: 'hide' };
  expect(actions).toEqual([
    { id: '$cancel', add: clicked(hide) },
    { id: '$confirm', add: clicked({ type: 'screen-jump', screen: 'home' }) },
  ]);
});

// The text box is the root of the part, and the binding names both widgets by alias. The free area
// ends at 132 + 96 = 228, above the middle of the display at 240, where the keyboard begins.
test('the keyboard is linked to its text box, closes with its own keys, and leaves room above it', () => {
  const { ops, bindings, free } = draw('keyboard', {}, { ctx: display(800, 480) });
  expect(bindings).toEqual([{ keyboard: 'keys', textarea: 'root' }]);
  expect(free).toEqual({ x: 16, y: 132, w: 768, h: 96 });
  const turns = ops
    .filter(({ tool }) => tool === 'widget_set_events')
    .flatMap(({ args }) => args.add as { code: string; actions: { value: string }[] }[])
    .map(({ code, actions }) => [code, actions[0]?.value]);
  // LVGL's keyboard sends READY from its OK key and CANCEL from its close key, and both hide it. A
  // click brings it back, without which it would stay hidden after its first use.
  expect(turns).toEqual([
    ['LV_EVENT_READY', 'hide'],
    ['LV_EVENT_CANCEL', 'hide'],
    ['LV_EVENT_CLICKED', 'show'],
  ]);
});
