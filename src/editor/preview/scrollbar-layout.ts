/*
 * Works out where scrollbars go and how long they are, from the size of a view and the pixels
 * hidden on each side. Both directions share one calculation along a track, whose result is then
 * laid at the bottom or right edge, inside the pads.
 */
import type { Box, Size } from '../../model/geometry/box.ts';
import type { Insets } from '../../model/geometry/insets.ts';

export interface ScrollbarStyle {
  readonly width: number;
  readonly pads: Insets;
  readonly shortest: number;
}

/** The bars of a box whose content reaches beyond it; `hidden` tells how far on each side. */
export function scrollbarBoxes(view: Size, hidden: Insets, style: ScrollbarStyle): readonly Box[] {
  const { width, pads, shortest } = style;
  // Also keeps `thumb` from dividing by zero, as it divides by this sum.
  const isWide = hidden.left + hidden.right > 0;
  const isHigh = hidden.top + hidden.bottom > 0;
  const thumb = (track: number, length: number, before: number, after: number) => {
    // The seen share of the track, but no less than `shortest`: 46 * 54 / 10053 gives 0, so 8 is
    // used.
    const size = Math.max(shortest, Math.trunc((track * length) / (length + before + after)));
    const rest = track - size;
    // Counted back from the end, so the bar touches it exactly when nothing is hidden after.
    return { size, offset: rest - Math.trunc((rest * after) / (before + after)) };
  };
  const boxes: Box[] = [];
  if (isWide) {
    // When both bars show, each track ends one bar width earlier, which keeps them from
    // overlapping in the corner.
    const track = view.w - pads.left - pads.right - (isHigh ? width : 0);
    const { size, offset } = thumb(track, view.w, hidden.left, hidden.right);
    const y = view.h - pads.bottom - width;
    boxes.push({ x: pads.left + offset, y, w: size, h: width });
  }
  if (isHigh) {
    const track = view.h - pads.top - pads.bottom - (isWide ? width : 0);
    const { size, offset } = thumb(track, view.h, hidden.top, hidden.bottom);
    const x = view.w - pads.right - width;
    boxes.push({ x, y: pads.top + offset, w: width, h: size });
  }
  return boxes;
}
