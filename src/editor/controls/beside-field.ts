import { boundsOf, type Box, intersectRects, type Size } from '../../model/geometry/box.ts';

/** Where a picker opens: beside the field that has the focus, off what it changes on the canvas. */
export function boxBesideField(sizes: readonly Size[]): Box | undefined {
  const field = document.activeElement;
  if (!field || field === document.body) return undefined;
  return boxBeside(sizes, {
    page: { w: window.innerWidth, h: window.innerHeight },
    field: lineOf(field),
    changed: shownChange(),
  });
}

/** The selected widgets, or else the screen, as far as the canvas shows them. */
function shownChange(): Box | undefined {
  const canvas = document.querySelector('.canvas-area');
  const selected = document.querySelectorAll('[data-widget-overlay][data-selected]');
  const changed = selected.length > 0 ? selected : document.querySelectorAll('[data-canvas-frame]');
  if (!canvas || changed.length === 0) return undefined;
  const shown = intersectRects(boxOf(canvas), boundsOf([...changed].map(boxOf)));
  return shown.w > 0 && shown.h > 0 ? shown : undefined;
}

/** The place of a field, as wide as the panel, whose other fields are of use meanwhile. */
function lineOf(field: Element): Box {
  const { x, w } = boxOf(field.closest('.row, .caption, .list') ?? field);
  return { ...boxOf(field), x, w };
}

function boxOf(element: Element): Box {
  const { x, y, width, height } = element.getBoundingClientRect();
  return { x, y, w: width, h: height };
}

export interface Surroundings {
  readonly page: Size;
  readonly field: Box;
  /** What the user wants to see while choosing. */
  readonly changed?: Box;
}

const gap = 8;

/**
 * The best of the places beside both. To see what changes matters most, then to see the field, then
 * its neighbours. After that a larger window is better, and last one that is near.
 */
export function boxBeside(sizes: readonly Size[], surroundings: Surroundings): Box | undefined {
  const { page, field, changed = field } = surroundings;
  const neighbours = { ...field, y: 0, h: page.h };
  const costsOf = (box: Box) => [
    covered(box, changed),
    covered(box, field),
    covered(box, neighbours),
    -box.w * box.h,
    distance(box, field),
  ];
  return sizes
    .flatMap(({ w, h }) => {
      const across = [field, changed].flatMap((box) => [box.x - gap - w, box.x + box.w + gap]);
      const down = [field.y, changed.y - gap - h, changed.y + changed.h + gap];
      return across.flatMap((x) =>
        down.map((y) => ({ x: within(x, page.w - w), y: within(y, page.h - h), w, h })),
      );
    })
    .toSorted((a, b) => firstDifference(costsOf(a), costsOf(b)))[0];
}

/** Off the edges of the page, where it has the room. */
const within = (place: number, most: number): number =>
  Math.max(0, Math.min(Math.max(place, gap), most - gap));

function covered(a: Box, b: Box): number {
  const w = Math.min(a.x + a.w, b.x + b.w) - Math.max(a.x, b.x);
  const h = Math.min(a.y + a.h, b.y + b.h) - Math.max(a.y, b.y);
  return Math.max(0, w) * Math.max(0, h);
}

function distance(a: Box, b: Box): number {
  const x = Math.max(a.x, b.x) - Math.min(a.x + a.w, b.x + b.w);
  const y = Math.max(a.y, b.y) - Math.min(a.y + a.h, b.y + b.h);
  return Math.max(0, x) + Math.max(0, y);
}

function firstDifference(a: readonly number[], b: readonly number[]): number {
  return a.map((cost, index) => cost - (b[index] ?? 0)).find((difference) => difference !== 0) ?? 0;
}
