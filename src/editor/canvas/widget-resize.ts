import type { Box } from '../../model/geometry/box.ts';
import type { RenderEntry } from '../../model/geometry/render-list.ts';
import {
  type Guide,
  type GuideCandidate,
  type ResizeCorner,
  type ResizeStart,
  snapResizeBox,
} from '../../model/geometry/snapping.ts';
import { barcodeLengthAxis } from '../../model/widgets/barcode-size.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { type CanvasScene, guideCandidates } from './canvas-scene.ts';

/** A widget whose corner follows the pointer, as it was when the pointer took it. */
export interface WidgetResize {
  readonly entry: RenderEntry;
  readonly start: ResizeStart;
  readonly candidates: readonly GuideCandidate[];
}

export function beginWidgetResize(
  scene: CanvasScene,
  id: string,
  corner: ResizeCorner,
): WidgetResize | undefined {
  const entry = scene.byId.get(id);
  if (!entry) return undefined;
  const { x, y, w: width, h: height } = entry.widget;
  const start = { corner, x, y, width, height };
  return { entry, start, candidates: guideCandidates(scene, entry) };
}

export interface WidgetResizeStep {
  /** In the parent. */
  readonly box: Box;
  readonly guides: readonly Guide[];
}

/** What a pointer movement makes of the widget. With its ratio kept, it doesn't snap. */
export function resizeWidget(
  { entry, start, candidates }: WidgetResize,
  dx: number,
  dy: number,
  keepsRatio: boolean,
): WidgetResizeStep {
  const { widget, offsetX, offsetY } = entry;
  const box = resizeFromCorner(start, Math.round(dx), Math.round(dy), keepsRatio);
  const { next, guides } = keepsRatio
    ? { next: box, guides: [] }
    : snapResizeBox(box, start, offsetX, offsetY, candidates);
  return { box: withBarcodeLength(widget, next), guides };
}

/** The opposite corner stays, whatever the pointer does. */
export function resizeFromCorner(
  { corner, x, y, width, height }: ResizeStart,
  dx: number,
  dy: number,
  keepsRatio: boolean,
): Box {
  const isWest = corner.endsWith('w');
  const isNorth = corner.startsWith('n');
  let w = Math.max(1, width + (isWest ? -dx : dx));
  let h = Math.max(1, height + (isNorth ? -dy : dy));
  if (keepsRatio && width > 0 && height > 0) {
    const [across, down] = [w / width, h / height];
    const factor = Math.abs(across - 1) >= Math.abs(down - 1) ? across : down;
    w = Math.max(1, Math.round(width * factor));
    h = Math.max(1, Math.round((w * height) / width));
  }
  return { x: isWest ? x + width - w : x, y: isNorth ? y + height - h : y, w, h };
}

/** A barcode is as long as its data makes it. */
function withBarcodeLength({ type, properties, x, y, w, h }: WidgetNode, box: Box): Box {
  if (type !== 'lv_barcode') return box;
  return barcodeLengthAxis(properties) === 'w' ? { ...box, x, w } : { ...box, y, h };
}
