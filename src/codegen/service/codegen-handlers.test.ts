/*
 * Runs the code generation handlers against real project folders on disk and checks what they
 * write, remove, back up, answer, log and send to the page. Each test gets a temporary project
 * with a fake page, a translated log and, unless it says otherwise, converters that make no fonts
 * or images. Most go through a helper that runs one generation and returns its answer, report,
 * diff and log together. Since the state lives in the folder, the order of runs within a test
 * matters: the first leaves the record that later ones compare with, and edits in between stand
 * for the user.
 */
import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  rmSync,
  statSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs';
import * as fs from 'node:fs/promises';
import { join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { expect, onTestFinished, test, vi } from 'vitest';
import { replaceClock } from '../../base/clock.ts';
import type { CodeDiffRun, CodegenRequest } from '../../bridge/codegen-operations.ts';
import { changedOnDisk } from '../../bridge/project-operations.ts';
import { tFor } from '../../editor/i18n/texts.ts';
import { lvglVersions } from '../../model/lvgl/versions.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import { createDefaultSystemSettings } from '../../model/project/system-settings.ts';
import { createFolders } from '../../platform/folders/folders.ts';
import { HostBridge } from '../../platform/server/host-bridge.ts';
import { withContentMarker } from '../../resources/fonts/content-marker.ts';
import { connectFakePage } from '../../testing/fake-page.ts';
import { hasLinks, linkOrCopy } from '../../testing/links.ts';
import { namesBelow } from '../../testing/names-below.ts';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import { sampleInputs, sampleProject } from '../../testing/sample-project.ts';
import { aTempFolder } from '../../testing/temp-folder.ts';
import { writeFiles } from '../../testing/write-files.ts';
import { noFonts, noImages } from '../core/build-context.ts';
import { buildFileHeader } from '../core/templates/file-header.ts';
import type { CodegenContext } from './build-project.ts';
import { codegenHandlers } from './codegen-handlers.ts';
import { withoutFonts } from './conversions.ts';

// Keeps the real functions but makes them replaceable one by one, so that a test can let a single
// rename fail while the rest of the file system works.
vi.mock('node:fs/promises', { spy: true });

/** A saved project, with the page that it is open in. */
function aCodegenHost(context: Partial<CodegenContext> = {}) {
  // The project lies one level below the temporary folder, so that tests can put something beside
  // it and see whether anything was written outside of it.
  const projectDir = join(aTempFolder(), 'demo');
  mkdirSync(projectDir);
  const bridge = new HostBridge({ write() {} });
  const page = connectFakePage(bridge);
  const log: string[] = [];
  const handlers = codegenHandlers({
    folders: createFolders({ TARNWICK_DATA: projectDir }, projectDir),
    // The default converters succeed without making anything. Tests that need pictures, fonts or
    // errors pass their own through the context, which is spread last and so wins.
    convertImages: async () => ({ images: noImages, errors: [] }),
    convertFonts: withoutFonts,
    bridge,
    window: {
      // Resolves message keys to English text, so that the tests compare what the user reads. A
      // message without a key comes out as its plain text.
      send: (_event, { messageKey, messageParams, message = '' }) =>
        log.push(tFor('en-US')(messageKey ?? '', { ...messageParams, defaultValue: message })),
    },
    ...context,
  });
  return {
    projectDir,
    handlers,
    page,
    log,
    read: (file: string) => readFileSync(join(projectDir, file), 'utf8'),
    write: (files: Record<string, string>) => writeFiles(projectDir, files),
    exists: (file: string) => existsSync(join(projectDir, file)),
    async generate(project = aProject(), fields: Partial<CodegenRequest> = {}) {
      // Emptied before each run, so that positions such as log[1] count from the start of this
      // generation. The result therefore gets a copy, which the next run doesn't empty.
      log.length = 0;
      const answer = await handlers.codegenGenerate({ project, projectDir, ...fields });
      // The diff reaches the page as an event and isn't part of the answer. A failed generation
      // sends none, and then the files are an empty list.
      const run = page.takeEvents().find(([name]) => name === 'onCodegenDiff')?.[1];
      return {
        answer,
        report: answer.success ? answer.report : undefined,
        files: (run as CodeDiffRun | undefined)?.files ?? [],
        log: [...log],
      };
    },
  };
}

/**
 * The id is the name, so screens of the same name in two designs count as the same screen. Passing
 * a name twice gives two screens that clash.
 */
const withScreens = (...names: string[]): ProjectDocument =>
  aProject({ screens: names.map((name) => aScreen({ id: name, name })) });

/**
 * Its text doesn't depend on the screens, so adding one leaves it as it is. That makes it a good
 * place for edits by hand: what happens to it comes from the edit alone.
 */
const utilC = 'generated/ui_util.c';

test('a second generation writes nothing', async () => {
  const { projectDir, generate } = aCodegenHost();
  const first = await generate();
  expect(first.files).toHaveLength(21);
  expect(first.log).toEqual([
    'Code generation complete: 21 file(s) generated',
    'Regeneration impact: 21 created, 0 overwritten, 0 unchanged, 0 cleaned up; 0 user file(s) under custom/ were left untouched',
    'Missing user files recreated from the template: custom/gui_app.h, custom/gui_app.c',
  ]);

  const files = readdirSync(projectDir, { recursive: true, encoding: 'utf8' });
  // The list holds folders too. Their times change when an entry is added or removed, so even a
  // file that was replaced by an equal one would show.
  const writeTimes = () => files.map((file) => [file, statSync(join(projectDir, file)).mtimeMs]);
  const before = writeTimes();
  const second = await generate();
  expect(writeTimes()).toEqual(before);
  expect(second.files).toEqual([]);
  // The two user files that the first run created from the template are now the user's own, and
  // count as untouched rather than unchanged.
  expect(second.log[1]).toBe(
    'Regeneration impact: 0 created, 0 overwritten, 21 unchanged, 0 cleaned up; 2 user file(s) under custom/ were left untouched',
  );
});

test('a new year alone is no reason to write a file, and no edit by hand', async () => {
  let year = 2027;
  // The clock reads the variable at each call, so assigning a new year is enough to move it. The
  // value that replaceClock returns puts the former clock back.
  onTestFinished(replaceClock(() => new Date(year, 5, 1).getTime()));
  const { generate, read } = aCodegenHost();
  await generate(withScreens('home'));
  year = 2028;
  // The year in the file header would be different now, but a file that differs in nothing else
  // isn't written.
  expect((await generate(withScreens('home'))).files).toEqual([]);
  const { report } = await generate(withScreens('home', 'other'));
  expect(report?.modifiedByUser).toEqual([]);
  const yearOf = (file: string) => /\(c\) (\d+)/.exec(read(file))?.[1];
  // The second screen changes ui_objects.h, which is written anew with 2028. Nothing else changes
  // in ui_util.c, so it keeps 2027.
  expect([yearOf(utilC), yearOf('generated/ui_objects.h')]).toEqual(['2027', '2028']);
});

test.each([
  ['CR LF', '\r\n'],
  ['LF', '\n'],
])('line ends that Git has made %s stay so, and are no edit by hand', async (_, lineEnd) => {
  const { generate, read, write } = aCodegenHost();
  const { report } = await generate(withScreens('home'));
  for (const file of report?.created ?? []) {
    // Gives every created file the line ends that a checkout might, whatever the generator wrote.
    // The pattern takes an optional CR with the LF, so that no CR is doubled.
    write({ [file]: read(file).replaceAll(/\r?\n/g, lineEnd) });
  }
  expect((await generate(withScreens('home'))).files).toEqual([]);

  const next = await generate(withScreens('home', 'other'));

  expect(next.report?.modifiedByUser).toEqual([]);
  const updated = next.report?.updated.map(({ relativePath }) => relativePath) ?? [];
  // Without this the loop below could run over an empty list and prove nothing.
  expect(updated).toContain('generated/ui_objects.h');
  for (const file of updated) {
    // Compares sets, so that a file with mixed line ends fails: it would give two members instead
    // of one.
    expect(new Set(read(file).match(/\r?\n/g))).toEqual(new Set([lineEnd]));
  }
});

test('a generated file that was edited by hand is backed up before it is overwritten', async () => {
  // Months count from 0, so this is 2 January 2027, 03:04:05 local time. The backup folder is
  // named after it: 20270102-030405.
  onTestFinished(replaceClock(() => new Date(2027, 0, 2, 3, 4, 5).getTime()));
  const { generate, read, write } = aCodegenHost();
  await generate();
  const original = read(utilC);
  write({ [utilC]: `${original}\nint mine;` });

  const { report, files, log } = await generate();

  const backupDir = '.kz54/backup/20270102-030405';
  expect(report).toMatchObject({ modifiedByUser: [utilC], backupDir });
  expect([read(utilC), read(`${backupDir}/${utilC}`)]).toEqual([
    original,
    `${original}\nint mine;`,
  ]);
  // The page gets the edited text as the old content, and not the text of the last generation, so
  // the user sees what the replacement takes away.
  expect(files).toEqual([
    {
      relativePath: utilC,
      status: 'updated',
      oldContent: `${original}\nint mine;`,
      newContent: original,
    },
  ]);
  // The first two lines are the summary of every generation. Going back to the generated text adds
  // no line and takes away the one with "int mine;", hence +0/-1.
  expect(log.slice(2)).toEqual([
    `Overwritten files (+added / -removed lines): ${utilC} (+0/-1)`,
    `1 file(s) that somebody had changed since the last generation on this computer, by hand or with another copy of the project, were backed up to ${backupDir} before being replaced: ${utilC}. Generated files are replaced on every generation — put your own code under custom/`,
  ]);
});

test('an edited file that cannot be backed up stays as it is, and the others are written', async () => {
  const { generate, read, write, exists } = aCodegenHost();
  await generate(withScreens('home', 'old'));
  const old = 'generated/screens/old/old.c';
  // A plain file where the backup folder belongs makes each backup fail. One edited file is due to
  // be overwritten and the other to be removed, as its screen is gone, so both ways are covered.
  write({ [utilC]: 'mine', [old]: 'mine too', '.kz54/backup': 'no folder' });

  const { answer, log } = await generate(withScreens('home', 'new'));

  expect(answer).toMatchObject({
    success: false,
    error: `2 changed generated file(s) were kept and could not be backed up: ${utilC}, ${old}`,
  });
  expect([read(utilC), read(old)]).toEqual(['mine', 'mine too']);
  // The run isn't given up: the new screen is written, and old.h, which nobody edited, is removed
  // although old.c beside it stays.
  expect([exists('generated/screens/new/new.c'), exists('generated/screens/old/old.h')]).toEqual([
    true,
    false,
  ]);
  // Old code among the new is no success, so the usual closing line must not appear, and the
  // answer above says the same.
  expect(log.join()).not.toContain('Code generation complete');
  expect(log.at(-1)).toBe(
    `2 generated file(s) that had changed since the last generation on this computer were kept, as they could not be backed up: ${utilC}, ${old}. Check write permission of the project folder; put your own code under custom/ from now on`,
  );
});

test('without a record of the last generation, whatever is overwritten is copied first', async () => {
  const { generate, read, write } = aCodegenHost();
  write({ [utilC]: 'from a colleague' });

  const { report, log } = await generate();

  // With no record there is nothing to tell an edit from an older generation. The file isn't
  // called modified, but it is copied all the same, since its text can't be made again.
  expect(report?.modifiedByUser).toEqual([]);
  expect(read(`${report?.backupDir}/${utilC}`)).toBe('from a colleague');
  expect(log.at(-1)).toContain(`backed up to ${report?.backupDir} before being replaced`);
});

test('the code under custom/ is left alone, and what is missing there comes back', async () => {
  const { projectDir, generate, read, write, exists } = aCodegenHost();
  write({ 'custom/gui_app.c': 'mine', 'custom/extra/motor.c': 'mine too', 'shared.h': 'shared' });
  // A link that leads out of custom/, or a copy where the system has no links. It must count as a
  // present user file and not be replaced by the template.
  linkOrCopy('../shared.h', join(projectDir, 'custom/gui_app.h'));

  const { report } = await generate(withScreens('custom'));

  const custom = ['custom/extra/motor.c', 'custom/gui_app.c', 'custom/gui_app.h'];
  expect(report).toMatchObject({ preservedCustom: custom, createdCustom: [] });
  expect(custom.map(read)).toEqual(['mine too', 'mine', 'shared']);
  // A screen may bear the same name.
  expect(exists('generated/screens/custom/custom.c')).toBe(true);

  // Removes the link and not its target. The template must then come back as a file of its own at
  // that place.
  rmSync(join(projectDir, 'custom/gui_app.h'));
  expect((await generate(withScreens('custom'))).report?.createdCustom).toEqual([
    'custom/gui_app.h',
  ]);
  // Writing through the former link would have put the template in here.
  expect(read('shared.h')).toBe('shared');
});

test.skipIf(!hasLinks)('nothing is converted into a folder outside the project', async () => {
  const convertFonts = vi.fn(withoutFonts);
  const { projectDir, generate } = aCodegenHost({ convertFonts });
  mkdirSync(join(projectDir, '../elsewhere'));
  symlinkSync('../elsewhere', join(projectDir, 'generated'));
  expect((await generate()).answer).toMatchObject({ success: false });
  // The refusal has to come before the conversion, because a font converter writes its files into
  // the project by itself.
  expect(convertFonts).not.toHaveBeenCalled();
});

test('what the design no longer needs goes, but not what the user put beside it', async () => {
  const { generate, read, write, exists } = aCodegenHost();
  // The screen main_home has its files in the folder mainhome. The design below has a screen
  // mainhome, which uses the same folder with other file names, so the folder stays while its four
  // old files go.
  await generate(withScreens('main_home', 'settings'));
  // Files that lie where generated ones do, some made to look like them: my_logo.c bears the
  // header of img_logo.c, and my_font.c a content marker. Neither the place nor such a text alone
  // may get a file removed.
  const own = {
    'generated/screens/mainhome/notes.c': 'mine',
    'generated/screens/settings/notes.c': 'mine',
    'generated/components/my_card.c': 'mine',
    'generated/image/my_logo.c': buildFileHeader('img_logo.c'),
    'generated/font/my_font.c': withContentMarker('0'.repeat(40), 'a copy'),
    'generated/font_export/mine.c': 'mine',
    'simulator/host/my_mock.c': 'mine',
    'simulator/host/image/my_mock.c': 'mine',
    'simulator/host/font/my_mock.c': 'mine',
  };
  const hostImage = 'simulator/host/image/ui_host_img_logo.c';
  // From a clone, where nobody remembers the generation that made them.
  const stale = [
    'components/ui_comp_card.c',
    'ui_timers.c',
    'image/img_logo.c',
    'font_export/old.c',
  ];
  // The stale files get a header that names the file itself, without its folder. That is what sets
  // them apart from my_logo.c, whose header names another file.
  write({
    ...own,
    ...Object.fromEntries(
      stale.map((file) => [`generated/${file}`, buildFileHeader(file.replace(/^.*\//, ''))]),
    ),
    [hostImage]: '/* Generated by Tarnwick. Simulator / preview only */',
  });

  const { report, files } = await generate(withScreens('mainhome'));

  const screenFiles = (folder: string, name: string) =>
    ['.c', '.h', '_event.c', '_event.h'].map((end) => `generated/screens/${folder}/${name}${end}`);
  expect(report?.removed).toEqual([
    'generated/components/ui_comp_card.c',
    'generated/font_export/old.c',
    'generated/image/img_logo.c',
    ...screenFiles('mainhome', 'main_home'),
    ...screenFiles('settings', 'settings'),
    'generated/ui_timers.c',
  ]);
  // Four files from the clone and four for each of the two former screens make 12, so the page is
  // shown the same removals as the report.
  expect(files.filter((file) => file.status === 'removed')).toHaveLength(12);
  // This one goes as well, though the report above doesn't list it.
  expect(exists(hostImage)).toBe(false);
  // The path is compared along with the text, so that a failure tells which file it was.
  for (const [path, text] of Object.entries(own)) expect([path, read(path)]).toEqual([path, text]);
});

test.each(lvglVersions)('an emptied $id design leaves no file of the full one', async ({ id }) => {
  const full = sampleProject(id);
  const { images = noImages, fonts = noFonts } = await sampleInputs(full);
  const { projectDir, generate } = aCodegenHost({
    // The converters tell the two designs apart by the number of screens, so that only the full
    // one has pictures and fonts. Otherwise these would be left over for the empty one too.
    convertImages: async ({ project }) => ({
      images: project.screens.length > 1 ? images : noImages,
      errors: [],
    }),
    convertFonts: async (request) =>
      request.project.screens.length > 1
        ? { fonts, errors: [], fileNames: [] }
        : withoutFonts(request),
  });
  const generated = () =>
    namesBelow(join(projectDir, 'generated')).filter((name) => /\.[ch]$/.test(name));
  const empty = aProject({ lvglVersion: id });
  await generate(empty);
  // The empty design has files of its own, so the measure is its first output and not an empty
  // folder.
  const before = generated();

  await generate(full);
  // Makes sure that the full design brought many more files, as the last check would pass for
  // nothing otherwise.
  expect(generated().length).toBeGreaterThan(2 * before.length);
  await generate(empty);
  expect(generated()).toEqual(before);
});

const hostFs = 'simulator/host/ui_host_fs.c';

test.each([
  ['a generation', undefined],
  ['the device preview', 'simulator/.kz54/preview'],
])('%s copies what it replaces of the files for the simulator, and says so', async (_, output) => {
  const { projectDir, generate, read, write } = aCodegenHost();
  // The preview puts its code into another folder, but the file read below is that of the project
  // in both cases.
  const fields = output ? { outputDir: join(projectDir, output) } : {};
  await generate(aProject(), fields);
  const original = read(hostFs);
  write({ [hostFs]: `${original}\nint mine;` });

  const { log } = await generate(aProject(), fields);

  // The folder is taken from the log because a generation into another output folder answers
  // without a report.
  const [, dir] = /backed up to (\S+) .*ui_host_fs\.c/.exec(log.at(-1) ?? '') ?? [];
  expect([read(hostFs), read(`${dir}/${hostFs}`)]).toEqual([original, `${original}\nint mine;`]);
  // The replacement is on record by now, so a third run finds no edit and makes no second copy.
  expect((await generate(aProject(), fields)).log.join()).not.toContain('backed up');
});

/**
 * Takes the place of the screens home and menu: home goes, settings comes, and the flag changes
 * the code of menu, so that menu.c has to be written again.
 */
const changed = aProject({
  screens: [aScreen({ name: 'settings' }), aScreen({ id: '2', name: 'menu', flags: ['floating'] })],
});

test.each([
  ['clashing names', withScreens('home', 'home'), 'ui_ids.h cannot be generated:'],
  ['a file that cannot be written', changed, 'menu.c: bad sector'],
])('%s leaves the project as it was', async (_, project, error) => {
  const { projectDir, generate, read, write } = aCodegenHost();
  await generate(withScreens('home', 'menu'));
  // The import at the top gives the replaceable function. Calling that one from its own
  // replacement would never end, so the real one is fetched here.
  const { rename } = await vi.importActual<typeof fs>('node:fs/promises');
  vi.mocked(fs.rename).mockImplementation(async (from, to) => {
    // Fails for menu.c alone and lets the others through, so that the generation may break off
    // when part of the files are already in place.
    if (String(to).endsWith('menu.c')) throw new Error(`${to}: bad sector`);
    await rename(from, to);
  });
  // The replaced module is shared by the tests here, so a failing rename would otherwise go on
  // into the next one.
  onTestFinished(() => void vi.mocked(fs.rename).mockReset());
  // An edit by hand is due to be overwritten in this run. After the failure it must be there
  // again, and not the generated text.
  write({ [utilC]: 'mine' });
  const texts = () =>
    readdirSync(projectDir, { recursive: true, encoding: 'utf8' })
      .filter(
        (file) =>
          !file.startsWith(join('.kz54', 'backup')) && statSync(join(projectDir, file)).isFile(),
      )
      .map((file) => [file, read(file)]);
  const before = texts();

  const { answer, files, log } = await generate(project);

  expect(answer).toEqual({ success: false, files: [], error: expect.stringContaining(error) });
  // The error is the one line: no summary may speak of files that were taken back.
  expect(log).toEqual([expect.stringContaining(error)]);
  expect(files).toEqual([]);
  expect(texts()).toEqual(before);
});

test('another output folder gets the code, and the project what belongs to it', async () => {
  const { projectDir, generate, exists } = aCodegenHost();
  const outputDir = join(projectDir, 'simulator/.kz54/preview');

  const { answer, log } = await generate(aProject(), { outputDir, emitPreviewHost: true });

  expect(answer).not.toHaveProperty('report');
  // Without a report the number is that of the files in the answer, which include those of the
  // preview host here.
  expect(log).toEqual(['Code generation complete: 31 file(s) generated']);
  expect(readdirSync(outputDir).sort()).toEqual(['generated', 'simulator']);
  // The project gets its record and the user's templates. The folder simulator is there because
  // the output folder lies within it, and the next line shows that the configuration didn't land
  // beside it.
  expect(readdirSync(projectDir).sort()).toEqual(['.kz54', 'custom', 'simulator']);
  expect(exists('simulator/lv_conf_custom.h')).toBe(false);

  const outside = await generate(aProject(), { outputDir: join(projectDir, '../elsewhere') });
  expect(outside.answer).toMatchObject({ success: false });
  // The refused folder hasn't even been created.
  expect(readdirSync(join(projectDir, '..'))).toEqual(['demo']);
});

test('a font that only the preview has needed goes, and was no edit by hand', async () => {
  const sizes = [14, 20, 28].map((size) => `font_${size}.c`);
  let size = 0;
  const { projectDir, generate, write } = aCodegenHost({
    async convertFonts(request) {
      // Each run needs one font of another size: 14 for the project, 20 for the preview and 28 for
      // the project again. The list has a name for just these three runs.
      const name = sizes[size++]!;
      // Asked before each write, as a converter replaces files by itself and has to leave those
      // that can't be backed up.
      await request.mustStay?.(`generated/font/${name}`);
      write({ [`generated/font/${name}`]: name });
      return { ...(await withoutFonts(request)), fileNames: [name] };
    },
  });
  await generate();
  await generate(aProject(), { outputDir: join(projectDir, 'simulator/.kz54/preview') });

  const { report } = await generate();

  // After the third run font_28.c alone is needed. The font of the preview goes too, and is known
  // as generated although that run put its code elsewhere.
  expect(report).toMatchObject({
    removed: ['generated/font/font_14.c', 'generated/font/font_20.c'],
    modifiedByUser: [],
  });
});

test('a font that was edited by hand is copied when a conversion replaces it at last', async () => {
  const font = 'generated/font/font_14.c';
  let characters = 'A';
  const { generate, read, write, exists } = aCodegenHost({
    async convertFonts(request) {
      // A font counts as converted if it begins with the wanted characters. "A, and mine" passes
      // for "A" and is left alone, but not for "B", and then the converter asks and writes.
      const isConverted = exists(font) && read(font).startsWith(characters);
      if (!isConverted && !(await request.mustStay?.(font))) write({ [font]: characters });
      return { ...(await withoutFonts(request)), fileNames: ['font_14.c'] };
    },
  });
  await generate();
  write({ [font]: 'A, and mine' });
  // The edited font still serves, so nothing replaces it and no copy is due.
  expect((await generate()).report?.backupDir).toBeUndefined();
  characters = 'B';

  const { report } = await generate();

  expect([read(font), read(`${report?.backupDir}/${font}`)]).toEqual(['B', 'A, and mine']);
  characters = 'C';
  // The font now holds the "B" of the last conversion and no edit, so replacing it by "C" needs no
  // copy.
  expect((await generate()).report?.backupDir).toBeUndefined();
});

test('the plan says what the next generation does, and does nothing', async () => {
  const { projectDir, handlers, generate, read, write } = aCodegenHost();
  await generate(withScreens('home', 'old'));
  write({ [utilC]: 'mine', 'generated/font/font_old.c': '' });
  const project = withScreens('home', 'new');

  // The plan has to come first, since the generation after it removes the very differences that
  // the plan lists.
  const plan = await handlers.codegenPlanChanges({ project, projectDir });
  expect(read(utilC)).toBe('mine');
  const { files, report } = await generate(project);

  const isFont = (file: { relativePath: string }) => file.relativePath.includes('/font/');
  // Fonts are taken out of what the generation did, because the plan doesn't speak of them: the
  // stale font_old.c is left to the conversion.
  expect(plan).toEqual({
    success: true,
    files: files.filter((file) => !isFont(file)),
    modifiedByUser: report?.modifiedByUser.filter((path) => path === utilC),
  });
});

test("the page can read the code, the user's files and large ones that it asks for", async () => {
  const { projectDir, handlers, write } = aCodegenHost();
  const font = '/'.repeat(600_000);
  write({
    'custom/motor.c': 'mine',
    'generated/font/font_a.c': font,
    'generated/storage_export/image/image_layout.json': '{}',
    'generated/storage_export/image/logo.png': 'PNG',
  });
  // These two bytes aren't valid UTF-8, so the file is listed as binary with its size, and no
  // garbled text is sent that could be saved back.
  writeFileSync(join(projectDir, 'custom/gbk.c'), new Uint8Array([0xd6, 0xd0]));

  const request = { project: withScreens('home', 'other'), projectDir };
  const files = await handlers.codegenPreview(request);
  // The user's files come after the generated code, then fonts and storage exports. Large or
  // binary ones have empty content and their size, here 600,000 characters for the font.
  expect(files.slice(-5)).toEqual([
    { relativePath: 'custom/gbk.c', content: '', deferredSize: 2, binary: true },
    { relativePath: 'custom/motor.c', content: 'mine' },
    { relativePath: 'generated/font/font_a.c', content: '', deferredSize: 600_000 },
    { relativePath: 'generated/storage_export/image/image_layout.json', content: '{}' },
    {
      relativePath: 'generated/storage_export/image/logo.png',
      content: '',
      deferredSize: 3,
      binary: true,
    },
  ]);
  expect(await handlers.codegenReadGeneratedFile(projectDir, 'generated/font/font_a.c')).toBe(font);

  const previewOptions = { screenName: 'home', skipFonts: true };
  const ofScreen = await handlers.codegenPreview({ ...request, previewOptions });
  // For one screen there are its four files and the user's code. The fonts and exports on disk
  // aren't listed, as fonts were skipped.
  expect(ofScreen.map((file) => file.relativePath)).toEqual([
    ...['.h', '.c', '_event.h', '_event.c'].map((end) => `generated/screens/home/home${end}`),
    ...['gui_app.h', 'gui_app.c', 'gbk.c', 'motor.c'].map((name) => `custom/${name}`),
  ]);
});

test('the log tells what became of code that the user saved', async () => {
  const { projectDir, handlers, log } = aCodegenHost();
  // The second path lies outside custom/ and is refused, with the reason in the log.
  for (const relativePath of ['custom/a.c', 'a.c']) {
    await handlers.codegenSaveCustomFile({ projectDir, relativePath, content: 'mine' });
  }
  expect(log).toEqual([
    'Saved custom code: custom/a.c',
    'Failed to save custom code (a.c): Invalid custom file path: a.c',
  ]);
});

test('own code that another program has changed is only replaced on demand', async () => {
  const { projectDir, handlers, write, log } = aCodegenHost();
  const relativePath = 'custom/a.c';
  const save = (content: string, replaced?: string) =>
    handlers.codegenSaveCustomFile({ projectDir, relativePath, content, replaced });
  write({ [relativePath]: 'theirs\r\n' });
  // The caller names the text that it believes to be on disk. Another one is there, so nothing is
  // written or logged and the answer alone tells it.
  expect(await save('mine', 'former\n')).toEqual({ success: false, error: changedOnDisk });
  expect(readFileSync(join(projectDir, relativePath), 'utf8')).toBe('theirs\r\n');
  expect(log).toEqual([]);
  // Line ends don't count: the file has CR LF and the caller names LF, which still matches.
  expect(await save('mine', 'theirs\n')).toEqual({ success: true });
  // The named text is wrong again, but the file already has the wanted content, so there is
  // nothing to lose. Without a named text, as in the next line, the file is replaced in any case.
  expect(await save('mine', 'former\n')).toEqual({ success: true });
  expect(await save('newer')).toEqual({ success: true });
});

test('a macro that would change C itself is left out, and the log says so', async () => {
  const { projectDir, handlers, log } = aCodegenHost();
  // A keyword of C, a proper name and an empty one.
  const macros = ['int', 'MY_SIZE', ''].map((name) => ({
    name,
    value: '1',
    kind: 'user' as const,
  }));
  await handlers.codegenGenerate({ project: aProject({ macros }), projectDir });
  const header = readFileSync(join(projectDir, 'generated/ui_objects.h'), 'utf8');
  expect(header).toContain('#define MY_SIZE 1');
  // The 1 stands for the empty name: a define without a name would have its value in that place.
  expect(header).not.toMatch(/#define\s+(int|1)/);
  expect(log).toContain('Left out macros whose names C does not allow: "int", ""');
});

test('a screen whose struct is called like a system type is told', async () => {
  const { log, answer } = await aCodegenHost().generate(withScreens('home', 'clock'));
  // The C library has a clock_t of its own, in time.h. The user gets a warning, but the generation
  // goes through.
  expect(answer.success).toBe(true);
  expect(log).toContainEqual(
    expect.stringContaining('The struct of screen clock is called clock_t'),
  );
});

test('what the LVGL of a project lacks is told to the log and to who asked for the code', async () => {
  const { projectDir, handlers, log } = aCodegenHost();
  const screens = [aScreen({ widgets: [aWidget('lv_meter', { id: 'dial' })] })];
  const project = aProject({ lvglVersion: 'v9.6.0', screens });
  expect(await handlers.codegenGenerate({ project, projectDir })).toMatchObject({
    warnings: [{ messageKey: 'logs.codegen.compat.unsupportedWidget' }],
  });
  // The warning is in the answer as well as in the log, and must not be logged a second time for
  // that.
  const told = log.filter((line) => line.includes('does not support widget lv_meter'));
  expect(told).toHaveLength(1);
});

test('code for LVGL 8 is made for a colour depth that it has', async () => {
  const { projectDir, handlers, read } = aCodegenHost();
  const display = { width: 320, height: 240, colorDepth: 24 };
  const depthOf = async (lvglVersion: string) => {
    await handlers.codegenGenerate({ project: aProject({ lvglVersion, display }), projectDir });
    return /UI_COLOR_DEPTH +(\d+)/.exec(read('generated/config/ui_config.h'))?.[1];
  };
  // The depth of 24 in the design becomes 16 for LVGL 8, while LVGL 9 gets it as it stands.
  expect(await depthOf('v8.3.11')).toBe('16');
  expect(await depthOf('v9.6.0')).toBe('24');
});

test('the page hears once of changes under custom/, until it has enough', async () => {
  const { projectDir, handlers, page, write } = aCodegenHost();
  write({ 'custom/extra/a.c': '' });
  handlers.codegenWatchCustom(projectDir);
  // Asking again for the same project succeeds but sets up no second watch, which would make the
  // page hear of each change twice.
  expect(handlers.codegenWatchCustom(projectDir)).toEqual({ success: true });
  await sleep(50);

  write({ 'custom/extra/a.c': 'new', 'custom/b.c': 'new' });
  // Two files changed, one of them in a subfolder, and the page gets a single event without paths.
  await expect
    .poll(() => page.takeEvents(), { timeout: 20_000 })
    .toEqual([['onCustomFilesChanged']]);

  write({ 'custom/extra/a.c': 'newer' });
  await sleep(50);
  // The watch ends shortly after a change, so a message that is still on its way has to be
  // dropped. The wait below gives it time to appear.
  handlers.codegenUnwatchCustom();
  await sleep(300);
  expect(page.takeEvents()).toEqual([]);
});

test('problems of fonts and images are told, and the code is generated all the same', async () => {
  const macros = [{ ref: 'logo.png', variant: 'SCREEN_480X320', name: 'IMG_LOGO_DATA' }];
  const messageParams = { count: 2, images: 'a.png, b.png', maxSide: 2047 };
  const { handlers, projectDir, page, log } = aCodegenHost({
    convertFonts: async (request) => ({ ...(await withoutFonts(request)), errors: ['no font'] }),
    convertImages: async () => ({
      images: noImages,
      errors: ['no room'],
      warnings: [{ messageKey: 'logs.codegen.imagesTooLarge', messageParams }],
      variantMacros: macros,
    }),
  });

  // The style refers to a typography that the project doesn't have, which adds a warning after the
  // one from the images.
  const font = { property: 'text_font', part: 'main', state: 'default', value: 'typo:Title' };
  const widgets = [aWidget('lv_label', { styleChanges: [font] })];
  const project = aProject({ screens: [aScreen({ widgets })] });
  const answer = await handlers.codegenGenerate({ project, projectDir });

  expect(answer).toMatchObject({
    fontErrors: ['no font'],
    imageErrors: ['no room'],
    warnings: [
      { messageKey: 'logs.codegen.imagesTooLarge', messageParams },
      { messageKey: 'logs.codegen.typographiesMissing', messageParams: { names: 'Title' } },
    ],
  });
  // The macros are sent ahead of the diff, so they are the first event.
  expect(page.takeEvents()[0]).toEqual(['onImageVariantMacros', macros]);
  // Fonts come first, then images, then warnings, all before the line on the finished generation.
  expect(log.slice(0, 3)).toEqual([
    'font conversion failed: no font',
    'image storage: no room',
    '2 image(s) were left out because LVGL shows at most 2047 px per side: a.png, b.png. Make them smaller',
  ]);
});

test('the answer has no pictures as code, which the page can read one by one', async () => {
  const relativePath = 'generated/image/img_photo.c';
  const content = '/'.repeat(20_000);
  const images = { ...noImages, files: [{ relativePath, content }] };
  const { handlers, projectDir, generate } = aCodegenHost({
    convertImages: async () => ({ images, errors: [] }),
  });
  const deferred = { relativePath, content: '', deferredSize: 20_000 };
  expect(await handlers.codegenPreview({ project: aProject(), projectDir })).toContainEqual(
    deferred,
  );
  // Nothing has been written so far. The text comes from what the handlers remember of the
  // preview.
  expect(await handlers.codegenReadGeneratedFile(projectDir, relativePath)).toBe(content);
  const { answer } = await generate();
  expect(answer.files).toContainEqual(deferred);
  expect(await handlers.codegenReadGeneratedFile(projectDir, relativePath)).toBe(content);
});

test('the page learns before a generation that the memory may not do', async () => {
  const { handlers, projectDir, log, write } = aCodegenHost();
  // A GIF has its width and height after the six characters of the signature, two bytes each with
  // the low one first. An "x" is 120, so this is a picture of 120 by 120 pixels.
  write({ 'assets/images/cat.gif': 'GIF89ax\0x\0' });
  const cat = aWidget('lv_gif', { id: 'cat', w: 180, h: 180, properties: { src: 'cat.gif' } });
  const widgets = [cat, ...Array.from({ length: 20 }, () => aWidget('lv_calendar'))];
  const project = aProject({ screens: [aScreen({ name: 'home', widgets })] });

  // The screen needs 168 KB, of which the GIF accounts for 127. With 6 KB for LVGL itself that
  // makes 174 against a budget of 48, so both warnings are due.
  expect(await handlers.codegenCheckGifMemory({ project, projectDir })).toEqual({
    warning: {
      requiredKb: 127,
      budgetKb: 48,
      widgets: [{ screenName: 'home', widgetVarName: 'cat', estimatedKb: 127 }],
    },
    heapWarning: {
      requiredKb: 174,
      budgetKb: 48,
      strategy: 'resource',
      screens: [
        { screenName: 'home', estimatedKb: 168 },
        { screenName: 'LVGL', estimatedKb: 6 },
      ],
    },
  });
  expect(log).toEqual([
    expect.stringContaining('Affected widgets: home/cat.'),
    expect.stringContaining('Screens involved: home: 168KB, LVGL: 6KB.'),
  ]);

  const settings = { 'photo.png': { compression: 'RLE', colorFormat: 'TRUE_COLOR' } };
  // Only the settings are written and no photo.png, so the size used for the estimates comes from
  // the design, 200 by 100.
  write({ 'assets/images/.kz54-image-settings.json': JSON.stringify(settings) });
  const photo = aWidget('lv_img', { w: 200, h: 100, properties: { src: 'photo.png' } });
  const display = { width: 200, height: 100, colorDepth: 16 };
  const withPhoto = aProject({ display, screens: [aScreen({ name: 'home', widgets: [photo] })] });
  const answer = await handlers.codegenCheckGifMemory({ project: withPhoto, projectDir });
  // 200 × 100 pixels of 2 bytes are 40,000 bytes, or 39.1 KB, which is rounded up to 40.
  expect(answer.heapWarning?.screens).toEqual([
    { screenName: 'home', estimatedKb: 1 },
    { screenName: 'LVGL', estimatedKb: 6 },
    // Unpacked while it is drawn.
    { screenName: 'photo.png (RLE)', estimatedKb: 40 },
  ]);
  // LVGL 8 has no such depth: the code is made for 16 bits.
  const otherDepth = { ...withPhoto, display: { ...display, colorDepth: 24 } };
  expect(await handlers.codegenCheckGifMemory({ project: otherDepth, projectDir })).toEqual(answer);

  // LVGL 9 unpacks files in the same way. Those for LVGL 8 aren't packed.
  const storage = { source: 'file', fileFormat: 'bin' };
  const stored = { 'photo.png': { ...settings['photo.png'], storage } };
  write({ 'assets/images/.kz54-image-settings.json': JSON.stringify(stored) });
  const heapWarningOf = async (lvglVersion: string) => {
    const systemSettings = createDefaultSystemSettings();
    // Sets the same budget for both versions, so that a difference between them comes from how
    // they treat the picture.
    const lvgl = { ...systemSettings.lvgl, memSizeKb: 48 };
    const design = { ...withPhoto, lvglVersion, systemSettings: { ...systemSettings, lvgl } };
    return (await handlers.codegenCheckGifMemory({ project: design, projectDir })).heapWarning;
  };
  expect(await heapWarningOf('v8.3.11')).toBeNull();
  expect(await heapWarningOf('v9.6.0')).toMatchObject({ requiredKb: 48 });

  const asPng = { 'photo.png': { storage: { source: 'file', fileFormat: 'png' } } };
  write({ 'assets/images/.kz54-image-settings.json': JSON.stringify(asPng) });
  for (const version of ['v8.3.11', 'v9.6.0']) {
    // Unlike the packed bitmap, a PNG file costs both versions the same, and with 157 KB nearly
    // four times as much.
    expect((await heapWarningOf(version))?.screens).toContainEqual({
      screenName: 'photo.png (PNG)',
      estimatedKb: 157,
    });
  }

  const systemSettings = createDefaultSystemSettings();
  // The design of the first check again, with nothing but the default system settings added. Their
  // memory is enough, and both answers are null rather than left out.
  const roomy = { ...project, systemSettings };
  expect(await handlers.codegenCheckGifMemory({ project: roomy, projectDir })).toEqual({
    warning: null,
    heapWarning: null,
  });
});
