import type { Box, Size } from '../../model/geometry/box.ts';
import { contentInsets, type Insets } from '../../model/lvgl/theme-layout.ts';
import { propsOf } from '../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { overhangOf } from './overhangs.ts';
import { placeInside } from './overlaps.ts';
import type { TextContext } from './rules/rule.ts';
import { visibleBox } from './rules/text-rules.ts';

/** A widget that is drawn over its neighbours, or cut off, although its box keeps clear of them. */
export interface DrawnOver {
  readonly widget: WidgetNode;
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
  const room = roomToDraw(parent, display, context);
  const edge = parent ? `the edge of ${parent.varName}` : 'the edge';
  return siblings.flatMap((widget) => {
    const overhang = overhangOf(widget, context);
    if (!overhang) return [];
    const { what, reach, otherwise } = overhang;
    const drawn = visiblyOutset(widget, reach);
    const covered = siblings.filter(
      (other) =>
        placeInside(other, widget) === 'outside' &&
        placeInside(other, drawn) !== 'outside' &&
        placeInside(visibleBox(other, context), drawn) !== 'outside',
    );
    const isCut = room && isWithin(widget, room) && !isWithin(drawn, room);
    const places = [...covered.map(({ varName }) => varName), ...(isCut ? [edge] : [])];
    if (places.length === 0) return [];
    return {
      widget,
      covered,
      message: `${widget.varName} (${widget.type}) draws ${what}, over ${places.join(', ')}.`,
      hint: `With widget_update, leave free ${sidesText(reach)}. Or ${otherwise}.`,
    };
  });
}

/** Absent: it can't be told what a parent cuts off, or it cuts nothing. */
function roomToDraw(
  parent: WidgetNode | undefined,
  { w, h }: Size,
  context: TextContext,
): Box | undefined {
  if (!parent) return { x: 0, y: 0, w, h };
  // Other parents arrange their children themselves.
  if (parent.type !== 'lv_obj' || parent.flags?.includes('overflow_visible')) return undefined;
  return roomIn(parent, context);
}

/** Where the children of a container can be seen, in their own coordinates, which leave out its padding. */
export function roomIn(container: WidgetNode, { themeDisplay }: TextContext): Box {
  const { resolution, versionId } = themeDisplay;
  const { left, top } = contentInsets(container, resolution, versionId);
  const isScrolled = propsOf(container, 'lv_obj').scrollbar_mode !== 'OFF';
  const { w, h } = isScrolled ? { w: Infinity, h: Infinity } : container;
  return { x: -left, y: -top, w: w + unnoticed, h: h + unnoticed };
}

/** The box with all that is drawn around it, but for the pixels that nobody misses. */
function visiblyOutset({ x, y, w, h }: Box, reach: Insets): Box {
  const [left, right, top, bottom] = [reach.left, reach.right, reach.top, reach.bottom].map(
    (pixels) => Math.max(0, pixels - unnoticed),
  ) as [number, number, number, number];
  return { x: x - left, y: y - top, w: left + w + right, h: top + h + bottom };
}

/** In pixels. Contents as large as their container are cut by its border, and look right. */
const unnoticed = 3;

const isWithin = (box: Box, room: Box) => placeInside(box, room) === 'inside';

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
