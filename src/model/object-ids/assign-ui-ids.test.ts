/*
 * Checks the table of IDs that assignUiIds makes for screens, widgets, triggers and timers, and
 * the conflicts it reports. Small builders make projects, conflictLines turns the conflicts into
 * readable text, and two tables of cases compare that text in order. The last tests cover the
 * limits of the number ranges and a repeated call on a changed project.
 */
import { expect, test } from 'vitest';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import type { ComponentDef } from '../components/component-def.ts';
import type { ProjectDocument } from '../project/project-document.ts';
import type { Screen } from '../project/screen.ts';
import type { TimerDef } from '../timers/timer-def.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';
import { assignUiIds } from './assign-ui-ids.ts';
import { describeIdConflict } from './describe-id-conflict.ts';
import { triggerKey } from './ui-id-names.ts';

const aTimer = (varName: string): TimerDef => ({
  id: varName,
  varName,
  periodMs: 1000,
  autoStart: true,
  actions: [],
});

/**
 * The fields come last, so a case can replace the id as well. That is how two widgets with
 * different ids get the same varName.
 */
const aButton = (varName: string, fields: Partial<WidgetNode> = {}) =>
  aWidget('lv_btn', { id: varName, ...fields });

/**
 * The trigger's name starts with a digit and holds a blank and "!", none of which can stand as
 * they are in the expected ID, ID_Main_mine_picked_.
 */
const card: ComponentDef = {
  id: 'card',
  name: 'Card',
  w: 100,
  h: 50,
  widgets: [aButton('ok')],
  triggers: [{ id: 't1', name: '1 picked!', widgetId: 'ok', code: 'LV_EVENT_CLICKED' }],
};

// Screens count up from 0x0001 and the objects of each scope from 0x1000, so an object's number is
// unique only together with its screen. Widgets go parent before child, and the timers of a screen
// come after its widgets. "t 1" and "t-1" both become t_1, so the second gets _2.
test('objects are numbered screen by screen, an instance before its triggers', () => {
  // The id of the trigger serves as the id of the event too. Listening to t1 twice must still give
  // one entry, and "gone", which the card doesn't define, must give none.
  const listens = (triggerId: string) => ({
    id: triggerId,
    code: 'LV_EVENT_CLICKED',
    triggerId,
    actions: [],
  });
  const table = assignUiIds(
    aProject({
      screens: [
        aScreen({
          name: 'Main',
          timers: [aTimer('blink')],
          widgets: [
            aButton('ui_Main_Button_1', { children: [aButton('ui_btn')] }),
            aWidget('ui_component', {
              id: 'mine',
              componentId: 'card',
              events: [listens('t1'), listens('gone'), listens('t1')],
            }),
          ],
        }),
        aScreen({ name: 'Menu', widgets: [aButton('back')] }),
      ],
      components: [card],
      timers: [aTimer('t 1'), aTimer('t-1'), aTimer('2nd')],
    }),
  );
  expect(table.entries.map(({ name, hex }) => `${name} ${hex}`)).toEqual([
    'ID_GLOBAL 0x0000',
    'ID_Main 0x0001',
    'ID_Menu 0x0002',
    'ID_GLOBAL_t_1 0x1000',
    'ID_GLOBAL_t_1_2 0x1001',
    'ID_GLOBAL_t_2nd 0x1002',
    'ID_Main_Button_1 0x1000',
    'ID_Main_btn 0x1001',
    'ID_Main_mine 0x1002',
    'ID_Main_mine_picked_ 0x1003',
    'ID_Main_blink 0x1004',
    'ID_Menu_back 0x1000',
  ]);
  // A trigger is looked up by the id of the instance together with its own, since every instance
  // of a component has the same trigger ids.
  expect(table.byTrigger.get(triggerKey('mine', 't1'))?.name).toBe('ID_Main_mine_picked_');
  expect(table.byTimerId.get('blink')?.name).toBe('ID_Main_blink');
  expect(table.conflicts).toEqual([]);
});

/**
 * The order of the lines is part of what the cases check, because whole arrays are compared.
 */
const conflictLines = (project: Partial<ProjectDocument>) =>
  assignUiIds(aProject(project)).conflicts.map(describeIdConflict);

const onMain = (widgets: readonly WidgetNode[], timers: readonly string[] = []) => ({
  screens: [aScreen({ name: 'Main', widgets, timers: timers.map(aTimer) })],
});

// These cases concern the ID names and the names reserved beside them. The prefix "ui_" is
// dropped, so ui_btn and btn meet in ID_Main_btn, and "ui_" alone leaves nothing. The widget name
// "timers" is a conflict only if its screen has timers. A screen called GLOBAL gets two lines, one
// for the reserved name and one for the ID it shares with the global scope.
test.each<[string, Partial<ProjectDocument>, string[]]>([
  [
    'two widgets that share an ID',
    onMain([aButton('ui_btn'), aButton('btn')]),
    [
      'ID_Main_btn is used by more than one object: widget "ui_btn" (screen "Main"), widget "btn" (screen "Main")',
    ],
  ],
  [
    'a widget and a timer that share an ID',
    onMain([aButton('ui_btn')], ['btn']),
    [
      'ID_Main_btn is used by more than one object: widget "ui_btn" (screen "Main"), timer "btn" (screen "Main")',
    ],
  ],
  [
    'an ID that is a macro of the project',
    { ...onMain([aButton('btn')]), macros: [{ name: 'ID_Main_btn', value: '', kind: 'user' }] },
    ['ID_Main_btn has the same name as a project macro: widget "btn" (screen "Main")'],
  ],
  [
    'a name without anything in it',
    onMain([aButton('ui_')]),
    ['ID_Main_<empty> is not a valid C identifier: widget "ui_" (screen "Main")'],
  ],
  ['a widget "timers" without timers', onMain([aButton('timers')]), []],
  [
    'a widget "timers" beside timers',
    onMain([aButton('timers')], ['blink']),
    [
      'Widget name "timers" is reserved on a screen with timers (the screen struct keeps the timer handles in its "timers" member): widget "timers" (screen "Main")',
    ],
  ],
  [
    'reserved screen names',
    { screens: ['event', 'event_default', 'GLOBAL'].map((name) => aScreen({ name })) },
    [
      'Screen name "event" is reserved (it would clash with ui_app_event / ID_event used by the event callback hook)',
      'Screen name "event_default" is reserved (it would clash with ui_app_event_default / ID_event_default used by the event callback hook)',
      'Screen name "GLOBAL" is reserved (it would clash with ui_app_GLOBAL / ID_GLOBAL used by the event callback hook)',
      'ID_GLOBAL is used by more than one object: ID_GLOBAL, screen "GLOBAL"',
    ],
  ],
])('%s', (_title, project, lines) => {
  expect(conflictLines(project)).toEqual(lines);
});

// Here the bare name matters: "int" would be fine within ID_1st_int, but not as a C name of its
// own. A screen called "time" collides with time_t, while a widget called "size" passes. Spinboxes
// and menus bring further members: "a b" and "a-b" both turn into a_b, the second is numbered 1,
// and so menu_a_b_1_page clashes but menu_a_b_2_page doesn't. A name that is already reported
// under its ID, such as a-b or the second x, isn't reported again as a bare name.
test.each<[string, Partial<ProjectDocument>, string[]]>([
  [
    'keywords and digits in front',
    {
      screens: [aScreen({ name: '1st', widgets: [aButton('int')], timers: [aTimer('for')] })],
      components: [{ ...card, widgets: [aButton('while')] }],
    },
    [
      '1st is not a valid C identifier: screen "1st"',
      'int is not a valid C identifier: widget "int" (screen "1st")',
      'for is not a valid C identifier: timer "for" (screen "1st")',
      'while is not a valid C identifier: widget "while" (component "Card")',
    ],
  ],
  [
    'components whose files could not be told apart, or written',
    { components: ['Card', 'card', 'a b'].map((name) => ({ ...card, name, widgets: [] })) },
    [
      'ui_comp_a b is not a valid C identifier: component "a b"',
      'ui_comp_card is used by more than one object: component "Card", component "card"',
    ],
  ],
  [
    'types and macros of C, LVGL and the project',
    {
      screens: [
        aScreen({ name: 'time' }),
        aScreen({ name: 'lv_obj' }),
        aScreen({ name: 'ui_manager' }),
        aScreen({ name: 'unix' }),
        aScreen({
          name: 'clock',
          widgets: [aButton('WIN32'), aButton('NULL'), aButton('SPEED'), aButton('size')],
        }),
      ],
      macros: [{ name: 'SPEED', value: '5', kind: 'user' }],
    },
    [
      'unix is not a valid C identifier: screen "unix"',
      'WIN32 is not a valid C identifier: widget "WIN32" (screen "clock")',
      'NULL is not a valid C identifier: widget "NULL" (screen "clock")',
      'SPEED has the same name as a project macro: widget "SPEED" (screen "clock")',
      'Screen name "time" is reserved (time_t is a type of C)',
      'Screen name "lv_obj" is reserved (LVGL or the generated code has it)',
      'Screen name "ui_manager" is reserved (LVGL or the generated code has it)',
    ],
  ],
  [
    'members that the generator makes itself',
    {
      screens: [
        aScreen({
          name: 'Main',
          widgets: [
            aWidget('lv_spinbox', { id: 'speed', children: [aButton('speed_inc_btn')] }),
            aWidget('lv_menu', { id: 'menu', menuItems: [' ', 'a b', 'a-b'] }),
            aButton('menu_a_b_2_page'),
            aButton('menu_a_b_1_page'),
          ],
        }),
        aScreen({ name: 'auto_del' }),
      ],
      components: [{ ...card, widgets: [aButton('obj')] }],
    },
    [
      'auto_del is used by more than one object: ID_GLOBAL, screen "auto_del"',
      'speed_inc_btn is used by more than one object: widget "speed" (screen "Main"), widget "speed_inc_btn" (screen "Main")',
      'menu_a_b_1_page is used by more than one object: widget "menu" (screen "Main"), widget "menu_a_b_1_page" (screen "Main")',
      'obj is used by more than one object: component "Card", widget "obj" (component "Card")',
    ],
  ],
  [
    'screens whose files are one file on Windows',
    { screens: [aScreen({ name: 'Main' }), aScreen({ name: 'main' }), aScreen({ name: 'Menu' })] },
    ['main is used by more than one object: screen "Main", screen "main"'],
  ],
  [
    'a bad name is told of once',
    {
      screens: [
        aScreen({
          name: 'Main',
          widgets: [aButton('a-b'), aButton('x', { id: 'x1', varName: 'x' }), aButton('x')],
        }),
      ],
    },
    [
      'ID_Main_a-b is not a valid C identifier: widget "a-b" (screen "Main")',
      'ID_Main_x is used by more than one object: widget "x" (screen "Main"), widget "x" (screen "Main")',
    ],
  ],
])('names that the compiler sees: %s', (_title, project, lines) => {
  // Lines are grouped by sort of conflict, not by place in the project: "a b" is the last
  // component but is told of first, as an invalid name, ahead of the clash between Card and card.
  expect(conflictLines(project)).toEqual(lines);
});

// Objects have 0x1000 to 0xffff, which is 0xf000 or 61440 numbers, so w0 to w61439 fit and w61440
// is the first without one. Screens have 1 to 0xfff: Main takes 1, s0 takes 2 and s4093 takes
// 4095, which leaves s4094 as the first too many. Each range is overrun by more than one object,
// which shows that only the first is named.
test('too many screens and too many objects of one screen are told of once each', () => {
  const widgets = Array.from({ length: 0xf000 + 2 }, (_, n) => aButton(`w${n}`));
  const screens = Array.from({ length: 4097 }, (_, n) => aScreen({ name: `s${n}` }));
  expect(conflictLines({ screens: [aScreen({ name: 'Main', widgets }), ...screens] })).toEqual([
    'Too many objects in screens: ID range exhausted at screen "s4094"',
    'Too many objects in Main: ID range exhausted at widget "w61440" (screen "Main")',
  ]);
});

// The second project reuses the very objects of the first for Main and Menu, so anything
// remembered by object would be found again. The deep copy has new objects throughout and has to
// be worked out afresh, and both results must be equal.
test('what is remembered of a project gives no other names than a project that is new', () => {
  const ok = aButton('ok');
  const screens = ['Main', 'Menu', 'Last'].map((name) =>
    aScreen({ id: name, name, widgets: [ok] }),
  );
  const [main, menu, last] = screens as [Screen, Screen, Screen];
  const project = aProject({ screens, components: [card] });
  // The result is dropped on purpose: the call is there so that whatever can be remembered is
  // remembered before the project changes.
  assignUiIds(project);
  // The changes aim at what a remembered screen could get wrong: another order gives other screen
  // numbers, and the new macro "ok" bears the name of a button on screens that are themselves
  // unchanged.
  const changed = {
    ...project,
    screens: [menu, { ...last, widgets: [ok, aButton('int')] }, main],
    macros: [{ name: 'ok', value: '', kind: 'user' as const }],
  };
  expect(assignUiIds(changed)).toEqual(assignUiIds(structuredClone(changed)));
});
