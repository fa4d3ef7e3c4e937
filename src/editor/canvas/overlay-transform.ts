import type { Point } from '../../model/geometry/box.ts';
import type { RenderEntry } from '../../model/geometry/render-list.ts';
import type { CssTransform } from '../preview/images/image-transform.ts';
import { transformAt, type TransformContext } from '../preview/widget-transform.ts';
import { selectOnce } from '../state/select-once.ts';
import { useDesign } from '../state/use-design.ts';

export const useTransformContext = (): TransformContext => useDesign(transformContext);

const transformContext = selectOnce(
  ({ stylePreview, previewStyleState, selectedId, imageSettingsMap }): TransformContext => ({
    stylePreview,
    previewStyleState,
    selectedId,
    imageSettingsMap,
  }),
);

/**
 * How the contents of turned and zoomed widgets lie on the stage, by widget id: as CSS about the
 * stage's corner. Most widgets have none.
 */
export function contentTransforms(
  entries: readonly RenderEntry[],
  context: TransformContext,
): ReadonlyMap<string | null, string> {
  // The overlays and the marks of the selection ask for the same ones, frame by frame.
  if (latest?.entries === entries && latest.context === context) return latest.transforms;
  const transforms = new Map<string | null, string>();
  for (const entry of entries) {
    if (entry.widget.children.length === 0) continue;
    const transform = stageTransform(entry, transforms, context);
    if (transform) transforms.set(entry.widget.id, transform);
  }
  latest = { entries, context, transforms };
  return transforms;
}

let latest:
  | {
      readonly entries: readonly RenderEntry[];
      readonly context: TransformContext;
      readonly transforms: ReadonlyMap<string | null, string>;
    }
  | undefined;

/** The transform of a widget itself, with what it inherits. */
export function stageTransform(
  { widget, offsetX, offsetY, parentId }: RenderEntry,
  inherited: ReadonlyMap<string | null, string>,
  context: TransformContext,
): string {
  const corner = { x: offsetX + widget.x, y: offsetY + widget.y };
  return (inherited.get(parentId) ?? '') + transformAt(widget, corner, context);
}

/** A transform that only moves needs no special care. */
export function isTurned(transform: string | undefined): transform is string {
  return transform !== undefined && /rotate|scale/.test(transform);
}

/** Where a step inside something turned and zoomed leads on the stage. */
export function turnStep(transform: string, { x, y }: Point): Point {
  const { a, b, c, d } = new DOMMatrix(transform);
  return { x: a * x + c * y, y: b * x + d * y };
}

/** The step inside that leads there. */
export function turnBack(transform: string, { x, y }: Point): Point {
  const { a, b, c, d } = new DOMMatrix(transform);
  const area = a * d - b * c;
  return area === 0 ? { x, y } : { x: (d * x - c * y) / area, y: (a * y - b * x) / area };
}

/** A widget's transform for a box that is larger than the widget on every side. */
export function shiftTransformOrigin(
  { transform, transformOrigin }: CssTransform,
  inset: number,
): CssTransform {
  return { transform, transformOrigin: changePixels(transformOrigin, (px) => px + inset) };
}

/** A widget's transform for an element that isn't zoomed with the stage. */
export function zoomTransform(
  { transform, transformOrigin }: CssTransform,
  scale: number,
): CssTransform {
  const zoomed = (css?: string) => changePixels(css, (px) => px * scale);
  return { transform: zoomed(transform), transformOrigin: zoomed(transformOrigin) };
}

function changePixels(css: string | undefined, change: (pixels: number) => number) {
  return css?.replace(/(-?[\d.]+)px/g, (_, pixels: string) => `${change(Number(pixels))}px`);
}
