import { beforeEach, expect, test } from 'vitest';
import type { Api } from '../../../bridge/api.ts';
import { aScriptedHost } from '../../../testing/a-scripted-host.ts';
import { shownIn, whenAsked } from '../../../testing/a-user.ts';
import { aProject, aScreen } from '../../../testing/records.ts';
import { t } from '../../i18n/texts.ts';
import { design, designStore } from '../../state/design-store.ts';
import { CompilerFailureDialog } from '../dialogs/build/compiler-failure-dialog.tsx';
import { SimulationOverwriteDialog } from '../dialogs/build/simulation-overwrite-dialog.tsx';
import { compileProjectAction, runSimulation } from './building.ts';

beforeEach(() => {
  design.setSimulationLocked(false);
  design.createProject(aProject(), '/a/demo.kzlvgl');
  design.clearLog();
});

test('a run saves, generates, builds and starts, and then waits for the simulator', async () => {
  const { asked } = aBuildHost();
  whenAsked(SimulationOverwriteDialog, true);
  design.addScreen();
  await runSimulation();
  expect(asked).toEqual([
    'simulationGetStatus',
    'saveProject',
    'codegenCheckGifMemory',
    'codegenGenerate',
    'compilerBuild',
    'simulationStart',
  ]);
  expect(outcome()).toEqual({ stage: null, isLocked: true, failure: null });
});

test.each<[string, Partial<Api>, string | null]>([
  [
    'code that can’t be generated',
    { codegenGenerate: async () => ({ success: false, files: [], error: 'no such font' }) },
    'no such font',
  ],
  [
    'a build without a reason',
    { compilerBuild: async () => ({ success: false, errors: [], output: '' }) },
    t('compilerDialog.unknownFailure'),
  ],
  [
    'a build with errors',
    {
      compilerBuild: async () => ({
        success: false,
        errors: [
          { file: 'a.c', line: 1, column: 2, type: 'warning', message: 'unused' },
          { file: 'b.c', line: 3, column: 4, type: 'error', message: 'unknown type' },
        ],
        output: '',
        error: 'compiler exited with code 1',
      }),
    },
    'b.c:3: unknown type\ncompiler exited with code 1',
  ],
  [
    'a build whose linker misses a function',
    {
      compilerBuild: async () => ({
        success: false,
        errors: [],
        output: "[1/1] Linking\r\n  a.c:(.text+0x1): undefined reference to `go'\r\n",
      }),
    },
    "a.c:(.text+0x1): undefined reference to `go'",
  ],
  [
    'a build that the user cancelled',
    { compilerBuild: async () => ({ success: false, cancelled: true, errors: [], output: '' }) },
    null,
  ],
])('%s ends the run', async (_name, script, failure) => {
  const { asked } = aBuildHost(script);
  whenAsked(SimulationOverwriteDialog, true);
  await runSimulation();
  expect(asked).not.toContain('simulationStart');
  expect(outcome()).toEqual({ stage: null, isLocked: false, failure });
});

test('a screen whose name C can’t have ends the run in the user’s language', async () => {
  design.createProject(aProject({ screens: [aScreen({ name: '主页' })] }), '/a/demo.kzlvgl');
  const { asked } = aBuildHost();
  whenAsked(SimulationOverwriteDialog, true);
  await runSimulation();
  expect(asked).not.toContain('codegenGenerate');
  expect(outcome().failure).toMatch(/^ID_主页 不是有效的 C 标识符.*：屏幕“主页”$/);
});

test('a simulator that does not start is told in the log', async () => {
  aBuildHost({ simulationStart: async () => ({ success: false, error: 'no display' }) });
  whenAsked(SimulationOverwriteDialog, true);
  await runSimulation();
  expect(outcome()).toEqual({ stage: null, isLocked: false, failure: null });
  expect(designStore.getState().logs.join()).toContain('no display');
});

test('a build tells that it leaves out what still waits for an OK', async () => {
  aBuildHost();
  const isTold = async () => {
    design.clearLog();
    whenAsked(SimulationOverwriteDialog, true);
    await compileProjectAction();
    return designStore.getState().logs.join().includes(t('logs.compiler.withoutOpenEntries'));
  };
  expect(await isTold()).toBe(false);
  design.addTranslationEntry('title', {});
  design.openTranslation('title', 'en');
  design.typeTranslation(designStore.getState().translationDrafts[0]?.id ?? '', 'Fan');
  expect(await isTold()).toBe(true);
});

test('nothing else is built while a build waits for an answer, nor after a refusal', async () => {
  const { asked } = aBuildHost();
  const compiling = compileProjectAction();
  await runSimulation();
  whenAsked(SimulationOverwriteDialog, false);
  await compiling;
  expect(asked).toEqual([]);
  expect(designStore.getState().logs.join()).toContain(t('logs.compiler.alreadyRunning'));
});

test('a simulator that is still open has to be closed first', async () => {
  const { asked } = aBuildHost({ simulationGetStatus: async () => ({ isRunning: true }) });
  await runSimulation();
  expect(asked).toEqual(['simulationGetStatus']);
  expect(outcome().isLocked).toBe(true);
});

function aBuildHost(script: Partial<Api> = {}) {
  return aScriptedHost({
    codegenCheckGifMemory: async () => ({ warning: null, heapWarning: null }),
    simulationGetStatus: async () => ({ isRunning: false }),
    ...script,
  });
}

function outcome() {
  const { compileStage, isSimulationLocked } = designStore.getState();
  const failure = shownIn(CompilerFailureDialog)?.message ?? null;
  return { stage: compileStage, isLocked: isSimulationLocked, failure };
}
