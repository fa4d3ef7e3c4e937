/*
 * Checks repairProject from end to end, comparing both the repaired data and the counts that the
 * user is told. Most tests hand repairWidget a few fields, which it puts on a widget in a
 * one-screen project, sends through JSON and gets back together with the repairs. The others build
 * their own project, where identity, components or a special key matter.
 */
import { expect, test } from 'vitest';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import { repairProject } from './repair-project.ts';

/** What a file with such a widget is repaired to. */
function repairWidget(fields: Readonly<Record<string, unknown>>) {
  const widget = { ...aWidget('lv_obj'), ...fields };
  // The trip through JSON makes the input what a file can hold: fields that are undefined vanish,
  // and shared objects become separate copies.
  const file = JSON.stringify(aProject({ screens: [aScreen({ widgets: [widget] })] }));
  const result = repairProject(JSON.parse(file));
  if (!result.ok) throw new Error(result.reason);
  // Splits off the standard fields, so that tests list only what they are about. Should the repair
  // drop the widget, the stand-by of type 'none' fails the check of the type below.
  const { id, type, varName, x, y, w, h, properties, children, ...repaired } =
    result.project.screens[0]?.widgets[0] ?? aWidget('none');
  expect({ id, type, varName, x, y, w, h, children }).toMatchObject({ type: 'lv_obj', w: 100 });
  return { ...repaired, properties, repairs: result.repairs };
}

/**
 * Damage anywhere in a widget is counted under its top-level field, the screens.
 */
const told = (count: number) => [{ kind: 'screens', count }];
const properties = {};

test('a sound project comes back as the same object', () => {
  const actions = [{ id: 'a', type: 'call-function', functionName: 'beep' }] as const;
  const events = [{ id: 'e', code: 'LV_EVENT_CLICKED', actions }];
  const styleChanges = [{ property: 'bg_opa', part: 'main', state: 'default', value: 0 }];
  const widget = aWidget('lv_table', { events, styleChanges, tableCells: [['a'], []] });
  const variant = { language: '', fontFile: 'a.ttf', size: 14, renderMode: 'bitmap' } as const;
  const typographies = [{ id: 'Default', variants: [variant] }];
  const project = aProject({ screens: [aScreen({ widgets: [widget] })], timers: [], typographies });
  const result = repairProject(project);
  expect(result).toEqual({ ok: true, project, repairs: [] });
  // toEqual would accept a copy too, so the identity needs a check of its own.
  expect(result.ok && result.project).toBe(project);
});

// The six are 10 and null among the options, 1, {} and the null row in the table, and the null
// flag. Options and cells are known by position, so a gap is filled; flags are not, so the entry
// goes.
test('numbers become texts; a text that is none leaves its place in the list', () => {
  expect(
    repairWidget({ dropdownOptions: [10, null, 'c'], tableCells: [[1, {}], null], flags: [null] }),
  ).toEqual({
    properties,
    dropdownOptions: ['10', '', 'c'],
    tableCells: [['1', ''], []],
    flags: [],
    repairs: told(6),
  });
});

// Two entries that are no records, the name turned into text, the dropped opacity and axis, and
// the null text property make six. The unknown `glow` stays, wrong as its content may look.
test('a record loses what it can not hold, and keeps what nobody knows', () => {
  const series = { name: 1, color: 'red', valuesText: '1', opacity: 'x', axis: 'up', glow: [null] };
  expect(
    repairWidget({ chartSeries: [null, 'a', series], properties: { text: null, range: 5 } }),
  ).toEqual({
    properties: { range: 5 },
    chartSeries: [{ name: '1', color: 'red', valuesText: '1', glow: [null] }],
    repairs: told(6),
  });
});

test('what older files have in another form is no damage', () => {
  const action = { id: 'a', type: 'custom-code', customCode: 'beep();' };
  const event = { id: 'e', code: 'LV_EVENT_CLICKED' };
  expect(repairWidget({ events: [{ ...event, action }], listItems: ['File'] })).toEqual({
    properties,
    events: [{ ...event, actions: [action] }],
    listItems: [{ type: 'text', text: 'File' }],
    repairs: [],
  });
});

// Each of the three lacks something essential: the first change its property, the second its
// value, the action 'g' its type.
test('an action of an unknown type stays, a change of nothing goes', () => {
  const future = { id: 'f', type: 'play-sound', volume: { left: 1 } };
  const styleChanges = [{ value: 5 }, { property: 'bg_opa', part: 'main', state: 'default' }];
  const event = { id: 'e', code: 'LV_EVENT_CLICKED', actions: [future, { id: 'g' }] };
  expect(repairWidget({ events: [event], styleChanges })).toEqual({
    properties,
    events: [{ ...event, actions: [future] }],
    styleChanges: [],
    repairs: told(3),
  });
});

// Only a wrong word is decisive. Action 'c' has no timerOperation at all and stays, so two are
// counted, not three.
test('what would do something else without its unknown word goes', () => {
  const actions = [
    { id: 'a', type: 'timer-control', targetTimerId: 't', timerOperation: 'pause' },
    { id: 'b', type: 'switch-language', languageMode: 'next' },
    { id: 'c', type: 'timer-control', targetTimerId: 't' },
  ];
  const event = { id: 'e', code: 'LV_EVENT_CLICKED' };
  expect(repairWidget({ events: [{ ...event, actions }] })).toEqual({
    properties,
    events: [{ ...event, actions: [actions[2]] }],
    repairs: told(2),
  });
  const action = { id: 'a', name: 'spin', widgetId: 'w', operation: 'spin' };
  const component = { id: 'c', name: 'fan', w: 10, h: 10, widgets: [], actions: [action] };
  const result = repairProject({ ...aProject(), components: [component] });
  // An empty list in toMatchObject matches only an empty list, so this shows that the action is
  // gone.
  expect(result).toMatchObject({ project: { components: [{ actions: [] }] } });
});

// Ids have to differ within one list only: the first action keeps 'a' in both events, while the
// second event and each second action get new ids. None of this counts as a repair.
test('a copy made in the file is told from its original', () => {
  const action = { id: 'a', type: 'custom-code', customCode: 'beep();' };
  const event = { id: 'e', code: 'LV_EVENT_CLICKED', actions: [action, action] };
  const { events, repairs } = repairWidget({ events: [event, event] });
  const ownId = expect.not.stringMatching(/^[ae]$/);
  const actions = [action, { ...action, id: ownId }];
  expect(events).toEqual([
    { ...event, actions },
    { ...event, id: ownId, actions },
  ]);
  expect(repairs).toEqual([]);
});

test('a key "__proto__" stays a key', () => {
  // Written as text because in an object literal this key would set the prototype, whereas
  // JSON.parse makes it an ordinary key. The 5 becomes '5', and the null of 'en' goes.
  const file = `{"screens":[],"i18n":{"languages":[{"code":"en","displayName":"English"}],
    "fallbackLanguage":"en","entries":[{"key":"a","values":{"__proto__":5,"en":null}}]}}`;
  const result = repairProject(JSON.parse(file));
  const values = result.ok ? result.project.i18n?.entries[0]?.values : undefined;
  expect(Object.entries(values ?? {})).toEqual([['__proto__', '5']]);
  expect(Object.getPrototypeOf(values)).toBe(Object.prototype);
});
