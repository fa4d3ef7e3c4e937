/*
 * Drives ProjectService against real temporary folders, with faked dialogs and a small scaffold in
 * place of real build files. `aService` supplies the service, its root folder and a ready request;
 * a test then lays out files, calls the service, and checks the answer as well as what lies on
 * disk afterwards. The service carries state from call to call, so the order of steps matters.
 * `save` and `checkFile` compare a file with what an earlier scaffold or save noted, and `saveAs`
 * brings resources from the folder of the path last given to `setOpenProject`.
 */
import { execFileSync } from 'node:child_process';
import {
  existsSync,
  lstatSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  readlinkSync,
  renameSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs';
import { join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { expect, onTestFinished, test, vi } from 'vitest';
import { canceled } from '../bridge/host-result.ts';
import type { ScaffoldRequest } from '../bridge/project-operations.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import type { Dialogs } from '../platform/dialogs/dialogs.ts';
import { fakeDialogs } from '../testing/fake-dialogs.ts';
import { hasLinks, linkOrCopy } from '../testing/links.ts';
import { namesBelow } from '../testing/names-below.ts';
import { aProject } from '../testing/records.ts';
import { aTempFolder } from '../testing/temp-folder.ts';
import { writeFiles } from '../testing/write-files.ts';
import { readAutosave, writeAutosave } from './autosave.ts';
import { inspectBuildFiles } from './build-files.ts';
import type { BuildScaffold } from './project-scaffold.ts';
import { ProjectService } from './project-service.ts';
import type { SavePlaceTrouble } from './save-place.ts';

/**
 * The project name goes into the CMake texts so that a test can read from the disk which name
 * arrived here. The text 'new' tells scaffolded code from code copied out of a template. Restoring
 * build files draws on `files` alone, never on `customFiles`.
 */
const buildScaffold: BuildScaffold = async ({ projectName }) => ({
  dirs: ['simulator/build'],
  files: [
    { relativePath: 'CMakeLists.txt', content: `project(${projectName})` },
    { relativePath: 'simulator/CMakeLists.txt', content: `project(${projectName}_simulator)` },
  ],
  customFiles: [
    { relativePath: 'custom/gui_app.h', content: 'new' },
    { relativePath: 'custom/gui_app.c', content: 'new' },
  ],
});

/**
 * For a `saveAs` that must not ask anything: were it called, the rejection would keep the answer
 * from being a success.
 */
const never = () => Promise.reject(new Error('nothing to decide'));

/**
 * A fresh folder per call keeps the recent list and the recovery notes of one test out of another.
 * Tests whose dialog answers need paths before the service exists make a second folder of their
 * own.
 */
function aService(dialogs: Dialogs = fakeDialogs(), build = buildScaffold) {
  const folder = aTempFolder();
  const folders = { shipped: join(folder, 'shipped'), userData: join(folder, 'data') };
  const projects = new ProjectService({
    folders,
    dialogs,
    buildScaffold: build,
    uiLanguage: () => 'en-US',
  });
  // `work` does not exist yet, so scaffolding has to create it along with `work/demo`.
  const request: ScaffoldRequest = {
    projectPath: join(folder, 'work'),
    projectName: 'demo',
    projectData: aProject(),
    lvglVersion: 'v8.3.11',
    colorDepth: 16,
    displayWidth: 480,
    displayHeight: 320,
    useMultiLanguage: false,
  };
  return { folder, projects, request };
}

test('a new project is complete and heads the list of recent ones', async () => {
  const { folder, projects, request } = aService();
  const projectDir = join(folder, 'work', 'demo');
  const filePath = join(projectDir, 'demo.kzlvgl');

  // `toEqual` passes over undefined keys but not over others, so a request without a template must
  // not report any resource gaps.
  expect(await projects.scaffold(request)).toEqual({ success: true, projectDir, filePath });

  expect(namesBelow(projectDir)).toEqual([
    '.gitignore',
    '.kz54',
    '.kz54/codegen-manifest.json',
    'CMakeLists.txt',
    'assets',
    'assets/fonts',
    'assets/images',
    'assets/videos',
    'custom',
    'custom/gui_app.c',
    'custom/gui_app.h',
    'demo.kzlvgl',
    'simulator',
    'simulator/CMakeLists.txt',
    'simulator/build',
  ]);
  // Nothing is missing although there is no `simulator/main.c`: the scaffolded CMake text adds no
  // executable that would need it.
  expect(await projects.openFromPath(filePath)).toEqual({
    success: true,
    data: request.projectData,
    filePath,
    missingBuildFiles: [],
  });
  expect(await projects.recent.getRecent()).toMatchObject([{ name: 'demo', filePath }]);
});

test('a project that can’t be made leaves no folder in the way of the next try', async () => {
  // This path needs `.gitignore` to be a folder, while a new project has a file of that name. Both
  // can't exist, so writing has to fail partway.
  const inTheWay = { relativePath: '.gitignore/main.c', content: '' };
  const { folder, projects, request } = aService(undefined, async (options) => ({
    ...(await buildScaffold(options)),
    customFiles: [inTheWay],
  }));
  expect(await projects.scaffold(request)).toMatchObject({ success: false });
  // A leftover `demo` would make the next try end with "Directory already exists".
  expect(namesBelow(join(folder, 'work'))).toEqual([]);
});

// Opening a pipe for reading waits until somebody writes to it, so a plain read would hang here
// until the test times out. Windows has no `mkfifo`.
test.skipIf(process.platform === 'win32')('pipes hold up nobody who opens a project', async () => {
  const { folder, projects } = aService();
  const filePath = join(folder, 'demo.kzlvgl');
  // The header is there to create the `simulator` folder, in which `mkfifo` then puts the second
  // pipe.
  writeFiles(folder, { 'demo.kzlvgl': JSON.stringify(aProject()), 'simulator/main.h': '' });
  const pipes = ['pipe.kzlvgl', 'simulator/CMakeLists.txt'].map((name) => join(folder, name));
  execFileSync('mkfifo', pipes);
  // Here the pipe is a build file that is merely looked at; in the next call it is the project
  // file itself, which has to fail instead of waiting.
  expect(await projects.openFromPath(filePath)).toMatchObject({ success: true });
  expect(await projects.openFromPath(join(folder, 'pipe.kzlvgl'))).toMatchObject({
    success: false,
  });
});

test("a template's resources and code go into the new project and stay independent", async () => {
  const { folder, projects, request } = aService();
  const template = join(folder, 'template');
  mkdirSync(join(template, 'assets/images'), { recursive: true });
  mkdirSync(join(template, 'custom'));
  writeFileSync(join(template, 'template.kzlvgl'), '{}');
  writeFileSync(join(template, 'logo.png'), 'logo');
  // Counted from `assets/images`, the link leads to `template/logo.png`, which is still inside the
  // template. Links that lead out of it are handled differently, as the next test shows.
  linkOrCopy('../../logo.png', join(template, 'assets/images/logo.png'));
  writeFileSync(join(template, 'custom/gui_app.c'), 'mine');

  const templateProjectPath = join(template, 'template.kzlvgl');
  expect(await projects.scaffold({ ...request, templateProjectPath })).toMatchObject({
    resourceGaps: { taken: [], skipped: [] },
  });

  const projectDir = join(folder, 'work', 'demo');
  const read = (path: string) => readFileSync(join(projectDir, path), 'utf8');
  // Where both have a file, the template's wins; the scaffold fills in the header that the
  // template lacks.
  expect([read('custom/gui_app.c'), read('custom/gui_app.h')]).toEqual(['mine', 'new']);
  expect(read('assets/images/logo.png')).toBe('logo');
  // Reading follows a link, so the text above would match either way. `lstatSync` does not follow
  // it and thus proves that the picture is a file of its own.
  expect(lstatSync(join(projectDir, 'assets/images/logo.png')).isFile()).toBe(true);
});

test.skipIf(!hasLinks)('a copy has links where the project leads outside', async () => {
  const { folder, projects, request } = aService();
  writeFiles(folder, {
    'template/template.kzlvgl': '{}',
    'template/custom/a.c': '',
    'shared/logo.png': 'logo',
    'private/key.pem': 'secret',
  });
  symlinkSync('../../private/key.pem', join(folder, 'template/custom/key.pem'));
  symlinkSync('../shared', join(folder, 'template/assets'));

  const templateProjectPath = join(folder, 'template/template.kzlvgl');
  expect(await projects.scaffold({ ...request, templateProjectPath })).toMatchObject({
    resourceGaps: { taken: [], skipped: [] },
  });
  const linkOf = (path: string) => readlinkSync(join(folder, 'work/demo', path));
  // The targets have become absolute. Kept as `../../private/key.pem`, the first link would lead
  // from `work/demo/custom` to `work/private/key.pem`, where there is nothing.
  expect(['custom/key.pem', 'assets'].map(linkOf)).toEqual([
    join(folder, 'private/key.pem'),
    join(folder, 'shared'),
  ]);
  // A new project normally gets `assets/fonts`, `assets/images` and `assets/videos`. Made through
  // the link, these folders would turn up in the shared one.
  expect(namesBelow(join(folder, 'shared'))).toEqual(['logo.png']);
});

test('a new project takes no place that is taken, protected or outside its folder', async () => {
  const { folder, projects, request } = aService();
  const projectDir = join(folder, 'work', 'demo');
  const examples = join(folder, 'shipped', 'examples');
  // Gives `false` for a success and the error text otherwise.
  const errorOf = async (changes: Partial<ScaffoldRequest>) =>
    projects.scaffold({ ...request, ...changes }).then((answer) => !answer.success && answer.error);

  // Both calls start at once and either may win, hence no fixed order. Exactly one gets the
  // folder; the other must find it taken instead of writing into it too.
  expect(await Promise.all([errorOf({}), errorOf({})])).toEqual(
    expect.arrayContaining([false, `Directory already exists: ${projectDir}`]),
  );
  expect(await errorOf({ projectPath: examples })).toBe(
    `Refusing to write inside protected path: ${join(examples, 'demo')}`,
  );
  // `..` holds no separator and so passes the check of the name. It is refused when the path is
  // resolved, as `work/..` is the folder above.
  expect(await errorOf({ projectName: '..' })).toContain('leads out of its folder');
  expect(await errorOf({ projectName: 'a/b' })).toContain("can't hold a separator");
  // The refusals come before any writing, so not even `shipped` was created.
  expect(readdirSync(folder).sort()).toEqual(['data', 'work']);
});

// `JSON.parse` rejects a leading byte order mark, so it has to be removed first. The final dot in
// the pattern demands that some reason follows the prefix.
test.each([
  ['\uFEFF{"screens": []}', { success: true, data: { screens: [] } }],
  ['[]', { success: false, error: 'invalid-project: not-object' }],
  ['{}', { success: false, error: 'invalid-project: not-project' }],
  ['', { success: false, error: expect.stringMatching(/^invalid-json: ./) }],
])('opening a file that holds %j', async (text, answer) => {
  const { folder, projects } = aService();
  const filePath = join(folder, 'demo.kzlvgl');
  const missing = { success: false, error: `File not found: ${filePath}` };
  // The exact comparison also rules out `damagedFile`: a file that isn't there must not pass for a
  // damaged one.
  expect(await projects.openFromPath(filePath)).toEqual(missing);

  writeFileSync(filePath, text);
  expect(await projects.openFromPath(filePath)).toMatchObject(answer);
});

test('an unpacked example is no recent project and needs no build files', async () => {
  const { folder, projects } = aService();
  // The second one is Windows' name for it.
  for (const name of ['TMPDIR', 'TEMP']) vi.stubEnv(name, folder);
  // The stubs would otherwise outlast this test and move the temporary folder of later ones.
  onTestFinished(() => void vi.unstubAllEnvs());
  const openIn = (name: string) => {
    mkdirSync(join(folder, name, 'simulator'), { recursive: true });
    writeFileSync(join(folder, name, 'demo.kzlvgl'), '{"screens": []}');
    return projects.openFromPath(join(folder, name, 'demo.kzlvgl'));
  };

  // Both folders get the same contents, so the name `kz54-example-1` directly below the temporary
  // folder makes the difference.
  expect(await openIn('kz54-example-1')).toMatchObject({ missingBuildFiles: [] });
  expect(await projects.recent.getRecent()).toEqual([]);
  expect(await openIn('other')).toHaveProperty('missingBuildFiles.length', 4);
  expect(await projects.recent.getRecent()).toHaveLength(1);
});

test('only the missing build files are created', async () => {
  const { folder, projects } = aService();
  const filePath = join(folder, 'demo.kzlvgl');
  // The space shows that the name is made fit for CMake: `My demo` ends up as `project(My_demo)`.
  const project = aProject({ projectInfo: { ...aProject().projectInfo, name: 'My demo' } });
  writeFileSync(filePath, JSON.stringify(project));
  // Without a `simulator` folder nothing is reported, although `CMakeLists.txt` is absent here as
  // well.
  expect(await inspectBuildFiles(folder)).toBeUndefined();

  mkdirSync(join(folder, 'simulator'));
  writeFileSync(join(folder, 'simulator/CMakeLists.txt'), 'mine');
  const missing = ['CMakeLists.txt'];
  expect(await inspectBuildFiles(folder)).toEqual({ filePath, data: project, missing });

  expect(await projects.restoreMissingBuildFiles(filePath, project)).toEqual(missing);
  expect(readFileSync(join(folder, 'CMakeLists.txt'), 'utf8')).toBe('project(My_demo)');
  expect(readFileSync(join(folder, 'simulator/CMakeLists.txt'), 'utf8')).toBe('mine');
  expect(await inspectBuildFiles(folder)).toBeUndefined();
  // Or all code of a fresh clone would count as edited by hand.
  expect(existsSync(join(folder, '.kz54/codegen-manifest.json'))).toBe(false);

  // The program is missing only where it is built.
  writeFileSync(join(folder, 'simulator/CMakeLists.txt'), 'add_executable(simulator main.c)');
  const program = ['simulator/main.c', 'simulator/orv_ui.h'];
  expect(await inspectBuildFiles(folder)).toMatchObject({ missing: program });
});

test('save as stamps the project, lists it, and keeps what changed while the dialog was open', async () => {
  const filePath = join(aTempFolder(), 'demo.kzlvgl');
  const later = aProject({ screens: [] });
  const { projects } = aService({
    ...fakeDialogs(),
    // The autosave is written after `saveAs` has noted its start time but before the file is
    // saved. The pause keeps the two times apart, so that the copy counts as newer and survives
    // the save.
    async saveFile() {
      await sleep(20);
      await writeAutosave(later, filePath);
      return filePath;
    },
  });

  expect(await projects.saveAs(aProject(), never)).toEqual({ success: true, filePath });

  const { projectInfo } = JSON.parse(readFileSync(filePath, 'utf8')) as ProjectDocument;
  expect(Date.now() - Date.parse(projectInfo.modifiedAt)).toBeLessThan(60_000);
  expect(await projects.recent.getRecent()).toMatchObject([{ name: 'demo', filePath }]);
  expect(await readAutosave(filePath)).toMatchObject({ data: later });
});

test('a save never replaces what somebody else has written, unless it may', async () => {
  const { projects, request } = aService();
  const created = await projects.scaffold(request);
  // Narrows the type for `filePath` below and shows the real error if the setup fails.
  if (!created.success) throw new Error(created.error);
  const { filePath } = created;
  const mine = aProject({ screens: [] });
  const save = () => projects.save(mine, filePath);
  // Passes because scaffolding has noted the text it wrote as the known contents.
  expect(await save()).toEqual({ success: true });

  // Version control has only written the line ends of Windows.
  writeFileSync(filePath, readFileSync(filePath, 'utf8').replaceAll('\n', '\r\n'));
  expect(await save()).toEqual({ success: true });

  const theirs = JSON.stringify(aProject());
  writeFileSync(filePath, theirs);
  expect(await save()).toEqual({ success: false, error: 'changed-on-disk' });
  expect(await projects.checkFile(filePath)).toEqual({ success: false, error: 'changed-on-disk' });
  expect(readFileSync(filePath, 'utf8')).toBe(theirs);

  // Forgets the known contents, so there is nothing left to differ from. The save that follows
  // notes its own text, and the protection is back.
  projects.allowOverwrite(filePath);
  expect(await save()).toEqual({ success: true });
  expect(await projects.checkFile(filePath)).toEqual({ success: true });
  rmSync(filePath);
  // A deleted file is no foreign change: there is nothing to lose, and the save creates it again.
  expect(await save()).toEqual({ success: true });
});

test('saved into another folder, a project takes its pictures and code along', async () => {
  const folder = aTempFolder();
  // `old.png` differs between the folders and must raise a question, `same.png` is equal and must
  // not, and `generated` is to stay behind.
  writeFiles(folder, {
    'from/assets/images/logo.png': 'logo',
    'from/assets/images/old.png': 'new',
    'from/custom/gui_app.c': 'code',
    'from/generated/ui.c': 'generated',
    'from/assets/images/same.png': 'same',
    'to/assets/images/old.png': 'theirs',
    'to/assets/images/same.png': 'same',
  });
  const filePath = join(folder, 'to', 'demo.kzlvgl');
  const { projects } = aService(fakeDialogs({ saveFile: [filePath, filePath] }));
  // This project file is never written; its folder is what tells where the resources come from.
  projects.setOpenProject(join(folder, 'from', 'demo.kzlvgl'));
  const decide = vi.fn<Parameters<typeof projects.saveAs>[1]>(async () => 'save');
  // Only the first question is answered with cancel; later ones get 'save'.
  decide.mockResolvedValueOnce('cancel');

  expect(await projects.saveAs(aProject(), decide)).toEqual(canceled);
  expect(readdirSync(join(folder, 'to'))).toEqual(['assets']);
  expect(readdirSync(join(folder, 'to/assets/images'))).toEqual(['old.png', 'same.png']);
  // `taken` names the place that was already occupied: the other file stays there and the
  // project's own picture is not copied.
  expect(await projects.saveAs(aProject(), decide)).toEqual({
    success: true,
    filePath,
    resourceGaps: { taken: ['assets/images/old.png'], skipped: [] },
  });

  const read = (path: string) => readFileSync(join(folder, 'to', path), 'utf8');
  expect(readdirSync(join(folder, 'to')).sort()).toEqual(['assets', 'custom', 'demo.kzlvgl']);
  expect(['assets/images/logo.png', 'assets/images/old.png', 'custom/gui_app.c'].map(read)).toEqual(
    ['logo', 'theirs', 'code'],
  );
  expect(decide.mock.calls).toEqual(
    Array(2).fill([{ kind: 'other-files', paths: ['assets/images/old.png'] }]),
  );
});

test('saved after its folder was moved, a project misses nothing there, and elsewhere the user decides', async () => {
  const folder = aTempFolder();
  const images = ['logo.png'];
  const project = { ...aProject(), assets: { images, fonts: [], videos: [] } };
  writeFiles(folder, {
    'work/assets/images/logo.png': 'logo',
    'work/custom/gui_app.c': 'code',
    'elsewhere/notes.txt': '',
  });
  const filePath = join(folder, 'work', 'a.kzlvgl');
  // It must not be offered as newer than what is saved now.
  await writeAutosave(project, filePath);
  // The open project's folder is now gone, so its resources can't be copied from there.
  renameSync(join(folder, 'work'), join(folder, 'moved'));
  // One answer per round of the dialog. The first two places cause trouble and lead to another
  // choice; the third already holds the files, so nothing is asked and the loop ends.
  const places = ['中文.kzlvgl', 'elsewhere/a.kzlvgl', 'moved/a.kzlvgl'];
  const dialogs = fakeDialogs({ saveFile: places.map((place) => join(folder, place)) });
  const { projects } = aService(dialogs);
  projects.setOpenProject(filePath);
  const troubles: SavePlaceTrouble[] = [];

  await projects.saveAs(project, async (trouble) => {
    troubles.push(trouble);
    return 'choose-another';
  });

  expect(troubles).toEqual([
    { kind: 'unreadable-path', paths: [join(folder, '中文.kzlvgl')] },
    { kind: 'missing-files', paths: ['assets/images/logo.png', 'custom'] },
  ]);
  expect(readdirSync(folder).sort()).toEqual(['elsewhere', 'moved']);
  // Places that were turned down stay untouched, and in `moved` no recovery copy is left beside
  // the saved file.
  expect(readdirSync(join(folder, 'elsewhere'))).toEqual(['notes.txt']);
  expect(readdirSync(join(folder, 'moved')).sort()).toEqual(['a.kzlvgl', 'assets', 'custom']);
});
