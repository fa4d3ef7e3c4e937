import { boundsOf, type Box, type Point } from './box.ts';

/** A widget's box; the boxes of one call are measured from the same point. */
export interface WidgetBox extends Box {
  readonly id: string;
}

/** Where a widget goes. May be fractions. */
export interface WidgetPlacement extends Point {
  readonly id: string;
}

export type AlignMode =
  | 'left'
  | 'h-center'
  | 'right'
  | 'top'
  | 'v-center'
  | 'bottom'
  | 'distribute-h'
  | 'distribute-v'
  | 'distribute-gap-h'
  | 'distribute-gap-v';

/** These move only what lies between the outermost boxes, so they need three. */
export const distributeModes: readonly AlignMode[] = [
  'distribute-h',
  'distribute-v',
  'distribute-gap-h',
  'distribute-gap-v',
];

const axes = { h: { start: 'x', size: 'w' }, v: { start: 'y', size: 'h' } } as const;

export type AlignAxis = keyof typeof axes;

/** Aligns boxes with each other. Answers in the order of the boxes. */
export function alignBoxes(boxes: readonly WidgetBox[], mode: AlignMode): WidgetPlacement[] {
  if (distributeModes.includes(mode) && boxes.length < 3) return boxes.map(unmoved);
  switch (mode) {
    case 'distribute-h':
      return distributeCentres(boxes, 'h');
    case 'distribute-v':
      return distributeCentres(boxes, 'v');
    case 'distribute-gap-h':
      return distributeWithGap(boxes, 'h', evenGap(boxes, 'h'));
    case 'distribute-gap-v':
      return distributeWithGap(boxes, 'v', evenGap(boxes, 'v'));
    default: {
      const bounds = boundsOf(boxes);
      return boxes.map((box) => ({ id: box.id, ...alignWithin(box, bounds, mode) }));
    }
  }
}

/** Aligns one widget in its parent or in the document. */
export function alignToCanvas(box: Box, width: number, height: number, mode: AlignMode): Point {
  return alignWithin(box, { x: 0, y: 0, w: width, h: height }, mode);
}

/** Lines the boxes up from where the first one starts. A negative gap makes them overlap. */
export function distributeWithGap(
  boxes: readonly WidgetBox[],
  axis: AlignAxis,
  gap: number,
): WidgetPlacement[] {
  const { start, size } = axes[axis];
  const starts = new Map<string, number>();
  let next = boundsOf(boxes)[start];
  for (const box of boxes.toSorted((a, b) => a[start] - b[start])) {
    starts.set(box.id, next);
    next += box[size] + gap;
  }
  return placeAlong(boxes, axis, starts);
}

function distributeCentres(boxes: readonly WidgetBox[], axis: AlignAxis): WidgetPlacement[] {
  const { start, size } = axes[axis];
  const centreOf = (box: Box) => box[start] + box[size] / 2;
  const centres = boxes.map(centreOf);
  const first = Math.min(...centres);
  const step = (Math.max(...centres) - first) / (boxes.length - 1);
  const sorted = boxes.toSorted((a, b) => centreOf(a) - centreOf(b));
  const starts = sorted.map(
    (box, index) => [box.id, first + index * step - box[size] / 2] as const,
  );
  return placeAlong(boxes, axis, new Map(starts));
}

/** The gap that fills the present extent. */
function evenGap(boxes: readonly WidgetBox[], axis: AlignAxis): number {
  const { size } = axes[axis];
  const filled = boxes.reduce((sum, box) => sum + box[size], 0);
  return (boundsOf(boxes)[size] - filled) / (boxes.length - 1);
}

function alignWithin(box: Box, frame: Box, mode: AlignMode): Point {
  const { x, y } = box;
  switch (mode) {
    case 'left':
      return { x: frame.x, y };
    case 'h-center':
      return { x: frame.x + (frame.w - box.w) / 2, y };
    case 'right':
      return { x: frame.x + frame.w - box.w, y };
    case 'top':
      return { x, y: frame.y };
    case 'v-center':
      return { x, y: frame.y + (frame.h - box.h) / 2 };
    case 'bottom':
      return { x, y: frame.y + frame.h - box.h };
    default:
      return { x, y };
  }
}

function placeAlong(
  boxes: readonly WidgetBox[],
  axis: AlignAxis,
  starts: ReadonlyMap<string, number>,
): WidgetPlacement[] {
  return boxes.map((box) => ({ ...unmoved(box), [axes[axis].start]: starts.get(box.id) }));
}

function unmoved({ id, x, y }: WidgetBox): WidgetPlacement {
  return { id, x, y };
}
