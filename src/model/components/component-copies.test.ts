/*
 * Checks how a selection turns into a component and how a component is copied. Both must yield the
 * same widgets, `renewed`, since both give new ids and redirect the actions that point at copied
 * widgets. The id source is replaced by a counter, so the expected ids depend on the order in
 * which widgets are numbered.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { replaceIdSource } from '../../base/ids.ts';
import { aWidget } from '../../testing/records.ts';
import type { EventAction } from '../events/event-action.ts';
import { buildKeyboardBindingEvents } from '../events/keyboard-binding.ts';
import { cloneComponent, selectionToComponent } from './component-copies.ts';

let restoreIds: () => void;
// The count starts again for each test, so the first id is `new1` whichever tests ran before.
beforeEach(() => {
  let count = 0;
  restoreIds = replaceIdSource(() => `new${++count}`);
});
// Without this the counter would stay in place of the real id source after a test.
afterEach(() => restoreIds());

const hide = (targetWidgetId: string): EventAction => ({
  id: 'hide',
  type: 'widget-action',
  targetWidgetId,
  widgetOperation: 'hide',
});
const label = aWidget('lv_label', { id: 'label', x: 5, y: 5 });
const box = aWidget('lv_obj', { id: 'box', x: 40, y: 30, w: 100, h: 40, children: [label] });
/**
 * One action aims at a widget that is copied too, the other at one that isn't. Only the first may
 * change its target.
 */
const button = aWidget('lv_btn', {
  id: 'button',
  varName: 'ok',
  x: 150,
  y: 20,
  w: 50,
  h: 20,
  events: [{ id: 'event', code: 'LV_EVENT_CLICKED', actions: [hide('label'), hide('outside')] }],
});

/**
 * The bounds start at 40, 20, so the box moves to 0, 10 and the button to 110, 0. The label keeps
 * 5, 5 because its place counts from its parent. Ids go to a parent before its children, and the
 * handler's name comes from `varName`.
 */
const renewed = [
  { ...box, id: 'new1', x: 0, y: 10, children: [{ ...label, id: 'new2' }] },
  {
    ...button,
    id: 'new3',
    x: 110,
    y: 0,
    events: [
      {
        id: 'event',
        code: 'LV_EVENT_CLICKED',
        handlerName: 'ok_clicked',
        actions: [hide('new2'), hide('outside')],
      },
    ],
  },
];

test('a selection becomes a component of its own size, at its place', () => {
  // The box spans 40 to 140 across and 30 to 70 down, the button 150 to 200 and 20 to 40. Together
  // that is 160 by 50.
  expect(selectionToComponent({ id: 'card', name: 'Card', widgets: [box, button] })).toEqual({
    ok: true,
    component: {
      id: 'card',
      name: 'Card',
      w: 160,
      h: 50,
      frameX: 40,
      frameY: 20,
      widgets: renewed,
    },
    bounds: { x: 40, y: 20, w: 160, h: 50 },
    movedIds: ['box', 'label', 'button'],
  });
});

test('a text area leaves its keyboard on the screen', () => {
  const keyboard = aWidget('lv_keyboard');
  const textarea = aWidget('lv_textarea');
  // These events hold nothing but the keyboard binding, so an empty list must remain.
  const events = buildKeyboardBindingEvents([], keyboard, textarea, true);
  const result = selectionToComponent({
    id: 'card',
    name: 'Card',
    widgets: [{ ...textarea, events }],
  });
  expect(result.ok && result.component.widgets[0]?.events).toEqual([]);
});

test('nothing, and what components may not hold, becomes no component', () => {
  // The forbidden types sit one level down, and one of them twice: the search goes into children
  // and reports each type once.
  const hidden = aWidget('lv_obj', {
    children: [aWidget('lv_msgbox'), aWidget('ui_component'), aWidget('lv_msgbox')],
  });
  expect(selectionToComponent({ id: 'card', name: 'Card', widgets: [] })).toEqual({
    ok: false,
    reason: 'empty',
    forbiddenTypes: [],
  });
  expect(selectionToComponent({ id: 'card', name: 'Card', widgets: [label, hidden] })).toEqual({
    ok: false,
    reason: 'forbidden',
    forbiddenTypes: ['lv_msgbox', 'ui_component'],
  });
});

test('a copied component is complete in itself', () => {
  // The widgets already stand relative to the frame, so a copy must leave their places alone.
  const component = {
    id: 'card',
    name: 'Card',
    w: 160,
    h: 50,
    widgets: [
      { ...box, x: 0, y: 10 },
      { ...button, x: 110, y: 0 },
    ],
    triggers: [{ id: 'trigger', name: 'ok', widgetId: 'button', code: 'LV_EVENT_CLICKED' }],
  };
  // The trigger keeps its own id but follows the button to `new3`.
  expect(cloneComponent(component, 'copy', 'Card_copy')).toEqual({
    ...component,
    id: 'copy',
    name: 'Card_copy',
    widgets: renewed,
    triggers: [{ ...component.triggers[0], widgetId: 'new3' }],
  });
});
