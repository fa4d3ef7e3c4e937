/*
 * Places samples from left to right in rows, and rows on sheets of a fixed size, each of which
 * becomes a screen with the views of its samples. A cell keeps the outer box, margin included, for
 * finding the sample in a picture later.
 */
import type { Screen } from '../../model/project/screen.ts';
import { sampleScreen, type SampleSheet, sampleViews } from '../sample-sheets.ts';
import type { SettingSample } from './setting-samples.ts';

export interface SettingSheet extends Pick<SampleSheet, 'views'> {
  readonly screen: Screen;
  readonly cells: readonly SettingCell[];
}

/** A sample with the room around it, in which shadows and long texts show. */
export interface SettingCell {
  readonly sample: SettingSample;
  readonly left: number;
  readonly top: number;
  readonly width: number;
  readonly height: number;
}

export const sheetSize = { width: 700, height: 3600 } as const;

/** Rows of samples on as many screens as they need. */
export function settingSheets(
  samples: readonly SettingSample[],
  versionId: string,
): readonly SettingSheet[] {
  const sheets: SettingCell[][] = [[]];
  let [left, top, bottom] = [0, 0, 0];
  for (const sample of samples) {
    const width = sample.widget.w + 2 * gap;
    const height = sample.widget.h + sample.roomBelow + 2 * gap;
    // Four widgets 150 wide take 202 each: three reach 606, the fourth would reach 808 and starts
    // a row below the tallest cell so far. At the left edge nothing wraps, so a sample that is too
    // wide still gets a place.
    if (left > 0 && left + width > sheetSize.width) [left, top] = [0, bottom];
    if (top + height > sheetSize.height) {
      sheets.push([]);
      [left, top, bottom] = [0, 0, 0];
    }
    const widget = { ...sample.widget, x: left + gap, y: top + gap };
    sheets.at(-1)?.push({ sample: { ...sample, widget }, left, top, width, height });
    left += width;
    bottom = Math.max(bottom, top + height);
  }
  return sheets.map((cells, index) => {
    const placed = cells.map(({ sample }) => sample);
    return {
      screen: sampleScreen(`sheet_${index}`, placed, versionId),
      views: sampleViews(placed),
      cells,
    };
  });
}

const gap = 26;
