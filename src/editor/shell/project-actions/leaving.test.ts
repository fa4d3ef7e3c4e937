import { beforeEach, expect, test, vi } from 'vitest';
import { aScriptedHost } from '../../../testing/a-scripted-host.ts';
import { shownIn, whenAsked } from '../../../testing/a-user.ts';
import { aProject } from '../../../testing/records.ts';
import { design, designStore } from '../../state/design-store.ts';
import {
  UnsavedBeforeClosing,
  UnsavedBeforeSwitch,
} from '../dialogs/project/unsaved-changes-dialog.tsx';
import { requestClose, switchProject } from './leaving.ts';

beforeEach(() => design.createProject(aProject(), '/a/demo.kzlvgl'));

test('a project without changes is replaced at once', () => {
  aScriptedHost();
  const open = vi.fn();
  switchProject(open);
  expect(open).toHaveBeenCalledTimes(1);
});

test('of several that are to replace an unsaved project, the last one does', async () => {
  aScriptedHost();
  design.addScreen();
  const [first, second] = [vi.fn(), vi.fn()];
  switchProject(first);
  switchProject(second);
  expect(second).not.toHaveBeenCalled();
  whenAsked(UnsavedBeforeSwitch, 'discarded');
  await vi.waitFor(() => expect(second).toHaveBeenCalledTimes(1));
  expect(first).not.toHaveBeenCalled();
});

test('the window can be closed while another question about the changes is open', async () => {
  const forceCloseWindow = vi.fn();
  aScriptedHost({ forceCloseWindow });
  design.addScreen();
  switchProject(() => expect.fail('nobody has agreed'));
  const closing = requestClose();
  expect(shownIn(UnsavedBeforeClosing)).toBeDefined();
  expect(forceCloseWindow).not.toHaveBeenCalled();
  whenAsked(UnsavedBeforeClosing, 'discarded');
  await closing;
  expect(forceCloseWindow).toHaveBeenCalledTimes(1);
  expect(designStore.getState().isProjectDirty).toBe(false);
});
