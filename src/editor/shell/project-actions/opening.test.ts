import { beforeEach, expect, test, vi } from 'vitest';
import { aScriptedHost } from '../../../testing/a-scripted-host.ts';
import { shownIn, whenAsked } from '../../../testing/a-user.ts';
import { aProject } from '../../../testing/records.ts';
import { runBuild } from '../../state/build-steps.ts';
import { design, designStore } from '../../state/design-store.ts';
import { NonAsciiPathDialog } from '../dialogs/project/non-ascii-path-dialog.tsx';
import { ProjectOpenErrorDialog } from '../dialogs/project/project-notices.tsx';
import { UnsavedBeforeSwitch } from '../dialogs/project/unsaved-changes-dialog.tsx';
import { openLaunchFile, openProjectAction, openProjectFromPathAction } from './opening.ts';

const openedPath = () => designStore.getState().projectFilePath;

beforeEach(() => {
  design.createProject(aProject(), '/a/first.kzlvgl');
});

test('edits made while a project is read are asked about, not replaced', async () => {
  aScriptedHost({
    async openProjectFromPath(filePath) {
      design.addScreen();
      return { success: true, data: aProject(), filePath, missingBuildFiles: [] };
    },
  });
  await openProjectFromPathAction('/b/next.kzlvgl');
  expect(openedPath()).toBe('/a/first.kzlvgl');

  whenAsked(UnsavedBeforeSwitch, 'discarded');
  await vi.waitFor(() => expect(openedPath()).toBe('/b/next.kzlvgl'));
});

test('a file from outside waits for the end of a build, and the open one is not read again', async () => {
  const read: string[] = [];
  aScriptedHost({
    async openProjectFromPath(filePath) {
      read.push(filePath);
      return { success: true, data: aProject(), filePath, missingBuildFiles: [] };
    },
  });
  vi.stubGlobal('localStorage', { getItem: () => '["languageSelect"]' });
  let endBuild = () => {};
  const building = runBuild(() => new Promise<void>((end) => (endBuild = end)));
  const opening = ['/b/next.kzlvgl', '/b/last.kzlvgl', '/b/last.kzlvgl'].map(openLaunchFile);
  await new Promise((done) => setTimeout(done));
  expect(read).toEqual([]);

  endBuild();
  await Promise.all([building, ...opening]);
  await vi.waitFor(() => expect(openedPath()).toBe('/b/last.kzlvgl'));
  await openLaunchFile('/b/last.kzlvgl');
  expect(read).toEqual(['/b/last.kzlvgl']);
});

test('a project in a folder that the compiler can’t read is refused', async () => {
  aScriptedHost({
    openProjectFromPath: async (filePath) => ({
      success: true,
      data: aProject(),
      filePath,
      missingBuildFiles: [],
    }),
  });
  await openProjectFromPathAction('/工程/demo.kzlvgl');
  expect(openedPath()).toBe('/a/first.kzlvgl');
  expect(shownIn(NonAsciiPathDialog)?.filePath).toBe('/工程/demo.kzlvgl');
});

test('a project that comes late does not replace the one opened meanwhile', async () => {
  aScriptedHost({
    async openProjectFromPath(filePath) {
      design.createProject(aProject(), '/a/quick.kzlvgl');
      return { success: true, data: aProject(), filePath, missingBuildFiles: [] };
    },
  });
  await openProjectFromPathAction('/a/slow.kzlvgl');
  expect(openedPath()).toBe('/a/quick.kzlvgl');
});

test.each([
  { error: 'canceled', shown: null, logged: 0 },
  { error: 'File not found', shown: 'File not found', logged: 1 },
])('the answer "$error" leaves $logged log lines', async ({ error, shown, logged }) => {
  design.clearLog();
  aScriptedHost({ openProject: async () => ({ success: false, error }) });
  await openProjectAction();
  const { message = null } = shownIn(ProjectOpenErrorDialog) ?? {};
  expect([message, designStore.getState().logs.length]).toEqual([shown, logged]);
});

test('a file that is no project is told, and the open project stays', async () => {
  aScriptedHost({
    openProjectFromPath: async (filePath) => ({
      success: true,
      data: [] as never,
      filePath,
      missingBuildFiles: [],
    }),
  });
  await openProjectFromPathAction('/b/list.kzlvgl');
  expect(openedPath()).toBe('/a/first.kzlvgl');
  expect(shownIn(ProjectOpenErrorDialog)?.message).toMatch('invalid-project');
});
