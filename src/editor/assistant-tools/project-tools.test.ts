/*
 * Runs the project, build, simulation and asset tools through a page executor, against a scripted
 * host and the editor's own design store. A test scripts what the host answers, calls a tool, then
 * checks the tool's answer, the store, and `asked`, which collects names of host calls. The store
 * and the main executor are shared by the tests, so the hook before each test puts a fresh project
 * in place. Tests of long builds hold the compiler open with a promise that they resolve
 * themselves, and move fake time so that `waitSeconds` costs no real seconds.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import type { Api } from '../../bridge/api.ts';
import type {
  CompilerDiagnostic,
  CompileResult,
  SimulationStatus,
} from '../../bridge/build-operations.ts';
import { changedOnDisk } from '../../bridge/project-operations.ts';
import { aScriptedHost } from '../../testing/a-scripted-host.ts';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import { design, designStore } from '../state/design-store.ts';
import { createPageExecutor } from './page-executor.ts';

/**
 * This executor never finds the user busy, so its calls don't wait for anyone. Tests about a
 * typing user make their own executor with a `busyReason` that they can change.
 */
const executor = createPageExecutor({ busyReason: () => undefined });
/**
 * The tool's name doubles as the id of the call, and no sender is given. Tests that must tell
 * clients apart call `executor.execute` themselves.
 */
const call = (tool: string, args = {}) => executor.execute({ id: tool, tool, args });

/** A host that can do everything but what the script says otherwise. */
function aHost(script: Partial<Api> = {}) {
  // The script is spread last, so a test's own function replaces the default of the same name. The
  // defaults describe a build that succeeds with no files and a simulator that doesn't run.
  const host = aScriptedHost({
    codegenCheckGifMemory: async () => ({ warning: null, heapWarning: null }),
    codegenGenerate: async () => ({ success: true, files: [], fontErrors: [] }),
    compilerBuild: async () => ({ success: true, errors: [], output: '' }),
    simulationGetStatus: async () => ({ isRunning: false }),
    ...script,
  });
  // The path rules tested below expect a leading "/". With a fixed platform the expected messages
  // don't depend on the machine that runs the tests.
  vi.stubGlobal('navigator', { platform: 'Linux x86_64' });
  return host;
}

// The store outlives a test, so a lock or an unsaved change would otherwise reach the next one.
// The path matters too: `/a` is the project folder from which later tests work out relative paths.
beforeEach(() => {
  design.setSimulationLocked(false);
  design.createProject(aProject(), '/a/demo.kzlvgl');
});

// The project from the hook has to be closed first, because `project_create` refuses while one is
// open, as the second call shows. Without a `directory` argument the folder comes from
// `selectFolder`.
test('a project is made in a folder that the user picks', async () => {
  design.closeProject();
  const { asked } = aHost({
    getVersion: async () => '1.4.0',
    selectFolder: async () => '/work',
    scaffoldProject: async ({ projectPath, projectName }) => ({
      success: true,
      projectDir: `${projectPath}/${projectName}`,
      filePath: `${projectPath}/${projectName}/${projectName}.kzlvgl`,
    }),
  });
  // The picked `/work` and the name `oven` give `/work/oven/oven.kzlvgl`. Only the width is
  // passed, so the height of 240 is a default.
  expect(await call('project_create', { projectName: 'oven', width: 480 })).toMatchObject({
    data: { filePath: '/work/oven/oven.kzlvgl', display: { width: 480, height: 240 } },
  });
  // `selectFolder` supplied the folder, yet the list is expected to hold `scaffoldProject` alone.
  // Don't read `asked` as a full record of what the host was called for.
  expect(asked).toEqual(['scaffoldProject']);
  expect(await call('project_create', { projectName: 'next' })).toMatchObject({
    error: { message: 'A project is already open, so a new one cannot be created.' },
  });
});

// Each row breaks another rule for the folder. `//server/work` does begin with a slash and is
// still refused, as a network path, so a check of the first character wouldn't be enough.
test.each([
  ['work', /must be an absolute local path starting with "\/"/],
  ['//server/work', /not a relative or network path/],
  ['/work/../etc', /must not contain ".." segments/],
  ['/工作', /non-ASCII characters/],
])('no project is made in %s', async (directory, message) => {
  design.closeProject();
  const { asked } = aHost();
  expect(await call('project_create', { projectName: 'oven', directory })).toMatchObject({
    error: { code: 'invalid-argument', message: expect.stringMatching(message) },
  });
  // The refusal has to come before any work of the host, so that a bad path leaves nothing behind
  // on disk.
  expect(asked).toEqual([]);
});

// The host reports a recovery copy beside the file that it opened. The tool must hand on its path
// and say in `next` that those changes were never saved. The extension is in capitals here, which
// must not stop the project from opening.
test('opening a project names the changes that a crash left behind', async () => {
  design.closeProject();
  const recoveryCopy = '/a/demo.kzlvgl.autosave';
  aHost({
    openProjectFromPath: async (filePath) => ({
      success: true,
      data: aProject(),
      filePath,
      missingBuildFiles: [],
      recoveryCopy,
    }),
  });
  expect(await call('project_open', { path: '/a/demo.KZLVGL' })).toMatchObject({
    data: {
      name: 'demo',
      screenCount: 1,
      recoveryCopy,
      next: expect.stringMatching(/never saved/),
    },
  });
});

// Adding a screen is what makes the project unsaved. The first close is refused, and the second
// gets through because the client says that the changes may go.
test('unsaved changes are lost only when the user agrees', async () => {
  const { asked } = aHost();
  design.addScreen();
  expect(await call('project_close')).toMatchObject({ error: { code: 'precondition-failed' } });
  expect(await call('project_close', { discardChanges: true })).toMatchObject({
    data: { discardedChanges: true },
  });
  // One entry for two calls: the refused close left the autosave alone, and only the agreed one
  // cleared it.
  expect(asked).toEqual(['clearProjectAutosave']);
  expect(designStore.getState().projectOpened).toBe(false);
});

// The second `aHost()` replaces the host under the same executor, so the save that first failed
// can be tried again. A conflict on disk comes back as a failed precondition and not as a general
// error.
test('a project file that somebody else has changed is not overwritten', async () => {
  aHost({ saveProject: async () => ({ success: false, error: changedOnDisk }) });
  design.addScreen();
  expect(await call('project_save')).toMatchObject({ error: { code: 'precondition-failed' } });
  aHost();
  expect(await call('project_save')).toMatchObject({ data: { saved: true } });
  expect(designStore.getState().isProjectDirty).toBe(false);
});

// Sets up three kinds of unsaved work: the design itself, a code tab with text typed into it, and
// a translation that is still a draft. A client's save may write the first but must leave the
// other two with the user.
test('what the user is still at is neither saved nor lost by a client', async () => {
  const path = 'custom/a.c';
  const { asked } = aHost();
  design.changeCodeTabs({ type: 'open', file: { relativePath: path, content: 'old' } });
  design.changeCodeTabs({ type: 'edit', path, text: 'half' });
  design.addTranslationEntry('title', { en: 'Oven' });
  design.openTranslation('title', 'en');
  const [draft] = designStore.getState().translationDrafts;
  design.typeTranslation(draft?.id ?? '', 'Sto');
  const unsaved = (what: string) => ({
    error: { message: `The project has unsaved changes: ${what}.` },
  });
  const ofUser = `${path}, something that waits for its OK, such as a translation`;
  // Before the save the message names the design and both things of the user. After it the design
  // is gone from the list, but closing is still refused because of the other two.
  expect(await call('project_close')).toMatchObject(unsaved(`the design, ${ofUser}`));
  expect(await call('project_save')).toMatchObject({ data: { saved: true } });
  // Just `saveProject` was asked, so the half-typed code wasn't written to its file.
  expect(asked).toEqual(['saveProject']);
  expect(await call('project_close')).toMatchObject(unsaved(ofUser));
});

/**
 * Only the file differs from one diagnostic to the next, since the file is what decides the
 * origin. A test spreads the result to turn an error into a warning.
 */
const error = (file: string): CompilerDiagnostic => ({
  file,
  line: 1,
  column: 2,
  type: 'error',
  message: 'what is this',
});

// The answer puts errors before warnings, so `lv_obj.c`, first in the input, comes out last.
// `../../generated/…` and `/a/custom/main.c` become paths relative to the project folder `/a`. The
// full path under `/opt` belongs to neither folder and counts as `other`, while the bare file name
// counts as `simulator`.
test('a failed build says where each error comes from', async () => {
  const errors = [
    { ...error('lv_obj.c'), type: 'warning' } as const,
    error('../../generated/screen/ui_screen.c'),
    error('/a/custom/main.c'),
    error('/opt/lvgl/lv_obj.c'),
  ];
  // Color codes and trailing line breaks must be gone from the tail, which leaves `red`.
  const output = '\u001b[31mred\u001b[0m\r\n\n';
  aHost({ compilerBuild: async () => ({ success: false, errors, output }) });
  expect(await call('build_compile')).toMatchObject({
    data: {
      status: 'failed',
      failedStep: 'compile',
      compile: {
        errorCount: 3,
        warningCount: 1,
        diagnostics: [
          { origin: 'generated', projectPath: 'generated/screen/ui_screen.c' },
          { origin: 'custom', projectPath: 'custom/main.c' },
          { origin: 'other' },
          { origin: 'simulator' },
        ],
        outputTail: 'red',
      },
    },
  });
  // A failure has to reset the stage in the store as well, or the editor would go on showing a
  // build in progress.
  expect(designStore.getState().compileStage).toBeNull();
});

// When ninja has nothing to do, no file is compiled and so no warning is printed. The count of 0
// then says nothing about the code, which is why the answer carries a note.
test('a build that has compiled nothing says that earlier warnings may still be true', async () => {
  const output = 'ninja: no work to do.\n';
  aHost({ compilerBuild: async () => ({ success: true, errors: [], output }) });
  expect(await call('build_compile')).toMatchObject({
    data: { compile: { warningCount: 0, note: expect.stringContaining('not repeated') } },
  });
});

// The host sends a message key with parameters, and the client must get a readable sentence that
// starts with the count and names `a.png`. The status stays `succeeded`, so the warning is the
// only sign of the image that is left out.
test('a build that succeeds without an image says so', async () => {
  const messageParams = { count: 1, images: 'a.png', maxSide: 2047 };
  const warnings = [{ messageKey: 'logs.codegen.imagesUnreadable', messageParams }];
  aHost({ codegenGenerate: async () => ({ success: true, files: [], fontErrors: [], warnings }) });
  expect(await call('build_generate')).toMatchObject({
    data: {
      status: 'succeeded',
      warnings: [{ kind: 'left-out', message: expect.stringMatching(/^1 image.*: a\.png\./) }],
    },
  });
});

// Both projects hold the same two screens, and only their order differs. The empty one draws the
// warning when it comes first, since the product starts with the first screen.
test('a build tells of a product that starts with an empty screen', async () => {
  const full = aScreen({ id: 'home', name: 'home', widgets: [aWidget('lv_label')] });
  aHost();
  design.createProject(aProject({ screens: [aScreen(), full] }), '/a/demo.kzlvgl');
  expect(await call('build_generate')).toMatchObject({
    data: { status: 'succeeded', warnings: [{ kind: 'empty-start' }] },
  });
  design.createProject(aProject({ screens: [full, aScreen()] }), '/a/demo.kzlvgl');
  expect(await call('build_generate')).toMatchObject({ data: { warnings: [] } });
});

// Of all the characters here just `°` and `ö` are to be named. `é` and `è` in the C comments don't
// count, `ß` is covered by the range U+DF, `ü` is already shown by the label `für`, and the icon
// isn't reported. `ö` comes from `Störung`, which the code fetches through `KEY_ALARM`. The `é` of
// `Café` stays out because no code uses the key `unused`.
test('a build names the characters that only own code shows', async () => {
  const content = `/* "é" */ // "è"
    lv_label_set_text(a, "52 °C \\"ß\\" \uf015 ü");
    lv_label_set_text(b, orv_get_translation(KEY_ALARM));`;
  const files = [{ relativePath: 'custom/a.c', content }];
  aHost({ codegenGenerate: async () => ({ success: true, files, fontErrors: [] }) });
  const wildcardRanges = 'U+DF';
  const variants = [{ language: '', fontFile: 'a.ttf', size: 14, wildcardRanges }];
  const label = aWidget('lv_label', { properties: { text: 'für' } });
  const screens = [aScreen({ widgets: [label] })];
  // Pairs the keys with the texts by position: `alarm` gets `Störung` and `unused` gets `Café`.
  const entries = ['alarm', 'unused'].map((key, i) => ({
    key,
    values: { de: ['Störung', 'Café'][i] ?? '' },
  }));
  const i18n = { languages: [{ code: 'de', displayName: 'Deutsch' }], entries };
  const project = aProject({ screens, i18n, typographies: [{ id: 'Default', variants }] });
  design.createProject(project, '/a/demo.kzlvgl');
  expect(await call('build_generate')).toMatchObject({
    data: { warnings: [{ message: expect.stringContaining('custom/a.c (° ö).') }] },
  });
});

// The first call gives up waiting after its second, but the build behind it runs on. Another tool
// is then refused with the name of the one that holds the build, while the same tool joins it.
// That is why the compiler is asked once for two calls.
test('a build goes on while its client comes back for it', async () => {
  let finish = () => {};
  const compiled = new Promise<void>((resolve) => (finish = resolve));
  const { asked } = aHost({
    async compilerBuild() {
      await compiled;
      return { success: true, errors: [], output: '' };
    },
  });
  vi.useFakeTimers();
  const first = call('build_compile', { waitSeconds: 1 });
  await vi.advanceTimersByTimeAsync(1000);
  // Real time has to return before the calls below, because nothing moves the fake clock for them.
  vi.useRealTimers();
  expect(await first).toMatchObject({ data: { status: 'running', stage: 'compile' } });
  expect(await call('build_generate')).toMatchObject({
    error: { message: 'A build started by "build_compile" is still running.' },
  });
  // Called before `finish()`, so that it meets a build that is still running.
  const second = call('build_compile');
  finish();
  expect(await second).toMatchObject({ data: { status: 'succeeded' } });
  expect(asked.filter((name) => name === 'compilerBuild')).toHaveLength(1);
});

// A build that hasn't begun yet waits as long as the user types and reports the stage `starting`.
// Once it runs, a later call only waits for its result, so typing no longer holds that call up.
test('a new build waits for a user who types, and a call that joins one does not', async () => {
  let finish = () => {};
  const { asked } = aHost({
    compilerBuild: () =>
      new Promise((resolve) => {
        finish = () => resolve({ success: true, errors: [], output: '' });
      }),
  });
  let busyReason: 'typing' | undefined = 'typing';
  // The function reads the variable at each call, so assigning to `busyReason` later changes what
  // this executor sees.
  const besideUser = createPageExecutor({ busyReason: () => busyReason });
  const args = { waitSeconds: 1 };
  const compile = () => besideUser.execute({ id: '1', tool: 'build_compile', args });
  vi.useFakeTimers();
  // Registered as a hook, so that real timers come back even if an expectation below fails.
  onTestFinished(() => void vi.useRealTimers());
  const begun = compile();
  await vi.advanceTimersByTimeAsync(1000);
  expect(await begun).toMatchObject({ data: { status: 'running', stage: 'starting' } });
  expect(asked).toEqual([]);
  busyReason = undefined;
  await vi.advanceTimersByTimeAsync(1000);
  expect(asked).toContain('compilerBuild');
  busyReason = 'typing';
  const joined = compile();
  // Moving the clock by nothing still lets pending promises run, so the joining call is in place
  // before the compiler finishes.
  await vi.advanceTimersByTimeAsync(0);
  finish();
  expect(await joined).toMatchObject({ data: { status: 'succeeded' } });
});

// The build belongs to the project that was open when it was asked for. If another one is open by
// the time the user stops typing, the build must fail and not quietly build that other project.
test('a build that had to wait leaves the project alone that the user has opened since', async () => {
  const { asked } = aHost();
  let busyReason: 'typing' | undefined = 'typing';
  const besideUser = createPageExecutor({ busyReason: () => busyReason });
  const build = besideUser.execute({ id: '1', tool: 'build_generate', args: {} });
  // Gives the build a turn to start waiting for the user before the project changes under it.
  await new Promise((resolve) => setTimeout(resolve));
  design.createProject(aProject(), '/a/other.kzlvgl');
  busyReason = undefined;
  expect(await build).toMatchObject({ error: { code: 'precondition-failed' } });
  expect(asked).toEqual([]);
});

// Two clients share one build and are both told that it is still running. Each may later fetch the
// result once. After that, or when the project has changed in between, the same call starts a new
// build.
test('a build that ended while nobody waited is told once to each who was to come back', async () => {
  let finish = () => {};
  const { asked } = aHost({
    compilerBuild: () =>
      new Promise((resolve) => {
        finish = () => resolve({ success: true, errors: [], output: '' });
      }),
    // This is where the `123/504` in the running answers comes from.
    compilerGetStatus: async () => ({ isRunning: true, progress: '123/504' }),
  });
  const compile = (sender: string, waitSeconds = 1) =>
    executor.execute({ id: sender, tool: 'build_compile', args: { waitSeconds }, sender });
  // Lets the one second of waiting pass, awaits the answer, and returns how often the compiler was
  // asked since the test began. The expected numbers therefore climb from 1 to 4.
  const buildsAfter = async (answer: Promise<unknown>) => {
    await vi.advanceTimersByTimeAsync(1000);
    await answer;
    return asked.filter((name) => name === 'compilerBuild').length;
  };
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const begun = Promise.all([compile('a'), compile('b')]);
  expect(await buildsAfter(begun)).toBe(1);
  const running = { data: { status: 'running', stage: 'compile', progress: '123/504' } };
  expect(await begun).toMatchObject([running, running]);
  finish();
  // The result has to be kept for clients that come back late, here after a minute.
  await vi.advanceTimersByTimeAsync(60_000);
  expect(await compile('a')).toMatchObject({ data: { status: 'succeeded' } });
  expect(await compile('b')).toMatchObject({ data: { status: 'succeeded' } });
  // Client `a` has already heard of the first build, so this call is a request for a second one.
  expect(await buildsAfter(compile('a'))).toBe(2);
  finish();
  await vi.advanceTimersByTimeAsync(0);
  design.addScreen();
  // The second build ended while `a` was away, but the added screen makes its result out of date.
  // The call starts a third build and doesn't tell the old result.
  expect(await buildsAfter(compile('a'))).toBe(3);
  finish();
  await vi.advanceTimersByTimeAsync(0);
  // An image that takes the place of another one changes the product as well.
  await call('asset_register', { kind: 'image', path: 'logo.png' });
  await call('asset_register', { kind: 'image', path: 'logo.png' });
  expect(await buildsAfter(compile('a'))).toBe(4);
  finish();
});

// Each call gives up after a second, so a build always ends while nobody waits for it. The steps
// below check who gets that result on the next call, and which changes make it worthless: other
// custom code or another project.
test('only who began a build hears of its end later, and only while it is of the same product', async () => {
  let finish: (answer: CompileResult) => void = () => {};
  let content = 'int a;';
  const { asked } = aHost({
    // Reads `content` when it is called, so the test can change the custom code between two
    // builds.
    codegenReadCustomFiles: async () => [{ relativePath: 'custom/main.c', content }],
    compilerBuild: () => new Promise((resolve) => (finish = resolve)),
  });
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  // Returns `new` if this call made the host compile, and otherwise the answer of the tool. Only
  // the part of `asked` after `before` counts, so earlier builds don't disturb the result.
  const compile = async (sender: string) => {
    const before = asked.length;
    const answer = executor.execute({
      ...{ id: sender, tool: 'build_compile', args: { waitSeconds: 1 }, sender },
    });
    await vi.advanceTimersByTimeAsync(1000);
    const isNew = asked.slice(before).includes('compilerBuild');
    return isNew ? 'new' : answer;
  };
  // Ends the running build as a failure unless the caller overrides that, then lets the end settle
  // before the next call.
  const end = async (answer: Partial<CompileResult>) => {
    finish({ success: false, errors: [], output: '', ...answer });
    await vi.advanceTimersByTimeAsync(0);
  };
  const cancelled = { cancelled: true };

  // The build of `a` is cancelled, but `b` didn't begin it and so gets a build of its own. That
  // one succeeds, and `b` hears of it.
  expect(await compile('a')).toBe('new');
  await end(cancelled);
  expect(await compile('b')).toBe('new');
  await end({ success: true });
  expect(await compile('b')).toMatchObject({ data: { status: 'succeeded' } });

  // `a` isn't told of the success that belongs to `b` and starts anew. When it comes back after
  // this build it gets its own `cancelled`.
  expect(await compile('a')).toBe('new');
  await end(cancelled);
  expect(await compile('a')).toMatchObject({ error: { code: 'cancelled' } });

  // The success of this build is dropped because `content` has changed since. The next build is
  // cancelled, and that result is dropped too once another project is open.
  expect(await compile('a')).toBe('new');
  await end({ success: true });
  content = 'int b;';
  expect(await compile('a')).toBe('new');
  await end(cancelled);
  design.createProject(aProject(), '/b/demo.kzlvgl');
  expect(await compile('a')).toBe('new');
  await end({ success: true });
});

// The tab holds unsaved text when the build begins, and the scripted compiler saves it midway. The
// answer must go by the tabs as they are at the end, not at the start.
test('code that the user saves during a build is no longer called unsaved', async () => {
  const path = 'custom/main.c';
  const text = 'int a;';
  aHost({
    async compilerBuild() {
      design.changeCodeTabs({ type: 'saved', path, text });
      return { success: true, errors: [], output: '' };
    },
  });
  design.changeCodeTabs({ type: 'open', file: { relativePath: path, content: '' } });
  design.changeCodeTabs({ type: 'edit', path, text });
  expect(await call('build_compile')).not.toHaveProperty('data.unsavedCustomEdits');
});

// The first call comes back with `running` before the start is settled. The second hears that it
// went well, and the third is refused as `busy` because the simulator already runs. Stopping it
// must lift the lock again.
test('the simulator locks the editor until it has ended', async () => {
  let isRunning = false;
  aHost({
    async simulationStart() {
      isRunning = true;
      return { success: true };
    },
    async simulationStop() {
      isRunning = false;
      return { success: true };
    },
    simulationGetStatus: async () => ({ isRunning }),
  });
  vi.useFakeTimers();
  const begun = call('simulation_start', { waitSeconds: 1 });
  // One second ends the wait of the call, and the rest gives the start behind it time to go on
  // before real timers return.
  await vi.advanceTimersByTimeAsync(6000);
  vi.useRealTimers();
  expect(await begun).toMatchObject({ data: { status: 'running' } });
  expect(await call('simulation_start')).toMatchObject({ data: { simulation: { ok: true } } });
  expect(designStore.getState().isSimulationLocked).toBe(true);
  expect(await call('simulation_start')).toMatchObject({ error: { code: 'busy' } });
  expect(await call('simulation_stop')).toMatchObject({
    data: { wasRunning: true, running: false },
  });
  expect(designStore.getState().isSimulationLocked).toBe(false);
});

// The host reports a successful start, but its status says that the simulator has already ended.
// The tool must believe the status, fail with the reason as a sentence, and leave the editor
// unlocked. Later calls for the status or a stop can still tell that reason.
test('a simulator that ends at once has not started', async () => {
  let ended: SimulationStatus['ended'];
  aHost({
    async simulationStart() {
      ended = { messageKey: 'logs.simulation.noDisplay' };
      return { success: true };
    },
    simulationGetStatus: async () => ({ isRunning: false, ended }),
  });
  const reason = expect.stringContaining('this machine has no display');
  expect(await call('simulation_start')).toMatchObject({
    data: { status: 'failed', simulation: { ok: false, error: reason } },
  });
  expect(designStore.getState().isSimulationLocked).toBe(false);
  expect(await call('simulation_status')).toMatchObject({
    data: { running: false, ended: reason },
  });
  expect(await call('simulation_stop')).toMatchObject({
    data: { wasRunning: false, running: false, ended: reason },
  });
});

// Registering a path again is not an error. The answer tells that it was listed, and the project
// keeps a single entry.
test('imported files are listed once', async () => {
  aHost();
  const image = { kind: 'image', path: 'logo.png' };
  expect(await call('asset_register', image)).toMatchObject({ data: { alreadyListed: false } });
  expect(await call('asset_register', image)).toMatchObject({ data: { alreadyListed: true } });
  expect(designStore.getState().kzProject?.assets.images).toEqual(['logo.png']);
});

// `icons/moon.png` is used by a widget but missing from the project's list, and only the host's
// folder listing knows it. Both tools are wrapped in `withCopiedResources`, so validation finds no
// issue and the found files join the list.
test('images and fonts that were copied into the project are its own', async () => {
  // Only `relativePath` matters here; the other fields fill out the shape that the host returns.
  const listing = async (...paths: string[]) => ({
    success: true as const,
    folders: [],
    files: paths.map((relativePath) => ({
      ...{ relativePath, name: '', absolutePath: '', sizeBytes: 1, mtimeMs: 0 },
    })),
  });
  aHost({
    imageList: () => listing('sun.png', 'icons/moon.png'),
    fontList: () => listing('a.ttf'),
  });
  const image = aWidget('lv_img', { properties: { src: 'icons/moon.png' } });
  const assets = { images: ['old.png'], fonts: [], videos: [] };
  const project = aProject({ screens: [aScreen({ widgets: [image] })], assets });
  design.createProject(project, '/a/demo.kzlvgl');
  expect(await call('project_validate', { checks: ['resources'] })).toMatchObject({
    data: { ok: true, issues: [] },
  });
  // Files that are found are added after those already listed. `old.png` stays although the host's
  // listing doesn't have it.
  const images = ['old.png', 'sun.png', 'icons/moon.png'];
  expect(await call('resource_list')).toMatchObject({
    data: { images: { items: images }, fonts: { items: ['a.ttf'] } },
  });
  // The files end up in the project itself, not just in the answer.
  expect(designStore.getState().kzProject?.assets).toMatchObject({ images, fonts: ['a.ttf'] });
});
