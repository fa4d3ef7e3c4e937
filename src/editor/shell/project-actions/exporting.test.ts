import { beforeEach, expect, test } from 'vitest';
import type { Api } from '../../../bridge/api.ts';
import type { ExportRequest } from '../../../bridge/project-export-operations.ts';
import { aScriptedHost } from '../../../testing/a-scripted-host.ts';
import { shownIn, whenAsked } from '../../../testing/a-user.ts';
import { aProject } from '../../../testing/records.ts';
import { design, designStore } from '../../state/design-store.ts';
import { ExportProjectErrorDialog, ExportSuccessWindow } from '../dialogs/build/export-notices.tsx';
import { type ExportChoice, ExportOptionsDialog } from '../dialogs/build/export-options-dialog.tsx';
import { shellStore } from '../shell-store.ts';
import { exportProjectAction } from './exporting.ts';

const archive: ExportChoice = { mode: 'gui', target: 'zip', includeSimulatorExe: false };

beforeEach(() => {
  whenAsked(ExportOptionsDialog, archive);
  design.createProject(aProject(), '/a/demo.kzlvgl');
});

test('an export for a board saves the board with the project', async () => {
  const board = { id: 'b1', deviceId: 'd1', deviceName: 'Board' };
  whenAsked(ExportOptionsDialog, { ...archive, mode: 'firmware', board });
  const requests: ExportRequest[] = [];
  const { asked } = anExportHost({
    async exportProject(request) {
      requests.push(request);
      return { success: true, filePath: '/b/demo.zip' };
    },
  });

  await exportProjectAction();

  expect(asked).toEqual([
    'saveProject',
    'saveProject',
    'codegenCheckGifMemory',
    'codegenGenerate',
    'exportProject',
  ]);
  expect(designStore.getState().kzProject?.board).toEqual(board);
  expect(requests).toMatchObject([{ boardId: 'b1', projectFilePath: '/a/demo.kzlvgl' }]);
  expect(outcome()).toEqual({ step: null, path: '/b/demo.zip', error: null });
});

test.each<[string, Partial<Api>, string | null]>([
  [
    'code that can’t be generated',
    { codegenGenerate: async () => ({ success: false, files: [], error: 'no such font' }) },
    'no such font',
  ],
  [
    'a full disk',
    { exportProject: async () => ({ success: false, error: 'no space left' }) },
    'no space left',
  ],
  ['a lost host', { exportProject: () => Promise.reject(new Error('gone')) }, 'gone'],
  [
    'a user who closes the dialog',
    { exportProject: async () => ({ success: false, error: 'canceled' }) },
    null,
  ],
])('%s ends the export and gives the page free', async (_name, script, error) => {
  anExportHost(script);
  await exportProjectAction();
  expect(outcome()).toEqual({ step: null, path: undefined, error });
  expect(designStore.getState().compileStage).toBe(null);
});

const anExportHost = (script: Partial<Api>) =>
  aScriptedHost({
    codegenCheckGifMemory: async () => ({ warning: null, heapWarning: null }),
    ...script,
  });

function outcome() {
  const error = shownIn(ExportProjectErrorDialog)?.message ?? null;
  const path = shownIn(ExportSuccessWindow)?.filePath;
  return { step: shellStore.getState().exportStep, path, error };
}
