/*
 * Runs the commands of the host and the tools of the assistant, one after the other, on a project
 * full of files that belong to somebody else, and checks after each that these are still there.
 * beforeAll builds the workers and packs the boards and examples that the host needs. aWorkplace
 * then sets up a host with a generated project and plays the page, answering dialogs and tool
 * commands. The files are put back after each loss, so every command starts with the same ones.
 */
import { readFileSync, statSync } from 'node:fs';
import { basename, join } from 'node:path';
import { build } from 'vite';
import { afterAll, beforeAll, expect, onTestFinished, test } from 'vitest';
import { packBoards } from '../../scripts/pack-boards.ts';
import { packExamples } from '../../scripts/pack-examples.ts';
import { isRecord } from '../base/is-record.ts';
import type { DialogQuestion } from '../bridge/dialog-questions.ts';
import type { LogEntry } from '../bridge/log-operations.ts';
import type { ToolCommand } from '../bridge/mcp-operations.ts';
import { lvglVersions } from '../model/lvgl/versions.ts';
import type { DllWorkerManager } from '../native/canvas/dll-worker-manager.ts';
import { orFailure } from '../platform/files/or-failure.ts';
import { removeWhenFree } from '../platform/files/remove-when-free.ts';
import { createFolders } from '../platform/folders/folders.ts';
import { AppLogService } from '../platform/log/app-log-service.ts';
import { childProcesses } from '../platform/processes/child-processes.ts';
import type { Processes } from '../platform/processes/processes.ts';
import { HostBridge } from '../platform/server/host-bridge.ts';
import { LaunchFiles } from '../platform/window/launch-files.ts';
import { PageStorage } from '../platform/window/page-storage.ts';
import { packagedFile } from '../resources/fonts/font-files.ts';
import { connectClient } from '../testing/an-assistant-host.ts';
import { fakeProcesses } from '../testing/fake-processes.ts';
import { fakeWindow } from '../testing/fake-shell.ts';
import { fakeSystem } from '../testing/fake-system.ts';
import { freePort } from '../testing/free-port.ts';
import { namesBelow } from '../testing/names-below.ts';
import { aProject, aScreen, aWidget } from '../testing/records.ts';
import { canRunSimulator } from '../testing/run-simulator.ts';
import { sampleImages } from '../testing/sample-images.ts';
import { aTempFolder } from '../testing/temp-folder.ts';
import { writeFiles } from '../testing/write-files.ts';
import { commandCalls, newProject, toolCalls, type Workplace } from './command-calls.ts';
import { hostServices } from './host-handlers.ts';

/** What a firmware team keeps in the folder of its project. */
const teamFiles = [
  'CMakeLists.txt',
  'README.md',
  'main.c',
  'drivers/img_flag.c',
  'drivers/img_flag.bin',
  'build/CMakeCache.txt',
  'build/release/firmware-signed.bin',
  'build/simulator/CMakeFiles/adc.o',
  'third_party/FreeRTOS/tasks.c',
  '.vscode/settings.json',
  '.gitignore',
  'docs/规格.md',
  'import/compare/shot.png',
  '.kz54/notes.txt',
  '.kz54/backup/mine/keep.c',
  'custom/app/pump.c',
  'custom/数据.c',
  'assets/sounds/beep.wav',
  'assets/images/logo.psd',
  'assets/images/icons/master.psd',
  'assets/images/turning/frame_01.png',
  'assets/videos/cut/notes.txt',
  'assets/fonts/LICENSE.txt',
  'assets/fonts/drafts/notes.txt',
  'generated/README.md',
  'generated/my_helper.c',
  'generated/lv_conf.h',
  'generated/image/my_icon.c',
  'generated/font/my_font.c',
  'generated/font_export/mine.c',
  'generated/storage_export/mine.txt',
  'generated/screens/legacy/legacy.c',
  'simulator/main.c',
  'simulator/my_driver.c',
  'simulator/notes.md',
  'simulator/host/my_mock.c',
  'simulator/host/image/my_mock.c',
  'simulator/host/font/my_font.c',
  'simulator/third_party/readme.txt',
];

/** The program's own files, of which it has edited each. */
const editedFiles = /^(custom|generated|simulator)\/.+\.(c|h|txt)$/;

/**
 * Where the program writes its code, it may put its own in place of the team's, or move that away.
 * It keeps a copy and says so in the log.
 */
const mayMakeWay = [
  /^generated\/.+\.[ch]$/,
  /^simulator\/lv_conf_custom\.h$/,
  /^simulator\/host\/ui_host_\w+\.[ch]$/,
];

// The generated code depends on the version of LVGL, so the whole round is made for each.
for (const { id, major } of lvglVersions) {
  const name = `LVGL ${major}: no command takes away what a firmware team has in its project`;
  test.skipIf(!canRunSimulator)(name, { timeout: 300_000 }, async () => {
    // The log is kept for the checks here, and the calls get the rest.
    const { log, ...workplace } = await aWorkplace(id);
    const { projectDir } = workplace;
    // Files that the program has just written get a line added, as if the team had edited them.
    // The team's own files come second, so where both name a path, the text of the team counts.
    const own: Readonly<Record<string, string>> = {
      ...Object.fromEntries(
        namesBelow(projectDir)
          .filter((path) => editedFiles.test(path))
          .map((path) => [path, `${readFileSync(join(projectDir, path), 'utf8')}\n// edited\n`]),
      ),
      ...Object.fromEntries(teamFiles.map((path) => [path, `ours: ${path}`])),
    };
    writeFiles(projectDir, own);
    const failed: string[] = [];
    const lost: string[] = [];
    for (const [command, call] of Object.entries({ ...commandCalls, ...toolCalls })) {
      // An entry that is a string has nothing to call.
      if (typeof call === 'string') continue;
      // Only what this command logs may excuse a file that it has moved.
      log.length = 0;
      // A command that throws is meant to be listed like one that answers with a failure, and the
      // round goes on.
      const answer = await orFailure(async () => call(workplace));
      if (isRecord(answer) && answer.success === false) {
        failed.push(`${command}: ${JSON.stringify(answer)}`);
      }
      for (const [path, text] of Object.entries(own)) {
        // The text has to be exactly the same. A file that exists but was changed counts as gone.
        const has = (place: string) => textOf(join(projectDir, place)) === text;
        if (has(path)) continue;
        // Two things are needed: the path is one where the program may make way for its code, and
        // a message of this command names a folder with the unchanged copy. For
        // generated/my_helper.c the copy is looked for below that folder under the same relative
        // path.
        const isKept =
          mayMakeWay.some((files) => files.test(path)) &&
          // The log names the folder of the copy.
          log.some(({ messageParams }) => has(`${messageParams?.dir}/${path}`));
        if (!isKept) lost.push(`${command}: ${path}`);
        // Put back even if a copy was kept, so the next command finds the file and isn't blamed
        // for this one.
        writeFiles(projectDir, { [path]: text });
      }
    }
    // Both lists are compared at once, so a failing run shows the failed commands together with
    // the lost files.
    expect({ failed, lost }).toEqual({ failed: [], lost: [] });
  });
}

/** Of thousands that are looked at one after the other, which takes long in promises. */
function textOf(file: string): string | undefined {
  // Neither a missing path nor a folder in place of the file throws: both give undefined, which
  // equals no text.
  const isFile = statSync(file, { throwIfNoEntry: false })?.isFile();
  return isFile ? readFileSync(file, 'utf8') : undefined;
}

/**
 * The build leaves packages as imports. Below node_modules, Node finds them by going up from the
 * built files.
 */
const application = join(import.meta.dirname, '../../node_modules/.own-files-test');
const shipped = join(application, 'shipped');

// The host is given this folder as its application and starts workers from files, so they have to
// be built before the first test.
beforeAll(async () => {
  const input = ['image-worker', 'ui-sync', 'vostrel'].map((name) => `src/app/${name}.ts`);
  await build({
    configFile: false,
    logLevel: 'error',
    build: { ssr: true, outDir: join(application, 'dist/host'), rolldownOptions: { input } },
  });
  await packBoards(join(shipped, 'deviceTemplates'));
  await packExamples(join(shipped, 'examples'));
});
afterAll(() => removeWhenFree(application));

/** What the assistant's tools ask the page for. */
const pageState = { dirtyFiles: [], images: { items: ['flag.png'] } };

/** A project whose code has been generated, and a host that compiles nothing. */
async function aWorkplace(lvglVersion: string): Promise<Workplace & { readonly log: LogEntry[] }> {
  const [userData, elsewhere] = [aTempFolder(), aTempFolder()];
  const log: LogEntry[] = [];
  // The path that dialogs for files answer with. A command sets it through choose before it asks.
  let chosen = '';
  const about = () => ({ version: '1.2.3' });
  const appLog = new AppLogService(userData, about);
  const bridge = new HostBridge(appLog);
  const installed = createFolders(process.env, process.cwd());
  const { handlers: host, mcp } = hostServices({
    about,
    addresses: {},
    folders: { ...installed, application, shipped, userData },
    appLog,
    processes: withoutCompilers,
    system: fakeSystem(),
    bridge,
    window: fakeWindow(),
    logWindow: { send: (_event, entry) => void log.push(entry) },
    launchFiles: new LaunchFiles(bridge, undefined),
    pageStorage: new PageStorage(userData),
    language: { current: 'en-US' },
    canvasWorker: {} as DllWorkerManager,
    isMcpAsked: false,
  });
  onTestFinished(() => mcp.shutDown());
  // Takes the place of the page. It is connected before the first command, as a command that asks
  // something would otherwise get no answer.
  bridge.connect({
    send(message) {
      if (message.kind !== 'event') return;
      if (message.name === 'onDialogAsked') {
        const { id, kind } = message.payload[0] as DialogQuestion;
        // Questions are answered with the first choice, other dialogs with the chosen path.
        host.answerDialog(id, kind === 'ask' ? 0 : [chosen]);
      } else if (message.name === 'onMcpCommand') {
        const { id } = message.payload[0] as ToolCommand;
        // Tool commands get the same state of the page back whatever they ask for, under the id by
        // which the host knows the call.
        host.mcpSendCommandResult({ id, ok: true, data: pageState });
      }
    },
  });

  const project = aDesign(lvglVersion);
  const created = await host.scaffoldProject(newProject(project, elsewhere, 'pump'));
  if (!created.success) throw new Error(created.error);
  const { projectDir, filePath } = created;
  // One font under three names, so that several commands can each bring in a file of their own.
  const files = ['new.ttf', 'system.ttf', 'tool.ttf'].map((name) => [name, font]);
  writeFiles(elsewhere, { ...sampleImages, 'clip.mp4': '', ...Object.fromEntries(files) });
  // The design names both files, so they have to be there before the code is generated.
  writeFiles(projectDir, {
    'assets/images/flag.png': sampleImages['flag.png'],
    'assets/fonts/small.ttf': font,
  });
  await host.codegenGenerate({ project, projectDir });

  host.mcpReportState({ projectOpen: true, lvglVersion, projectDir });
  // A free port lets this run beside other tests, and the permission to edit lets the tools change
  // the project.
  const settings = { enabled: true, port: await freePort(), permission: 'edit' } as const;
  const answer = await host.mcpSetConfig(settings);
  if (!answer.success) throw new Error(answer.error);
  // The client takes its connection from the status, so the server has to be running by then.
  const assistant = await connectClient(answer.status);
  const choose = (path: string) => void (chosen = path);
  return { host, assistant, project, projectDir, filePath, elsewhere, choose, log };
}

const font = readFileSync(
  packagedFile('@expo-google-fonts/montserrat/500Medium/Montserrat_500Medium.ttf'),
);

/**
 * The image and the label with its typography make the generator write files for images and fonts
 * too, beside those of the team in the same folders.
 */
function aDesign(lvglVersion: string) {
  const variants = [{ language: '', fontFile: 'small.ttf', size: 20 }];
  const property = { part: 'main', state: 'default', property: 'text_font' } as const;
  return aProject({
    lvglVersion,
    typographies: [{ id: 'Default', variants }],
    assets: { images: ['flag.png'], fonts: ['small.ttf'], videos: [] },
    screens: [
      aScreen({
        widgets: [
          aWidget('lv_img', { properties: { src: 'flag.png' } }),
          aWidget('lv_label', {
            properties: { text: 'Pump' },
            styleChanges: [{ ...property, value: 'typo:Default' }],
          }),
        ],
      }),
    ],
  });
}

/** Fonts are converted all the same. */
const withoutCompilers: Processes = {
  ...fakeProcesses(),
  // Decides by the name of the program: what begins with 'node', such as node or node.exe, really
  // runs, and everything else is faked.
  run: (command, options) =>
    (basename(command.file).startsWith('node') ? childProcesses : fakeProcesses()).run(
      command,
      options,
    ),
};
