import type { GifMemoryWarning } from '../../../bridge/codegen-operations.ts';
import { listCodegenScreens } from '../../../model/components/component-documents.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import { resolveLvglProfile } from '../../profiles.ts';
import { gifTargetSize, readGifSize } from '../images/gif-sizes.ts';

/** LVGL needs memory for more than animations. */
const gifMemoryThreshold = 0.6;

/** Warns when the animations of a design take much of the memory that LVGL has. */
export async function estimateGifMemory(
  project: ProjectDocument,
  projectDir: string,
  budgetKb: number,
): Promise<GifMemoryWarning | undefined> {
  const { images } = resolveLvglProfile(project.lvglVersion).profile;
  const bytesPerPixel = images.gifBytesPerPixel(project.display.colorDepth);
  const gifs = listCodegenScreens(project).flatMap(({ name, widgets }) =>
    [...walkWidgets(widgets)]
      .filter(({ type }) => type === 'lv_gif')
      .map((widget) => ({ screenName: name, widget })),
  );
  const estimates = await Promise.all(
    gifs.map(async ({ screenName, widget }) => {
      const { varName, w, h } = widget;
      const path = propsOf(widget, 'lv_gif').src.trim();
      const gifSize = path ? await readGifSize(projectDir, path) : undefined;
      if (!gifSize) return [];
      const { width, height } = gifTargetSize(gifSize, { width: w, height: h });
      return [{ screenName, widgetVarName: varName, bytes: bytesPerPixel * width * height }];
    }),
  );

  const largestFirst = estimates.flat().sort((a, b) => b.bytes - a.bytes);
  const requiredKb = toKb(largestFirst.reduce((sum, { bytes }) => sum + bytes, 0));
  if (largestFirst.length === 0 || requiredKb < budgetKb * gifMemoryThreshold) return undefined;
  const widgets = largestFirst.map(({ bytes, ...widget }) => ({
    ...widget,
    estimatedKb: toKb(bytes),
  }));
  return { requiredKb, budgetKb, widgets };
}

const toKb = (bytes: number) => Math.ceil(bytes / 1024);
