import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { aProject } from '../../../testing/records.ts';
import { design, designStore } from '../../state/design-store.ts';
import { unsavedCustomFiles } from '../../state/unsaved-work.ts';
import { keepCodeDrafts } from './code-drafts.ts';
import { discardRecoverySnapshot } from './recovery-snapshot.ts';

const path = 'custom/a.c';
const storage = new Map<string, string>();
let stop = () => {};

beforeEach(() => {
  vi.useFakeTimers();
  storage.clear();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => storage.get(key) ?? null,
    setItem: (key: string, value: string) => storage.set(key, value),
    removeItem: (key: string) => storage.delete(key),
  });
  openProject();
  stop = keepCodeDrafts();
  design.changeCodeTabs({
    type: 'open',
    file: { relativePath: path, content: 'int a;\r\n' },
  });
  design.changeCodeTabs({ type: 'edit', path, text: 'int b;\n' });
});

afterEach(() => {
  stop();
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test('code that was typed before a crash is back, unsaved', () => {
  vi.advanceTimersByTime(1000);
  crash();
  expect(designStore.getState().codeTabs).toMatchObject({
    activePath: path,
    tabs: [{ content: 'int b;\n', typedOver: 'int a;\n', lineEnd: '\r\n' }],
  });
});

test.each([
  ['saved', () => design.changeCodeTabs({ type: 'saved', path, text: 'int b;\n' })],
  ['discarded', () => void discardRecoverySnapshot()],
  ['given up with the project', () => design.closeProject()],
])('code that was %s does not come back', (_, decide) => {
  vi.advanceTimersByTime(1000);
  decide();
  crash();
  expect(unsavedCustomFiles(designStore.getState())).toEqual([]);
});

test('what is stored without a text is no draft', () => {
  storage.set('kz54-code-drafts:/a/demo.kzlvgl', JSON.stringify([{ relativePath: path }, null]));
  crash();
  expect(designStore.getState().codeTabs.tabs).toEqual([]);
});

/** Nobody sees the page end, and the next one begins with what is on the disk. */
function crash(): void {
  stop();
  openProject();
  stop = keepCodeDrafts();
}

function openProject(): void {
  design.createProject(aProject(), '/a/demo.kzlvgl');
}
