import { expect, test } from 'vitest';
import { addActionsDialog, patchDialogAction } from '../../../model/events/action-dialog.ts';
import { anEditor } from '../../../testing/an-editor.ts';
import { aWidget } from '../../../testing/records.ts';
import {
  changeActionDialog,
  closeActionDialog,
  keepActionDialog,
  openActionDialog,
} from './action-draft.ts';

test('an unfinished action gives way to another one only when the user agrees', () => {
  const targets = { widgets: [], screens: [], activeScreenId: 'screen' };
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
