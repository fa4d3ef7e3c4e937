import type { Point } from '../../model/geometry/box.ts';
import { clientToDisplayPoint } from '../../model/geometry/pointer.ts';
import { designStore } from '../state/design-store.ts';
import { displaySize } from '../state/edited-document.ts';

/** The display as it lies on the page, zoomed and panned. */
export function stageRect(): DOMRect {
  return document.querySelector('[data-canvas-frame]')?.getBoundingClientRect() ?? new DOMRect();
}

/** Where the pointer is on the display. */
export function stagePoint({ clientX, clientY }: { clientX: number; clientY: number }): Point {
  const { w } = displaySize(designStore.getState());
  return clientToDisplayPoint({ x: clientX, y: clientY }, stageRect(), w);
}
