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
  return overhang <= 0 ? 0 : Math.ceil((overhang + marginRoom) / marginStep) * marginStep;
}

/** Takes from the widest band until the frame is small enough. */
function capped(margins: PreviewMargins, { w, h }: Size): PreviewMargins {
  const { left, top, right, bottom } = margins;
  const widest = Math.max(left, top, right, bottom);
  if (widest === 0 || (w + left + right) * (h + top + bottom) <= maxFramePixels) return margins;
  const side = (['left', 'top', 'right', 'bottom'] as const).find(
    (name) => margins[name] === widest,
  );
  if (!side) return margins;
  return capped({ ...margins, [side]: Math.max(0, widest - marginStep) }, { w, h });
}

export const isSameMargins = (a: PreviewMargins, b: PreviewMargins): boolean =>
  a.left === b.left && a.top === b.top && a.right === b.right && a.bottom === b.bottom;
