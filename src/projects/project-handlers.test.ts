/*
 * Exercises the project handlers against real files in a temporary folder, with scripted dialogs
 * and a log that is collected in an array. Most cases start from aCrashedProject, which leaves a
 * saved project and a differing recovery copy side by side. Calling aHost again on the same folder
 * plays a second start of the program: the files stay, but the service and its memory are new. The
 * numbers in ask are the buttons pressed, in the order in which the questions come, so a change in
 * that order breaks the scripts.
 */
import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  utimesSync,
  writeFileSync,
} from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import type { UiLanguage } from '../bridge/app-operations.ts';
import type { LogEntry } from '../bridge/log-operations.ts';
import { type DialogScript, fakeDialogs } from '../testing/fake-dialogs.ts';
import { fakeSystem } from '../testing/fake-system.ts';
import { aProject, aScreen, aWidget } from '../testing/records.ts';
import { aTempFolder } from '../testing/temp-folder.ts';
import { writeFiles } from '../testing/write-files.ts';
import { readAutosave, writeAutosave } from './autosave.ts';
import { projectHandlers } from './project-handlers.ts';
import { ProjectService } from './project-service.ts';

/**
 * The project name is the mark by which the tests tell one version of the document from another.
 */
const named = (name: string) => aProject({ projectInfo: { ...aProject().projectInfo, name } });

/** A project without its build files, with unsaved changes beside it. */
async function aCrashedProject(script: DialogScript = {}, language: UiLanguage = 'en-US') {
  const folder = aTempFolder();
  const filePath = join(folder, 'demo.kzlvgl');
  // The folder is there but empty, so the build files in it count as missing too.
  mkdirSync(join(folder, 'simulator'));
  writeFileSync(filePath, JSON.stringify(named('saved')));
  await writeAutosave(named('edited'), filePath);
  // The script is spread last, so a test can replace the file choice, for instance with an empty
  // list for a closed dialog.
  return { folder, filePath, ...aHost(folder, { openFile: [[filePath]], ...script }, language) };
}

function aHost(folder: string, script: DialogScript = {}, language: UiLanguage = 'en-US') {
  const dialogs = fakeDialogs(script);
  const logged: LogEntry[] = [];
  const projects = new ProjectService({
    folders: { shipped: join(folder, 'shipped'), userData: folder },
    dialogs,
    // The content of the generated file is the project name, which shows from which version of the
    // document the build files were made.
    buildScaffold: async ({ projectName: content }) => ({
      dirs: [],
      files: [{ relativePath: 'CMakeLists.txt', content }],
      customFiles: [],
    }),
    uiLanguage: () => language,
  });
  const handlers = projectHandlers({
    projects,
    dialogs,
    system: fakeSystem(),
    window: { send: (_event, entry) => logged.push(entry) },
    uiLanguage: () => language,
  });
  return { dialogs, logged, handlers };
}

// The answers 0 and 0 press Restore and then Generate.
test('restored changes, a log line and new build files come before the answer', async () => {
  const { folder, filePath, dialogs, logged, handlers } = await aCrashedProject({ ask: [0, 0] });

  expect(await handlers.openProject()).toEqual({
    success: true,
    data: named('edited'),
    filePath,
    missingBuildFiles: [
      'CMakeLists.txt',
      'simulator/CMakeLists.txt',
      'simulator/main.c',
      'simulator/orv_ui.h',
    ],
    recoveredFromAutosave: true,
  });

  // The first dialog is the one that chooses the file; the two questions follow it.
  expect(dialogs.asked.slice(1).map((dialog) => dialog.options)).toEqual([
    {
      title: 'Recover unsaved changes',
      message: 'Unsaved changes from a previous session were found. Restore them?',
      detail: expect.stringMatching(
        /^Backup time: .*\d{4}.*\n\nIf you discard them, the backup is/,
      ),
      buttons: ['Restore', 'Discard'],
      defaultButton: 0,
      cancelButton: -1,
    },
    {
      title: 'Missing build files',
      message: 'This project is missing CMake build files. Generate them from the template?',
      detail: `Files to be created:
  - CMakeLists.txt
  - simulator/CMakeLists.txt
  - simulator/main.c
  - simulator/orv_ui.h

Existing files will not be overwritten.`,
      buttons: ['Generate', 'Skip'],
      defaultButton: 0,
      cancelButton: 1,
    },
  ]);
  // Four files are missing, but the scaffold here supplies just one, and the log names what was
  // really written.
  expect(logged).toMatchObject([
    { messageKey: 'logs.project.openSuccess', messageParams: { name: 'edited' } },
    {
      messageKey: 'logs.project.buildFilesRestored',
      messageParams: { files: 'CMakeLists.txt' },
    },
  ]);
  // The name is that of the restored document, so recovery has to come before the build files.
  expect(readFileSync(join(folder, 'CMakeLists.txt'), 'utf8')).toBe('edited');
  // Restoring doesn't use up the copy: until the user saves, it is the only place on disk that
  // holds these changes.
  expect(await readAutosave(filePath)).toMatchObject({ data: named('edited') });
});

test('a restored copy does not replace what somebody else has written before the crash', async () => {
  // Discard and Skip: this host now works from the state 'saved', and the file is changed behind
  // its back before it writes its copy.
  const { folder, filePath, handlers: crashing } = await aCrashedProject({ ask: [1, 1] });
  await crashing.openProjectFromPath(filePath);
  writeFileSync(filePath, JSON.stringify(named('theirs')));
  await crashing.writeProjectAutosave(named('mine'), filePath);

  // Restore, then Skip.
  const { handlers } = aHost(folder, { ask: [0, 1] });
  expect(await handlers.openProjectFromPath(filePath)).toMatchObject({ data: named('mine') });
  const refusal = { success: false, error: 'changed-on-disk' };
  // The restored copy grew from 'saved', while the file now holds 'theirs'. If opening took the
  // present file as the base, this save would go through and wipe out the other person's work.
  expect(await handlers.saveProject(named('mine'), filePath)).toEqual(refusal);
});

test('the own changes are offered before those of another editor', async () => {
  const { folder, filePath, handlers: crashing } = await aCrashedProject();
  await crashing.writeProjectAutosave(named('mine'), filePath);
  // A minute ahead, in seconds as utimesSync takes them, which makes the other editor's copy
  // clearly the newest.
  const later = Date.now() / 1000 + 60;
  writeFileSync(`${filePath}.2.autosave`, JSON.stringify(named('theirs')));
  utimesSync(`${filePath}.2.autosave`, later, later);

  // Discard, Restore, Skip. Since the second offer yields 'theirs', the first one must have been
  // the own copy, although it is older.
  const { handlers } = aHost(folder, { ask: [1, 0, 1] });
  expect(await handlers.openProjectFromPath(filePath)).toMatchObject({ data: named('theirs') });
});

test('changes that are older than the project file are named in the log', async () => {
  const { filePath, logged, handlers } = await aCrashedProject({ ask: [1] });
  // Moves the project file's time a minute past that of the recovery copy.
  const later = Date.now() / 1000 + 60;
  utimesSync(filePath, later, later);

  expect(await handlers.openProjectFromPath(filePath)).toMatchObject({ data: named('saved') });
  // The pattern wants something between the project's file name and .autosave, so a copy that
  // still has the plain name demo.kzlvgl.autosave would not match.
  expect(logged[0]).toMatchObject({
    messageKey: 'logs.project.recoveryCopyKept',
    messageParams: { file: expect.stringMatching(/^demo\.kzlvgl\..+\.autosave$/) },
  });
});

test('closing the question about unsaved changes opens nothing and keeps them', async () => {
  const { filePath, dialogs, logged, handlers } = await aCrashedProject();

  const canceled = { success: false, error: 'canceled' };
  expect(await handlers.openProjectFromPath(filePath)).toEqual(canceled);

  // A single question shows that the one about build files was not reached.
  expect(dialogs.asked).toHaveLength(1);
  expect(logged).toEqual([]);
  expect(await readAutosave(filePath)).toMatchObject({ data: named('edited') });
});

test('discarded changes are gone, and declined build files are not created', async () => {
  const { folder, filePath, dialogs, handlers } = await aCrashedProject({ ask: [1, 1] }, 'zh-CN');

  const answer = await handlers.openProjectFromPath(filePath);

  expect(answer).toMatchObject({ data: named('saved') });
  expect(answer).not.toHaveProperty('recoveredFromAutosave');
  // Recovery comes first here as well, and the titles follow the language that the host was given.
  expect(dialogs.asked.map((dialog) => dialog.options.title)).toEqual([
    '恢复未保存的改动',
    '缺少构建文件',
  ]);
  // The full listing proves both halves: no .autosave file is left and no CMakeLists.txt was made.
  // The list of recent projects is here because the same folder serves as user data.
  expect(readdirSync(folder).sort()).toEqual(['demo.kzlvgl', 'recent-projects.json', 'simulator']);
});

test('a project that is only read asks nothing', async () => {
  const { filePath, dialogs, logged, handlers } = await aCrashedProject();

  // This one option silences the question about recovery as well as the one about build files.
  const answer = await handlers.openProjectFromPath(filePath, { skipBuildFileRestore: true });

  const recoveryCopy = `${filePath}.autosave`;
  expect(answer).toMatchObject({ data: named('saved'), recoveryCopy });
  expect(dialogs.asked).toEqual([]);
  expect(logged).toMatchObject([{ messageKey: 'logs.project.openSuccess' }]);
  await handlers.openProjectFromPath(filePath, { skipBuildFileRestore: true, isTemplate: true });
  // Still one line, from the opening before: a template is opened without an entry in the log.
  expect(logged).toHaveLength(1);
  // Even what this host has written itself survives the next copy.
  await handlers.writeProjectAutosave(named('new'), filePath);
  expect(JSON.parse(readFileSync(recoveryCopy, 'utf8'))).toMatchObject(named('edited'));
});

test('changes that were left aside keep their time, also beside a later save', async () => {
  const { folder, filePath, handlers: crashing } = await aCrashedProject();
  const edited = named('edited');
  // The file is written now but says 2020 inside. The question below has to show 2020, so the time
  // must come from the document and not from the file system.
  const projectInfo = { ...edited.projectInfo, modifiedAt: '2020-02-03T04:05:06.000Z' };
  await crashing.writeProjectAutosave({ ...edited, projectInfo }, filePath);
  const { handlers: ofClient } = aHost(folder);
  await ofClient.openProjectFromPath(filePath, { skipBuildFileRestore: true });
  // This save gives the project file a present time, which the question then names as the later
  // save.
  await ofClient.saveProject(named('by a client'), filePath);

  const { dialogs, handlers } = aHost(folder);
  await handlers.openProjectFromPath(filePath);
  const year = new Date().getFullYear();
  expect(dialogs.asked[0]?.options).toMatchObject({
    detail: expect.stringMatching(
      new RegExp(`^Backup time: .*2020.*\\nThe project was saved later: .*${year}.*\\n\\nIf you`),
    ),
  });
});

test('the log says what became of a save; a closed dialog is no news', async () => {
  // The empty list stands for a file dialog that the user closes.
  const { folder, filePath, logged, handlers } = await aCrashedProject({ openFile: [] });

  expect(await handlers.saveProject(named('saved'), filePath)).toEqual({ success: true });
  expect(await handlers.saveProject(named('saved'), join(folder, 'gone', 'demo.kzlvgl'))).toEqual({
    success: false,
    error: expect.stringContaining('ENOENT'),
  });
  const canceled = { success: false, error: 'canceled' };
  expect(await handlers.openProject()).toEqual(canceled);
  expect(await handlers.saveAsProject(named('saved'))).toEqual(canceled);

  // Four calls leave two lines, since neither of the cancellations is logged.
  expect(logged).toMatchObject([
    { level: 'info', messageKey: 'logs.project.saveSuccess', messageParams: { name: 'saved' } },
    { level: 'error', message: expect.stringContaining('ENOENT') },
  ]);
});

test('what another version of a project names, or its recovery copy, is in use', async () => {
  const { folder, filePath, handlers } = await aCrashedProject();
  // The name has 230 + 7 = 237 characters. Common file systems allow 255, which leaves little room
  // for what a recovery copy adds, and yet the copy has to be recognized.
  const longName = `${'x'.repeat(230)}.kzlvgl`;
  const naming = (src: string) =>
    JSON.stringify(
      aProject({ screens: [aScreen({ widgets: [aWidget('lv_img', { properties: { src } })] })] }),
    );
  // Each picture has its own reason: saved.png stands in another project, icons/edited.png in that
  // project's copy, and cut.png in a file whose last nine characters are gone, so that it no
  // longer parses. The project's own files and plain notes don't count as other versions.
  writeFiles(folder, {
    'old.kzlvgl': naming('saved.png'),
    'old.kzlvgl.autosave': naming('icons/edited.png'),
    'damaged.kzlvgl': naming('cut.png').slice(0, -9),
    'demo.kzlvgl': naming('own.png'),
    'demo.kzlvgl.autosave': naming('own.png'),
    'notes.txt': 'free.png',
    [longName]: naming('saved.png'),
  });
  await writeAutosave(JSON.parse(naming('long.png')), join(folder, longName));
  const paths = ['saved.png', 'icons/edited.png', 'cut.png', 'long.png', 'own.png', 'free.png'];

  expect(await handlers.findUnusedByOtherVersions(filePath, paths)).toEqual({
    success: true,
    relativePaths: ['own.png', 'free.png'],
  });
});

// An empty file and one that breaks off in the middle both fail as JSON.
test.each(['', '{"projectInfo": {'])(
  'a recovery copy is offered in place of a damaged project file: %j',
  async (damaged) => {
    // One answer for each opening: the first declines the copy, the second takes it.
    const { filePath, dialogs, handlers } = await aCrashedProject({ ask: [1, 0] });
    writeFileSync(filePath, damaged);
    const copy = `${filePath}.autosave`;
    // Dates the copy to 1970, far older than the damaged file; it has to be offered all the same.
    utimesSync(copy, 1, 1);

    expect(await handlers.openProjectFromPath(filePath)).toMatchObject({
      success: false,
      error: expect.stringMatching(/^invalid-json/),
    });
    expect(existsSync(copy)).toBe(true);
    expect(await handlers.openProjectFromPath(filePath)).toMatchObject({
      data: named('edited'),
      recoveredFromAutosave: true,
    });
    // The slice leaves out what is asked after the second opening has succeeded.
    expect(dialogs.asked.slice(0, 2).map(({ options }) => options.title)).toEqual(
      Array(2).fill('Damaged project file'),
    );
    // The user closes it without saving.
    await handlers.clearProjectAutosave(filePath);
    expect(existsSync(copy)).toBe(true);
    expect(await handlers.saveProject(named('edited'), filePath)).toEqual({ success: true });
    // The copy may go only now, when the project file itself holds the document again.
    expect(existsSync(copy)).toBe(false);
  },
);
