import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import sharp from 'sharp';
import { afterAll, beforeAll, expect } from 'vitest';
import { lvglVersions } from '../model/lvgl/versions.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { createDefaultSystemSettings } from '../model/project/system-settings.ts';
import { newDefaultTypography } from '../model/typographies/default-typography.ts';
import { findWidgetDef, widgetDefs } from '../model/widgets/widget-catalogue.ts';
import { anImageFolder, convertedImages } from '../testing/converted-images.ts';
import { type PreviewPictures, startPreviewPictures } from '../testing/preview-pictures.ts';
import { composedScreens } from '../testing/composed-screens.ts';
import { convertedFonts } from '../testing/converted-fonts.ts';
import { aProject } from '../testing/records.ts';
import { type Picture, simulatorPicture, testWithSimulator } from '../testing/run-simulator.ts';
import { type SampleBlock, type SampleSheet, sampleSheets } from '../testing/sample-sheets.ts';
import { sampleImages } from '../testing/sample-images.ts';

/** Gets a picture of each type or screen and width: the preview, what LVGL draws, and what differs. */
const folder = 'dist/previews';

/** One for each size class of the theme. */
const displayWidths = [320, 480, 800];

const named = (process.env.COMPARED_TYPES ?? '').split(' ').filter(Boolean);
const isAsked = (name: string) => named.length === 0 || named.includes(name);

/** Those that an LVGL version has. */
const comparedTypes = (versionId: string) =>
  widgetDefs
    .map(({ type }) => type)
    .filter((type) => findWidgetDef(type, versionId))
    .filter(isAsked);

let previews: PreviewPictures;

beforeAll(async () => {
  mkdirSync(folder, { recursive: true });
  previews = await startPreviewPictures();
}, 60_000);
afterAll(() => previews.close());

const comparisons = lvglVersions.flatMap(({ id }) =>
  displayWidths.map((width) => ({ versionId: id, width })),
);

for (const { versionId, width } of comparisons) {
  if (comparedTypes(versionId).length === 0) continue;
  const title = `previews for displays of ${width} px show what LVGL ${versionId} draws`;
  testWithSimulator(title, async () => {
    const sheets = sampleSheets(comparedTypes(versionId), width, versionId);
    const project = projectOf(sheets, width, versionId);
    const images = await convertedImages(project, anImageFolder(sampleImages));
    const compared = sheets.map(async (sheet) => {
      const [drawn, built] = await Promise.all([
        previews.take({ project, ...sheet, images: imageUrls }),
        simulatorPicture(project, { ...images, screen: sheet.screen.name, ticks: 10 }),
      ]);
      return Promise.all(
        sheet.blocks.map(({ type, ...block }) => comparePart(type, block, drawn, built, versionId)),
      );
    });
    const percents = (await Promise.all(compared)).flat();
    const differing = percents.filter(([type, percent]) => percent >= limit && type !== moving);
    expect(differing).toEqual([]);
  });
}

/** Of common displays, one for each size class. */
const displaySizes = [
  [320, 240],
  [480, 272],
  [800, 480],
] as const;

const composed = lvglVersions.flatMap(({ id }) =>
  displaySizes.map(([width, height]) => ({ lvglVersion: id, width, height })),
);

for (const { lvglVersion, width, height } of composed) {
  const title = `screens of ${width} x ${height} px show what LVGL ${lvglVersion} draws`;
  testWithSimulator(title, async () => {
    const screens = composedScreens(width, height).filter(({ name }) => isAsked(name));
    const project = aProject({
      lvglVersion,
      display: { width, height, colorDepth: 32 },
      typographies: [newDefaultTypography()],
      screens,
    });
    const { fontDir, ...inputs } = await convertedFonts(project);
    const compared = screens.map(async (screen) => {
      const [drawn, built] = await Promise.all([
        previews.take({ project, screen, views: {}, images: {} }, fontDir),
        simulatorPicture(project, { inputs, screen: screen.name, ticks: 10 }),
      ]);
      return comparePart(screen.name, { top: 0, height }, drawn, built, lvglVersion);
    });
    const differing = (await Promise.all(compared)).filter(([, percent]) => percent >= limit);
    expect(differing).toEqual([]);
  });
}

const imageUrls = Object.fromEntries(
  Object.entries(sampleImages).map(([path, bytes]) => [
    path,
    `data:image/${path.split('.').at(-1)};base64,${Buffer.from(bytes).toString('base64')}`,
  ]),
);

/** One program for all sheets. */
function projectOf(
  sheets: readonly SampleSheet[],
  width: number,
  lvglVersion: string,
): ProjectDocument {
  const { lvgl, ...settings } = createDefaultSystemSettings();
  return aProject({
    lvglVersion,
    display: { width, height: Math.max(...sheets.map(({ height }) => height)), colorDepth: 32 },
    systemSettings: { ...settings, lvgl: { ...lvgl, memSizeKb: 8192 } },
    typographies: [{ id: 'Default', variants: [builtinFont] }],
    screens: sheets.map(({ screen }) => screen),
  });
}

/** The font that LVGL has without any conversion. */
const builtinFont = { language: '', fontFile: 'preset:Montserrat-Medium.ttf', size: 14 };

async function comparePart(
  name: string,
  { top, height }: Pick<SampleBlock, 'top' | 'height'>,
  { pixels: drawn, width }: Picture,
  { pixels: built }: Picture,
  versionId: string,
): Promise<readonly [string, number]> {
  const [a, b] = [drawn, built].map((pixels) =>
    pixels.subarray(top * width * 3, (top + height) * width * 3),
  );
  if (!a || !b) throw new Error('no pixels');
  const raw = { width, height, channels: 3 as const };
  const [softA, softB] = await Promise.all(
    [a, b].map((pixels) => sharp(pixels, { raw }).blur(softness).raw().toBuffer()),
  );
  const difference = b.map((value, i) => Math.abs(value - (a[i] ?? 0)));
  const layers = [a, b, difference].map((pixels, i) => ({
    input: Buffer.from(pixels),
    raw,
    left: i * width,
    top: 0,
  }));
  const path = join(folder, `${name}-${width}-${versionId}.png`);
  const sheet = { width: 3 * width, height, channels: 3 as const, background: 'black' };
  await sharp({ create: sheet }).composite(layers).toFile(path);

  const differing = softA?.filter((value, i) => Math.abs(value - (softB?.[i] ?? 0)) > visible);
  const percent = (100 * (differing?.length ?? 0)) / a.length;
  console.log(`${path}: ${percent.toFixed(2)} % differ`);
  return [name, percent];
}

/** Of the pixels, in percent. Most types stay below a tenth of it. */
const limit = 1.5;
/** Never twice the same picture. */
const moving = 'lv_spinner';

/** In px. Letters and edges that are smoothed in another way don't count. */
const softness = 1.5;
const visible = 32;
