import { existsSync, readdirSync, readFileSync, rmSync, symlinkSync, utimesSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { expect, test } from 'vitest';
import type { LogEntry } from '../../bridge/log-operations.ts';
import type { ExportProgress, ExportRequest } from '../../bridge/project-export-operations.ts';
import { readArchive } from '../../platform/files/read-archive.ts';
import { type DialogScript, fakeDialogs } from '../../testing/fake-dialogs.ts';
import { fakeProcesses } from '../../testing/fake-processes.ts';
import { hasLinks } from '../../testing/links.ts';
import { namesBelow } from '../../testing/names-below.ts';
import { aProject } from '../../testing/records.ts';
import { aTempFolder } from '../../testing/temp-folder.ts';
import { writeFiles } from '../../testing/write-files.ts';
import { exportHandlers } from './export-handlers.ts';
import type { StageFirmwareProject } from './export-project.ts';

const named = (name: string) =>
  JSON.stringify(aProject({ projectInfo: { ...aProject().projectInfo, name } }));

interface Machine {
  readonly script?: DialogScript;
  readonly stageFirmwareProject?: StageFirmwareProject;
  readonly editor?: string;
  readonly onProgress?: (progress: ExportProgress) => void;
}

/** A project in a folder of its own, with what builds, the editor and an AI client left in it. */
function aSavedProject({ script, stageFirmwareProject, editor, onProgress }: Machine = {}) {
  const folder = aTempFolder();
  const projectDir = join(folder, 'work');
  writeFiles(projectDir, {
    'demo.kzlvgl': named('Demo'),
    'assets/images/logo.png': 'logo',
    'custom/gui_app.c': 'own code',
    'simulator/main.c': 'main',
    'simulator/build/simulator.exe': 'exe',
    'simulator/build/main.o': 'object',
    'simulator/.kz54/state': '',
    'build/out.bin': '',
    '.kz54/backup/old.c': '',
    '.mcp.json': 'token',
    '.cursor/mcp.json': 'token',
    '.git/config': 'url = https://me:password@example.com/demo.git',
    'custom/lib/.git': 'gitdir: ../../.git/modules/lib',
  });
  const logged: LogEntry[] = [];
  const progress: string[] = [];
  const processes = fakeProcesses();
  const dialogs = fakeDialogs(script);
  const handlers = exportHandlers({
    dialogs,
    uiLanguage: () => 'en-US',
    processes,
    window: { send: (_event, entry) => logged.push(entry) },
    bridge: {
      emit(_name, ...payload) {
        const [{ stage, percent }] = payload as unknown as [ExportProgress];
        progress.push(`${stage} ${percent}`);
        onProgress?.({ stage, percent });
      },
    },
    editorProbe: { platform: 'linux', env: { PATH: '/bin' }, isFile: (path) => path === editor },
    stageFirmwareProject:
      stageFirmwareProject ?? (async () => ({ success: false, error: 'no boards' })),
  });
  const keysLogged = () => logged.map(({ level, messageKey }) => `${level} ${messageKey}`);
  const exportAs = (target: ExportRequest['target'], request: Partial<ExportRequest> = {}) =>
    handlers.exportProject({
      projectFilePath: join(projectDir, 'demo.kzlvgl'),
      dialogTitle: 'Export Project',
      mode: 'gui',
      target,
      ...request,
    });
  return { folder, projectDir, handlers, exportAs, dialogs, processes, progress, keysLogged };
}

async function namesIn(archive: string): Promise<readonly string[]> {
  const names: string[] = [];
  for await (const { name } of readArchive(readFileSync(archive))) names.push(name);
  return names.sort();
}

const projectFiles = [
  '.cursor',
  'assets',
  'assets/images',
  'assets/images/logo.png',
  'custom',
  'custom/gui_app.c',
  'custom/lib',
  'demo.kzlvgl',
  'simulator',
  'simulator/main.c',
];

test('an archive and a folder hold the sources, without builds and without tokens', async () => {
  const target = aTempFolder();
  const { exportAs, dialogs, folder, progress, keysLogged } = aSavedProject({
    script: { saveFile: [join(target, 'out')], pickFolder: [target, target] },
  });

  const filePath = join(target, 'out.zip');
  expect(await exportAs('zip')).toEqual({ success: true, filePath });
  const packed = (await namesIn(filePath)).map((name) => name.replace(/\/$/, ''));
  expect(packed).toEqual(['work', ...projectFiles.map((name) => `work/${name}`)]);
  expect([progress[0], progress.at(-1)]).toEqual(['compress 0', 'compress 100']);
  expect(dialogs.asked[0]?.options).toMatchObject({ defaultPath: join(folder, 'Demo.zip') });

  const folders = [join(target, 'Demo'), join(target, 'Demo_1')];
  const editorLaunched = false;
  expect(await exportAs('vscode')).toEqual({ success: true, filePath: folders[0], editorLaunched });
  await exportAs('vscode', { includeSimulatorExe: true });
  expect(namesBelow(join(target, 'Demo'))).toEqual(projectFiles);
  expect(namesBelow(join(target, 'Demo_1'))).toEqual(
    [...projectFiles, 'simulator/build', 'simulator/build/simulator.exe'].sort(),
  );
  expect(keysLogged().slice(0, 3)).toEqual([
    'info logs.project.exportSuccess',
    'info logs.project.exportFolderSuccess',
    'warn logs.project.codeEditorNotFound',
  ]);
});

test.skipIf(!hasLinks)('links take nothing along from outside, nor what stays behind', async () => {
  const target = aTempFolder();
  const { exportAs, folder, projectDir, keysLogged } = aSavedProject({
    script: { saveFile: [join(target, 'out.zip')] },
  });
  writeFiles(folder, { 'private/key.pem': 'secret' });
  for (const [path, to] of [
    ['assets/key.pem', '../../private/key.pem'],
    ['assets/private', '../../private'],
    ['assets/token.txt', '../.mcp.json'],
    ['assets/same.png', 'images/logo.png'],
  ] as const) {
    symlinkSync(to, join(projectDir, path));
  }

  await exportAs('zip');

  const names = await namesIn(join(target, 'out.zip'));
  expect(names.filter((name) => /^work\/assets\/[^/]+$/.test(name))).toEqual([
    'work/assets/same.png',
  ]);
  expect(keysLogged()).toContain('warn logs.project.linksNotCopied');
});

test('the last good archive stays when the next one breaks off', async () => {
  const target = aTempFolder();
  writeFiles(target, { 'out.zip': 'the last good one' });
  const { exportAs, projectDir, keysLogged } = aSavedProject({
    script: { saveFile: [join(target, 'out.zip')] },
    onProgress({ percent }) {
      if (percent > 0) rmSync(join(projectDir, 'simulator/main.c'), { force: true });
    },
  });

  expect(await exportAs('zip')).toMatchObject({ error: expect.stringContaining('main.c') });

  expect(readdirSync(target)).toEqual(['out.zip']);
  expect(readFileSync(join(target, 'out.zip'), 'utf8')).toBe('the last good one');
  expect(keysLogged()).toEqual(['error logs.project.exportFailed']);
});

test('a folder appears under its name when it is complete, and takes away what a crash left', async () => {
  const target = aTempFolder();
  const leftover = join(target, '.Demo.0b0f4e5e-6a52-4d1c-9c3e-0f6f5a3f1d11.tmp');
  writeFiles(leftover, { 'demo.kzlvgl': 'half' });
  utimesSync(leftover, 0, 0);
  const seen: boolean[] = [];
  const { exportAs } = aSavedProject({
    script: { pickFolder: [target] },
    editor: '/bin/codium',
    onProgress: () => seen.push(existsSync(join(target, 'Demo'))),
  });

  expect(await exportAs('vscode')).toMatchObject({ success: true });

  expect(seen).toEqual([false, true]);
  expect(readdirSync(target)).toEqual(['Demo']);
});

test('nothing is exported into the project itself, whichever way leads there', async () => {
  const { exportAs, folder, projectDir, dialogs } = aSavedProject();
  const script = { saveFile: [join(projectDir, 'demo.zip')], pickFolder: [projectDir] };
  Object.assign(dialogs, fakeDialogs(script));
  const before = namesBelow(folder);

  const error = (what: string) => `Export ${what} must be outside the project directory`;
  expect(await exportAs('zip')).toEqual({ success: false, error: error('file') });
  expect(await exportAs('vscode')).toEqual({ success: false, error: error('folder') });
  expect(namesBelow(folder)).toEqual(before);
});

test.each([
  ['missing.kzlvgl', '', 'Project file not found'],
  ['notes.txt', named('Demo'), 'Invalid project file'],
  ['other.kzlvgl', named(''), 'Invalid project data'],
  ['other.kzlvgl', named('Demo'), 'canceled'],
])('an export of %s ends before anything is written', async (name, text, error) => {
  const { exportAs, projectDir, keysLogged } = aSavedProject();
  if (text) writeFiles(projectDir, { [name]: text });
  const projectFilePath = join(projectDir, name);

  expect(await exportAs('zip', { projectFilePath })).toEqual({ success: false, error });
  expect(keysLogged()).toHaveLength(error === 'canceled' ? 0 : 1);
});

test('firmware is staged, copied whole with the editor’s settings, opened and cleaned up', async () => {
  const target = aTempFolder();
  const staging = aTempFolder();
  const { exportAs, projectDir, progress, processes, keysLogged } = aSavedProject({
    script: { pickFolder: [target, target], saveFile: [join(target, 'out.zip')] },
    editor: '/bin/codium',
    async stageFirmwareProject({ onStage, ...request }) {
      expect(request).toEqual({
        boardId: 'b1',
        lvglVersion: 'v8.3.11',
        projectDir,
        leftOut: [],
      });
      for (const stage of ['verify', 'extract', 'sync', 'lvgl', 'convert'] as const) {
        onStage?.(stage);
      }
      writeFiles(staging, { 'sdk/build/board.ld': 'whole' });
      const cleanup = async () => rmSync(join(staging, 'sdk'), { recursive: true });
      return { success: true, sdkRoot: join(staging, 'sdk'), cleanup };
    },
  });

  expect(await exportAs('vscode', { mode: 'firmware' })).toEqual({
    success: false,
    error: 'Board template is required',
  });
  const filePath = join(target, 'Demo');
  expect(await exportAs('vscode', { mode: 'firmware', boardId: 'b1' })).toEqual({
    success: true,
    filePath,
    editorName: 'VSCodium',
    editorLaunched: true,
  });
  expect(namesBelow(filePath)).toEqual([
    '.vscode',
    '.vscode/settings.json',
    'build',
    'build/board.ld',
  ]);
  expect(readFileSync(join(filePath, '.vscode/settings.json'), 'utf8')).toBe(
    '{\n  "cmake.sourceDirectory": "${workspaceFolder}/Template/Cmake_project"\n}\n',
  );
  expect(progress.join(', ')).toBe(
    'verify 0, extract 5, sync 20, lvgl 30, convert 45, copy 60, copy 100',
  );
  expect(processes.started).toMatchObject([{ file: '/bin/codium', args: [filePath] }]);
  expect(keysLogged().at(-1)).toBe('info logs.project.codeEditorOpened');
  expect(existsSync(join(staging, 'sdk'))).toBe(false);

  await exportAs('zip', { mode: 'firmware', boardId: 'b1' });
  expect(await namesIn(join(target, 'out.zip'))).toEqual([
    'Demo/',
    'Demo/build/',
    'Demo/build/board.ld',
  ]);
});

test.skipIf(!hasLinks)('files from outside get into a firmware when the user agrees', async () => {
  const target = aTempFolder();
  const leftOut: unknown[] = [];
  const { exportAs, folder, projectDir, dialogs, keysLogged } = aSavedProject({
    script: { saveFile: Array(3).fill(join(target, 'out.zip')), ask: [0, 1] },
    async stageFirmwareProject(request) {
      leftOut.push(request.leftOut);
      return { success: true, sdkRoot: aTempFolder(), cleanup: async () => {} };
    },
  });
  writeFiles(folder, { 'private/key.pem': 'secret' });
  symlinkSync('../../private/key.pem', join(projectDir, 'custom/notes.txt'));
  symlinkSync('../../private', join(projectDir, 'custom/private'));
  symlinkSync('../../private', join(projectDir, 'assets/private'));

  const answers = [];
  for (let i = 0; i < 3; i++)
    answers.push(await exportAs('zip', { mode: 'firmware', boardId: 'b' }));

  expect(answers).toMatchObject([{ success: true }, { success: true }, { error: 'canceled' }]);
  // Linked folders are never copied.
  expect(leftOut).toEqual([['custom/private'], ['custom/notes.txt', 'custom/private']]);
  const question = dialogs.asked.find(({ kind }) => kind === 'ask')?.options;
  expect(question).toMatchObject({
    detail: expect.stringContaining(`custom/notes.txt → ${join(folder, 'private/key.pem')}`),
  });
  expect(keysLogged()).toContain('warn logs.project.linksNotCopied');
});

const aLinkedDesign = JSON.stringify({
  ...aProject(),
  typographies: [{ id: 'Title', variants: [{ language: '', fontFile: 'sans.ttf', size: 16 }] }],
});

test.skipIf(!hasLinks)('code made from pictures and fonts outside stays out if asked', async () => {
  const target = aTempFolder();
  const leftOut: unknown[] = [];
  const { exportAs, folder, projectDir, dialogs } = aSavedProject({
    script: { saveFile: Array(4).fill(join(target, 'out.zip')), ask: [0, 1, 1] },
    async stageFirmwareProject(request) {
      leftOut.push(request.leftOut);
      return { success: true, sdkRoot: aTempFolder(), cleanup: async () => {} };
    },
  });
  writeFiles(folder, { 'shared/passport.png': 'picture', 'shared/sans.ttf': 'font' });
  rmSync(join(projectDir, 'assets'), { recursive: true });
  writeFiles(projectDir, {
    'demo.kzlvgl': aLinkedDesign,
    'assets/notes.txt': '',
    'generated/ui_init.c': 'code',
    'generated/image/img_passport.c': 'picture',
    'generated/font/font_sans_16.c': 'font',
  });
  for (const kind of ['images', 'fonts']) {
    symlinkSync('../../shared', join(projectDir, 'assets', kind));
  }
  const generated = async () =>
    (await namesIn(join(target, 'out.zip'))).filter((name) => /generated.*\.c$/.test(name));

  await exportAs('zip', { includeSimulatorExe: true });
  expect(await generated()).toHaveLength(3);
  expect(await exportAs('zip', { includeSimulatorExe: true })).toMatchObject({
    warnings: [
      {
        messageParams: {
          files: expect.stringContaining(
            'generated/image, simulator/build/simulator.exe, generated/font',
          ),
        },
      },
    ],
  });
  expect(await generated()).toEqual(['work/generated/ui_init.c']);
  await exportAs('zip', { mode: 'firmware', boardId: 'b' });
  expect(leftOut).toEqual([['generated/image', 'generated/font']]);
  expect(await exportAs('zip')).toMatchObject({ error: 'canceled' });

  const question = dialogs.asked.find(({ kind }) => kind === 'ask')?.options;
  const links = ['images', 'fonts'].map((kind) => `  - assets/${kind} → ${join(folder, 'shared')}`);
  expect(question).toMatchObject({ detail: expect.stringContaining(links.join('\n')) });
});

test('the properties are offered under a name that every system takes', async () => {
  const target = join(aTempFolder(), 'facts');
  const { handlers, dialogs } = aSavedProject({ script: { saveFile: [target] } });
  const data = { schema: 'tarnwick.project-properties' } as never;
  const request = { projectName: 'A/B', dialogTitle: '', defaultFileName: 'A/B: facts', data };

  expect(await handlers.exportProjectProperties(request)).toEqual({
    success: true,
    filePath: target,
  });
  expect(readFileSync(target, 'utf8')).toBe('{\n  "schema": "tarnwick.project-properties"\n}');
  expect(dialogs.asked[0]?.options).toMatchObject({ defaultPath: 'A_B_ facts.json' });
  expect(readdirSync(dirname(target))).toEqual(['facts']);
});
