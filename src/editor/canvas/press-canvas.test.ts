/*
 * Runs planWidgetPress through a table of presses. Each case names the keys, the pressed widget
 * and what was selected or picked before, and the plan that should follow. The planner gets all of
 * this as arguments, so neither a DOM nor a store is needed.
 */
import { expect, test } from 'vitest';
import { planWidgetPress, type WidgetPressPlan } from './press-canvas.ts';

interface Case {
  readonly keys?: 'Shift' | 'Alt' | 'Shift+Alt';
  readonly on: string;
  readonly selected?: readonly string[];
  /**
   * The widget that an earlier press with Alt took from below. It counts only while it is still
   * selected and lies deeper than the pressed one.
   */
  readonly picked?: string;
  readonly plan: WidgetPressPlan;
}

const alone = (id: string) => ({ id, additive: false });
const added = (id: string) => ({ id, additive: true });

// "top" covers "mid", which covers "low".
const cases: Readonly<Record<string, Case>> = {
  'a widget is selected and dragged': {
    on: 'top',
    selected: ['other'],
    plan: { select: alone('top'), dragId: 'top' },
  },
  'one of several selected widgets drags them all, and a click leaves it alone': {
    on: 'top',
    selected: ['other', 'top'],
    plan: { dragId: 'top', clickId: 'top' },
  },
  'with Shift a widget joins or leaves the selection and stays where it is': {
    keys: 'Shift',
    on: 'top',
    selected: ['top'],
    plan: { select: added('top') },
  },
  'a widget inside a component instance is selected only': {
    on: 'instance::inner',
    plan: { select: alone('instance::inner'), dragId: undefined },
  },
  'with Alt the first press takes the topmost widget': {
    keys: 'Alt',
    on: 'top',
    plan: { select: alone('top'), dragId: 'top', pickedBelowId: 'top' },
  },
  'with Alt the next press goes one deeper': {
    keys: 'Alt',
    on: 'top',
    selected: ['mid'],
    plan: { select: alone('low'), dragId: 'low', pickedBelowId: 'low' },
  },
  'with Alt the lowest is followed by the topmost': {
    keys: 'Alt',
    on: 'top',
    selected: ['low'],
    plan: { select: alone('top'), dragId: 'top', pickedBelowId: 'top' },
  },
  'with Alt and Shift the widget below joins the selection': {
    keys: 'Shift+Alt',
    on: 'top',
    selected: ['top'],
    plan: { select: added('mid') },
  },
  'what was picked below is dragged through the widget that covers it': {
    on: 'top',
    selected: ['low'],
    picked: 'low',
    plan: { dragId: 'low', clickId: 'top', pickedBelowId: 'low' },
  },
  'what was picked below is forgotten once it is no longer selected': {
    on: 'top',
    picked: 'low',
    plan: { select: alone('top'), dragId: 'top' },
  },
};

test.each(Object.entries(cases))('%s', (_, { keys = '', on, selected = [], picked, plan }) => {
  // "top" is listed twice, as several elements under the pointer can carry the same id. Unless
  // repeats are dropped, Alt with "top" selected would land on "top" again instead of "mid".
  // Without repeats, "mid" at 1 leads to "low" at 2, and "low" to (2 + 1) % 3, which is "top".
  const press = {
    id: on,
    isAdditive: keys.includes('Shift'),
    picksBelow: keys.includes('Alt'),
    stack: ['top', 'top', 'mid', 'low'],
  };
  // toEqual treats an undefined property like an absent one, so a plan may leave out dragId or
  // spell it out as undefined.
  expect(planWidgetPress(press, selected, picked)).toEqual(plan);
});
