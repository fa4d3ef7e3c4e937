/*
 * Converts the fonts of small designs in temporary project folders and checks names, files,
 * warnings and errors. The helper's converter counts the processes it starts, which shows whether
 * a font was converted anew or an earlier result was used again. Results stay in the project
 * folder from one call to the next, so the order of calls within a test matters. Several tests use
 * missing, damaged or incomplete fonts, to see that the trouble is told and stays with the font
 * that has it.
 */
import { existsSync, readdirSync, statSync } from 'node:fs';
import { mkdir, readFile, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { expect, test, vi } from 'vitest';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import { createFolders } from '../../../platform/folders/folders.ts';
import { childProcesses } from '../../../platform/processes/child-processes.ts';
import { packagedFile } from '../../../resources/fonts/font-files.ts';
import { subsetFontBuffer } from '../../../resources/fonts/font-subset.ts';
import { readSfntTables } from '../../../resources/fonts/sfnt/sfnt-tables.ts';
import {
  aDesign,
  aLabel,
  montserrat,
  vector,
  vectorDesign,
} from '../../../testing/font-designs.ts';
import { aWidget } from '../../../testing/records.ts';
import { aTempFolder } from '../../../testing/temp-folder.ts';
import { writeFiles } from '../../../testing/write-files.ts';
import { convertFonts } from './convert-fonts.ts';

// Fonts take seconds when the machine is busy.
vi.setConfig({ testTimeout: 120_000 });

/** A project folder whose fonts are small, and a converter that counts what it starts. */
function aFontProject() {
  const projectDir = aTempFolder();
  let runs = 0;
  const folders = createFolders(process.env, process.cwd());
  const processes = {
    ...childProcesses,
    // Passes everything on to the real processes, so the fonts are truly converted and only the
    // count is added.
    run: (...args: Parameters<typeof childProcesses.run>) => {
      runs++;
      return childProcesses.run(...args);
    },
  };
  const convert = convertFonts({ folders, processes });
  return {
    projectDir,
    async addFont(path: string, chars: string) {
      const source = await readFile(
        packagedFile('@expo-google-fonts/montserrat/500Medium/Montserrat_500Medium.ttf'),
      );
      // Designs name a font by its path below this folder.
      const file = join(projectDir, 'assets/fonts', path);
      await mkdir(dirname(file), { recursive: true });
      await writeFile(file, await subsetFontBuffer(source, chars));
    },
    /** The answer, with how many fonts were converted for it. */
    async convert(project: ProjectDocument, isDryRun = false) {
      // Set back for each call, so the calls of one test must wait for each other.
      runs = 0;
      const answer = await convert({ project, projectDir, isDryRun });
      return { ...answer, runs, names: Object.fromEntries(answer.fonts.fontNameByKey) };
    },
  };
}

test('a font is converted when its characters change, and a dry run tells its name', async () => {
  const { projectDir, convert } = aFontProject();
  const design = aDesign([]);
  const name = 'font_montserrat_medium_14';
  // The same font is found by its file and size and by its typography, and both keys have to lead
  // to one name.
  const names = { [`${montserrat}::14`]: name, 'typo:Default': name };
  expect(await convert(design, true)).toMatchObject({ runs: 0, names, errors: [] });
  expect(readdirSync(projectDir)).toEqual([]);

  // Two keys, but one font and so one process.
  expect(await convert(design)).toMatchObject({ runs: 1, names, fileNames: [`${name}.c`] });
  expect(await convert(design)).toMatchObject({ runs: 0, names });
  // The é isn't in the font made so far. The name stays, since it doesn't depend on the texts, but
  // the file has to be made again.
  const translated = aDesign([aLabel('a', 'é', 'typo:Default')]);
  expect(await convert(translated, true)).toMatchObject({ runs: 0, names });
  expect(await convert(translated)).toMatchObject({ runs: 1, names });

  // A character for missing ones needs a font of its own.
  const variants = [{ language: '', fontFile: montserrat, size: 14, fallbackChar: '?' }];
  const withFallback = aDesign([], { typographies: [{ id: 'Default', variants }] });
  const planned = (await convert(withFallback, true)).names;
  // The question mark is U+003F, and its code ends the name. This keeps the font apart from the
  // one without such a character, which has the same file and size.
  expect(planned['typo:Default']).toMatch(/_fb3f$/);
  expect((await convert(withFallback)).names).toEqual(planned);
});

test('fonts keep apart whatever their files are called, and one that fails stops no other', async () => {
  const { addFont, convert } = aFontProject();
  // The first two names differ only in folder and case, and the last two have no Latin letter to
  // make a C name from.
  const files = ['Logo.ttf', 'icons/logo.ttf', '字体.ttf', '图标.ttf'];
  // Each file holds one letter of its own, the first an a and the last a d, so no two of the fonts
  // are alike.
  await Promise.all(files.map((path, index) => addFont(path, 'abcd'.charAt(index))));
  // The last font is never added to the project.
  const labels = [...files, 'gone.ttf'].map((path, index) => aLabel(`l${index}`, 'abcd', path));
  const { names, errors, fileNames } = await convert(aDesign(labels));

  expect(errors).toEqual([
    expect.stringMatching(/^gone\.ttf \(16px\): source font file not found: /),
  ]);
  // The first logo has the plain name. The second would get the same one and the others would have
  // none, so eight hexadecimal digits tell them apart.
  expect(files.map((path) => names[`${path}::16`])).toEqual([
    'font_logo_16',
    expect.stringMatching(/^font_logo_[0-9a-f]{8}_16$/),
    expect.stringMatching(/^font_[0-9a-f]{8}_16$/),
    expect.stringMatching(/^font_[0-9a-f]{8}_16$/),
  ]);
  // The four added fonts and the design's default font. Two fonts with one file name would make
  // the set smaller.
  expect(new Set(fileNames).size).toBe(5);
});

test('letters of more than 255 pixels need wider numbers in LVGL', async () => {
  // An 8-bit number ends at 255, and a W is about as wide as its font size.
  const design = aDesign([aLabel('a', 'W', montserrat, 260)]);
  const { fonts } = await aFontProject().convert(design);
  expect(fonts.hasLargeFont).toBe(true);
});

test('an emWin font keeps its pixels', async () => {
  const { projectDir, convert } = aFontProject();
  // One letter of one pixel.
  const numbers = [1, 2, 1, 1, 1, 65, 65, 24, 0, 13, 1, 1, 1, 0, 0, 1, 0xf0];
  // Each number takes two bytes in the byte order of the machine, so the 17 numbers make 34 bytes
  // after the four letters at the start.
  const bytes = Buffer.from(Uint16Array.from(numbers).buffer);
  writeFiles(projectDir, { 'assets/fonts/old.xbf': Buffer.concat([Buffer.from('GUIX'), bytes]) });
  const prebuilt = (id: string, fontFile: string) => ({
    id,
    variants: [{ language: '', fontFile, size: 8, bitmapSource: 'prebuilt' as const }],
  });
  // The second file doesn't exist, and its error must not cost the first one its name.
  const typographies = [prebuilt('Default', 'old.xbf'), prebuilt('Gone', 'gone.xbf')];
  const { names, errors, runs } = await convert(aDesign([], { typographies }));
  // The key of a prebuilt font has a third part, which keeps it apart from a font of the same file
  // and size that is converted. The missing font has no key at all.
  expect(names).toEqual({ 'old.xbf::8::prebuilt': 'font_old_8', 'typo:Default': 'font_old_8' });
  expect(errors).toEqual([expect.stringContaining('gone.xbf (8px): 找不到字体文件 ')]);
  // The pixels are taken over without starting a process.
  expect(runs).toBe(0);
});

test('a vector font lies where the product, the simulator and the user look for it', async () => {
  const { projectDir, convert } = aFontProject();
  const { errors, hostFonts, fileNames = [] } = await convert(vectorDesign);
  // One font of the design can't be converted, and the others are still written.
  expect(errors).toEqual(['x.ttf: virtual source needs a data macro']);
  const [host] = hostFonts ?? [];
  expect(host).toMatchObject({ dataMacro: 'LOGO_DATA', sizeMacro: 'LOGO_SIZE' });
  const files = [
    ...fileNames.map((name) => `generated/font/${name}`),
    `simulator/host/font/${host?.arraySymbol}.c`,
    'generated/storage_export/ui/a.ttf',
  ].map((path) => join(projectDir, path));
  // Two of them have to come from fileNames, as the other two are named above.
  expect(files).toHaveLength(4);
  const times = () => files.map((path) => statSync(path).mtimeMs);
  const written = times();
  // The same design again must leave the files alone, which their times of change show.
  await convert(vectorDesign);
  expect(times()).toEqual(written);

  // Nothing is left to export, so the former files go, and the folders they leave empty go with
  // them up to the export folder itself.
  await convert(aDesign([]));
  expect(existsSync(join(projectDir, 'generated/storage_export'))).toBe(false);
});

test('a product never gets a damaged font, from which LVGL would read beyond its end', async () => {
  const { projectDir, convert } = aFontProject();
  const source = await readFile(
    packagedFile('@expo-google-fonts/montserrat/500Medium/Montserrat_500Medium.ttf'),
  );
  // The first file keeps the list of tables at its start but has lost half of its bytes. The
  // second is the short text that Git LFS leaves in place of a file it hasn't fetched.
  writeFiles(projectDir, {
    'assets/fonts/half.ttf': source.subarray(0, source.length / 2),
    'assets/fonts/pointer.ttf': 'version https://git-lfs.github.com/spec/v1\nsize 29016\n',
  });
  const files = ['half.ttf', 'pointer.ttf'];
  const design = aDesign(
    files.map((_, index) => aLabel(`l${index}`, 'Text', `typo:T${index}`)),
    {
      typographies: [
        { id: 'Default', variants: [{ language: '', fontFile: montserrat, size: 14 }] },
        ...files.map((fontFile, index) => ({
          id: `T${index}`,
          variants: [vector(20, { fontFile })],
        })),
      ],
    },
  );
  // A dry run has to refuse these fonts too, or it would promise names that the real conversion
  // doesn't give.
  for (const isDryRun of [true, false]) {
    const { errors, names } = await convert(design, isDryRun);
    expect(errors).toEqual(files.map((file) => `${file}: not a usable font`));
    // Neither the file nor the typography may lead to a name, so that no code can refer to such a
    // font.
    expect(Object.keys(names).filter((key) => /half|pointer|typo:T/.test(key))).toEqual([]);
  }
});

test('a vector font may be damaged where LVGL never looks', async () => {
  const { projectDir, convert } = aFontProject();
  const bytes = await readFile(
    packagedFile('@expo-google-fonts/montserrat/500Medium/Montserrat_500Medium.ttf'),
  );
  // Overwrites the contents of one table and leaves the rest of the file as it was, the list of
  // tables included.
  const { offset = 0, length = 0 } = readSfntTables(bytes).get('post') ?? {};
  bytes.fill(255, offset, offset + length);
  writeFiles(projectDir, { 'assets/fonts/old.ttf': bytes });
  for (const vectorFullFont of [false, true]) {
    const variants = [vector(20, { fontFile: 'old.ttf', vectorFullFont })];
    const { errors } = await convert(aDesign([], { typographies: [{ id: 'Default', variants }] }));
    expect(errors).toEqual([]);
  }
});

test('what texts lack in their fonts is told, with the widgets', async () => {
  const { addFont, convert } = aFontProject();
  await addFont('thai.ttf', 'A');
  const typography = (id: string, fields = {}) => ({
    id,
    variants: [{ language: '', fontFile: montserrat, size: 20, ...fields }],
  });
  // Its own text is Thai, but the key leads to the translation "Fine", which the font can show.
  // The widget must therefore be absent from the warning.
  const note = aWidget('lv_label', {
    id: 'note',
    properties: { text: '\u0e02' },
    textKeys: { text: 'note' },
  });
  const { warnings, names } = await convert(
    aDesign(
      [
        aLabel('bitmap', '25℃ 你 한', 'typo:Bitmap'),
        aLabel('vector', '25℃\n', 'typo:Vector'),
        aLabel('thai', 'A\u0e01 \u0e01\u0e31', montserrat),
        { ...aLabel('arc', '\u0e02', montserrat), type: 'lv_arclabel' },
        note,
      ],
      {
        typographies: [
          typography('Default'),
          typography('Bitmap'),
          typography('Vector', { renderMode: 'vector' }),
        ],
        i18n: {
          languages: [{ code: 'en', displayName: 'en' }],
          entries: [{ key: 'note', values: { en: 'Fine' } }],
        },
      },
    ),
  );
  // One character for the vector label, two for the Thai one and one for the arc make 4. The
  // letter that stands twice in a text counts once, and the combining mark is written as its code,
  // since it can't stand alone. The bitmap label is absent: its font gets a second font to take
  // missing characters from. The line break isn't told either.
  expect(warnings).toEqual([
    {
      messageKey: 'logs.codegen.charsMissing',
      messageParams: {
        count: 4,
        widgets: 'screen/vector (℃), screen/thai (\u0e01, U+0E31), screen/arc (\u0e02)',
      },
    },
  ]);
  // One font in one size, in two forms.
  expect(names['typo:Vector']).not.toBe(names['typo:Bitmap']);
});

test('keys that a keyboard has only for Arabic designs are told when its font lacks them', async () => {
  const { convert } = aFontProject();
  // The Arabic title is what makes the design Arabic; the keyboard has no such text of its own.
  const widgets = [aLabel('title', 'ا', montserrat), aWidget('lv_keyboard', { id: 'keys' })];
  // Takes only the places out of the warning, since the characters aren't what is compared here.
  const placesIn = async (lvglVersion: string) =>
    (await convert(aDesign(widgets, { lvglVersion }))).warnings?.flatMap(({ messageParams }) =>
      String(messageParams?.widgets).match(/screen\/\w+/g),
    );
  // The same widgets give another answer for another LVGL version, as only the later one here has
  // these keys.
  expect(await placesIn('v8.3.11')).toEqual(['screen/title']);
  expect(await placesIn('v9.6.0')).toEqual(['screen/title', 'screen/keys']);
});

test('a font that has nothing of what it is for is told', async () => {
  const { projectDir, convert } = aFontProject();
  const icons = packagedFile('@fortawesome/fontawesome-free/webfonts/fa-solid-900.woff2');
  // A font with a single icon, whose code lies in the range for private use, so it has no letter
  // of the label's text.
  const bytes = await subsetFontBuffer(await readFile(icons), '\uf015');
  writeFiles(projectDir, { 'assets/fonts/icons.ttf': bytes });
  const { warnings } = await convert(aDesign([aLabel('a', 'Home', 'icons.ttf')]));
  // The font is named instead of its missing letters, and this one warning replaces the one about
  // characters.
  expect(warnings).toEqual([
    {
      messageKey: 'logs.codegen.fontsWithoutChars',
      messageParams: { count: 1, fonts: 'icons.ttf' },
    },
  ]);
});
