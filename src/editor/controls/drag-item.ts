import type { PointerEvent as PointerPress } from 'react';
import type { Point } from '../../model/geometry/box.ts';
import type { DropPlacement } from '../../model/geometry/drop-placement.ts';
import { snapOverlayToPointer } from '../../model/geometry/pointer.ts';
import { followPress } from './follow-press.ts';
import './drag-item.css';

/** What happens when an item is let go where the pointer is. */
export interface Drop {
  /** Carry `data-drop-target` until then, with the placement as its value. Their styles show it. */
  readonly marked: readonly (Element | null)[];
  readonly placement?: DropPlacement;
  readonly carryOut: () => void;
}

export interface ItemDrag {
  /** Nothing where the item can't be dropped. `under` is what the user sees under the pointer. */
  readonly findDrop: (under: Element, pointer: Point) => Drop | undefined;
  /** Scrolls while the pointer is near one of its edges. */
  readonly list?: Element | null;
  /** Gets a place that goes with the pointer. Without this, a copy of the item does. */
  readonly onPicture?: (place: HTMLElement | undefined) => void;
}

// In screen pixels.
const clickReach = 5;
const fingerRestMs = 300;

/** Drags the pressed element to where it is dropped. A press that hardly moves stays a click. */
export function dragItem(press: PointerPress<HTMLElement>, drag: ItemDrag): void {
  const item = press.currentTarget;
  // Presses reach disabled buttons, too.
  if (press.button !== 0 || item.matches(':disabled')) return;
  const { findDrop, list, onPicture } = drag;
  onceMoved(press, (firstPlace) => {
    const picture = addPicture(item);
    if (onPicture) onPicture(picture);
    else picture.append(copyOf(item));
    item.dataset.dragged = '';

    const corner = item.getBoundingClientRect();
    const start = { x: press.clientX, y: press.clientY };
    let pointer = firstPlace;
    let drop: Drop | undefined;
    const aim = () => {
      const under = document.elementFromPoint(pointer.x, pointer.y);
      markDrop(drop, false);
      drop = under ? findDrop(under, pointer) : undefined;
      markDrop(drop, true);
    };
    const follow = (place: Point) => {
      pointer = place;
      const way = { x: place.x - start.x, y: place.y - start.y };
      const { x, y } = onPicture ? snapOverlayToPointer(way, start, corner) : way;
      picture.style.translate = `${corner.x + x}px ${corner.y + y}px`;
      aim();
    };
    const scrolling = setInterval(() => list && scrollNear(list, pointer) && aim(), 30);
    const stop = () => {
      clearInterval(scrolling);
      markDrop(drop, false);
      delete item.dataset.dragged;
      picture.remove();
      onPicture?.(undefined);
    };
    // The item may leave the page meanwhile, and would be clicked if it held the pointer.
    followPress(press, document.documentElement, {
      move: ({ clientX: x, clientY: y }) => follow({ x, y }),
      end({ clientX: x, clientY: y }) {
        follow({ x, y });
        stop();
        drop?.carryOut();
      },
      cancel: stop,
    });
    follow(firstPlace);
  });
}

function onceMoved(press: PointerPress, start: (place: Point) => void): void {
  const waiting = new AbortController();
  const { signal } = waiting;
  const stop = () => waiting.abort();
  // A finger that doesn't rest first scrolls the list.
  const restMs = press.pointerType === 'touch' ? fingerRestMs : 0;
  window.addEventListener(
    'pointermove',
    ({ pointerId, clientX, clientY, timeStamp }) => {
      const way = Math.hypot(clientX - press.clientX, clientY - press.clientY);
      if (pointerId !== press.pointerId || way < clickReach) return;
      stop();
      if (timeStamp - press.timeStamp >= restMs) start({ x: clientX, y: clientY });
    },
    { signal },
  );
  // A long touch opens the menu.
  for (const type of ['pointerup', 'pointercancel', 'contextmenu']) {
    window.addEventListener(type, stop, { signal });
  }
}

/** Lies over everything, whatever the item is in. */
function addPicture(item: HTMLElement): HTMLElement {
  const picture = document.createElement('div');
  picture.className = 'dragged-picture';
  picture.popover = 'manual';
  picture.inert = true;
  // There the copy looks like the item.
  item.after(picture);
  picture.showPopover();
  return picture;
}

function copyOf(item: HTMLElement): HTMLElement {
  const copy = item.cloneNode(true) as HTMLElement;
  copy.removeAttribute('id');
  copy.classList.add('dragged-copy');
  const { width, height } = item.getBoundingClientRect();
  Object.assign(copy.style, { position: 'static', width: `${width}px`, height: `${height}px` });
  return copy;
}

function markDrop(drop: Drop | undefined, isMarked: boolean): void {
  for (const element of drop?.marked ?? []) {
    if (isMarked) element?.setAttribute('data-drop-target', drop?.placement ?? '');
    else element?.removeAttribute('data-drop-target');
  }
}

/** Brings into view what lies beyond an edge, the quicker the farther out the pointer is. */
function scrollNear(list: Element, { x, y }: Point): boolean {
  const { left, right, top, bottom } = list.getBoundingClientRect();
  const [across, down] = [beyond(x, left, right), beyond(y, top, bottom)];
  const { scrollLeft, scrollTop } = list;
  // Far away it is on its way to something else.
  if (Math.abs(across) < 4 * edge && Math.abs(down) < 4 * edge) {
    list.scrollBy(across / 4, down / 4);
  }
  return list.scrollLeft !== scrollLeft || list.scrollTop !== scrollTop;
}

const edge = 20;

/** How far it is behind a line that is this near to the edge. */
function beyond(at: number, start: number, end: number): number {
  return Math.min(0, at - start - edge) + Math.max(0, at - end + edge);
}
