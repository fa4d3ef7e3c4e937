/*
 * Runs the staging of a firmware project and the board handlers against real files in temporary
 * folders, with only the external tools faked. The aBoard fixture builds a zip archive, a
 * manifest, the tools, an LVGL tree and a project, then hands out a stage function along with the
 * recorded stages and started processes. Tests vary the archive, the manifest entry, what the
 * import writes or how a tool ends, and then look at the answer, the staged files and what remains
 * in the temporary folder.
 */
import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { buffer } from 'node:stream/consumers';
import { beforeEach, expect, test, vi } from 'vitest';
import { ZipFile } from 'yazl';
import type { Command } from '../../platform/processes/processes.ts';
import { fakeProcesses, type ProcessScript } from '../../testing/fake-processes.ts';
import { aTempFolder } from '../../testing/temp-folder.ts';
import { writeFiles } from '../../testing/write-files.ts';
import { boardTemplateHandlers } from './board-template-handlers.ts';
import { stageFirmwareProject } from './stage-firmware-project.ts';

/** A temporary folder of its own shows what is left behind there. */
beforeEach(() => {
  // Node's tmpdir reads TMPDIR on POSIX systems and TEMP on Windows, so both have to point to the
  // same new folder.
  vi.stubEnv('TMPDIR', aTempFolder());
  vi.stubEnv('TEMP', process.env.TMPDIR);
  // Vitest runs a function returned from beforeEach after the test, which puts the environment
  // back.
  return () => vi.unstubAllEnvs();
});

/**
 * Matches the start of firmwareTempPrefix; if that prefix changes, this has to follow, or the
 * checks for an empty list would pass without proof.
 */
const stagingFolders = () => readdirSync(tmpdir()).filter((name) => name.startsWith('kz54-'));

/**
 * The archive holds files only, so this one entry is what makes the Brannock_project folder exist
 * once unpacked.
 */
const ideProject = 'Template/Brannock_project/.project';

/**
 * The letter outside ASCII takes two bytes in UTF-8 and shows that patching as latin1 gives the
 * same bytes back.
 */
const cmakeText = `# \u00fc
set(SOURCES main.c)
# ---- [vostrel:user] BEGIN sources ----
# ---- [vostrel:user] END sources ----
`;

/**
 * The same text with the block in front of the END line. The backslashes keep the CMake variables
 * from being filled in by the template literal.
 */
const patchedText = `# \u00fc
set(SOURCES main.c)
# ---- [vostrel:user] BEGIN sources ----
# GUI_APP sources sync
list(FILTER SOURCES EXCLUDE REGEX "/GUI_APP/(generated|custom)/")
file(GLOB_RECURSE GUI_APP_SOURCES CONFIGURE_DEPENDS
    "\${CMAKE_SOURCE_DIR}/../GUI_APP/generated/*.c"
    "\${CMAKE_SOURCE_DIR}/../GUI_APP/custom/*.c")
list(FILTER GUI_APP_SOURCES EXCLUDE REGEX "/generated/storage_export/")
list(APPEND SOURCES \${GUI_APP_SOURCES})
# ---- [vostrel:user] END sources ----
`;

interface BoardOptions {
  /** What the archive holds. */
  readonly names?: readonly string[];
  /**
   * Fields laid over the good manifest entry, to spoil one of them.
   */
  readonly entry?: object;
  /** What the import makes. */
  readonly cmake?: Readonly<Record<string, string>>;
  /**
   * Decides how a started tool ends; without it each run succeeds.
   */
  readonly script?: ProcessScript;
}

/**
 * Builds the whole surroundings of one staging. The checksum is written in upper case on purpose,
 * as manifests may do so and the comparison lowers it first.
 */
async function aBoard({ names = [ideProject], entry = {}, cmake, script }: BoardOptions = {}) {
  const root = aTempFolder();
  const zip = new ZipFile();
  // Each entry's content is its own name, as only the paths matter.
  for (const name of names) zip.addBuffer(Buffer.from(name), name);
  zip.end();
  const archive = await buffer(zip.outputStream);
  const board = {
    id: 'panel',
    lvglVersion: 'v8.3.11',
    deviceId: 'P1',
    deviceName: 'Panel',
    series: 'P',
    templateVersion: '1',
    zip: 'panel.zip',
    sha256: createHash('sha256').update(archive).digest('hex').toUpperCase(),
    sizeBytes: archive.length,
    screenshot: 'board.PNG',
    ...entry,
  };
  // The entry with a text for sizeBytes must be dropped by the reader, or 'panel' would be listed
  // twice. The two secret files do exist beside deviceTemplates, so a refusal to hand them out
  // comes from where they lie and not from their absence. The odd capitals of CMAKELISTS.txt test
  // that the copy filter ignores case.
  writeFiles(root, {
    'shipped/deviceTemplates/manifest.json': JSON.stringify([
      { ...board, id: 'other', lvglVersion: 'v9.6.0', screenshot: '../secret.png' },
      { ...board, sizeBytes: '1' },
      board,
    ]),
    'shipped/deviceTemplates/panel.zip': archive,
    'shipped/deviceTemplates/board.PNG': 'picture',
    'shipped/secret.png': 'secret',
    'shipped/secret.zip': archive,
    'shipped/tools/ui_sync.exe': '',
    'shipped/tools/vostrel/vostrel.exe': '',
    'external/lvgl/8.3.11/lvgl-8.3.11/lvgl.h': 'lvgl',
    'external/lvgl/8.3.11/lvgl-8.3.11/src/CMAKELISTS.txt': '',
    'project/simulator/lv_conf_custom.h': 'settings',
  });
  const processes = fakeProcesses((command: Command) => {
    // Fits the arguments 'project', 'import-eclipse', the source, '--output' and the target. For
    // ui_sync the second argument is the project folder, so nothing is written.
    const [, action, , , output = ''] = command.args ?? [];
    if (action === 'import-eclipse') {
      writeFiles(output, cmake ?? { 'CMakeLists.txt': cmakeText, '.project.json': projectJson() });
    }
    // Asked after the import has written its files, so a script can fail the tool but not prevent
    // them.
    return script?.(command) ?? {};
  });
  const folders = { shipped: join(root, 'shipped'), external: join(root, 'external') };
  const stages: string[] = [];
  return {
    root,
    folders,
    stages,
    processes,
    // The fields come last and so replace the defaults. The folder 'own' is never made, which
    // leaves no second tool to fall back on when a test removes a shipped one.
    stage: (fields: object = {}) =>
      stageFirmwareProject(
        { folders, processes, ownTool: (name) => join(root, 'own', name) },
        {
          boardId: 'panel',
          lvglVersion: 'v8.3.11',
          projectDir: join(root, 'project'),
          onStage: (stage) => stages.push(stage),
          ...fields,
        },
      ),
  };
}

/**
 * Starts with a source outside GUI_APP, which pruning must keep.
 */
const projectJson = (...sources: unknown[]) =>
  JSON.stringify({ name: 'panel', sourceFiles: ['../Core/main.c', ...sources] });

test('a project becomes the firmware of its board', async () => {
  // Here Template lies one folder down in the archive, the files use CRLF, and the source list
  // holds a GUI_APP file to prune and a number to keep.
  const { root, processes, stages, stage } = await aBoard({
    names: ['Board/Template/GUI_APP/CMakeLists.txt', `Board/${ideProject}`],
    cmake: {
      'CMakeLists.txt': cmakeText.replaceAll('\n', '\r\n'),
      '.project.json': `${projectJson('../GUI_APP/generated/ui.c', 7)}\r\n`,
    },
  });
  const answer = await stage();
  if (!answer.success) throw new Error(answer.error);
  const { sdkRoot, cleanup } = answer;
  const template = join(sdkRoot, 'Template');
  const cmakeProject = join(template, 'Cmake_project');
  const tools = join(root, 'shipped/tools');
  const vostrel = { file: join(tools, 'vostrel/vostrel.exe'), cwd: join(tools, 'vostrel') };
  // The last command, the sync, runs only because pruning took one source off the list.
  expect(processes.started).toEqual([
    { file: join(tools, 'ui_sync.exe'), args: [sdkRoot, join(root, 'project')], cwd: tools },
    {
      ...vostrel,
      args: [
        'project',
        'import-eclipse',
        join(template, 'Brannock_project'),
        '--output',
        cmakeProject,
      ],
    },
    { ...vostrel, args: ['project', 'sync', cmakeProject] },
  ]);
  expect(stages).toEqual(['verify', 'extract', 'sync', 'lvgl', 'convert']);

  const textOf = (path: string) => readFileSync(join(sdkRoot, path), 'utf8');
  expect(textOf('Template/Cmake_project/CMakeLists.txt')).toBe(
    patchedText.replaceAll('\n', '\r\n'),
  );
  const pruned = { name: 'panel', sourceFiles: ['../Core/main.c', 7] };
  expect(textOf('Template/Cmake_project/.project.json')).toBe(
    `${JSON.stringify(pruned, null, 2)}\n`.replaceAll('\n', '\r\n'),
  );
  expect(existsSync(join(template, 'GUI_APP/CMakeLists.txt'))).toBe(false);
  expect(textOf('Utilities/lvgl/lvgl/lvgl.h')).toBe('lvgl');
  // The src folder is copied, but its only file was a CMake list and stays behind.
  expect(readdirSync(join(sdkRoot, 'Utilities/lvgl/lvgl/src'))).toEqual([]);
  expect(textOf('Utilities/lvgl/lvgl_port/lv_conf.h')).toBe('settings');

  // After a success the folder belongs to the caller and stays until cleanup is run.
  expect(stagingFolders()).toHaveLength(1);
  await cleanup();
  expect(stagingFolders()).toEqual([]);
});

test('what the user leaves out is gone, whatever the tool has copied', async () => {
  const { stage } = await aBoard({
    // The first argument of ui_sync is the SDK root, so the fake can copy files into it as the
    // real tool would, including ones the user excluded.
    script({ file, args: [sdkRoot = ''] = [] }) {
      const files = { 'custom/a.c': '', 'custom/key.pem': '', 'custom/private/key.pem': '' };
      if (file.endsWith('ui_sync.exe')) writeFiles(join(sdkRoot, 'Template/GUI_APP'), files);
      return {};
    },
  });
  // One path is a file and the other a folder. Both are deleted after the tool has run, since the
  // tool knows nothing of the list.
  const answer = await stage({ leftOut: ['custom/key.pem', 'custom/private'] });
  if (!answer.success) throw new Error(answer.error);
  expect(readdirSync(join(answer.sdkRoot, 'Template/GUI_APP/custom'))).toEqual(['a.c']);
});

// The marker is already there and no GUI_APP source is listed, so neither file is rewritten and
// the sync isn't started: two runs instead of three.
test('a CMake project that finds the user interface by itself is left alone', async () => {
  const json = projectJson();
  const cmake = { 'CMakeLists.txt': patchedText, '.project.json': json };
  const { processes, stage } = await aBoard({ cmake });
  const answer = await stage();
  if (!answer.success) throw new Error(answer.error);
  const fileText = (name: string) =>
    readFileSync(join(answer.sdkRoot, 'Template/Cmake_project', name), 'utf8');
  expect([fileText('CMakeLists.txt'), fileText('.project.json')]).toEqual([patchedText, json]);
  expect(processes.started).toHaveLength(2);
});

/**
 * Of the four lines on stderr, with mixed line ends, the message keeps the last three, joined as
 * 'two three four'.
 */
const toolFailure = (name: string) => ({
  script: ({ file }: Command) =>
    file.includes(name) ? { exitCode: 1, stderr: 'one\ntwo\r\nthree\nfour\n' } : {},
});

const cmakeWith = (json: string, text = cmakeText) => ({
  cmake: { 'CMakeLists.txt': text, '.project.json': json },
});

// Errors found before the temporary folder is made have no label; later ones carry the step's name
// in brackets. In the 'a/b' row Template lies two folders down, while the search covers the root
// and one level below it. In the timeout row stderr is empty, so the process error is shown
// instead, and ui_sync is named because it runs first.
test.each<[error: string, board: BoardOptions, request?: object]>([
  ['Board template not found: none', {}, { boardId: 'none' }],
  ['Board template package missing: ../secret.zip', { entry: { zip: '../secret.zip' } }],
  ['LVGL source not found for v9.6.0', {}, { lvglVersion: 'v9.6.0' }],
  ['[verify board package] Board template package checksum mismatch', { entry: { sha256: '0' } }],
  [
    '[extract board package] Template folder not found in board package',
    { names: [`a/b/${ideProject}`] },
  ],
  ['[run ui_sync] ui_sync failed: two three four', toolFailure('ui_sync')],
  ['[run vostrel] vostrel failed: two three four', toolFailure('vostrel')],
  [
    '[run ui_sync] ui_sync failed: took longer than 120000 ms',
    { script: () => ({ error: 'took longer than 120000 ms' }) },
  ],
  [
    '[sync GUI_APP sources] vostrel sources user zone not found in CMakeLists.txt',
    cmakeWith(projectJson(), 'project(panel)'),
  ],
  ['[sync GUI_APP sources] Invalid .project.json', cmakeWith('[]')],
  ['[sync GUI_APP sources] .project.json has no sourceFiles list', cmakeWith('{}')],
])('%s', async (error, board, request) => {
  const { stage } = await aBoard(board);
  expect(await stage(request)).toEqual({ success: false, error });
  // Holds for both kinds of failure: the folder was either not made yet or removed before the
  // answer.
  expect(stagingFolders()).toEqual([]);
});

test('files that are missing are named', async () => {
  const errorOf = async (board: BoardOptions, missing?: string) => {
    const { root, stage } = await aBoard(board);
    // Without the force option this throws if the path isn't there, so a mistyped name can't go
    // unnoticed.
    if (missing) rmSync(join(root, missing));
    const answer = await stage();
    // Cuts the path after the first colon, which differs with each temporary folder. An unexpected
    // success gives true and fails the comparison.
    return answer.success || answer.error.replace(/: .*/, '');
  };
  expect([
    await errorOf({}, 'project/simulator/lv_conf_custom.h'),
    await errorOf({ names: ['Template/readme.txt'] }),
    await errorOf({ cmake: {} }),
    await errorOf({ cmake: { 'CMakeLists.txt': cmakeText } }),
    await errorOf({}, 'shipped/tools/ui_sync.exe'),
    await errorOf({}, 'shipped/tools/vostrel/vostrel.exe'),
  ]).toEqual([
    '[replace lv_conf.h] lv_conf_custom.h not found',
    '[run vostrel] Brannock_project not found',
    '[sync GUI_APP sources] CMakeLists.txt not found',
    '[sync GUI_APP sources] .project.json not found',
    'ui_sync.exe not found in the tools directory',
    'vostrel.exe not found in the tools directory',
  ]);
});

test('the page gets the boards for an LVGL version, and their pictures', async () => {
  const { folders } = await aBoard();
  const { deviceTemplateList, deviceTemplateGetScreenshot } = boardTemplateHandlers(folders);
  // Called without a filter, the handler falls back to an empty one and lists both boards.
  const ids = async (filter?: { lvglVersion: string }) =>
    (await deviceTemplateList(filter)).templates.map(({ id }) => id);
  expect([await ids(), await ids({ lvglVersion: 'v8.3.11' })]).toEqual([
    ['other', 'panel'],
    ['panel'],
  ]);
  // The base64 text is 'picture', the fixture's file content, and the extension PNG counts despite
  // its capitals.
  expect(await deviceTemplateGetScreenshot({ id: 'panel' })).toEqual({
    success: true,
    dataUrl: 'data:image/png;base64,cGljdHVyZQ==',
  });
  // Its path leads to a file that exists, but outside deviceTemplates, so it is reported as
  // missing.
  expect(await deviceTemplateGetScreenshot({ id: 'other' })).toEqual({
    success: false,
    error: 'screenshot file missing',
  });
  // One folder up there is no deviceTemplates, and an absent manifest means no boards, not an
  // error.
  const nothing = { shipped: dirname(folders.shipped) };
  expect(await boardTemplateHandlers(nothing).deviceTemplateList()).toEqual({
    success: true,
    templates: [],
  });
});

test('what is wrong with the details of a board is left out', async () => {
  const shipped = aTempFolder();
  const names = ['id', 'lvglVersion', 'deviceId', 'deviceName', 'series', 'templateVersion'];
  const texts = Object.fromEntries([...names, 'zip', 'sha256'].map((name) => [name, name]));
  const board = { ...texts, sizeBytes: 1 };
  // Optional details are judged one by one: the number 512 becomes the text '512', while an object
  // for a text and 'much' for a number are dropped.
  const details = { resolution: '480x272', busInterface: {}, sram: 512, lvMemSizeKb: 'much' };
  const manifest = JSON.stringify([
    { ...board, ...details },
    { ...board, deviceName: {} },
  ]);
  writeFiles(shipped, { 'deviceTemplates/manifest.json': manifest });
  // The second entry is gone entirely, because deviceName is required and an object can't stand in
  // for it.
  expect((await boardTemplateHandlers({ shipped }).deviceTemplateList()).templates).toEqual([
    { ...board, resolution: '480x272', sram: '512' },
  ]);
});
