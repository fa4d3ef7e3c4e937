/*
 * Feeds damaged project data to the normalizer and checks both the repaired project and the tally
 * of repairs by kind. Most tests go through a helper that replaces top-level fields of a sound
 * project, fixes the time and the fallback name, and makes sure that the input stays unchanged.
 * The others call the normalizer directly, to cover refusals, sound input and raw parsed JSON.
 */
import { expect, test } from 'vitest';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import { normalizeProject } from './normalize-project.ts';

/** Repairs a sound project in which some fields were replaced, and shows what came out of it. */
function repair(fields: Readonly<Record<string, unknown>>) {
  const damaged = { ...aProject(), ...fields };
  // The text is compared again after the call, since a repair must build new objects and leave the
  // caller's data alone.
  const before = JSON.stringify(damaged);
  const result = normalizeProject(damaged, { now: 'NOW', fallbackName: 'from-file' });
  expect(JSON.stringify(damaged)).toBe(before);
  // Besides narrowing the type, this makes a refused project fail with its reason.
  if (!result.ok) throw new Error(result.reason);
  const repairs = result.repairs.map(({ kind, count }) => `${kind} ${count}`);
  return { project: result.project, repairs };
}

/**
 * The outer object counts as one level, so nested(3) is {"screens":[[]]}.
 */
const nested = (levels: number): unknown =>
  JSON.parse(`{"screens":${'['.repeat(levels - 1)}${']'.repeat(levels - 1)}}`);

// A version alone is not enough to be recognised as a project. 501 is one level too deep, and
// 100,000 levels must be refused in the same way instead of overflowing the stack.
test.each([
  ['not-object', null],
  ['not-object', [aProject()]],
  ['not-object', 'screens'],
  ['not-project', {}],
  ['not-project', { version: '1.0.0' }],
  ['not-project', nested(501)],
  ['not-project', nested(100_000)],
])('refuses as %s: %#', (reason, value) => {
  expect(normalizeProject(value)).toEqual({ ok: false, reason });
});

test('one familiar field makes a project, also when it holds nothing', () => {
  expect(normalizeProject({ lvglVersion: null })).toMatchObject({
    ok: true,
    project: { version: '1.0.0', lvglVersion: 'v8.3.11', screens: [{ name: 'screen' }] },
  });
  // 500 levels are the deepest that is still accepted.
  expect(normalizeProject(nested(500)).ok).toBe(true);
});

test('a sound project comes back as the same object', () => {
  // The values here are unusual but valid: a fractional x, a table row without cells, an empty
  // fallback language and an empty list of timers. None may count as damage.
  const child = aWidget('lv_label', { textKeys: { text: 'hello' }, x: 12.5 });
  const project = aProject({
    screens: [aScreen({ widgets: [aWidget('lv_table', { tableCells: [[]], children: [child] })] })],
    components: [{ id: 'c', name: 'Card', w: 10, h: 10, widgets: [child] }],
    i18n: { languages: [], fallbackLanguage: '', entries: [{ key: 'hello', values: {} }] },
    typographies: [{ id: 'Default', variants: [{ language: '', fontFile: 'f', size: 1, bpp: 4 }] }],
    timers: [],
  });
  const result = normalizeProject(project);
  expect(result).toEqual({ ok: true, project, repairs: [] });
  // toEqual would also accept a copy; toBe demands the very same object.
  expect(result.ok && result.project).toBe(project);
});

test('an older project gets its list of videos without a word', () => {
  const { project, repairs } = repair({ assets: { fonts: ['a.ttf'], images: [] } });
  expect(project.assets).toEqual({ fonts: ['a.ttf'], images: [], videos: [] });
  expect(repairs).toEqual([]);
});

test('an LVGL version written without its v is taken as meant', () => {
  const { project, repairs } = repair({ lvglVersion: '9.6.0' });
  expect([project.lvglVersion, repairs]).toEqual(['v9.6.0', []]);
  // A version that already has its v is kept, even one as old as v7.
  expect(repair({ lvglVersion: 'v7' }).project.lvglVersion).toBe('v7');
});

test('a key "__proto__" stays a key', () => {
  // This has to be parsed from text. In an object literal "__proto__" would set the prototype,
  // while JSON.parse makes it an ordinary key.
  const widget = '{"__proto__":{"type":"lv_btn"},"constructor":5,"properties":{"__proto__":[]}}';
  const file = `{"__proto__":{"version":"9"},"screens":[{"widgets":[${widget}]}]}`;
  const result = normalizeProject(JSON.parse(file));
  const project = result.ok ? result.project : undefined;
  expect(project?.version).toBe('1.0.0');
  // The type falls back to lv_obj; lv_btn would mean that the widget had inherited from the data
  // under "__proto__".
  expect(project?.screens[0]?.widgets[0]).toMatchObject({ type: 'lv_obj', constructor: 5 });
  expect(Object.getPrototypeOf(project?.screens[0]?.widgets[0])).toBe(Object.prototype);
});

// Numbers in strings are read and fractions rounded, so 1.6 becomes 2, while 0 and blank text give
// way to 800 by 480. A valid depth wins over the one in the system settings: 16 stays although 32
// was chosen. An unusable or missing depth takes the chosen one if the version supports it, and 1
// does not work for v9.6.0, which yields 16.
test.each([
  [{ width: '800', height: 0, colorDepth: 16 }, 'v8.3.11', 32, [800, 480, 16]],
  [{ width: 1.6, height: ' ', colorDepth: 12 }, 'v9.6.0', 32, [2, 480, 32]],
  [{ width: 320, height: 240 }, 'v9.6.0', 1, [320, 240, 16]],
  [null, 'v8.3.11', 8, [800, 480, 8]],
])('the display %j for %s gets its size and depth', (display, lvglVersion, chosen, expected) => {
  const systemSettings = { project: { colorDepth: chosen }, ide: {}, lvgl: {} };
  const { project, repairs } = repair({ display, lvglVersion, systemSettings });
  const { width, height, colorDepth } = project.display;
  expect([width, height, colorDepth]).toEqual(expected);
  // Several bad fields of the display still count as one repair.
  expect(repairs).toEqual(['display 1']);
});

test('a colour depth of the other LVGL version stays', () => {
  expect(repair({ display: { width: 1, height: 1, colorDepth: 24 } }).repairs).toEqual([]);
});

// One counter serves screens and widgets alike. The first screen takes 1 for both its id and its
// name; 2 is skipped because a widget on a later screen already has widget_fix2; the first widget
// then uses 3 for its id and 4 for its varName, and the third screen gets 5.
test('made-up ids and names count on together and leave out what is taken', () => {
  const { project, repairs } = repair({
    screens: [
      {
        widgets: [
          { type: 'my-type', x: '12', w: null },
          7,
          { id: 'ok', varName: 'ui_ok', type: '' },
        ],
      },
      aScreen({ widgets: [aWidget('lv_btn', { id: 'widget_fix2' })] }),
      { name: 'third', widgets: 'none', events: [null, { id: 'e' }], timers: [{ id: 't' }] },
      false,
    ],
  });
  const filled = { y: 0, h: 100, properties: {}, children: [] };
  expect(project.screens).toEqual([
    {
      id: 'screen_fix1',
      name: 'screen_fix1',
      widgets: [
        {
          ...filled,
          type: 'my-type',
          id: 'widget_fix3',
          varName: 'ui_my_type_fix4',
          x: 12,
          w: 100,
        },
        { ...filled, type: 'lv_obj', id: 'ok', varName: 'ui_ok', x: 0, w: 100 },
      ],
    },
    aScreen({ widgets: [aWidget('lv_btn', { id: 'widget_fix2' })] }),
    {
      id: 'screen_fix5',
      name: 'third',
      widgets: [],
      events: [{ id: 'e' }],
      timers: [{ id: 't' }],
    },
  ]);
  // The number 7 is the dropped widget. The three screens are the first and the third, which were
  // mended, and false, which was removed. A widgets field that is no list counts with its screen,
  // not as a dropped widget.
  expect(repairs).toEqual(['widgetFields 2', 'widgetsDropped 1', 'screens 3']);
});

test('a widget loses fields of the wrong kind; what is wrong below it is counted there', () => {
  const sound = aWidget('lv_table', { id: 'sound' });
  const damaged = {
    ...aWidget('lv_btn', { id: 'damaged' }),
    tableCells: 'a',
    textKeys: [],
    menuItems: ['a', 5],
    events: [5, { id: 'click', code: 'LV_EVENT_CLICKED' }],
    styleChanges: [null],
  };
  // The cast lets the number 3 past the compiler as a child.
  const { project, repairs } = repair({
    screens: [aScreen({ widgets: [{ ...sound, children: [damaged, 3] }] as never })],
  });
  expect(project.screens[0]?.widgets).toEqual([
    {
      ...sound,
      children: [
        {
          ...aWidget('lv_btn', { id: 'damaged' }),
          menuItems: ['a', 5],
          events: [{ id: 'click', code: 'LV_EVENT_CLICKED' }],
          styleChanges: [],
        },
      ],
    },
  ]);
  // Four bad fields in one widget make one repair, and the sound parent is not counted for what is
  // wrong in its child. The 5 in menuItems stays without being counted.
  expect(repairs).toEqual(['widgetFields 1', 'widgetsDropped 1']);
});

test('every other part is repaired, dropped or replaced by its default', () => {
  const { project, repairs } = repair({
    version: 1,
    lvglVersion: 9,
    projectInfo: { name: '', createdAt: 'then' },
    components: [null, { id: 'c', w: '50', widgets: [], triggers: {} }],
    assets: { fonts: [1, 'a.ttf'], images: 'x', videos: [] },
    settings: 'dark',
    systemSettings: { project: {}, lvgl: {} },
    i18n: {
      languages: [{ code: 'de' }, { code: '' }],
      entries: [{ key: 'a' }, {}],
      startupLanguage: 1,
    },
    typographies: [{ id: 'Title', variants: [{ language: 'de' }, 4] }, { variants: [] }],
    timers: [null],
    macros: 5,
    board: [],
    typographyGroups: {},
  });
  // Settings without their ide part are dropped whole. The fallback language becomes de, the one
  // language left, and a typography that lacks a variant for the empty language gets one put in
  // front. The typography without an id is gone.
  expect(project).toEqual({
    version: '1.0.0',
    lvglVersion: 'v8.3.11',
    projectInfo: { name: 'from-file', createdAt: 'then', modifiedAt: 'NOW' },
    display: aProject().display,
    screens: aProject().screens,
    components: [{ id: 'c', name: 'Component_fix1', w: 50, h: 100, widgets: [] }],
    assets: { fonts: ['a.ttf'], images: [], videos: [] },
    i18n: {
      languages: [{ code: 'de' }],
      entries: [{ key: 'a', values: {} }],
      fallbackLanguage: 'de',
    },
    typographies: [
      {
        id: 'Title',
        variants: [
          {
            language: '',
            fontFile: 'preset:NotoSansCJKsc-Regular.otf',
            size: 14,
            bpp: 4,
            fallbackChar: '?',
          },
          { language: 'de' },
        ],
      },
    ],
    timers: [],
  });
  // Version 2 stands for version and lvglVersion, both given as numbers. Components 2 is the null
  // and the mended one. The damaged timers, macros, board and typographyGroups share a single
  // count under otherFields.
  expect(repairs).toEqual([
    'version 2',
    'projectInfo 1',
    'components 2',
    'assets 1',
    'settings 2',
    'i18n 1',
    'typographies 1',
    'otherFields 1',
  ]);
});
