/*
 * Draws the same widgets or screens twice, once in the preview and once with LVGL in a simulator,
 * and fails when too many colour values differ. Three loops register the tests: sample sheets per
 * version and width, composed screens per version and display, and a project of user files per
 * version. A test converts its fonts and images before it asks for pictures, because drawing needs
 * the results. comparePart then cuts out a part, writes a PNG and returns the percentage that is
 * held against limit. The tests share one previews object, which beforeAll starts and afterAll
 * closes.
 */
import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import sharp from 'sharp';
import { afterAll, beforeAll, expect } from 'vitest';
import { lvglVersions } from '../model/lvgl/versions.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { createDefaultSystemSettings } from '../model/project/system-settings.ts';
import { newDefaultTypography } from '../model/typographies/default-typography.ts';
import type { Typography } from '../model/typographies/typography.ts';
import { findWidgetDef, widgetDefs } from '../model/widgets/widget-catalogue.ts';
import { composedScreens } from '../testing/composed-screens.ts';
import { convertedFonts } from '../testing/converted-fonts.ts';
import { anImageFolder, convertedImages } from '../testing/converted-images.ts';
import { type PreviewPictures, startPreviewPictures } from '../testing/preview-pictures.ts';
import { aProject } from '../testing/records.ts';
import { type Picture, simulatorPicture, testWithSimulator } from '../testing/run-simulator.ts';
import { imageUrls, sampleImages, sampleImageUrls } from '../testing/sample-images.ts';
import { type SampleBlock, type SampleSheet, sampleSheets } from '../testing/sample-sheets.ts';
import { softPixels, visibleDifference } from '../testing/soft-pixels.ts';
import { projectOfUserFiles, userFonts, userImages } from '../testing/user-files.ts';
import { writeFiles } from '../testing/write-files.ts';

/** Gets a picture of each type or screen and width: the preview, what LVGL draws, and what differs. */
const folder = 'dist/previews';

/** One for each size class of the theme. LVGL's own objects grow with the default font. */
const displayWidths = [
  { width: 320, fontSize: 14 },
  { width: 480, fontSize: 14 },
  { width: 800, fontSize: 20 },
];

/**
 * COMPARED holds one name a line. Without it, splitting '' gives [''], which the filter turns into
 * an empty list, and an empty list asks for everything.
 */
const named = (process.env.COMPARED ?? '').split('\n').filter(Boolean);
const isAsked = (name: string) => named.length === 0 || named.includes(name);

/** The widget types that an LVGL version has. */
const comparedTypes = (versionId: string) =>
  widgetDefs
    .map(({ type }) => type)
    .filter((type) => findWidgetDef(type, versionId))
    .filter(isAsked);

/**
 * Still unset while the loops below register tests, so it can be used in test bodies and hooks but
 * not at module level.
 */
let previews: PreviewPictures;

beforeAll(async () => {
  mkdirSync(folder, { recursive: true });
  previews = await startPreviewPictures();
}, 60_000);
afterAll(() => previews.close());

const comparisons = lvglVersions.flatMap(({ id }) =>
  displayWidths.map((display) => ({ versionId: id, ...display })),
);

for (const { versionId, width, fontSize } of comparisons) {
  // The asked names may include no type of this version. Without sheets, Math.max in projectOf
  // would give a display height of -Infinity.
  if (comparedTypes(versionId).length === 0) continue;
  const title = `previews for displays of ${width} px show what LVGL ${versionId} draws`;
  testWithSimulator(title, async () => {
    const sheets = sampleSheets(comparedTypes(versionId), width, versionId);
    const project = projectOf(sheets, width, fontSize, versionId);
    const images = await convertedImages(project, anImageFolder(sampleImages));
    // The preview reads the fonts from fontDir; the rest goes to the simulator together with the
    // converted images.
    const { fontDir, ...fonts } = await convertedFonts(project);
    const inputs = { ...images.inputs, ...fonts };
    const compared = sheets.map(async (sheet) => {
      const [drawn, built] = await Promise.all([
        previews.take({ project, ...sheet, images: sampleImageUrls }, fontDir),
        simulatorPicture(project, { ...images, inputs, screen: sheet.screen.name, ticks }),
      ]);
      // A sheet is one picture with several blocks, so each block is cut out and judged under its
      // own type.
      return Promise.all(
        sheet.blocks.map(({ type, ...block }) => comparePart(type, block, drawn, built, versionId)),
      );
    });
    // Waiting for every comparison before the check leaves a PNG of each type, even when some of
    // them differ.
    const percents = (await Promise.all(compared)).flat();
    // A percentage equal to limit already fails. The moving type still gets its picture, but its
    // percentage is ignored. Both constants stand at the end of the module, which works because
    // this runs after the module has loaded.
    const differing = percents.filter(([type, percent]) => percent >= limit && type !== moving);
    expect(differing).toEqual([]);
  });
}

/** Common displays, one for each size class. */
const displays = [
  { width: 320, height: 240, fontSize: 14 },
  { width: 480, height: 272, fontSize: 14 },
  { width: 800, height: 480, fontSize: 14 },
  { width: 800, height: 480, fontSize: 20 },
];

const composed = lvglVersions.flatMap(({ id }) =>
  displays.map((display) => ({ lvglVersion: id, ...display })),
);

for (const { lvglVersion, width, height, fontSize } of composed) {
  const display = `${width} x ${height} px with texts of ${fontSize} px`;
  const title = `screens of ${display} show what LVGL ${lvglVersion} draws`;
  testWithSimulator(title, async () => {
    const screens = composedScreens(width, height).filter(({ name }) => isAsked(name));
    const project = aProject({
      lvglVersion,
      display: { width, height, colorDepth: 32 },
      typographies: [defaultTypographyOf(fontSize)],
      screens,
    });
    const { fontDir, ...inputs } = await convertedFonts(project);
    const compared = screens.map(async (screen) => {
      const [drawn, built] = await Promise.all([
        previews.take({ project, screen, views: {}, images: {} }, fontDir),
        simulatorPicture(project, { inputs, screen: screen.name, ticks: 10 }),
      ]);
      // Two displays are 800 px wide, and comparePart builds the file name from name, width and
      // version. Without the suffix, pictures with texts of 14 px and of 20 px would overwrite
      // each other.
      const name = fontSize === 14 ? screen.name : `${screen.name}-${fontSize}px`;
      return comparePart(name, { top: 0, height }, drawn, built, lvglVersion);
    });
    const differing = (await Promise.all(compared)).filter(([, percent]) => percent >= limit);
    expect(differing).toEqual([]);
  });
}

for (const { id } of lvglVersions) {
  if (!isAsked('files')) continue;
  testWithSimulator(`files as people have them look as LVGL ${id} draws them`, async () => {
    const project = projectOfUserFiles(id);
    // The image folder doubles as the project folder, so the fonts must be written into it before
    // the conversions and the preview are given its path.
    const projectDir = anImageFolder(userImages);
    writeFiles(join(projectDir, 'assets/fonts'), userFonts);
    const images = await convertedImages(project, projectDir);
    const { fonts, customFiles } = await convertedFonts(project, projectDir);
    const inputs = { ...images.inputs, fonts, customFiles };
    const [screen] = project.screens;
    if (!screen) throw new Error('no screen');
    const shown = { project, screen, views: {}, images: imageUrls(userImages) };
    const [drawn, built] = await Promise.all([
      previews.take(shown, projectDir),
      simulatorPicture(project, { inputs, ticks: 10 }),
    ]);
    const { height } = project.display;
    const [, percent] = await comparePart('files', { top: 0, height }, drawn, built, id);
    expect(percent).toBeLessThan(limit);
  });
}

function defaultTypographyOf(size: number): Typography {
  const typography = newDefaultTypography();
  return { ...typography, variants: typography.variants.map((variant) => ({ ...variant, size })) };
}

/** One program for all sheets. */
function projectOf(
  sheets: readonly SampleSheet[],
  width: number,
  fontSize: number,
  lvglVersion: string,
): ProjectDocument {
  const { lvgl, ...settings } = createDefaultSystemSettings();
  // The sheets share one display, as tall as the tallest of them: heights of 300 and 700 give 700
  // for both.
  return aProject({
    lvglVersion,
    display: { width, height: Math.max(...sheets.map(({ height }) => height)), colorDepth: 32 },
    systemSettings: { ...settings, lvgl: { ...lvgl, memSizeKb: 8192 } },
    typographies: [defaultTypographyOf(fontSize)],
    screens: sheets.map(({ screen }) => screen),
  });
}

/**
 * Expects two pictures of the same width, with three values a pixel and no gaps between rows,
 * since the width of the first is used to cut both. The percentage comes from softened pixels,
 * while the PNG shows them unsoftened.
 */
async function comparePart(
  name: string,
  { top, height }: Pick<SampleBlock, 'top' | 'height'>,
  { pixels: drawn, width }: Picture,
  { pixels: built }: Picture,
  versionId: string,
): Promise<readonly [string, number]> {
  // Cuts whole rows. With a width of 320, a top of 10 and a height of 20, the part runs from value
  // 9600 up to 28800.
  const [a, b] = [drawn, built].map((pixels) =>
    pixels.subarray(top * width * 3, (top + height) * width * 3),
  );
  if (!a || !b) throw new Error('no pixels');
  const raw = { width, height, channels: 3 as const };
  const [softA, softB] = await Promise.all(
    [a, b].map((pixels) => softPixels({ width, height, pixels })),
  );
  // Equal values give 0, so the third picture is black wherever the two agree.
  const difference = b.map((value, i) => Math.abs(value - (a[i] ?? 0)));
  // Preview, LVGL and difference stand side by side: for a width of 320 they start at 0, 320 and
  // 640 of a 960 px wide sheet.
  const layers = [a, b, difference].map((pixels, i) => ({
    input: Buffer.from(pixels),
    raw,
    left: i * width,
    top: 0,
  }));
  const path = join(folder, `${name}-${width}-${versionId}.png`);
  const sheet = { width: 3 * width, height, channels: 3 as const, background: 'black' };
  await sharp({ create: sheet }).composite(layers).toFile(path);

  const differing = softA?.filter(
    (value, i) => Math.abs(value - (softB?.[i] ?? 0)) > visibleDifference,
  );
  // The divisor counts colour values, three a pixel. A part of 100 x 100 px has 30000, so 450
  // differing values make 1.5 %, which reaches limit.
  const percent = (100 * (differing?.length ?? 0)) / a.length;
  console.log(`${path}: ${percent.toFixed(2)} % differ`);
  return [name, percent];
}

/** By then text areas have scrolled to their cursor. */
const ticks = 20;

/** How many pixels may differ, in percent. Most types stay below a tenth of it. */
const limit = 1.5;
/** Never twice the same picture. */
const moving = 'lv_spinner';
