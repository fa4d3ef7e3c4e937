import { beforeEach, expect, test, vi } from 'vitest';
import { shownIn, whenAsked } from '../../testing/a-user.ts';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import { design, designStore } from '../state/design-store.ts';
import { editedTree } from '../state/edited-document.ts';
import { asking } from './asking.ts';
import { CustomCodeReferenceDialog, FormerNameDialog } from './custom-code-reference-dialog.tsx';

const code = { id: 'a', type: 'custom-code', customCode: 'lv_led_on(scr->lamp);' } as const;
const event = { id: 'e', code: 'LV_EVENT_CLICKED', actions: [code] };
const lamp = aWidget('lv_led', { id: 'lamp' });
const screens = [aScreen({ widgets: [lamp] }), aScreen({ id: 'other', events: [event] })];

beforeEach(() => design.createProject(aProject({ screens }), '/a/demo.kzlvgl'));

test('code that names a deleted widget keeps it, until the user no longer wants to be asked', async () => {
  whenAsked(CustomCodeReferenceDialog, false);
  await asking.removeWidget('lamp');
  expect(editedTree(designStore.getState())).toEqual([lamp]);

  const suppressed = '["danglingCustomCodeReference"]';
  vi.stubGlobal('localStorage', { getItem: () => suppressed });
  await asking.removeWidget('lamp');
  expect(editedTree(designStore.getState())).toEqual([]);
  vi.unstubAllGlobals();
});

test('who renames a widget that code names is told where, and can take the name alone back', async () => {
  const name = () => editedTree(designStore.getState())[0]?.varName;
  const renaming = asking.renameWidget('lamp', 'light');
  expect(name()).toBe('light');
  await vi.waitFor(() =>
    expect(shownIn(FormerNameDialog)?.references).toMatchObject([{ deletedVarName: 'lamp' }]),
  );
  design.moveWidget('lamp', 70, 80);
  whenAsked(FormerNameDialog, false);
  await renaming;
  expect(editedTree(designStore.getState())).toEqual([{ ...lamp, x: 70, y: 80 }]);

  whenAsked(FormerNameDialog, true);
  await asking.renameWidget('lamp', 'light');
  expect(name()).toBe('light');
  // Nothing names it now.
  await asking.renameWidget('lamp', 'bulb');
  expect(name()).toBe('bulb');
  expect(shownIn(FormerNameDialog)).toBeUndefined();
});
