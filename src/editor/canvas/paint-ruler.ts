/*
 * Paints a ruler beside the canvas area. rulerAxis reduces display, area and view to the one
 * direction that a ruler measures, and paintRuler sizes and clears the canvas for it, asks
 * rulerTicks for the ticks and draws them with their labels. The colours come from CSS and are
 * kept in the module, shared by all rulers until the theme changes.
 */
import type { Size } from '../../model/geometry/box.ts';
import { rulerTicks } from '../../model/geometry/ruler-ticks.ts';
import type { ViewAxis } from '../../model/geometry/view-axis.ts';
import type { CanvasView } from './canvas-view.ts';

export type RulerOrientation = 'horizontal' | 'vertical';

/** The direction that a ruler measures, in the canvas area beside it. */
export function rulerAxis(
  orientation: RulerOrientation,
  display: Size,
  area: Size,
  view: CanvasView,
): ViewAxis {
  const isAcross = orientation === 'horizontal';
  return {
    scale: view.scale,
    offset: isAcross ? view.ox : view.oy,
    screenSize: isAcross ? display.w : display.h,
    containerSize: isAcross ? area.w : area.h,
  };
}

// In screen pixels.
const thickness = 20;

export function paintRuler(
  canvas: HTMLCanvasElement,
  orientation: RulerOrientation,
  axis: ViewAxis,
): void {
  const isAcross = orientation === 'horizontal';
  const length = Math.max(0, Math.round(axis.containerSize));
  const pen = clearedPen(canvas, isAcross ? [length, thickness] : [thickness, length]);
  if (!pen) return;
  const { minor, major, label } = rulerColors(canvas);
  /** A rectangle along the ruler, from its outer edge. */
  const fill = (start: number, size: number, depth: number) =>
    isAcross ? pen.fillRect(start, 0, size, depth) : pen.fillRect(0, start, depth, size);

  pen.font = '9px sans-serif';
  pen.textBaseline = 'middle';
  for (const tick of rulerTicks(axis.scale, axis.offset, axis.screenSize, axis.containerSize)) {
    // Whole pixels keep the lines one pixel wide instead of smeared over two.
    const pixel = Math.round(tick.pixel);
    pen.fillStyle = tick.major ? major : minor;
    fill(pixel, 1, tick.major ? thickness : thickness / 2);
    if (!tick.major) continue;
    // The colour has to change here, after the tick is filled, and is set anew for the next tick.
    pen.fillStyle = label;
    writeAlong(pen, isAcross, String(Math.round(tick.logical)), pixel + 2);
  }
}

interface RulerColors {
  readonly theme: string | undefined;
  readonly minor: string;
  readonly major: string;
  readonly label: string;
}

let colors: RulerColors | undefined;

/** Read once a theme: asking makes the browser work out the styles of the whole page first. */
function rulerColors(canvas: HTMLCanvasElement): RulerColors {
  const { theme } = document.documentElement.dataset;
  // The theme may be undefined, so whether anything was read yet is checked separately.
  if (colors && colors.theme === theme) return colors;
  const style = getComputedStyle(canvas);
  const color = (name: string) => style.getPropertyValue(`--ruler-${name}`);
  colors = {
    theme,
    minor: color('minor'),
    major: color('major'),
    label: color('label'),
  };
  return colors;
}

/** Draws in screen pixels, however many device pixels one of them has. */
function clearedPen(
  canvas: HTMLCanvasElement,
  [width, height]: readonly [number, number],
): CanvasRenderingContext2D | null {
  const ratio = window.devicePixelRatio;
  // Setting the size also empties the canvas and resets its state. That is why the scale below
  // doesn't add up from one painting to the next, and why the font has to be set each time. With a
  // ratio of 1.5, a ruler of 800 by 20 gets 1200 by 30 device pixels.
  canvas.width = Math.max(1, Math.round(width * ratio));
  canvas.height = Math.max(1, Math.round(height * ratio));
  const pen = canvas.getContext('2d');
  pen?.scale(ratio, ratio);
  return pen;
}

function writeAlong(pen: CanvasRenderingContext2D, isAcross: boolean, text: string, at: number) {
  if (isAcross) return pen.fillText(text, at, 17);
  // The turn is kept to this one label; without restoring, the next ticks would be drawn moved and
  // rotated.
  pen.save();
  pen.translate(16, at);
  // A quarter turn clockwise, so the text runs down the ruler from its tick.
  pen.rotate(Math.PI / 2);
  pen.fillText(text, 0, 0);
  pen.restore();
}
