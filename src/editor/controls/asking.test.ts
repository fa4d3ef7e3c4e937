import { expect, test, vi } from 'vitest';
import { whenAsked } from '../../testing/a-user.ts';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import { design, designStore } from '../state/design-store.ts';
import { editedTree } from '../state/edited-document.ts';
import { asking } from './asking.ts';
import { CustomCodeReferenceDialog } from './custom-code-reference-dialog.tsx';

test('code that names a deleted widget keeps it, until the user no longer wants to be asked', async () => {
  const code = { id: 'a', type: 'custom-code', customCode: 'lv_led_on(lamp);' } as const;
  const event = { id: 'e', code: 'LV_EVENT_CLICKED', actions: [code] };
  const lamp = aWidget('lv_led', { id: 'lamp' });
  const screens = [aScreen({ widgets: [lamp] }), aScreen({ id: 'other', events: [event] })];
  design.createProject(aProject({ screens }), '/a/demo.kzlvgl');
  whenAsked(CustomCodeReferenceDialog, false);
  await asking.removeWidget('lamp');
  expect(editedTree(designStore.getState())).toEqual([lamp]);

  const suppressed = '["danglingCustomCodeReference"]';
  vi.stubGlobal('localStorage', { getItem: () => suppressed });
  await asking.removeWidget('lamp');
  expect(editedTree(designStore.getState())).toEqual([]);
  vi.unstubAllGlobals();
});
