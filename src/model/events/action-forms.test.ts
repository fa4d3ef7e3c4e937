/*
 * Tests that actions survive the forms that show them: converting to the same type, splitting,
 * patching and switching a change off and on must not lose what was stored. A list of sample
 * actions feeds most of the cases, and each set-style sample holds exactly one change, so it can
 * be followed through its row. The last tests cover a detour through another type and the lock
 * that one action puts on another.
 */
import { expect, test } from 'vitest';
import { convertActionType } from './action-conversion.ts';
import { actionEditorKind, createAction, timerActionKinds } from './action-kinds.ts';
import {
  type ActionChoice,
  actionChoice,
  type ActionOf,
  type EventAction,
  patchAction,
} from './event-action.ts';
import { readChangeRow, setChangeValue, toggleChange } from './set-style-rows.ts';
import { splitSetStyleAction } from './split-set-style.ts';

const target = { targetWidgetId: 'title', targetWidgetVarName: 'ui_title', targetScreenId: 'main' };
const noOthers = { styleChanges: [], generalChanges: [] };

/** As the editors of events store them. */
const eventActions: readonly EventAction[] = [
  { id: 'a', type: 'custom-code', customCode: 'beep();' },
  { id: 'a', type: 'call-function', functionName: 'on_click' },
  { id: 'a', type: 'timer-control', targetTimerId: 't', timerOperation: 'stop' },
  { id: 'a', type: 'switch-language', languageMode: 'fixed', languageCode: 'de' },
  {
    id: 'a',
    type: 'screen-jump',
    targetScreenId: 'other',
    screenAnimType: 'fade_on',
    screenAnimDurationMs: 0,
    screenAnimDelayMs: 5,
    screenAutoDelete: false,
  },
  {
    id: 'a',
    type: 'component-action',
    ...target,
    componentActionId: 'on',
    componentActionName: 'turnOn',
  },
  {
    id: 'a',
    type: 'play-animation',
    ...target,
    animation: { move: { enabled: true, from: -5, to: 9, easing: 'bounce', repeatCount: 0 } },
  },
  {
    id: 'a',
    type: 'set-style',
    ...target,
    ...noOthers,
    valueChanges: [{ property: 'text', value: 'Hi' }],
  },
  {
    id: 'a',
    type: 'set-style',
    ...target,
    styleChanges: [{ property: 'radius', part: 'knob', state: 'pressed', value: 3 }],
    generalChanges: [],
  },
  {
    id: 'a',
    type: 'set-style',
    ...target,
    styleChanges: [],
    generalChanges: [{ property: 'position', value: '1,-2' }],
  },
  { id: 'a', type: 'widget-action', targetWidgetId: 'title', widgetOperation: 'toggle-hidden' },
];
const context = {
  owner: { varName: 'ok' },
  eventCode: 'LV_EVENT_CLICKED',
  widgets: [],
  screens: [],
  activeScreenId: 'main',
};
/**
 * "widget-action" isn't among them, because it gives the action a new target instead of only
 * another type.
 */
const choices: readonly ActionChoice[] = [
  'custom-code',
  'call-function',
  'timer-control',
  'switch-language',
  'component-action',
];

test.each(eventActions)('a stored $type comes back unchanged', (action) => {
  // The same object has to come back, not just an equal one; the dialog tells by this that nothing
  // changed.
  expect(convertActionType(action, actionChoice(action.type), context)).toBe(action);
  // Each set-style sample has changes in one list only, so splitting must give a single action.
  expect(splitSetStyleAction(patchAction(action, {}))).toEqual([action]);
});

test.each(timerActionKinds)('a timer finds its form for %s again', (kind) => {
  const action = createAction(kind, { languageCode: 'de' });
  expect(actionEditorKind(action)).toBe(kind);
  expect(patchAction(action, {})).toEqual(action);
});

test('every change has a row that shows it, and writes it back as it was', () => {
  const lists = ['valueChanges', 'generalChanges', 'styleChanges'] as const;
  const changes = eventActions
    .filter((action): action is ActionOf<'set-style'> => action.type === 'set-style')
    .flatMap((action) =>
      lists.flatMap((list) => (action[list] ?? []).map((change) => ({ action, list, change }))),
    );
  // Without this check the loop would also pass if it found no changes at all.
  expect(changes).toHaveLength(3);
  for (const { action, list, change } of changes) {
    // The other value shows whether the row reads the action or falls back to what it was given.
    const initial = { ...change, value: 'other' };
    const { value } = readChangeRow(action, [], list, initial);
    expect(value).toBe(change.value);
    expect(patchAction(action, setChangeValue(action, list, change.property, value))).toEqual(
      action,
    );

    const off = patchAction(action, toggleChange(action, list, initial));
    // A change that is switched off still shows its stored value, so switching it on again can
    // bring that back.
    expect(readChangeRow(off, [], list, initial)).toEqual({ value, isOn: false, isLocked: false });
    // Further fields are allowed here, as long as all that was stored is there again.
    expect(patchAction(off, toggleChange(off, list, initial))).toMatchObject(action);
  }
});

test('a style that is switched on again is for the part chosen meanwhile', () => {
  const initial = { property: 'bg_color', part: 'main', state: 'default', value: '#000000' };
  const action: EventAction = { id: 'a', type: 'set-style', styleChanges: [initial] };
  const off = patchAction(action, toggleChange(action, 'styleChanges', initial));
  // The row now offers white for the knob. The result is the remembered black, but for the knob:
  // the value comes from the earlier change and the part from the new choice.
  const again = toggleChange(off, 'styleChanges', { ...initial, part: 'knob', value: '#FFFFFF' });
  expect(again.styleChanges).toEqual([{ ...initial, part: 'knob' }]);
});

test.each(choices)('who looks at %s and goes back has lost nothing', (choice) => {
  const call: EventAction = { id: 'a', type: 'call-function', functionName: 'beep' };
  const there = convertActionType(call, choice, context);
  const back = convertActionType(there, 'call-function', context);
  // Fields left over from the detour, such as customCode, are allowed; only those of the call must
  // be as before.
  expect(back).toMatchObject(call);
});

test('a change that another action makes to the same widget is locked', () => {
  const radius = { property: 'radius', part: 'main', state: 'default', value: 0 };
  // This is the sample that sets the radius of the pressed knob to 3.
  const other = eventActions[8] as EventAction;
  const fresh: EventAction = { id: 'b', type: 'set-style', ...target };
  const row = (action: EventAction) =>
    readChangeRow(action, [other, action], 'styleChanges', radius);
  // The row asks for the main part in its default state and still gets the 3 of the knob, so the
  // lock goes by the property, not by part or state.
  expect(row(fresh)).toEqual({ value: 3, isOn: true, isLocked: true });
  expect(row({ ...fresh, targetWidgetId: 'sub' })).toMatchObject({ isOn: false, isLocked: false });
});
