/*
 * Tests when the preview service edits the running library, when it builds a new one, and what it
 * tells the page meanwhile. A fake client, builder and code generator write into one list of
 * events, so the order across all of them can be compared. Time is simulated: a request that needs
 * a build waits 150 ms, a rebuild after an edit 600 ms, and a build takes 2000 ms.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import type { PreviewStatus } from '../../bridge/preview-operations.ts';
import { resolveLvglProfile } from '../../codegen/profiles.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import type { BuiltPreview } from './preview-dll-builder.ts';
import type { PreviewRequest } from './preview-requests.ts';
import { PreviewService } from './preview-service.ts';

// The real timers come back when a test ends, also when it fails.
beforeEach(() => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
});

/**
 * The async variant also lets promises settle between timers. The service awaits several steps in
 * a run, and would otherwise get stuck at the first.
 */
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);
/**
 * Longer than the rebuild delay of 600 ms, so that edits and their timers can fall into a running
 * build.
 */
const buildMs = 2000;

/** A preview whose tools and worker only say what they were asked for. */
function aService() {
  const events: string[] = [];
  let isRunning = false;
  let seq = 0;
  let endBuild: (() => void) | undefined;
  const code = { isBroken: false };
  // Nested objects aren't spelled out: a margin appears as [object Object].
  const told = ({ type, payload }: PreviewRequest) =>
    [type, ...Object.values(payload).map(String)].join(' ');
  const service = new PreviewService({
    client: {
      isRunning: () => isRunning,
      async swap({ dllPath, margin }) {
        isRunning = true;
        events.push(`load ${dllPath} ${Object.values(margin).join(',')}`);
      },
      async send(request) {
        // Ticks and frame requests would fill the list with entries that depend only on how much
        // time passes.
        const isQuiet = request.type === 'TICK' || request.type === 'GET_FRAME';
        if (!isQuiet) events.push(told(request));
        return { id: 1, success: true, data: { width: 1, height: 1, seq: 3, stale: true } };
      },
      stop() {
        isRunning = false;
      },
    },
    builder: {
      // The path is the number of the build, so that 'load 2' means the library of the second
      // build.
      build: () =>
        new Promise<BuiltPreview>((resolve, reject) => {
          seq++;
          const timer = setTimeout(() => resolve({ dllPath: String(seq), seq }), buildMs);
          // Cancelling rejects the promise that the service awaits. After the build has ended this
          // changes nothing, as a settled promise stays as it is.
          endBuild = () => {
            clearTimeout(timer);
            reject(new Error('preview stopped'));
          };
        }),
      cancel: () => endBuild?.(),
      beginAnew() {},
    },
    profileOf: (lvglVersion) => resolveLvglProfile(lvglVersion).profile.preview,
    async generate({ project }) {
      // Recorded when code is generated, before the build itself, with the x of each widget on the
      // first screen. A broken generation leaves this entry too.
      events.push(`build ${project.screens[0]?.widgets.map(({ x }) => x)}`);
      return code.isBroken ? { success: false, error: 'broken' } : { success: true };
    },
    onStatus: (status: PreviewStatus) =>
      events.push('isBehind' in status && status.isBehind ? 'building, behind' : status.status),
    log: ({ message = '' }) => events.push(message),
  });
  return {
    service,
    code,
    /** What has happened since it was asked last. */
    events: () => events.splice(0),
    show: (
      project: ProjectDocument,
      language = 'en',
      { projectDir = '/demo', filesVersion = 0 } = {},
    ) => service.sync({ projectDir, project, screenId: 'screen', language, filesVersion }),
  };
}

/**
 * One button for each number, which is its x: at(5, 1) has b0 at 5 and b1 at 1.
 */
const at = (...places: readonly number[]) =>
  aProject({
    screens: [aScreen({ widgets: places.map((x, id) => aWidget('lv_btn', { id: `b${id}`, x })) })],
  });
/**
 * Besides the place of the button, the screen's name differs, and that takes a build.
 */
const renamed = {
  ...at(9),
  screens: at(9).screens.map((screen) => ({ ...screen, name: 'other' })),
};

// The second request comes after 50 ms, within the first one's delay, and starts the 150 ms again.
test('only the newest of several first requests is built', async () => {
  const { show, events } = aService();
  const first = show(at(1));
  await pass(50);
  const second = show(at(2));
  expect(await first).toEqual({
    success: false,
    error: 'superseded by a newer preview request',
  });
  await pass(150 + buildMs);
  expect(await second).toEqual({ success: true, seq: 1 });
  expect(events()).toEqual([
    'building, behind',
    'build 2',
    'load 1 0,0,0,0',
    'LOAD_SCREEN screen',
    'ready',
  ]);
});

// The moves are 500 ms apart, less than the rebuild delay, so each one puts the build off again.
// At x 475 the button ends at 575, 95 beyond the display; 95 + 48 = 143 is rounded up to a band of
// 256.
test('a moved widget shows at once, and is built when the user pauses', async () => {
  const { show, events } = aService();
  void show(at(1));
  await pass(150 + buildMs);
  events();
  for (const x of [2, 3, 475]) {
    void show(at(x));
    await pass(500);
  }
  expect(events()).toEqual([
    'SET_GEOMETRY b0 2 0 100 40',
    'SET_GEOMETRY b0 3 0 100 40',
    // The display is 480 wide.
    'SET_MARGIN [object Object]',
    'SET_GEOMETRY b0 475 0 100 40',
  ]);
  // 500 ms have passed since the last move, so 110 more are enough to get past the 600.
  await pass(110 + buildMs);
  expect(events()).toEqual([
    'building',
    'build 475',
    'load 2 0,0,256,0',
    'LOAD_SCREEN screen',
    'ready',
  ]);
});

// The second build begins 600 ms after the new widget, so the move to 5 falls into it. The old
// library takes the move at once, and the new one gets it again before 'ready'.
test('what happens during a build is in the new library from its first frame on', async () => {
  const { show, events, service } = aService();
  void show(at(1));
  await pass(150 + buildMs);
  void show(at(1, 1));
  await pass(700);
  events();
  void show(at(5, 1));
  await pass(10);
  expect(events()).toEqual(['SET_GEOMETRY b0 5 0 100 40']);
  await pass(buildMs);
  expect(events()).toEqual([
    'load 2 0,0,0,0',
    'LOAD_SCREEN screen',
    'SET_GEOMETRY b0 5 0 100 40',
    'ready',
  ]);

  // The running library can't take this one, so that it waits for the build that follows.
  await pass(600);
  const answer = show(renamed);
  await pass(150);
  expect(await answer).toEqual({ success: false, error: 'preview build already running' });
  expect(events()).toEqual(['building', 'build 5,1', 'building, behind']);
  // Enough for the rest of the running build and all of the next, which begins without a delay
  // when the first ends.
  await pass(2 * buildMs);
  expect(events().filter((event) => event.startsWith('build '))).toEqual(['build 9']);
  service.stop();
});

// The running library can create the widget, but the picture counts as behind as long as it is
// bare.
test('a new widget is told to be unfinished until a build has brought what is in it', async () => {
  const { show, events } = aService();
  void show(at(1));
  await pass(150 + buildMs);
  events();
  void show(at(1, 1));
  await pass(10);
  expect(events()).toEqual([
    'CREATE_WIDGET b1 lv_btn',
    'SET_GEOMETRY b1 1 0 100 40',
    'building, behind',
  ]);
  await pass(700);
  void show(at(1, 1, 1));
  await pass(buildMs);
  // The next one has come during the build.
  expect(events().slice(-2)).toEqual(['ready', 'building, behind']);
  await pass(700 + buildMs);
  expect(events().at(-1)).toBe('ready');
});

// Only 1 ms passes: a change of language skips the 150 ms.
test('another language is built at once', async () => {
  const { show, events } = aService();
  void show(at(1));
  await pass(150 + buildMs);
  events();
  void show(at(1), 'de');
  await pass(1);
  expect(events()).toEqual(['building, behind', 'build 1']);
});

// The second text needs only 好, which the first one had, and plain ASCII, which isn't checked. The
// characters of the third are new, so it can't be set in the running library.
test('a text is built when the fonts lack some of its characters', async () => {
  const { show, events } = aService();
  const saying = (text: string) =>
    aProject({ screens: [aScreen({ widgets: [aWidget('lv_label', { properties: { text } })] })] });
  void show(saying('你好'));
  await pass(150 + buildMs);
  events();
  void show(saying('好 ok'));
  await pass(100);
  expect(events()).toEqual(['SET_PROP lv_label text 好 ok']);
  void show(saying('再见'));
  await pass(150);
  expect(events()).toEqual(['building, behind', 'build 0']);
});

// Both differences rule out a live edit, even though comparing the widgets alone would find
// nothing to do.
test.each([
  ['a copy of the project in another folder', { projectDir: '/copy' }],
  ['a project whose own code or images have changed', { filesVersion: 1 }],
])('%s is built, though it has the same widgets', async (_, files) => {
  const { show, events } = aService();
  void show(at(1));
  await pass(150 + buildMs);
  events();
  void show(at(1), 'en', files);
  await pass(150);
  expect(events()).toEqual(['building, behind', 'build 1']);
});

test('a stopped preview forgets its build, and begins anew', async () => {
  const { show, events, service } = aService();
  const stopped = show(at(1));
  await pass(500);
  service.stop();
  expect(await stopped).toEqual({ success: false, error: 'preview stopped' });
  // Time for the whole build passes, to show that the cancelled one neither loads nor reports an
  // error.
  await pass(buildMs);
  expect(events()).toEqual(['building, behind', 'build 1']);
  expect(await service.running.getFrame()).toMatchObject({ stale: true });

  void show(at(2));
  await pass(150 + buildMs);
  expect(events()).toContain('ready');
});

test('after a failed build even a request without a change tries again', async () => {
  const { show, events, code } = aService();
  void show(at(1));
  await pass(150 + buildMs);
  code.isBroken = true;
  void show(at(2));
  await pass(700);
  expect(events().slice(-3)).toEqual(['build 2', 'error', '[preview] broken']);
  code.isBroken = false;
  // Nothing differs from what is shown, so normally no build would follow. The failure before it
  // makes the service schedule one.
  void show(at(2));
  await pass(700 + buildMs);
  expect(events().at(-1)).toBe('ready');
});

// The request is refused at once but kept. Unlocking runs it without the usual delay, so the build
// time alone is enough.
test('while the simulator runs, the newest request waits', async () => {
  const { show, events, service } = aService();
  service.setSimulationLocked(true);
  expect(await show(at(1))).toEqual({ success: false, error: 'simulation in progress' });
  await pass(5000);
  expect(events()).toEqual([]);
  service.setSimulationLocked(false);
  await pass(buildMs);
  expect(events()).toContain('ready');
});

// The lock comes 100 ms after the edit and stops the rebuild timer. Unlocking starts the full 600
// ms again.
test('what the simulator has interrupted is built afterwards', async () => {
  const { show, events, service } = aService();
  void show(at(1));
  await pass(150 + buildMs);
  void show(at(1, 1));
  await pass(100);
  service.setSimulationLocked(true);
  await pass(5000);
  events();
  service.setSimulationLocked(false);
  await pass(600 + buildMs);
  expect(events()).toContain('build 1,1');
});

test('an edit that the running library takes during a build is no failure', async () => {
  const { show, events } = aService();
  void show(at(1));
  await pass(150 + buildMs);
  void show(renamed);
  await pass(200);
  events();
  // The request is compared with what the library shows, at(1), and not with the renamed project
  // being built. Only the x differs, so it is taken live.
  const answer = show(at(3));
  await pass(10);
  expect(await answer).toEqual({ success: true });
  // The picture lacks nothing any more.
  expect(events()).toEqual(['SET_GEOMETRY b0 3 0 100 40', 'building']);
});
