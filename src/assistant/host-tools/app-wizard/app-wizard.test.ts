/*
 * Runs the conversion, the inspection and the screen comparison against a made-up host context.
 * The plug-in and the page answer from tables that each test passes to setUp, and calls to either
 * end up in one shared list, so a test can check what was asked, with which arguments and in which
 * order. The folders are real temporary ones, because the code under test looks at the disk and
 * creates parentDir itself.
 */
import { mkdirSync } from 'node:fs';
import { join, resolve } from 'node:path';
import sharp from 'sharp';
import { expect, test } from 'vitest';
import type { McpToolException } from '../../../bridge/tool-exception.ts';
import type { ShellWindow } from '../../../platform/shell/shell.ts';
import { imageService } from '../../../testing/image-service.ts';
import { aTempFolder } from '../../../testing/temp-folder.ts';
import type { ToolResult } from '../../calls/tool-result.ts';
import type { HostToolContext } from '../host-tool-handlers.ts';
import { compareAppWizardScreens } from './compare-screens.ts';
import { convertAppWizard, inspectAppWizard } from './convert.ts';

/**
 * Its controller is never aborted, so no abort check can end a run in these tests.
 */
const { signal } = new AbortController();
const precheck = { suggestedName: 'Demo', display: {}, stats: {}, warnings: [] };
const canvas = { x: 0, y: 0, width: 8, height: 4 };
/**
 * The capture has the size of the canvas rectangle, 8 by 4.
 */
const picture = await sharp({ create: { width: 8, height: 4, channels: 3, background: 'red' } })
  .png()
  .toBuffer();

/** Windows wants the drive as well. */
const root = resolve('/');

type Answers = Readonly<Record<string, unknown>>;

/** With what the plug-in and the page answer, by method and tool. */
function setUp(plugin: Answers, page: Readonly<Record<string, ToolResult>> = {}) {
  // Plug-in and page share this list, so a position in it tells the order across both.
  const asked: (readonly [string, unknown])[] = [];
  const projectDir = aTempFolder();
  const context: HostToolContext = {
    getProjectDir: () => projectDir,
    importImage: imageService.imageImport,
    window: { place: async () => ({}), capture: async () => picture } as unknown as ShellWindow,
    plugins: {
      features: () => [],
      async invoke(_id, method, args) {
        asked.push([method, args]);
        // A method without a prepared answer fails the way a missing one does, and askConverter
        // turns that into "Unknown tool.".
        return plugin[method] ?? { success: false, error: 'plugin-method-not-found' };
      },
    },
    async askPage(tool, args) {
      asked.push([tool, args]);
      // A tool without a prepared answer succeeds with empty data, so tests need not list
      // screen_set_active.
      return page[tool] ?? { ok: true, data: {} };
    },
  };
  return { context, asked, projectDir };
}

/**
 * Work that succeeds gives 'no error', so a refusal that fails to come shows up as a wrong
 * message.
 */
const errorOf = (work: Promise<unknown>) =>
  work.then(
    () => 'no error',
    ({ error }: McpToolException) => error.message,
  );

const found = (...projects: object[]) => ({ inspect: { success: true, projects } });

test('a project is converted into a new folder and opened', async () => {
  // This folder does not exist yet. The conversion has to create it, or the mkdirSync further down
  // would throw.
  const parentDir = join(aTempFolder(), 'new');
  const projectFile = '/old/Demo.AppWizard';
  const run = { success: true, filePath: '/new/Demo.kz54', projectDir: '/new' };
  const isOpen = { code: 'busy', message: 'A project is open.' } as const;
  const { context, asked } = setUp(
    { ...found({ projectFile, precheck }), run },
    { project_open: { ok: false, error: isOpen } },
  );
  const args = { source: `${root}old`, parentDir, referenceScreenshots: 'none' };
  // The page refuses to open the project, and the conversion still counts as done: the refusal
  // only appears as openError.
  expect(await convertAppWizard(context, args, signal)).toMatchObject({
    data: { status: 'converted', projectFile: '/new/Demo.kz54', opened: false, openError: isOpen },
  });
  // The first call was 'inspect'. The name comes from the precheck and the version from the
  // default, as the arguments give neither.
  expect(asked[1]).toEqual([
    'run',
    { projectFile, projectName: 'Demo', parentDir, lvglVersion: 'v8.3.11' },
  ]);
  // The plug-in here writes nothing, so the test makes the project folder itself. The same call is
  // then refused.
  mkdirSync(join(parentDir, 'Demo'));
  expect(await errorOf(convertAppWizard(context, args, signal))).toContain('already exists');
});

test('nothing is converted before the user was asked for screenshots', async () => {
  const { context, asked } = setUp({});
  // Neither value is an absolute path, so this answer also shows that the question comes before
  // the path checks.
  const args = { source: 'x', parentDir: 'x' };
  expect(await convertAppWizard(context, args, signal)).toMatchObject({
    data: { status: 'needs-input' },
  });
  expect(asked).toEqual([]);
});

// A row holds a title, the plug-in's answers, parentDir and a part of the message. The two rows
// with a bad parentDir have no plug-in answers: without an early check they would end in "Unknown
// tool." instead.
test.each([
  [
    'two projects',
    found({ projectFile: 'a' }, { projectFile: 'b' }),
    `${root}new`,
    'The folder contains 2 AppWizard projects.',
  ],
  [
    'a name that leads elsewhere',
    found({ precheck: { ...precheck, suggestedName: '../x' } }),
    `${root}new`,
    '"../x" is no name for a project.',
  ],
  [
    'an unreadable project',
    found({ error: 'broken' }),
    `${root}new`,
    'The project cannot be read: broken.',
  ],
  ['a folder that compilers cannot find', {}, `${root}新`, 'parentDir must contain only ASCII'],
  ['a folder that goes up', {}, `${root}new/../etc`, 'parentDir must be an absolute local path'],
  ['no plug-in', {}, `${root}new`, 'Unknown tool.'],
  [
    'a wrong path',
    { inspect: { success: false, error: 'not-found' } },
    `${root}new`,
    'Reading the source: the path does not exist.',
  ],
])('refuses %s', async (_name, plugin, parentDir, message) => {
  const { context } = setUp(plugin);
  const args = { source: `${root}old`, parentDir, referenceScreenshots: 'none' };
  expect(await errorOf(convertAppWizard(context, args, signal))).toContain(message);
});

test('the client hears what each project holds', async () => {
  const { context } = setUp(
    found({ projectFile: 'a', precheck }, { projectFile: 'b', error: 'x' }),
  );
  // A readable project is shown by its precheck, an unreadable one by its path and its error.
  expect(await inspectAppWizard(context, { path: `${root}old` })).toMatchObject({
    data: { projects: [precheck, { projectFile: 'b', error: 'x' }] },
  });
});

/**
 * The name of the second screen is the id of the first, so asking for 'a' shows that ids go before
 * names.
 */
const screens = [
  { id: 'a', name: 'Home' },
  { id: 'b', name: 'a' },
];
const info: ToolResult = { ok: true, data: { display: {}, screens, activeScreenId: 'b' } };
const rect: ToolResult = { ok: true, data: canvas };

test('every screen is compared, and the user finds the one that was active', async () => {
  // 0.123456 times 10,000 rounds to 1235, which divided by 100 gives the 12.35 percent expected
  // below.
  const compared = [{ name: 'Home', status: 'fail', diffRatio: 0.123456 }];
  const { context, asked, projectDir } = setUp(
    {
      'compare-screens': {
        success: true,
        screens: compared,
        previews: [{ name: 'Home', png: 'x' }],
      },
    },
    { project_get_info: info, canvas_get_rect: rect },
  );
  // The project folder serves as the screenshot folder only because that path has to exist.
  const args = { referenceScreenshots: projectDir, mapping: { Home: 'home.png' } };
  expect(await compareAppWizardScreens(context, args, signal)).toMatchObject({
    data: {
      summary: { total: 1, failed: 1, maxDiffPercent: 5 },
      screens: [{ name: 'Home', status: 'fail', diffPercent: 12.35 }],
    },
    images: [{ mimeType: 'image/png', data: 'x' }],
  });
  const switched = asked.filter(([tool]) => tool === 'screen_set_active');
  // Screen 'b' was active at the start. After the switches to 'a' and to 'b' it is active again,
  // so no third switch follows.
  expect(switched.map(([, args]) => args)).toEqual([{ id: 'a' }, { id: 'b' }]);
  // The limit of 5 percent reaches the plug-in as the ratio 0.05.
  expect(asked.at(-1)).toMatchObject([
    'compare-screens',
    { screens: [{ id: 'a' }, { id: 'b' }], maxDiffRatio: 0.05, mapping: args.mapping },
  ]);
});

test('a picture that fails ends the comparison, and the active screen comes back', async () => {
  const noCanvas = { code: 'precondition-failed', message: 'no canvas' } as const;
  const { context, asked, projectDir } = setUp(
    {},
    { project_get_info: info, canvas_get_rect: { ok: false, error: noCanvas } },
  );
  const args = { referenceScreenshots: projectDir, screens: ['a'] };
  // The page's failure comes back as the result and is not thrown.
  expect(await compareAppWizardScreens(context, args, signal)).toEqual({
    ok: false,
    error: noCanvas,
  });
  // The switch back is the very last call, so the plug-in was never asked to compare.
  expect(asked.at(-1)).toEqual(['screen_set_active', { id: 'b' }]);
  // This one is thrown, since the mapping is checked before the page is asked for anything.
  const outside = { ...args, mapping: { Home: '../secret.png' } };
  expect(await errorOf(compareAppWizardScreens(context, outside, signal))).toContain(
    'mapping must be',
  );
});
