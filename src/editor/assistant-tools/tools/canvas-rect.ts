import { type Box, intersectRects, type Size } from '../../../model/geometry/box.ts';
import { isPreviewLoading } from '../../preview/is-preview-loading.ts';
import { buildRevealStore } from '../../state/build-reveal.ts';
import type { DesignState } from '../../state/design-state.ts';
import { displaySize } from '../../state/edited-document.ts';
import { toolFailure } from '../tool-failure.ts';
import type { ReadHandler } from '../tool-handlers.ts';

/** Where the host finds the canvas in a picture of the window. */
interface CanvasRect {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
  readonly zoom: number;
  /** A part of the canvas is out of view. */
  readonly clipped: boolean;
  readonly screen: { readonly width: number; readonly height: number };
  readonly renderer: DesignState['canvasRenderer'];
  /** The element is a copy, which has to be taken away again. */
  readonly fitted?: true;
}

export const canvasGetRect: ReadHandler<'canvas_get_rect'> = async (state, { fit }) => {
  if (fit) await untilDrawn(state);
  const stage = document.querySelector<HTMLElement>(stageSelector);
  const rect = stage?.parentElement
    ? locateCanvas(boxOf(stage), visibleBox(stage.parentElement), state)
    : undefined;
  if (rect && !fit) return rect;
  removeCopy();
  // Its place is the canvas's own when that can be seen: the user hardly notices.
  const copy = fit && stage ? showCopy(stage, rect?.clipped === false) : undefined;
  if (!copy) return rect ?? refuseHidden();
  await nextPaint();
  const { innerWidth: w, innerHeight: h } = window;
  const fitted = locateCanvas(boxOf(copy), { x: 0, y: 0, w, h }, state);
  if (fitted) return { ...fitted, fitted: true };
  removeCopy();
  return refuseHidden();
};

export const canvasRestoreView: ReadHandler<'canvas_restore_view'> = () => {
  removeCopy();
  return { restored: true };
};

const stageSelector = '[data-canvas-frame="true"]';

const drawingTimeoutMs = 2000;

/** What a tool has just changed is to be in the picture, with the fonts and images that it needs. */
async function untilDrawn({ activeCenterTab }: DesignState): Promise<void> {
  await untilRevealed();
  const deadline = performance.now() + drawingTimeoutMs;
  const isLate = () => performance.now() >= deadline;
  await nextPaint();
  if (activeCenterTab !== 'canvas') return;
  // A project that was just opened is not on the screen at once.
  while (!document.querySelector(stageSelector) && !isLate()) await nextPaint();
  do await nextPaint();
  while (isPreviewLoading() && !isLate());
  // What came last is drawn as well.
  await nextPaint();
}

// Time for the last of them to be drawn.
const revealedMs = 250;

/** What an assistant has just added may still be appearing. */
async function untilRevealed(): Promise<void> {
  const isRevealing = () => buildRevealStore.getState().hiddenIds.size > 0;
  if (!isRevealing()) return;
  await new Promise<void>((resolve) => {
    const end = buildRevealStore.subscribe(() => {
      if (isRevealing()) return;
      end();
      resolve();
    });
  });
  await new Promise((resolve) => setTimeout(resolve, revealedMs));
}

function refuseHidden(): never {
  throw toolFailure(
    'precondition-failed',
    'The design canvas is not visible in the app window.',
    'Ask the user to switch to the "Design Canvas" tab (not "Code Preview"), then retry.',
  );
}

/**
 * Where the canvas lies, in whole pixels of the window. Nothing while no pixel of it can be seen.
 */
function locateCanvas(canvas: Box, visible: Box, state: DesignState): CanvasRect | undefined {
  const display = displaySize(state);
  const shown = intersectRects(canvas, visible);
  const x = Math.round(shown.x);
  const y = Math.round(shown.y);
  const width = Math.round(shown.x + shown.w) - x;
  const height = Math.round(shown.y + shown.h) - y;
  if (display.w <= 0 || width < 1 || height < 1) return undefined;
  return {
    x,
    y,
    width,
    height,
    zoom: Math.round((canvas.w / display.w) * 1000) / 1000,
    clipped: canvas.w - shown.w > 0.5 || canvas.h - shown.h > 0.5,
    screen: { width: display.w, height: display.h },
    renderer: state.canvasRenderer,
  };
}

function boxOf(element: Element): Box {
  const { x, y, width: w, height: h } = element.getBoundingClientRect();
  return { x, y, w, h };
}

/** What of an element is neither cut off by those around it nor by the window. */
function visibleBox(element: Element): Box {
  let visible = intersectRects(boxOf(element), { x: 0, y: 0, w: innerWidth, h: innerHeight });
  for (let outer = element.parentElement; outer; outer = outer.parentElement) {
    const { overflowX, overflowY } = getComputedStyle(outer);
    const isCutting = overflowX !== 'visible' || overflowY !== 'visible';
    if (isCutting) visible = intersectRects(visible, boxOf(outer));
  }
  return visible;
}

// The host may never come back for it.
const copyLifetimeMs = 10_000;
const copyMargin = 4;

let removeCopy = () => {};

/**
 * Shows the whole canvas over everything else, without what the editor marks on it: in its place,
 * or no larger than the user sees it.
 */
function showCopy(stage: HTMLElement, isInPlace: boolean): HTMLElement | undefined {
  const shown = boxOf(stage);
  const { x, y } = isInPlace ? shown : { x: copyMargin, y: copyMargin };
  const scale = isInPlace ? shown.w / stage.offsetWidth : copyScale(stage);
  if (!(scale > 0)) return undefined;
  const copy = stage.cloneNode(true) as HTMLElement;
  delete copy.dataset.canvasFrame;
  removeLines(copy);
  copyDrawings(stage, copy);
  const { font, color, letterSpacing, whiteSpace, textAlign, direction } = getComputedStyle(stage);
  Object.assign(copy.style, {
    font,
    color,
    letterSpacing,
    whiteSpace,
    textAlign,
    direction,
    position: 'fixed',
    left: `${x}px`,
    top: `${y}px`,
    margin: '0',
    transform: `scale(${scale})`,
    transformOrigin: '0 0',
    zIndex: '2147483647',
    pointerEvents: 'none',
  });
  document.body.append(copy);
  const timer = setTimeout(() => removeCopy(), copyLifetimeMs);
  removeCopy = () => {
    clearTimeout(timer);
    copy.remove();
    removeCopy = () => {};
  };
  return copy;
}

function copyScale(stage: HTMLElement): number {
  const size: Size = { w: stage.offsetWidth, h: stage.offsetHeight };
  const shownScale = boxOf(stage).w / size.w;
  return Math.min(
    (innerWidth - 2 * copyMargin) / size.w,
    (innerHeight - 2 * copyMargin) / size.h,
    Math.max(1, shownScale),
  );
}

/** Around widgets, instances and where something can be dropped. */
function removeLines(copy: HTMLElement): void {
  for (const line of ['data-outlined', 'data-instance', 'data-drop-target']) {
    for (const element of copy.querySelectorAll(`[${line}]`)) element.removeAttribute(line);
  }
}

/** A copied canvas element is empty. */
function copyDrawings(from: HTMLElement, to: HTMLElement): void {
  const copies = to.querySelectorAll('canvas');
  from.querySelectorAll('canvas').forEach((canvas, index) => {
    if (canvas.width > 0 && canvas.height > 0) {
      copies[index]?.getContext('2d')?.drawImage(canvas, 0, 0);
    }
  });
}

const paintTimeoutMs = 1000;

/** Two frames on, what has changed before is on the screen. A hidden page never gets there. */
function nextPaint(): Promise<void> {
  return new Promise((resolve) => {
    setTimeout(resolve, paintTimeoutMs);
    requestAnimationFrame(() => requestAnimationFrame(() => resolve()));
  });
}
