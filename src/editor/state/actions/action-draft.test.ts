import { expect, test } from 'vitest';
import {
  addActionsDialog,
  changeDialogActionType,
  patchDialogAction,
} from '../../../model/events/action-dialog.ts';
import { anEditor } from '../../../testing/an-editor.ts';
import { aWidget } from '../../../testing/records.ts';
import {
  changeActionDialog,
  closeActionDialog,
  confirmActionDialog,
  keepActionDialog,
  openActionDialog,
} from './action-draft.ts';

const targets = { widgets: [], screens: [], activeScreenId: 'screen' };

test('an unfinished action gives way to another one only when the user agrees', () => {
  const dialogFor = (id: string) =>
    addActionsDialog(
      aWidget('lv_btn', { id }),
      { id, code: 'LV_EVENT_READY', actions: [] },
      targets,
    );
  const editor = anEditor()
    .run(openActionDialog, dialogFor('a'))
    .run(openActionDialog, dialogFor('b'));
  const open = () => editor.state.actionDraft?.dialog.ownerId;
  expect(open()).toBe('b');

  editor
    .run(changeActionDialog, (dialog) => patchDialogAction(dialog, { customCode: 'beep();' }))
    .run(openActionDialog, dialogFor('c'));
  expect(open()).toBe('b');
  editor.run(keepActionDialog).run(openActionDialog, dialogFor('d')).run(closeActionDialog);
  expect(open()).toBe('d');
  editor.run(closeActionDialog);
  expect(open()).toBeUndefined();
});

test('the dialog stays open until what was begun in it is complete', () => {
  const event = { id: 'e', code: 'LV_EVENT_CLICKED', actions: [] };
  const button = aWidget('lv_btn', { events: [event] });
  const editor = anEditor({ widgets: [button] })
    .run(openActionDialog, addActionsDialog(button, event, targets))
    .run(changeActionDialog, (dialog) => changeDialogActionType(dialog, 'timer-control', targets))
    .run(confirmActionDialog);
  expect(editor.state.actionDraft?.isRefused).toBe(true);

  editor.run(changeActionDialog, (dialog) => patchDialogAction(dialog, { targetTimerId: 'tick' }));
  expect(editor.state.actionDraft?.isRefused).toBe(false);
  editor.run(confirmActionDialog);
  expect(editor.state.actionDraft).toBeNull();
  expect(editor.widget('lv_btn').events?.[0]?.actions).toMatchObject([{ targetTimerId: 'tick' }]);
});
