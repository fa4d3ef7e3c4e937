/*
 * Takes a project through the steps that write into its folder while parts of it are symbolic
 * links or pipes. It checks that files outside keep their bytes and times, and that no step waits
 * forever. startProject lays out a small project, and workOn leads it through autosave, imports,
 * code generation, preview and simulator builds, then answers the failures. The text given to
 * workOn shapes the design, so a second run with another text has different files to write. The
 * tools are replaced by runTool, which only leaves files behind.
 */
import { execFileSync } from 'node:child_process';
import {
  cpSync,
  lstatSync,
  mkdirSync,
  readFileSync,
  renameSync,
  rmSync,
  statSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs';
import { dirname, join } from 'node:path';
import { expect, test, vi } from 'vitest';
import { limitedTo } from '../base/limited.ts';
import { withoutFonts } from '../codegen/service/conversions.ts';
import { convertFonts } from '../codegen/service/fonts/convert-fonts.ts';
import { generate } from '../codegen/service/generate.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import type { TypographyVariant } from '../model/typographies/typography.ts';
import { PreviewDllBuilder, previewRoot } from '../native/preview/preview-dll-builder.ts';
import { createFolders } from '../platform/folders/folders.ts';
import type { Command } from '../platform/processes/processes.ts';
import { clearAutosave, writeAutosave } from '../projects/autosave.ts';
import { writeAbsentFiles } from '../projects/project-scaffold.ts';
import { saveProjectFile } from '../projects/save-project-file.ts';
import { packagedFile } from '../resources/fonts/font-files.ts';
import { subsetFontBuffer } from '../resources/fonts/font-subset.ts';
import { importFont } from '../resources/fonts/project/import-font.ts';
import { changeImageSettings } from '../resources/images/image-settings-file.ts';
import { importGifFrames } from '../resources/images/import-gif-frames.ts';
import { aSimulatorHost } from '../testing/a-simulator-host.ts';
import { convertImagesHere } from '../testing/converted-images.ts';
import { fakeProcesses } from '../testing/fake-processes.ts';
import { hasLinks } from '../testing/links.ts';
import { namesBelow } from '../testing/names-below.ts';
import { aProject, aScreen, aWidget } from '../testing/records.ts';
import { sampleImages } from '../testing/sample-images.ts';
import { aTempFolder } from '../testing/temp-folder.ts';
import { writeFiles } from '../testing/write-files.ts';

// Hundreds of files are written to the disk, which other tests keep busy.
vi.setConfig({ testTimeout: 300_000 });

// One run on a plain folder yields the list of files to try. Then each path gets a copy of the
// project in which that path alone is a link, and a second run must leave its target untouched.
test.skipIf(!hasLinks)('whatever a project has links to outside stays as it is', async () => {
  const worked = join(aTempFolder(), 'demo');
  await startProject(worked);
  expect(await workOn(worked, 'One')).toEqual([]);
  // They are added after the first run, so it is the second run that meets them, each in its turn
  // as a link.
  writeFiles(worked, leftovers);

  const tried = pathsOf(worked);
  // Each path costs a whole copy of the project and a full run, so they go through a limit of 8.
  const limited = limitedTo(8);
  const changed = await Promise.all(
    tried.map((path) =>
      limited(async () => {
        // With a folder for each path, a link that one run replaces can't hide what happens to
        // another path.
        const folder = aTempFolder();
        const [project, outside] = [join(folder, 'demo'), join(folder, 'outside', path)];
        cpSync(worked, project, { recursive: true });
        mkdirSync(dirname(outside), { recursive: true });
        // The file has to move away first, as a link can't be made where something exists.
        // Renaming also keeps its time of change, which is compared below.
        renameSync(join(project, path), outside);
        symlinkSync(outside, join(project, path));
        const before = contentsOf(join(folder, 'outside'));
        // With 'Ä' the image is 10 wide instead of 30 and the label has another text, so a write
        // through the link would show. What workOn answers is left aside: a step may refuse a link
        // here, but may not change its target.
        await workOn(project, 'Ä');
        const after = contentsOf(join(folder, 'outside'));
        // An untouched path gives an empty list and a changed one a list with itself, so the
        // flattened result names just the paths that failed.
        return JSON.stringify(after) === JSON.stringify(before) ? [] : [path];
      }),
    ),
  );
  // Without this, a list that came out nearly empty would let the next check pass with little
  // tried.
  expect(tried.length).toBeGreaterThan(40);
  expect(changed.flat()).toEqual([]);
});

// Opening a pipe to read blocks until somebody opens it to write, so a step that reads without
// looking at the kind of file would hang until the timeout. Windows has no mkfifo.
test
  .skipIf(process.platform === 'win32')
  .each([
    'generated/ui_init.c',
    'generated/font/font_small_20.c',
    '.kz54/codegen-manifest.json',
    'custom/answers.c',
    'assets/fonts/small.ttf',
    'assets/images/flag.png',
    'assets/images/.kz54-image-settings.json',
    'simulator/CMakeLists.txt',
    'simulator/lv_conf_custom.h',
  ])('a pipe as %s holds nothing up', async (path) => {
  const projectDir = join(aTempFolder(), 'demo');
  await startProject(projectDir);
  const pipe = join(projectDir, path);
  // Some of these paths exist after startProject, such as the flag, and others don't yet, such as
  // the manifest. With force both are fine, and mkfifo needs a free place.
  rmSync(pipe, { force: true });
  mkdirSync(dirname(pipe), { recursive: true });
  execFileSync('mkfifo', [pipe]);
  // Coming back from here at all is what is tested, so the answer isn't looked at.
  await workOn(projectDir, 'One');
  expect(lstatSync(pipe).isFIFO()).toBe(true);
});

// Either the whole folder of assets is shared or only the images in it, so the link lies at two
// different depths.
test.skipIf(!hasLinks).each(['assets', 'assets/images'])(
  'a project works with shared %s and sources, and with its build on another disk',
  async (resources) => {
    const folder = aTempFolder();
    const original = join(folder, 'original');
    await startProject(original);
    // The old file makes the linked build folder hold something whose survival can be checked at
    // the end.
    writeFiles(original, { 'custom/clock.c': 'int hour;', 'simulator/build/old': '' });
    for (const path of [resources, 'demo.kzlvgl', 'custom/clock.c', 'simulator/build']) {
      const place = join(folder, 'shared', path);
      mkdirSync(dirname(place), { recursive: true });
      renameSync(join(original, path), place);
      symlinkSync(place, join(original, path));
    }
    // The project itself is opened through a link too, so a path such as demo.kzlvgl passes two
    // links before it reaches the shared file.
    const project = join(folder, 'project');
    symlinkSync(original, project);

    // Unlike in the first test, no step may fail here: people set such links on purpose, and they
    // have to work.
    expect(await workOn(project, 'One')).toEqual([]);
    await saveProjectFile(aDesign('One'), join(project, 'demo.kzlvgl'));

    // The 30 is the width that aDesign gives the image: three letters in 'One', times 10.
    expect(namesBelow(project)).toContain('generated/image/img_flag_fit_30x40.c');
    // The source is a link in the project, and its text has to arrive in the folder of the
    // preview.
    expect(readFileSync(join(previewRoot(project), 'custom/clock.c'), 'utf8')).toBe('int hour;');
    const shared = join(folder, 'shared');
    // The shared file began as '{}', so the name of the image shows that saving went through the
    // link instead of replacing it.
    expect(readFileSync(join(shared, 'demo.kzlvgl'), 'utf8')).toContain('flag.png');
    // Cleaning removes the link to the build, and nothing behind it.
    expect(lstatSync(join(project, 'simulator/build')).isDirectory()).toBe(true);
    // The first of the two builds in workOn still wrote its simulator.exe through the link. The
    // second came after the cleaning and went to a folder of the project's own.
    expect(namesBelow(shared)).toEqual(
      expect.arrayContaining([
        'assets/images/.kz54-image-settings.json',
        'simulator/build/old',
        'simulator/build/simulator.exe',
      ]),
    );
  },
);

/** Links that people make on purpose: to files that they share, or to a larger disk. */
const usualLinks = ['demo.kzlvgl', 'assets', 'assets/images', 'assets/fonts', 'simulator/build'];

/** CMake and Ninja replace their own by themselves. */
const toolFiles = /^simulator\/build\/[^.]|\/preview\/generated\/|\/build\/preview\.dll$/;

/** The files of a project. Of generated files and backups one of each kind in a folder. */
function pathsOf(project: string): readonly string[] {
  // Reduces a path to its kind. Below generated, except for names that begin with font, the file
  // name goes and the ending stays: ui_init.c and ui_util.c both become 'generated/.c'. Elsewhere
  // only digits go, so the five backups all become '.kz54/backup/-/a.c'.
  const kindOf = (path: string) =>
    /^generated\/(?!font)/.test(path) ? path.replace(/[^/]*(?=\.)/, '') : path.replace(/\d+/g, '');
  // Links that are meant to be written through would count as changed in the first test, so they
  // are left to the one about shared folders.
  const paths = namesBelow(project).filter(
    (path) => !usualLinks.includes(path) && !toolFiles.test(path),
  );
  // A map keeps the last value set for a key, so the last path of each kind is the one that is
  // tried.
  return [...new Map(paths.map((path) => [kindOf(path), path])).values()];
}

/**
 * A snapshot that can be compared as JSON: path, content and time of change of files, and only the
 * path of anything else.
 */
const contentsOf = (folder: string) =>
  namesBelow(folder).map((path) => {
    const file = join(folder, path);
    // stat follows links, so a link counts as what it leads to.
    const info = statSync(file);
    // What is written anew may look the same.
    return info.isFile() ? [path, readFileSync(file, 'latin1'), info.mtimeMs] : [path];
  });

/**
 * The font is cut down to the letters of the two texts that workOn gets, 'One' and 'Ä'.
 */
async function startProject(projectDir: string): Promise<void> {
  const font = packagedFile('@expo-google-fonts/montserrat/500Medium/Montserrat_500Medium.ttf');
  writeFiles(projectDir, {
    'demo.kzlvgl': '{}',
    'assets/images/flag.png': sampleImages['flag.png'],
    'assets/fonts/small.ttf': await subsetFontBuffer(readFileSync(font), 'One Ä'),
    'simulator/main.c': '',
  });
}

/** What earlier versions, other designs and the user have left in the project. */
const leftovers = {
  'generated/ui_util.c': '// mine',
  'generated/lv_conf.h': '',
  'generated/font_export/old.c': '',
  'generated/screens/old/old.c': '',
  'simulator/main.c': '',
  'simulator/host/image/old.c': '',
  'simulator/host/font/old.c': '',
  'simulator/.kz54/preview/custom/old.c': '',
  'simulator/.kz54/preview/build/native-library.cmake': '',
  // No number is greater by one.
  'simulator/.kz54/preview/preview_9007199254740992.dll': '',
  'simulator/build/old': '',
  ...Object.fromEntries(
    [1, 2, 3, 4, 5].map((day) => [`.kz54/backup/2020010${day}-000000/a.c`, '']),
  ),
};

const variant = (fields: Partial<TypographyVariant>): TypographyVariant => ({
  language: '',
  fontFile: 'small.ttf',
  size: 20,
  ...fields,
});

/**
 * The same font file in three ways: without a render mode, as a vector font, and as a vector font
 * with a virtual source behind a macro. The generator thus has each of them to write.
 */
const typographies = [
  { id: 'Default', variants: [variant({})] },
  { id: 'Direct', variants: [variant({ renderMode: 'vector' })] },
  {
    id: 'Stored',
    variants: [
      variant({ renderMode: 'vector', vectorSource: 'virtual', vectorMacro: 'FONT_DATA' }),
    ],
  },
] as const;

/**
 * The text counts twice, as the words of the labels and, by its length, as the width of the image.
 * One label for each typography makes all three fonts used.
 */
const aDesign = (text: string): ProjectDocument =>
  aProject({
    typographies,
    macros: ['FONT_DATA', 'FONT_SIZE'].map((name) => ({ name, value: '1', kind: 'user' })),
    screens: [
      aScreen({
        widgets: [
          aWidget('lv_img', { w: text.length * 10, properties: { src: 'flag.png' } }),
          ...typographies.map(({ id }) =>
            aWidget('lv_label', {
              id,
              properties: { text },
              styleChanges: [
                { part: 'main', state: 'default', property: 'text_font', value: `typo:${id}` },
              ],
            }),
          ),
        ],
      }),
    ],
  });

/** All that changes files in a project without being told which. Answers what went wrong. */
async function workOn(projectDir: string, text: string): Promise<readonly string[]> {
  const project = aDesign(text);
  // Only the folder around the host's own project is used, as a place for data and external tools.
  // The project worked on is the one passed in.
  const { handlers, projectDir: demo } = aSimulatorHost({ dialogs: { ask: [0] } });
  const external = join(dirname(demo), 'external');
  const folders = createFolders(
    { TARNWICK_DATA: join(dirname(demo), 'data'), TARNWICK_EXTERNAL: external },
    process.cwd(),
  );
  const processes = fakeProcesses(runTool);
  const codegen = {
    folders,
    convertImages: convertImagesHere,
    convertFonts: convertFonts({ folders, processes }),
  };
  const filePath = join(projectDir, 'demo.kzlvgl');
  // These are functions and not running promises, so each step starts after the one before has
  // ended. Assets and settings come before the code is generated, and the cleaning stands between
  // two builds so that both a filled and a cleaned build folder are met.
  const steps: readonly (() => Promise<{ readonly success: boolean }>)[] = [
    () => writeAutosave(project, filePath),
    () => clearAutosave(filePath),
    () =>
      importGifFrames((async () => [Buffer.from(text)]) as never, {
        projectDir,
        sourcePath: 'wave.gif',
        overwrite: true,
      }),
    () => importFont({ projectDir, sourcePath: join(projectDir, 'assets/fonts/small.ttf') }),
    async () => {
      // One text stores the image virtually and the other takes that back, so the settings file
      // changes in both runs.
      const storage =
        text === 'One' ? ({ source: 'virtual', macro: 'FONT_DATA' } as const) : undefined;
      await changeImageSettings(projectDir, { 'flag.png': { storage } });
      return { success: true };
    },
    async () => {
      const files = ['CMakeLists.txt', 'simulator/CMakeLists.txt'];
      await writeAbsentFiles(
        projectDir,
        files.map((relativePath) => ({ relativePath, content: '-DLV_CONF_PATH=lv_conf_custom.h' })),
      );
      return { success: true };
    },
    () => generate(codegen, { project, projectDir }),
    () =>
      generate(
        { ...codegen, convertFonts: withoutFonts },
        { project, projectDir, outputDir: previewRoot(projectDir) },
      ),
    async () => {
      const builder = new PreviewDllBuilder(folders, processes);
      // The text stands in for the CMake lists, so these differ between the two runs as well.
      await builder.build({ projectDir, cmakeLists: text });
      return { success: true };
    },
    async () => handlers.compilerBuild({ projectPath: projectDir }),
    async () => handlers.compilerCleanCache({ projectPath: projectDir }),
    async () => handlers.compilerBuild({ projectPath: projectDir }),
  ];
  const errors: string[] = [];
  for (const step of steps) {
    // A rejected step becomes a failed answer, so the steps after it still run and are tried too.
    const answer = await step().catch((error) => ({ success: false, error: String(error) }));
    if (!answer.success) errors.push(JSON.stringify(answer));
  }
  return errors;
}

/** Font converter, CMake and Ninja, as far as they leave files behind. */
function runTool({ args = [] }: Command): object {
  // The font converter is known by --eval. Its last argument is a JSON file with a list of files,
  // of which the last is the one to write.
  if (args.includes('--eval')) {
    const { files } = JSON.parse(readFileSync(args.at(-1) ?? '', 'utf8'));
    writeFileSync(files.at(-1), '.line_height = 20, .base_line = 4');
  } else if (args[0] === '-C') {
    // After -C Ninja gets the folder to build in, and the library is left there.
    writeFiles(args[1] ?? '', { 'preview.dll': '' });
  }
  // Other commands, such as the call that configures CMake, leave nothing behind.
  return {};
}
