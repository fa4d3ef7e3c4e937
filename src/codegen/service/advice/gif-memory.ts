/*
 * Estimates how much memory the GIF animations of a design need and warns when that is a large
 * share of LVGL's budget. Reading the files is asynchronous and comes first; it results in a
 * function that tells the pixel bytes of a widget from the sizes it has kept. The estimate takes
 * that function and needs no file access, so it can be repeated with other budgets.
 */
import type { GifMemoryWarning } from '../../../bridge/codegen-operations.ts';
import { listCodegenScreens } from '../../../model/components/component-documents.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import { resolveLvglProfile } from '../../profiles.ts';
import { gifTargetSize, readGifSize } from '../images/gif-sizes.ts';

/** Nothing for a widget that plays no GIF, or one that can't be read. */
export type GifPixelBytes = (widget: WidgetNode) => number;

/** Tells of each widget what the pixels of its animation take. */
export async function readGifPixelBytes(
  project: ProjectDocument,
  projectDir: string,
): Promise<GifPixelBytes> {
  // Widgets that share a file have it read once.
  const paths = new Set(gifWidgets(project).map(({ widget }) => gifPath(widget)));
  const sizes = new Map(
    await Promise.all(
      [...paths].map(async (path) => [path, await readGifSize(projectDir, path)] as const),
    ),
  );
  const { images } = resolveLvglProfile(project.lvglVersion).profile;
  const bytesPerPixel = images.gifBytesPerPixel(project.display.colorDepth);
  // The size of the file is kept, but width and height come from the widget at each call. A path
  // that was not among those read gives 0.
  return (widget) => {
    const gifSize = widget.type === 'lv_gif' && sizes.get(gifPath(widget));
    if (!gifSize) return 0;
    const { width, height } = gifTargetSize(gifSize, { width: widget.w, height: widget.h });
    return bytesPerPixel * width * height;
  };
}

/**
 * Reading and looking up must use the same trimmed path, or the size would not be found.
 */
const gifPath = (widget: WidgetNode) => propsOf(widget, 'lv_gif').src.trim();

const gifWidgets = (project: ProjectDocument) =>
  listCodegenScreens(project).flatMap(({ name, widgets }) =>
    [...walkWidgets(widgets)]
      .filter(({ type }) => type === 'lv_gif')
      .map((widget) => ({ screenName: name, widget })),
  );

/** LVGL needs memory for more than animations. */
const gifMemoryThreshold = 0.6;

/** Warns when the animations of a design take much of the memory that LVGL has. */
export function estimateGifMemory(
  project: ProjectDocument,
  gifPixelBytes: GifPixelBytes,
  budgetKb: number,
): GifMemoryWarning | undefined {
  const { gifPlayerBytes } = resolveLvglProfile(project.lvglVersion).profile.images;
  // Widgets without pixel bytes are dropped before the player's bytes are added; afterwards an
  // unreadable GIF would no longer be 0.
  const largestFirst = gifWidgets(project)
    .map(({ screenName, widget }) => ({
      screenName,
      widgetVarName: widget.varName,
      pixelBytes: gifPixelBytes(widget),
    }))
    .filter(({ pixelBytes }) => pixelBytes > 0)
    .map(({ pixelBytes, ...widget }) => ({ ...widget, bytes: pixelBytes + gifPlayerBytes }))
    .sort((a, b) => b.bytes - a.bytes);
  // Rounded up once, after adding: two animations of 1.5 KB need 3 KB, though each is listed with
  // 2.
  const requiredKb = toKb(largestFirst.reduce((sum, { bytes }) => sum + bytes, 0));
  // Reaching the threshold exactly is enough for a warning.
  if (largestFirst.length === 0 || requiredKb < budgetKb * gifMemoryThreshold) return undefined;
  const widgets = largestFirst.map(({ bytes, ...widget }) => ({
    ...widget,
    estimatedKb: toKb(bytes),
  }));
  return { requiredKb, budgetKb, widgets };
}

const toKb = (bytes: number) => Math.ceil(bytes / 1024);
