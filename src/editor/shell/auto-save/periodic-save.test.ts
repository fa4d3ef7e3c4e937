import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { aScriptedHost } from '../../../testing/a-scripted-host.ts';
import { whenAsked } from '../../../testing/a-user.ts';
import { aProject } from '../../../testing/records.ts';
import { design } from '../../state/design-store.ts';
import {
  UnsavedBeforeClosing,
  UnsavedBeforeSwitch,
} from '../dialogs/project/unsaved-changes-dialog.tsx';
import { requestClose, switchProject } from '../project-actions/leaving.ts';
import { savePeriodically } from './periodic-save.ts';

const minuteMs = 60_000;
let stop = () => {};

beforeEach(() => {
  vi.useFakeTimers();
  design.createProject(aProject(), '/a/demo.kzlvgl');
  stop = savePeriodically(1, () => {});
});

afterEach(() => {
  stop();
  vi.useRealTimers();
});

test.each([
  ['another project', UnsavedBeforeSwitch, (): void => switchProject(() => {})],
  ['the end', UnsavedBeforeClosing, (): void => void requestClose()],
] as const)('nothing is saved while the question before %s is open', async (_, Question, leave) => {
  const { asked } = aScriptedHost();
  design.addScreen();
  leave();
  await vi.advanceTimersByTimeAsync(minuteMs);
  expect(asked).toEqual([]);
  whenAsked(Question);
  await vi.advanceTimersByTimeAsync(minuteMs);
  expect(asked).toEqual(['saveProject']);
});

test('what the user has given up is saved only once they work on it again', async () => {
  const { asked } = aScriptedHost();
  design.addScreen();
  whenAsked(UnsavedBeforeSwitch, 'discarded');
  // The dialog that was to bring another project stays open, or is closed.
  switchProject(() => {});
  await vi.advanceTimersByTimeAsync(2 * minuteMs);
  expect(asked).not.toContain('saveProject');
  design.addScreen();
  await vi.advanceTimersByTimeAsync(minuteMs);
  expect(asked).toContain('saveProject');
});
