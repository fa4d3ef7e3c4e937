/*
 * Draws compared settings into one PNG, in columns that are filled from top to bottom. Each entry
 * adds three layers, a title and two cuts of the same cell, and the sheet is made last, when the
 * height of the tallest column is known.
 */
import sharp, { type OverlayOptions } from 'sharp';
import type { Picture } from '../run-simulator.ts';
import type { ComparedSetting } from './compare-settings.ts';

/** A picture of settings below each other: their name, then the canvas, then the device. */
export async function writeSideBySide(
  path: string,
  settings: readonly ComparedSetting[],
): Promise<void> {
  // 30 settings give 3 columns of 10 rows, not two full columns and a short one.
  const columns = Math.ceil(settings.length / 12);
  const rows = Math.ceil(settings.length / columns);
  // Two pictures with a gap between them, but at least 200 for the title, and a gap before the
  // next column.
  const columnWidth = Math.max(...settings.map(({ width }) => 2 * width + gap), 200) + gap;
  const layers: OverlayOptions[] = [];
  let [height, top] = [0, 0];
  for (const [index, setting] of settings.entries()) {
    if (index % rows === 0) top = 0;
    const left = Math.floor(index / rows) * columnWidth;
    layers.push(
      { input: title(setting, columnWidth), left, top },
      { input: await cut(setting.canvas, setting), left, top: top + titleHeight },
      {
        input: await cut(setting.device, setting),
        left: left + setting.width + gap,
        top: top + titleHeight,
      },
    );
    top += titleHeight + setting.height + gap;
    height = Math.max(height, top);
  }
  const sheet = {
    width: columns * columnWidth,
    height,
    channels: 3,
    background: '#cccccc',
  } as const;
  await sharp({ create: sheet }).composite(layers).png().toFile(path);
}

const titleHeight = 16;
const gap = 4;

function title({ sample, difference }: ComparedSetting, width: number): Buffer {
  // Either character would be read as markup in the SVG below.
  const text = `${sample.name} (${difference.toFixed(1)} %)`.replace(/[<&]/g, '');
  return Buffer.from(
    `<svg width="${width}" height="${titleHeight}">
      <text x="2" y="12" font-size="11" font-family="sans-serif">${text}</text>
    </svg>`,
  );
}

function cut(
  { pixels, width, height }: Picture,
  { left, top, ...cell }: ComparedSetting,
): Promise<Buffer> {
  // The cell may reach past the right edge of the picture, and sharp refuses to extract an area
  // outside it.
  return sharp(pixels, { raw: { width, height, channels: 3 } })
    .extract({ left, top, width: Math.min(cell.width, width - left), height: cell.height })
    .png()
    .toBuffer();
}
