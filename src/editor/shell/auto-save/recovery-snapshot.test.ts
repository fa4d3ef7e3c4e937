import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { aScriptedHost } from '../../../testing/a-scripted-host.ts';
import { whenAsked } from '../../../testing/a-user.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';
import { design, designStore } from '../../state/design-store.ts';
import { UnsavedBeforeSwitch } from '../dialogs/project/unsaved-changes-dialog.tsx';
import { switchProject } from '../project-actions/leaving.ts';
import { saveProjectAction, saveProjectAsAction } from '../project-actions/saving.ts';
import { keepRecoverySnapshots } from './recovery-snapshot.ts';

let stop = () => {};

beforeEach(() => {
  vi.useFakeTimers();
  openProject('/a/demo.kzlvgl');
  stop = keepRecoverySnapshots();
});

afterEach(() => {
  stop();
  vi.useRealTimers();
});

test('a snapshot is written when editing pauses, and not again for the same project', async () => {
  const { asked } = aScriptedHost();
  design.moveWidget('ok', 1, 0);
  await vi.advanceTimersByTimeAsync(1500);
  design.moveWidget('ok', 2, 0);
  await vi.advanceTimersByTimeAsync(1500);
  expect(asked).toEqual([]);
  await vi.advanceTimersByTimeAsync(500);
  expect(asked).toEqual(['writeProjectAutosave']);

  design.moveWidget('ok', 3, 0);
  design.undo();
  await vi.advanceTimersByTimeAsync(5000);
  expect(asked).toEqual(['writeProjectAutosave']);
});

test('steady work gets its snapshots, too', async () => {
  const { asked } = aScriptedHost();
  for (let second = 1; second <= 31; second++) {
    design.moveWidget('ok', second, 0);
    await vi.advanceTimersByTimeAsync(1000);
  }
  expect(asked).toEqual(['writeProjectAutosave', 'writeProjectAutosave']);
});

test('saving ends a snapshot that is still to come', async () => {
  const { asked } = aScriptedHost();
  design.moveWidget('ok', 1, 0);
  await saveProjectAction();
  await vi.advanceTimersByTimeAsync(5000);
  expect(asked).toEqual(['saveProject']);
});

test('after saving under another name nothing stays beside the old file', async () => {
  const removed: string[] = [];
  aScriptedHost({
    saveAsProject: async () => ({ success: true, filePath: '/b/copy.kzlvgl' }),
    async clearProjectAutosave(filePath) {
      removed.push(filePath);
      return { success: true };
    },
  });
  design.moveWidget('ok', 1, 0);
  await saveProjectAsAction();
  expect(removed).toEqual(['/a/demo.kzlvgl']);
});

test('discarded edits that stay open after all get a snapshot again', async () => {
  const { asked } = aScriptedHost();
  design.moveWidget('ok', 1, 0);
  await vi.advanceTimersByTimeAsync(2000);
  // The dialog that was to bring another project is open for a while, and then closed.
  switchProject(() => new Promise((resolve) => setTimeout(resolve, 10_000)));
  whenAsked(UnsavedBeforeSwitch, 'discarded');
  await vi.advanceTimersByTimeAsync(9000);
  expect(asked).toEqual(['writeProjectAutosave', 'clearProjectAutosave']);
  await vi.advanceTimersByTimeAsync(3000);
  expect(asked).toEqual(['writeProjectAutosave', 'clearProjectAutosave', 'writeProjectAutosave']);
});

test('a full disk is told once, until a snapshot succeeds again', async () => {
  let isFull = true;
  aScriptedHost({
    writeProjectAutosave: async () =>
      isFull ? { success: false, error: 'disk full' } : { success: true },
  });
  design.clearLog();
  for (const [x, full] of [
    [1, true],
    [2, true],
    [3, false],
    [4, true],
  ] as const) {
    isFull = full;
    design.moveWidget('ok', x, 0);
    await vi.advanceTimersByTimeAsync(2000);
  }
  expect(designStore.getState().logs).toHaveLength(2);
});

test('after a save the user is warned again of snapshots that fail', async () => {
  aScriptedHost({ writeProjectAutosave: async () => ({ success: false, error: 'disk full' }) });
  for (const x of [1, 2]) {
    design.moveWidget('ok', x, 0);
    await vi.advanceTimersByTimeAsync(2000);
    expect(designStore.getState().saveError).toBe('disk full');
    await saveProjectAction();
    expect(designStore.getState().saveError).toBeNull();
  }
});

function openProject(filePath: string): void {
  const widgets = [aWidget('lv_btn', { id: 'ok', x: 0 })];
  design.createProject(aProject({ screens: [aScreen({ widgets })] }), filePath);
}
