/*
 * Reports what is drawn outside of a widget's box and so lands on siblings or beyond the visible
 * area, and page texts that lie under widgets. For each widget with an overhang, its box is
 * enlarged by the reach and compared with the siblings and with the room that roomToDraw gives. A
 * covered page text is added last, as a finding about the parent. Overhangs of a few pixels are
 * let pass.
 */
import { type Box, placeInside, type Size } from '../../../model/geometry/box.ts';
import { type Insets, outsetBox } from '../../../model/geometry/insets.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { overhangOf } from '../device/overhangs.ts';
import type { TextContext } from '../device/text-context.ts';
import { childrenRoom, unnoticed } from './children-room.ts';
import { type CoveredPageText, findCoveredPageText } from './covered-page-text.ts';
import { visibleBox } from './visible-box.ts';

/** A widget that is drawn over its neighbours, or cut off, although its box keeps clear of them. */
export interface DrawnOver {
  readonly widget: WidgetNode;
  /**
   * Empty if the widget is only cut off at the edge.
   */
  readonly covered: readonly WidgetNode[];
  readonly message: string;
  readonly hint: string;
}

/** Of siblings that can be seen together. */
export function findDrawnOver(
  siblings: readonly WidgetNode[],
  parent: WidgetNode | undefined,
  display: Size,
  context: TextContext,
): readonly DrawnOver[] {
  const pageText = parent && findCoveredPageText(parent, siblings, context);
  const room = roomToDraw(parent, siblings, display, context);
  const edge = parent ? `the edge of ${parent.varName}` : 'the edge';
  const beyondBoxes = siblings.flatMap((widget) => {
    const overhang = overhangOf(widget, context);
    if (!overhang) return [];
    const { what, reach, otherwise } = overhang;
    // For neighbours the reach is shortened by the unnoticed pixels, so an overhang of up to 3
    // covers nobody.
    const drawn = outsetBox(widget, visiblePart(reach));
    // Siblings that already touch the widget's own box are left out: that overlap doesn't come
    // from the overhang. The last test drops those whose box is reached but whose visible part
    // isn't.
    const covered = siblings.filter(
      (other) =>
        placeInside(other, drawn) !== 'outside' &&
        placeInside(other, widget) === 'outside' &&
        placeInside(visibleBox(other, context), drawn) !== 'outside',
    );
    // The full reach counts here, because roomToDraw already widens the display by the slack;
    // shortening it as well would allow the pixels twice. A widget whose own box leaves the room
    // isn't called cut.
    const isCut = room && isWithin(widget, room) && !isWithin(outsetBox(widget, reach), room);
    const places = [...covered.map(({ varName }) => varName), ...(isCut ? [edge] : [])];
    if (places.length === 0) return [];
    return {
      widget,
      covered,
      message: `${widget.varName} (${widget.type}) draws ${what}, over ${places.join(', ')}.`,
      hint: `With widget_update, leave free ${sidesText(reach)}. Or ${otherwise}.`,
    };
  });
  return pageText ? [...beyondBoxes, underOthers(parent, pageText)] : beyondBoxes;
}

function underOthers(page: WidgetNode, { text, bottom, covered }: CoveredPageText): DrawnOver {
  const names = covered.map(({ varName }) => varName).join(', ');
  return {
    widget: page,
    covered,
    message: `${page.varName} (${page.type}) writes "${text}" into the corner of the page, where ${names} ${covered.length > 1 ? 'lie' : 'lies'} over it.`,
    hint: `With widget_update, move what lies there to y=${bottom}. Or put it into an opaque lv_obj that hides the text.`,
  };
}

/** But for the pixels that nobody misses. Absent: it can't be told what is cut off, or nothing is. */
function roomToDraw(
  parent: WidgetNode | undefined,
  siblings: readonly WidgetNode[],
  { w, h }: Size,
  context: TextContext,
): Box | undefined {
  // A display of 320 by 240 gives a room from -3 to 323 across and from -3 to 243 down.
  if (!parent) {
    return { x: -unnoticed, y: -unnoticed, w: w + 2 * unnoticed, h: h + 2 * unnoticed };
  }
  // The flag is heeded for lv_obj only. Without a room nothing is reported as cut, but covered
  // siblings still are.
  if (parent.type === 'lv_obj' && parent.flags?.includes('overflow_visible')) return undefined;
  return childrenRoom(parent, siblings, context)?.view;
}

/** Without the pixels that nobody misses. */
function visiblePart({ left, right, top, bottom }: Insets): Insets {
  // A reach of 5 becomes 2, and one of 2 becomes 0 rather than shrinking the box.
  const visible = (pixels: number) => Math.max(0, pixels - unnoticed);
  return {
    left: visible(left),
    right: visible(right),
    top: visible(top),
    bottom: visible(bottom),
  };
}

const isWithin = (box: Box, room: Box) => placeInside(box, room) === 'inside';

/**
 * Gets the full reach, not the shortened one, so the advice leaves room for all that is drawn. A
 * reach of 6 to the right and 4 down reads "6px at its right, 4px below".
 */
function sidesText({ left, right, top, bottom }: Insets): string {
  const sides = [
    [left, 'at its left'],
    [right, 'at its right'],
    [top, 'above'],
    [bottom, 'below'],
  ] as const;
  return sides
    .filter(([pixels]) => pixels > 0)
    .map(([pixels, side]) => `${pixels}px ${side}`)
    .join(', ');
}
