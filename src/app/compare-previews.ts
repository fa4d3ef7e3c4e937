import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import sharp from 'sharp';
import { afterAll, beforeAll, expect } from 'vitest';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { baseWidgetDefs, type WidgetType } from '../model/widgets/widget-catalogue.ts';
import type { WidgetNode } from '../model/widgets/widget-node.ts';
import { type PreviewPictures, startPreviewPictures } from '../testing/preview-pictures.ts';
import { aProject, aScreen } from '../testing/records.ts';
import { type Picture, simulatorPicture, testWithSimulator } from '../testing/run-simulator.ts';
import { widgetSamples } from '../testing/widget-samples.ts';

/** Gets a picture of each type: the preview, what LVGL draws, and what differs. */
const folder = 'dist/previews';

let previews: PreviewPictures;

beforeAll(async () => {
  mkdirSync(folder, { recursive: true });
  previews = await startPreviewPictures();
}, 60_000);
afterAll(() => previews.close());

for (const { type } of baseWidgetDefs) {
  testWithSimulator(`the preview shows what LVGL draws of ${type}`, async () => {
    const project = projectOf(type);
    const drawn = await previews.take(project);
    const built = await simulatorPicture(project);
    const path = join(folder, `${type}.png`);
    await writeComparison(drawn, built, path);
    const percent = differingPercent(drawn, built);
    console.log(`${path}: ${percent.toFixed(2)} % differ`);
    expect(percent).toBeLessThan(1);
  });
}

/** The samples in rows, on a display of the middle size class. */
function projectOf(type: WidgetType): ProjectDocument {
  const widgets = inRows(widgetSamples(type));
  const height = Math.max(...widgets.map(({ y, h }) => y + h)) + gap;
  return aProject({
    display: { width: displayWidth, height, colorDepth: 32 },
    typographies: [{ id: 'Default', variants: [builtinFont] }],
    screens: [aScreen({ widgets, background: '#FFFFFF' })],
  });
}

const displayWidth = 480;
const gap = 24;

/** The font that LVGL has without any conversion. */
const builtinFont = { language: '', fontFile: 'preset:Montserrat-Medium.ttf', size: 14 };

function inRows(widgets: readonly WidgetNode[]): readonly WidgetNode[] {
  let [x, y, nextY] = [gap, gap, gap];
  return widgets.map((widget) => {
    if (x + widget.w + gap > displayWidth) [x, y] = [gap, nextY];
    const placed = { ...widget, x, y };
    x += widget.w + gap;
    nextY = Math.max(nextY, y + widget.h + gap);
    return placed;
  });
}

async function writeComparison(drawn: Picture, built: Picture, path: string): Promise<void> {
  const { width, height } = built;
  const difference = Uint8Array.from(built.pixels, (value, i) =>
    Math.abs(value - (drawn.pixels[i] ?? 0)),
  );
  const layers = [drawn.pixels, built.pixels, difference].map((pixels, i) => ({
    input: Buffer.from(pixels),
    raw: { width, height, channels: 3 as const },
    left: i * width,
    top: 0,
  }));
  const sheet = { width: 3 * width, height, channels: 3 as const, background: 'black' };
  await sharp({ create: sheet }).composite(layers).toFile(path);
}

/** Edges that are smoothed in another way don't count. */
const visibleDifference = 64;

function differingPercent(drawn: Picture, built: Picture): number {
  const differing = built.pixels.filter(
    (value, i) => Math.abs(value - (drawn.pixels[i] ?? 0)) > visibleDifference,
  );
  return (100 * differing.length) / built.pixels.length;
}
