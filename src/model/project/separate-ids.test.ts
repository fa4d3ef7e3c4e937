/*
 * Runs whole projects through repairProject and checks how shared ids are separated: the first
 * owner keeps its id, later ones get a numbered one, and references follow. The helper aWidget
 * uses the type as id and the id as varName unless told otherwise, which is why expected widgets
 * may spell out an old varName. Numbers come from one counter, so the expected ids also fix the
 * order of the work.
 */
import { expect, test } from 'vitest';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import { buildKeyboardBindingEvents } from '../events/keyboard-binding.ts';
import type { ProjectDocument } from './project-document.ts';
import { repairProject } from './repair-project.ts';

function repaired(fields: Partial<ProjectDocument>) {
  const result = repairProject(aProject(fields));
  // Throws with the reason, so a project that can't be repaired fails the test here, and the tests
  // can read project and repairs directly.
  if (!result.ok) throw new Error(result.reason);
  return result;
}

test('of two screens with one id the later one gets its own, and its parts follow', () => {
  const show = { id: 'a', type: 'widget-action', targetWidgetId: 'panel' } as const;
  const clicked = { id: 'e', code: 'LV_EVENT_CLICKED', handlerName: 'open', actions: [show] };
  const timer = { id: 't', varName: 'timer1', periodMs: 9, autoStart: true, actions: [show] };
  const button = aWidget('lv_btn', { events: [clicked] });
  const first = aScreen({
    widgets: [aWidget('lv_obj', { id: 'panel' }), button],
    timers: [timer],
  });
  // The spread shares id, widgets and timers with the first screen; events on the screen itself
  // are added so that these are seen to follow too.
  const second = { ...first, name: 'settings', events: [clicked] };
  const { project, repairs } = repaired({ screens: [first, second] });
  // Three ids repeat: the panel, the button and the screen.
  expect(repairs).toEqual([{ kind: 'sharedIds', count: 3 }]);
  // Compared by identity: a screen whose ids all come up for the first time must not even be
  // copied.
  expect(project.screens[0]).toBe(first);

  const showOwn = { ...show, targetWidgetId: 'widget_fix1' };
  const clickedOwn = { ...clicked, actions: [showOwn] };
  // Widgets are separated before their screen gets its id, so they take 1 and 2 and the screen
  // takes 3.
  expect(project.screens[1]).toEqual({
    ...second,
    id: 'screen_fix3',
    widgets: [
      aWidget('lv_obj', { id: 'widget_fix1', varName: 'panel' }),
      { ...button, id: 'widget_fix2', events: [clickedOwn] },
    ],
    events: [clickedOwn],
    timers: [{ ...timer, actions: [showOwn] }],
  });
});

test('actions that name another screen follow the widget there', () => {
  const showOnB = {
    id: 'a',
    type: 'set-style',
    targetWidgetId: 'panel',
    targetScreenId: 'b',
  } as const;
  const showOnA = { ...showOnB, id: 'a2', targetScreenId: 'a' };
  const clicked = { id: 'e', code: 'LV_EVENT_CLICKED', actions: [showOnB, showOnA] };
  const timer = { id: 't', varName: 'timer1', periodMs: 9, autoStart: true, actions: [showOnB] };
  const widgets = [aWidget('lv_obj', { id: 'panel' })];
  // Both screens hold a panel. The one on a comes first and keeps its id, the one on b becomes
  // widget_fix1.
  const screens = ['a', 'b'].map((id) => aScreen({ id, name: id, widgets }));
  const button = aWidget('lv_btn', { events: [clicked] });
  // The third screen has no panel of its own, so its actions depend on targetScreenId alone, as do
  // those of the global timer.
  const { project } = repaired({
    screens: [...screens, aScreen({ id: 'c', name: 'c', widgets: [button] })],
    timers: [timer],
  });
  const followed = { ...showOnB, targetWidgetId: 'widget_fix1' };
  expect(project.screens[2]?.widgets[0]?.events?.[0]?.actions).toEqual([followed, showOnA]);
  expect(project.timers?.[0]?.actions).toEqual([followed]);
});

test('a keyboard with a new id keeps its text areas', () => {
  const keyboard = aWidget('lv_keyboard', { keyboardTargetIds: ['name'] });
  const textarea = aWidget('lv_textarea', { id: 'name' });
  // Builds the text area's events from the ids given. Using it for the expected result too shows
  // that the renamed events equal those a new binding would have.
  const bound = (board: typeof keyboard, area: typeof textarea) => ({
    ...area,
    events: buildKeyboardBindingEvents([], board, area, true),
  });
  const widgets = [keyboard, bound(keyboard, textarea)];
  const screens = [aScreen({ widgets }), aScreen({ id: 'b', widgets })];
  const { project } = repaired({ screens });
  // The keyboard stands before its text area in the list, so it gets 1 and the text area 2.
  const own = { ...keyboard, id: 'widget_fix1', keyboardTargetIds: ['widget_fix2'] };
  expect(project.screens[1]?.widgets).toEqual([
    own,
    bound(own, { ...textarea, id: 'widget_fix2' }),
  ]);
});

test('what a component exposes and what instances override follow its widgets', () => {
  const card = {
    id: 'card',
    name: 'Card',
    w: 9,
    h: 9,
    widgets: [aWidget('lv_label', { id: 'title' }), aWidget('lv_btn', { id: 'ok' })],
    triggers: [{ id: 't', name: 'tapped', widgetId: 'ok', code: 'LV_EVENT_CLICKED' }],
    actions: [{ id: 'a', name: 'hide', widgetId: 'ok', operation: 'hide' }],
  } as const;
  const instance = aWidget('ui_component', {
    componentId: 'card',
    componentOverrides: { title: { hidden: true }, ok: { x: 5 } },
  });
  // Screens are handled before components, so this button keeps the id ok and the one inside the
  // card has to change.
  const widgets = [aWidget('lv_btn', { id: 'ok' }), instance];
  const { project } = repaired({
    screens: [aScreen({ widgets })],
    components: [card, { ...card, name: 'Card2', widgets: [] }],
  });
  // Only the key of the renamed widget moves; title was unique and stays.
  expect(project.screens[0]?.widgets[1]?.componentOverrides).toEqual({
    title: { hidden: true },
    widget_fix1: { x: 5 },
  });
  // The instance means the first card, which keeps its id. The second one gets number 2, after the
  // button's 1.
  expect(project.components).toMatchObject([
    { id: 'card', triggers: [{ widgetId: 'widget_fix1' }], actions: [{ widgetId: 'widget_fix1' }] },
    { id: 'component_fix2', name: 'Card2' },
  ]);
});

test('of two widgets in one tree the actions keep the first', () => {
  const clicked = (targetWidgetId: string) => ({
    id: 'e',
    code: 'LV_EVENT_CLICKED',
    actions: [{ id: 'a', type: 'widget-action', targetWidgetId } as const],
  });
  // The inner button targets x, an id it shares with its parent. The parent comes first and keeps
  // it, so the action stays on x although its own widget is renamed.
  const children = [aWidget('lv_btn', { id: 'x', events: [clicked('x')] })];
  const widgets = [aWidget('lv_obj', { id: 'x', children })];
  const { project } = repaired({ screens: [aScreen({ widgets })] });
  expect(project.screens[0]?.widgets).toMatchObject([
    { id: 'x', children: [{ id: 'widget_fix1', events: [clicked('x')] }] },
  ]);
});
