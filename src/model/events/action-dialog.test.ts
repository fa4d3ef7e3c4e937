/*
 * Tests the dialog state from opening to commit: which target is offered first, what a new target
 * replaces, and where the finished actions land among the stored ones. The helpers open a dialog
 * for a button, choose a widget with a finished change, and sum up the committed actions as short
 * strings.
 */
import { expect, test } from 'vitest';
import { aWidget } from '../../testing/records.ts';
import {
  type ActionDialogState,
  activeActionTarget,
  addActionsDialog,
  canBeCustomCode,
  changeDialogActionType,
  commitActionDialog,
  patchDialogAction,
  removeDialogTarget,
  setDialogTargetScreen,
  setDialogTargetWidget,
} from './action-dialog.ts';
import type { ActionFields, EventAction } from './event-action.ts';

const targets = {
  widgets: ['a', 'b', 'c'].map((id) => aWidget('lv_btn', { id })),
  screens: ['main', 'other'].map((id) => ({ id, name: id })),
  activeScreenId: 'main',
};
const code: EventAction = { id: 'code', type: 'custom-code', customCode: 'beep();' };
const hide = { generalChanges: [{ property: 'visible', value: 'hide' }] } as const;
const onA: EventAction = { id: 'on a', type: 'set-style', targetWidgetId: 'a', ...hide };

const open = (...actions: EventAction[]) =>
  addActionsDialog(
    aWidget('lv_btn', { id: 'ok' }),
    { id: 'e', code: 'LV_EVENT_CLICKED', actions },
    targets,
  );
/**
 * A newly chosen widget has no changes yet and would be dropped at the next choice or at commit;
 * hiding it makes its action complete.
 */
const choose = (dialog: ActionDialogState, id: string) =>
  patchDialogAction(setDialogTargetWidget(dialog, id, targets), hide);
const results = (dialog: ActionDialogState, ...stored: EventAction[]) =>
  commitActionDialog(dialog, stored).map((action) => {
    const { targetWidgetId, targetScreenId }: ActionFields = action;
    return `${action.type} ${targetWidgetId ?? targetScreenId ?? ''}`.trim();
  });

test('at first a dialog offers code, and then the widgets that nothing is done to yet', () => {
  expect(activeActionTarget(open()).action).toMatchObject({ customCode: '/* TODO: ok_clicked */' });
  const next = open(code, onA);
  // The stored code rules out custom code and "a" is used by onA, so the first free widget is "b".
  expect(next.activeTargetKey).toBe('widget:b');
  expect(canBeCustomCode(next)).toBe(false);
  // The offered action for "b" changes nothing yet, so the commit adds nothing.
  expect(commitActionDialog(next, [code, onA])).toEqual([code, onA]);
});

test('new actions follow those with the same target', () => {
  // The targets are b, then a. The action for b finds no match and goes to the end, after the
  // code; the one for a then goes right behind onA.
  const dialog = choose(choose(open(), 'b'), 'a');
  expect(results(dialog, onA, code)).toEqual([
    'set-style a',
    'set-style a',
    'custom-code',
    'set-style b',
  ]);
});

test('a target takes the place of code and of what is unfinished', () => {
  const unfinished = setDialogTargetWidget(open(), 'a', targets);
  const dialog = setDialogTargetScreen(choose(unfinished, 'b'), 'other');
  expect(dialog.targets.map(({ key }) => key)).toEqual(['widget:b', 'screen:other']);
  expect(changeDialogActionType(dialog, 'custom-code', targets)).toBe(dialog);
});

test('the place of an action in the dialog follows its new target', () => {
  const dialog = changeDialogActionType(open(), 'widget-action', targets);
  expect(dialog.activeTargetKey).toBe('widget:a');
  // Choosing the widget that is there already only makes it active, so its action stays the same.
  expect(setDialogTargetWidget(dialog, 'a', targets)).toEqual(dialog);
});

test('a call that is chosen for a widget is made with the actions of that widget', () => {
  const called = changeDialogActionType(choose(open(), 'a'), 'call-function', targets);
  const dialog = patchDialogAction(called, { functionName: 'beep' });
  expect(results(dialog, onA, code)).toEqual(['set-style a', 'call-function a', 'custom-code']);
});

test('without any target the dialog begins again', () => {
  const dialog = removeDialogTarget(choose(open(), 'a'), 'widget:a');
  expect(results(dialog)).toEqual(['custom-code']);
});
