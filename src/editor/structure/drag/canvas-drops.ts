import type { DropContainer } from '../../../model/geometry/drop-container.ts';
import { clientToDisplayPoint } from '../../../model/geometry/pointer.ts';
import type { Point } from '../../../model/geometry/box.ts';
import { containerAt } from '../../controls/container-at.ts';
import { design, designStore } from '../../state/design-store.ts';
import { displaySize, documentFrame } from '../../state/edited-document.ts';
import type { PaletteDrag } from './drag-payload.ts';

/** What the pointer is over, in pixels of the display. Nothing while the canvas isn't shown. */
interface CanvasSpot extends Point {
  readonly container: DropContainer | undefined;
}

export function findCanvasSpot(pointer: Point): CanvasSpot | undefined {
  const stage = document.querySelector('[data-canvas-frame]')?.getBoundingClientRect();
  if (!stage) return undefined;
  const state = designStore.getState();
  const spot = clientToDisplayPoint(pointer, stage, displaySize(state).w);
  return { ...spot, container: containerAt(state, spot) };
}

/** Adds a widget or an instance whose top left corner is at the pointer. */
export function dropOnCanvas({ type, componentId }: PaletteDrag, pointer: Point): void {
  const spot = findCanvasSpot(pointer);
  if (!spot) return;
  const { container } = spot;
  const frame = documentFrame(designStore.getState());
  const x = Math.round(spot.x - (container?.originX ?? frame.x));
  const y = Math.round(spot.y - (container?.originY ?? frame.y));
  if (componentId === undefined) design.addWidget(type, x, y, container?.id);
  else design.addComponentInstance(componentId, x, y, container?.id);
}
