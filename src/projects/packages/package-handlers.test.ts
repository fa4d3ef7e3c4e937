/*
 * Runs the export, inspection and import handlers against real temporary folders and checks both
 * their answers and what is left on disk. Good packages come from the export itself. Bad ones are
 * built with `zipped`, and where the zip writer would refuse them, `replaced` patches bytes of the
 * finished archive. A refused package or a failed import must leave the project as it was, so
 * several tests list the names below a folder afterwards, two of them against a listing taken
 * before. The tests share the handlers and the logo bytes, while folders and package contents are
 * made anew for each case.
 */
import { mkdirSync, readFileSync, symlinkSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { buffer } from 'node:stream/consumers';
import { crc32 } from 'node:zlib';
import { expect, test } from 'vitest';
import { ZipFile } from 'yazl';
import type { ComponentPackage } from '../../model/components/component-package.ts';
import { readComponentPackage } from '../../model/components/component-package.ts';
import { packagedFile } from '../../resources/fonts/font-files.ts';
import { fakeDialogs } from '../../testing/fake-dialogs.ts';
import { hasLinks } from '../../testing/links.ts';
import { namesBelow } from '../../testing/names-below.ts';
import { aWidget } from '../../testing/records.ts';
import { aTempFolder } from '../../testing/temp-folder.ts';
import { writeFiles } from '../../testing/write-files.ts';
import { packageHandlers } from './package-handlers.ts';
import { validatePackageContent } from './package-rules.ts';

/**
 * Each call below passes a path to save to, a directory or a package file, so the handlers have no
 * need to ask a dialog.
 */
const { componentExport, componentExportMany, componentInspectPackage, componentImport } =
  packageHandlers(fakeDialogs());

/** Not a power of two, and no size of anything else in the package. */
const logo = Buffer.alloc(12_345, 'logo');

/**
 * The manifest passes through `readComponentPackage`, as one read from a file would, so the tests
 * work with the same normalized shape as the handlers. Given fields replace whole top-level parts
 * and are not merged into them.
 */
function aPackageContent(fields: Partial<ComponentPackage> = {}): ComponentPackage {
  const card = { id: 'card', name: 'Card', w: 100, h: 40, widgets: [aWidget('lv_btn')] };
  // `exportFrom` writes only logo.png to disk. The second image and the font stand for files that
  // a design names but the project lacks.
  const images = ['logo.png', 'icons/lost.png'].map((path) => ({ path }));
  const fonts = [{ path: 'gone.ttf', bundled: true }];
  const manifest = { formatVersion: 1, components: [card], dependencies: { images, fonts } };
  const content = readComponentPackage({ manifest, components: [card], ...fields });
  if (!content) throw new Error('no package');
  return content;
}

/**
 * Gives the error text in place of the path when the export fails, so that a failure shows up with
 * its reason as soon as a test uses or compares the result.
 */
async function exportFrom(projectDir: string, savePath: string): Promise<string> {
  writeFiles(projectDir, { 'assets/images/logo.png': logo });
  const content = aPackageContent();
  const request = { projectDir, content, defaultFileName: 'Card.kzcomp', savePath };
  const answer = await componentExport(request);
  return answer.success ? answer.filePath : answer.error;
}

test('a component comes into another project with its image, and stands there once', async () => {
  const [source, target] = [aTempFolder(), aTempFolder()];
  // The path has no extension here, and the next line expects the handler to have added it. The
  // folder `out` does not exist beforehand either, so the export has to make it.
  const filePath = await exportFrom(source, join(source, 'out', 'Card'));
  expect(filePath).toBe(join(source, 'out', 'Card.kzcomp'));

  const inspected = await componentInspectPackage({ projectDir: target, filePath });
  const components = aPackageContent().components;
  // The manifest that comes back is not the one that went in: sizes are filled in, and the font
  // that went in with `bundled: true` comes out with `false`, because its file could not be
  // packed. Missing files are no issues, so the package can still be imported.
  expect(inspected).toMatchObject({
    success: true,
    content: {
      components,
      manifest: {
        dependencies: {
          images: [
            { path: 'logo.png', size: logo.length },
            { path: 'icons/lost.png', size: 0, sha256: '' },
          ],
          fonts: [{ path: 'gone.ttf', bundled: false, size: 0 }],
        },
      },
    },
    issues: [],
    presentImages: ['logo.png'],
    targetImageHashes: {},
  });

  // The target differs from the source in both folder and name, which shows that the import
  // follows this mapping and not the path inside the package.
  const imageFiles = [{ sourcePath: 'logo.png', targetPath: 'brand/logo_1.png' }];
  const imageSettings = [{ path: 'brand/logo_1.png', settings: { rotation: 90 } as never }];
  const request = { projectDir: target, filePath, imageFiles, imageSettings };
  const isWritten = { success: true, written: ['brand/logo_1.png'], unchanged: [] };
  expect(await componentImport(request)).toEqual(isWritten);
  expect(readFileSync(join(target, 'assets/images/brand/logo_1.png'))).toEqual(logo);
  // The same request again finds equal bytes at the target. That counts as unchanged and not as a
  // conflict, so an import can be repeated.
  expect(await componentImport(request)).toEqual({
    success: true,
    written: [],
    unchanged: ['brand/logo_1.png'],
  });
});

// The links make both files readable under the project's own asset folders. Only a check of where
// a path really ends can keep them out of the package.
test.skipIf(!hasLinks)('a package takes nothing along from outside the project', async () => {
  const folder = aTempFolder();
  const projectDir = join(folder, 'project');
  writeFiles(folder, { 'private/logo.png': 'passport', 'private/sans.ttf': 'bought' });
  mkdirSync(join(projectDir, 'assets'), { recursive: true });
  for (const kind of ['images', 'fonts']) {
    // The target is relative to the folder that holds the link: from project/assets, two levels up
    // is the temporary folder with `private` in it.
    symlinkSync('../../private', join(projectDir, 'assets', kind));
  }
  const { manifest } = aPackageContent();
  // The usual gone.ttf would be missing anyway and prove nothing. This font does exist behind the
  // link, so its absence from the package means that the link was refused.
  const fonts = [{ path: 'sans.ttf', bundled: true, sha256: '', size: 0 }];
  const dependencies = { ...manifest.dependencies, fonts };
  const content = { ...aPackageContent(), manifest: { ...manifest, dependencies } };
  const savePath = join(folder, 'Card.kzcomp');

  const request = { projectDir, content, defaultFileName: '', savePath };
  // Files that can't be reached don't make the export fail. It succeeds and names them as missing,
  // just as it does with a file that isn't there at all.
  expect(await componentExport(request)).toEqual({
    success: true,
    filePath: savePath,
    missingImages: ['logo.png', 'icons/lost.png'],
    missingFonts: ['sans.ttf'],
  });
  expect(await componentInspectPackage({ projectDir, filePath: savePath })).toMatchObject({
    presentImages: [],
    presentFonts: [],
  });
});

// Card and Card_1 are taken, so the first item becomes Card_2. The second would leave the folder
// and fails alone: one written package is enough for the whole answer to be a success.
test('packages that go to a folder take nobody else’s name there', async () => {
  const projectDir = aTempFolder();
  writeFiles(projectDir, { 'Card.kzcomp': 'mine', 'Card_1.kzcomp': 'mine' });
  const items = ['Card', '../Card'].map((fileName) => ({ fileName, content: aPackageContent() }));
  expect(await componentExportMany({ projectDir, items, directory: projectDir })).toMatchObject({
    success: true,
    files: [{ fileName: 'Card', filePath: join(projectDir, 'Card_2.kzcomp') }],
    failed: [{ fileName: '../Card', error: 'Unsafe file name: ../Card' }],
  });
});

test('a package with more levels than any design is no package', async () => {
  const { manifest } = aPackageContent();
  const filePath = join(aTempFolder(), 'deep.kzcomp');
  // Each of the 20,000 repeats opens an array and an object, 40,000 levels in about 300 kB. That
  // is far below the size limit for JSON and it parses as an array, so only the check of the depth
  // can give the expected error.
  const deep = `${'[{"children":'.repeat(20_000)}[]${'}]'.repeat(20_000)}`;
  const entries = { 'manifest.json': JSON.stringify(manifest), 'components.json': deep };
  writeFileSync(filePath, await zipped(entries));
  expect(await componentInspectPackage({ projectDir: aTempFolder(), filePath })).toEqual({
    success: false,
    error: 'components.json is invalid',
  });
});

// Counts how often names are read instead of measuring time. Comparing 500 components in pairs
// would take about 125,000 comparisons, while one pass to compare with the manifest and one to
// look for duplicates read each name twice, about 1,000 reads. The limit of 5,000 leaves room for
// more passes but not for pairs.
test('a package may list very many components: none is compared with all others', () => {
  const content = aPackageContent();
  const [card] = content.components;
  let reads = 0;
  // Ids and names all differ, so the only issue is the mismatch with the manifest. With many
  // issues the validation would stop at its limit and the count of reads would say little.
  const components = Array.from({ length: 500 }, (_, index) => ({
    ...card!,
    id: `${index}`,
    get name() {
      reads++;
      return `Card${index}`;
    },
  }));
  validatePackageContent({ ...content, components });
  expect(reads).toBeLessThan(10 * components.length);
});

// The 200 forbidden widgets would give 200 issues, and the list ends at 100. Id and name of the
// card stay as in the manifest, so no other issue comes before them.
test('a package that is all wrong is told so a hundred times', () => {
  const widgets = Array.from({ length: 200 }, () => aWidget('lv_msgbox'));
  const [card] = aPackageContent().components;
  const issues = validatePackageContent({
    ...aPackageContent(),
    components: [{ ...card!, widgets }],
  });
  expect(issues.map(({ code }) => code)).toEqual(Array(100).fill('forbidden-widget'));
});

test('a package may not list endless components or files', async () => {
  const { manifest, components } = aPackageContent();
  // One more than the limit of 5,000. The records have both an id and a path, so the same list can
  // serve as components and as images. They are no real components, which doesn't matter: the
  // lists are counted before their items are looked at.
  const many = Array.from({ length: 5001 }, (_, index) => ({ id: 'a', path: `${index}.png` }));
  // Packs the manifest and the components, with the given ones in place of the usual, and gives
  // the answer of the inspection.
  const refusal = async (files: object) => {
    const entries = Object.entries({ manifest, components, ...files }).map(
      ([name, json]) => [`${name}.json`, JSON.stringify(json)] as const,
    );
    const filePath = join(aTempFolder(), 'endless.kzcomp');
    writeFileSync(filePath, await zipped(Object.fromEntries(entries)));
    return componentInspectPackage({ projectDir: aTempFolder(), filePath });
  };
  const tooMany = (what: string) => ({ success: false, error: `Package has too many ${what}` });
  expect(await refusal({ components: many })).toEqual(tooMany('components'));
  // The list in the manifest has a limit of its own: here components.json holds just one
  // component.
  expect(await refusal({ manifest: { ...manifest, components: many } })).toEqual(
    tooMany('components'),
  );
  expect(await refusal({ manifest: { ...manifest, dependencies: { images: many } } })).toEqual(
    tooMany('files'),
  );
});

/**
 * Each row has the end of the test's name, the fields that replace those of the manifest, and the
 * code of the one issue expected.
 */
const brokenContents: readonly [string, object, string][] = [
  ['of a newer format', { formatVersion: 2 }, 'unsupported-format-version'],
  ['with another list of contents', { components: [] }, 'manifest-mismatch'],
];

// These packages can be read, so the inspection gives their content together with an issue instead
// of failing. The list must hold exactly one: an unsupported version ends the validation before
// the other rules are tried.
test.each(brokenContents)('a package %s is refused with a reason', async (_, manifest, code) => {
  const content = aPackageContent();
  const filePath = join(aTempFolder(), 'broken.kzcomp');
  const entries = {
    'manifest.json': JSON.stringify({ ...content.manifest, ...manifest }),
    'components.json': JSON.stringify(content.components),
  };
  writeFileSync(filePath, await zipped(entries));
  expect(await componentInspectPackage({ projectDir: aTempFolder(), filePath })).toMatchObject({
    issues: [{ code }],
  });
});

/**
 * A row spoils the package by the name of its third entry, by a change to the bytes of the
 * finished archive, or by both. What is left out stays as in a good package.
 */
interface HostilePackage {
  readonly what: string;
  /** Takes the place of the image's entry. */
  readonly name?: string;
  /**
   * Gets the archive after the name has been put in. It must keep the length, since a zip file
   * finds its parts by their offsets.
   */
  readonly change?: (archive: Buffer) => Buffer;
  /**
   * A part of the message is enough, as the rest can name the entry.
   */
  readonly error: string;
}

const imageEntry = 'assets/images/logo.png';

/**
 * Rows with a name must fail when the entries are listed, before any content is unpacked. Of the
 * changed archives, those with a link or a huge size fail there too. The understated size and the
 * wrong checksum come to light only when the image itself is read.
 */
const hostilePackages: readonly HostilePackage[] = [
  { what: 'climbs', name: 'assets/images/../x.png', error: 'Unsafe entry name' },
  { what: 'names a place from the root', name: '/etc/passwd', error: 'Unsafe entry name' },
  { what: 'names a drive', name: 'C:/x.png', error: 'Unsafe entry name' },
  { what: 'climbs as Windows does', name: 'assets\\..\\x.png', error: 'Unsafe entry name' },
  {
    what: 'brings the settings of all images',
    name: 'assets/images/.kz54-image-settings.json',
    error: 'Unsafe entry name',
  },
  { what: 'names a device', name: 'assets/images/aux.png', error: 'Unsafe entry name' },
  { what: 'ends a name with a dot', name: 'assets/images/x.', error: 'Unsafe entry name' },
  { what: 'has an entry twice', name: 'components.json', error: 'Duplicate entry' },
  {
    what: 'holds a link',
    // The modes of a plain file and of a link.
    change: (archive) => replaced(archive, int32(0o100664 << 16), int32(0o120777 << 16)),
    error: 'Unsafe entry name',
  },
  {
    what: 'holds more than it says',
    // The archive now states 16 bytes, but the packed data still unpacks to 12,345. Limits that
    // trust the stated size would be passed, so reading has to stop at that size.
    change: (archive) => replaced(archive, int32(logo.length), int32(16)),
    error: 'too many bytes',
  },
  {
    what: 'says that it is huge',
    // The stated size of 2,147,483,647 bytes is above the 64 MiB allowed for one entry, so the
    // package is refused without unpacking it.
    change: (archive) => replaced(archive, int32(logo.length), int32(0x7fffffff)),
    error: 'too large',
  },
  {
    what: 'has a wrong checksum',
    // Only the stored checksum changes. The image is whole, and the mismatch can be found only by
    // unpacking it and computing its checksum.
    change: (archive) => replaced(archive, int32(crc32(logo)), int32(1)),
    error: 'Wrong checksum',
  },
];

test.each(hostilePackages)(
  'a package that $what changes nothing on disk',
  async ({ name = imageEntry, change = (archive) => archive, error }) => {
    // The project lies one level down in its temporary folder, so that the listing at the end also
    // shows a file that climbed out of it. The package is kept in another folder to stay out of
    // that listing.
    const projectDir = join(aTempFolder(), 'project');
    writeFiles(projectDir, { 'assets/images/mine.png': 'mine' });
    const filePath = join(aTempFolder(), 'hostile.kzcomp');
    const { manifest, components } = aPackageContent();
    // The placeholder is as long as the real name, so the lengths and offsets that the writer
    // records stay right when the name is swapped in.
    const archive = await zipped({
      'manifest.json': JSON.stringify(manifest),
      'components.json': JSON.stringify(components),
      [placeholderFor(name)]: logo,
    });
    writeFileSync(filePath, change(replaced(archive, placeholderFor(name), name)));

    // Inspection and import have to refuse alike: an import can be asked for without an inspection
    // before it.
    const refusal = { success: false, error: expect.stringContaining(error) };
    expect(await componentInspectPackage({ projectDir, filePath })).toEqual(refusal);
    const imageFiles = [{ sourcePath: 'logo.png', targetPath: 'logo.png' }];
    const request = { projectDir, filePath, imageFiles, imageSettings: [] };
    expect(await componentImport(request)).toEqual(refusal);
    expect(namesBelow(join(projectDir, '..'))).toEqual([
      'project',
      'project/assets',
      'project/assets/images',
      'project/assets/images/mine.png',
    ]);
  },
);

// Each target gets the same packed logo. Some rows have a good target beside or before the bad
// one, which shows that an import is done as a whole or not at all. Targets that differ only in
// case count as one, since many file systems treat them so.
test.each([
  { targets: ['../../demo.kzlvgl'], error: 'Unsafe path: ../../demo.kzlvgl' },
  { targets: ['.kz54-image-settings.json'], error: 'Unsafe path: .kz54-image-settings.json' },
  // The folder may be a link to where programs look for their settings.
  { targets: ['authorized_keys'], error: 'Unsafe path: authorized_keys' },
  { targets: ['a.png', 'A.PNG'], error: 'Two images map to the same target: A.PNG' },
  {
    targets: ['new.png', 'mine.png'],
    error: 'Refusing to overwrite an existing file with different content: mine.png',
  },
  // The first file is written before the folder turns out to be a file.
  { targets: ['sub/new.png', 'mine.png/new.png'], error: expect.any(String) },
])('an import to $targets leaves the project as it was', async ({ targets, error }) => {
  const [source, projectDir] = [aTempFolder(), aTempFolder()];
  const filePath = await exportFrom(source, join(source, 'Card.kzcomp'));
  writeFiles(projectDir, { 'assets/images/mine.png': 'mine' });
  const before = namesBelow(projectDir);
  const imageFiles = targets.map((targetPath) => ({ sourcePath: 'logo.png', targetPath }));
  const request = { projectDir, filePath, imageFiles, imageSettings: [] };
  expect(await componentImport(request)).toEqual({ success: false, error });
  // The listing contains folders too, so a folder like `sub`, made on the way to a file, must be
  // gone again as well.
  expect(namesBelow(projectDir)).toEqual(before);
});

// As text, the target is a plain path below the images folder and passes the rules for names. The
// import has to look at the disk to find that `shared` leads elsewhere.
test.skipIf(!hasLinks)('an import does not follow a link out of the project', async () => {
  const [source, projectDir, outside] = [aTempFolder(), aTempFolder(), aTempFolder()];
  const filePath = await exportFrom(source, join(source, 'Card.kzcomp'));
  mkdirSync(join(projectDir, 'assets', 'images'), { recursive: true });
  symlinkSync(outside, join(projectDir, 'assets', 'images', 'shared'));
  const imageFiles = [{ sourcePath: 'logo.png', targetPath: 'shared/logo.png' }];
  const request = { projectDir, filePath, imageFiles, imageSettings: [] };
  expect(await componentImport(request)).toMatchObject({ success: false });
  expect(namesBelow(outside)).toEqual([]);
});

// The hash stands for the bytes of the whole package, as the inspection reports it. Nothing is to
// be imported here, so the refusal comes from the hash alone.
test('a package that was replaced after the look at it is not imported', async () => {
  const projectDir = aTempFolder();
  const filePath = await exportFrom(projectDir, join(projectDir, 'Card.kzcomp'));
  const request = { projectDir, filePath, imageFiles: [], imageSettings: [] };
  expect(await componentImport({ ...request, expectedPackageSha256: 'other' })).toEqual({
    success: false,
    error: 'package-changed',
  });
});

test('files and settings go back when the last step of an import fails', async () => {
  const [source, projectDir] = [aTempFolder(), aTempFolder()];
  const filePath = await exportFrom(source, join(source, 'Card.kzcomp'));
  // The test compares this text exactly, with its spaces and line end. Settings that were merely
  // parsed and written again could differ from it.
  const settings = '{ "mine.png": { "rotation": 90 } }\n';
  writeFiles(projectDir, {
    'assets/images/.kz54-image-settings.json': settings,
    // Where the origin of fonts is recorded, nothing can be written.
    'assets/fonts/.kz54-font-meta.json/in-the-way': '',
  });
  const before = namesBelow(projectDir);
  const content = aPackageContent();
  // The content names no font that could be exported, so a package with one is put together by
  // hand and takes the place of the exported file.
  const withFont = {
    'manifest.json': JSON.stringify(content.manifest),
    'components.json': JSON.stringify(content.components),
    'assets/images/logo.png': logo,
    'assets/fonts/sans.ttf': readFileSync(
      packagedFile('@expo-google-fonts/montserrat/500Medium/Montserrat_500Medium.ttf'),
    ),
  };
  writeFileSync(filePath, await zipped(withFont));
  // Image, settings and font are all asked for, so there is something of each kind to take back
  // when the record of the font can't be written.
  const answer = await componentImport({
    projectDir,
    filePath,
    imageFiles: [{ sourcePath: 'logo.png', targetPath: 'new/logo.png' }],
    imageSettings: [{ path: 'new/logo.png', settings: { rotation: 180 } as never }],
    fontFiles: [{ sourcePath: 'sans.ttf', targetPath: 'sans.ttf' }],
  });
  expect(answer).toMatchObject({ success: false });
  expect(namesBelow(projectDir)).toEqual(before);
  const kept = readFileSync(join(projectDir, 'assets/images/.kz54-image-settings.json'), 'utf8');
  expect(kept).toBe(settings);
});

/**
 * Packs the entries in the order of their keys, strings as UTF-8.
 */
function zipped(entries: Readonly<Record<string, string | Buffer>>): Promise<Buffer> {
  const archive = new ZipFile();
  for (const [name, content] of Object.entries(entries)) {
    archive.addBuffer(Buffer.from(content), name);
  }
  // Without this the output stream would not end, and the promise would stay pending.
  archive.end();
  return buffer(archive.outputStream);
}

/** The writer refuses bad names, so they are put in afterwards. */
const placeholderFor = (name: string): string => 'x'.repeat(name.length);

/**
 * Swaps all occurrences, because a zip file keeps names and sizes both beside the data and in its
 * directory at the end. In latin1 one byte is one character, so the way to text and back loses
 * nothing. Both parts must have the same length.
 */
function replaced(archive: Buffer, from: string | Buffer, to: string | Buffer): Buffer {
  const text = (part: string | Buffer) => Buffer.from(part).toString('latin1');
  // A patch that finds nothing would leave a good archive and make the test misleading, so that
  // fails here.
  expect(text(archive)).toContain(text(from));
  return Buffer.from(
    text(archive).replaceAll(text(from), () => text(to)),
    'latin1',
  );
}

/**
 * Zip files store numbers with the lowest byte first: 12,345 is 0x3039 and becomes 39 30 00 00.
 * The shifted file modes have the top bit set and are negative in JavaScript. `>>> 0` makes them
 * unsigned, as `writeUInt32LE` throws for negative numbers.
 */
function int32(value: number): Buffer {
  const bytes = Buffer.alloc(4);
  bytes.writeUInt32LE(value >>> 0);
  return bytes;
}
