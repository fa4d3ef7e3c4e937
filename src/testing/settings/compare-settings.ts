/*
 * Measures how far the canvas and the simulated device differ for each setting of a widget. The
 * samples are laid out on sheets, and all sheets become screens of one project, so images and
 * fonts are converted once. Each sheet is then drawn both ways, softened, and compared cell by
 * cell. The results keep the order of sheets and cells.
 */
import type { ProjectDocument } from '../../model/project/project-document.ts';
import { createDefaultSystemSettings } from '../../model/project/system-settings.ts';
import { newDefaultTypography } from '../../model/typographies/default-typography.ts';
import { convertedFonts } from '../converted-fonts.ts';
import { anImageFolder, convertedImages } from '../converted-images.ts';
import type { PreviewPictures } from '../preview-pictures.ts';
import { aProject } from '../records.ts';
import { type Picture, simulatorPicture } from '../run-simulator.ts';
import { sampleImages, sampleImageUrls } from '../sample-images.ts';
import { softPixels, visibleDifference } from '../soft-pixels.ts';
import type { SettingSample } from './setting-samples.ts';
import { type SettingCell, type SettingSheet, settingSheets, sheetSize } from './setting-sheets.ts';

export interface ComparedSetting extends SettingCell {
  /** How much of the widget looks different, in percent of its area. */
  readonly difference: number;
  /**
   * Both pictures show the whole sheet and are shared by all its cells; left and top tell where
   * this one lies.
   */
  readonly canvas: Picture;
  readonly device: Picture;
}

/** Draws widgets on the canvas and on the device, as one project. */
export async function compareSettings(
  samples: readonly SettingSample[],
  versionId: string,
  previews: PreviewPictures,
): Promise<readonly ComparedSetting[]> {
  const sheets = settingSheets(samples, versionId);
  const project = projectOf(sheets, versionId);
  const images = await convertedImages(project, anImageFolder(sampleImages));
  // Only the previews take the font directory, so it is kept out of the build inputs.
  const { fontDir, ...fonts } = await convertedFonts(project);
  const inputs = { ...images.inputs, ...fonts };
  const compared = sheets.map(async ({ screen, views, cells }) => {
    const [canvas, device] = await Promise.all([
      previews.take({ project, screen, views, images: sampleImageUrls }, fontDir),
      simulatorPicture(project, { ...images, inputs, screen: screen.name, ticks: 20 }),
    ]);
    const [softCanvas, softDevice] = await Promise.all([softPixels(canvas), softPixels(device)]);
    return cells.map((cell) => {
      const { widget, roomBelow } = cell.sample;
      // The room below counts as part of the widget: 100 by 50 pixels with 120 below make 17,000,
      // of which 340 differing ones are 2 percent.
      const area = widget.w * (widget.h + roomBelow);
      const differing = differingPixels(softCanvas, softDevice, cell);
      return { ...cell, canvas, device, difference: (100 * differing) / area };
    });
  });
  return (await Promise.all(compared)).flat();
}

/**
 * Replaces just the memory size within the LVGL settings and keeps the other defaults. Big is the
 * default typography at size 20, for samples that refer to it by that id.
 */
function projectOf(sheets: readonly SettingSheet[], lvglVersion: string): ProjectDocument {
  const { lvgl, ...settings } = createDefaultSystemSettings();
  const typography = newDefaultTypography();
  const variants = typography.variants.map((variant) => ({ ...variant, size: 20 }));
  return aProject({
    lvglVersion,
    display: { ...sheetSize, colorDepth: 32 },
    systemSettings: { ...settings, lvgl: { ...lvgl, memSizeKb: 8192 } },
    typographies: [typography, { ...typography, id: 'Big', variants }],
    screens: sheets.map(({ screen }) => screen),
  });
}

function differingPixels(a: Buffer, b: Buffer, { left, top, width, height }: SettingCell): number {
  let count = 0;
  for (let y = top; y < top + height; y++) {
    // Stops at the right edge, since a larger x would read pixels from the start of the next row.
    for (let x = left; x < Math.min(left + width, sheetSize.width); x++) {
      // Three bytes per pixel, row by row, so both buffers must be as wide as the sheet. One
      // channel beyond the threshold is enough for a pixel to count, and it counts once.
      const start = (y * sheetSize.width + x) * 3;
      const isSeen = [start, start + 1, start + 2].some(
        (index) => Math.abs((a[index] ?? 0) - (b[index] ?? 0)) > visibleDifference,
      );
      if (isSeen) count++;
    }
  }
  return count;
}
