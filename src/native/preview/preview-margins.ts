import type { Box, Size } from '../../model/geometry/box.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import { walkWidgets } from '../../model/widgets/widget-tree.ts';
import type { PreviewMargins } from './preview-requests.ts';

// Wide steps, so that a widget can be dragged a while before the frame has to grow again.
const marginStep = 128;
const marginRoom = 48;
const maxFramePixels = 2_500_000;

export const noMargins: PreviewMargins = { left: 0, top: 0, right: 0, bottom: 0 };

/** Room for all widgets that overhang the display. */
export function previewMarginsFor({ display, screens }: ProjectDocument): PreviewMargins {
  const size = { w: display.width, h: display.height };
  const widgets = screens.flatMap((screen) => [...walkWidgets(screen.widgets)]);
  const margins = widgets.reduce((all, box) => grown(all, size, box), noMargins);
  return capped(margins, size);
}

export function growMarginsForRect(
  current: PreviewMargins,
  display: Size,
  box: Box,
): PreviewMargins {
  return capped(grown(current, display, box), display);
}

const grown = (margins: PreviewMargins, { w, h }: Size, box: Box): PreviewMargins => ({
  left: Math.max(margins.left, marginFor(-box.x)),
  top: Math.max(margins.top, marginFor(-box.y)),
  right: Math.max(margins.right, marginFor(box.x + box.w - w)),
  bottom: Math.max(margins.bottom, marginFor(box.y + box.h - h)),
});

function marginFor(overhang: number): number {
  if (overhang <= 0) return 0;
  // A widget can lie as far away as its coordinates reach.
  const room = Math.min(overhang, maxFramePixels) + marginRoom;
  return Math.ceil(room / marginStep) * marginStep;
}

/** Takes from the widest band until the frame is small enough. */
function capped(margins: PreviewMargins, { w, h }: Size): PreviewMargins {
  const bands = { ...margins };
  while ((w + bands.left + bands.right) * (h + bands.top + bands.bottom) > maxFramePixels) {
    const widest = sides.reduce((side, next) => (bands[next] > bands[side] ? next : side));
    if (bands[widest] === 0) break;
    bands[widest] = Math.max(0, bands[widest] - marginStep);
  }
  return bands;
}

const sides = ['left', 'top', 'right', 'bottom'] as const;

export const isSameMargins = (a: PreviewMargins, b: PreviewMargins): boolean =>
  a.left === b.left && a.top === b.top && a.right === b.right && a.bottom === b.bottom;
