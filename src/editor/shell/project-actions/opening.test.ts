import { beforeEach, expect, test } from 'vitest';
import { aScriptedHost } from '../../../testing/a-scripted-host.ts';
import { aProject } from '../../../testing/records.ts';
import { design, designStore } from '../../state/design-store.ts';
import { shellStore } from '../shell-store.ts';
import { openProjectAction, openProjectFromPathAction } from './opening.ts';

const openedPath = () => designStore.getState().projectFilePath;

beforeEach(() => {
  design.createProject(aProject(), '/a/first.kzlvgl');
  design.clearProjectOpenError();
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

  designStore.getState().unsavedSwitchAction?.();
  expect(openedPath()).toBe('/b/next.kzlvgl');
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
  expect(shellStore.getState().refusedPath).toEqual({
    filePath: '/工程/demo.kzlvgl',
    source: 'recent',
  });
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
  const { projectOpenErrorMessage, logs } = designStore.getState();
  expect([projectOpenErrorMessage, logs.length]).toEqual([shown, logged]);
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
  expect(designStore.getState().projectOpenErrorMessage).toMatch('invalid-project');
});
