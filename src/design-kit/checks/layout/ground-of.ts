import { mixColors } from '../../../model/styles/mix-colors.ts';
import type { WidgetType } from '../../../model/widgets/widget-catalogue.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { fillColor, fixedContentColor, mainStyle, showsPicture } from '../device/main-style.ts';
import { isShownInLayout } from './layout-widgets.ts';

/** What a widget lies on. */
export interface Ground {
  /** Its colour. Absent: it can't be told. */
  readonly ground?: string;
  /** An earlier sibling that the widget is drawn over, such as the card under a title. */
  readonly base?: WidgetNode;
}

/** In the order of the siblings. */
export function groundsOf(
  siblings: readonly WidgetNode[],
  parentColor: string | undefined,
): readonly Ground[] {
  const bases: Base[] = [];
  return siblings.map((widget) => {
    const edges = edgesOf(widget);
    const below = lastAround(edges, bases);
    const ground = below ? below.color : parentColor;
    if (canBeBase(widget)) {
      const color = isPlain(widget) ? colorBehindContent(widget, ground) : undefined;
      bases.push({ edges, base: widget, color });
    }
    return { base: below?.base, ground };
  });
}

/** The colour behind the content of a widget, as far as it can be told: its own, or what it lies on. */
export function colorBehindContent(widget: WidgetNode, ground?: string): string | undefined {
  const fixed = fixedContentColor(widget);
  if (fixed) return fixed;
  if (showsPicture(widget)) return undefined;
  const fill = fillColor(widget);
  const opacity = Number(mainStyle(widget, 'bg_opa') ?? 255);
  if (fill && opacity >= 255) return fill;
  return fill && ground ? mixColors(ground, fill, opacity / 255) : ground;
}

/** Whether what lies on the widget is seen against it. */
function canBeBase(widget: WidgetNode): boolean {
  return isShownInLayout(widget) && (isOpaque(widget) || showsPicture(widget));
}

interface Base {
  readonly edges: Edges;
  readonly base: WidgetNode;
  readonly color?: string;
}

interface Edges {
  readonly page: number;
  readonly left: number;
  readonly top: number;
  readonly right: number;
  readonly bottom: number;
}

function edgesOf({ x, y, w, h, parentSlot = 0 }: WidgetNode): Edges {
  return { page: parentSlot, left: x, top: y, right: x + w, bottom: y + h };
}

/**
 * Each widget is compared with all before it, for every edit and event. findLast takes several times
 * as long as a plain loop.
 */
function lastAround(inner: Edges, bases: readonly Base[]): Base | undefined {
  for (let at = bases.length - 1; at >= 0; at--) {
    const base = bases[at];
    if (base && isWithin(inner, base.edges)) return base;
  }
  return undefined;
}

function isWithin(inner: Edges, outer: Edges): boolean {
  return (
    outer.top <= inner.top &&
    outer.bottom >= inner.bottom &&
    outer.left <= inner.left &&
    outer.right >= inner.right &&
    outer.page === inner.page
  );
}

const isPlain = ({ type }: WidgetNode) => plainTypes.includes(type);

/** Types that show one colour. The others have pictures, or colours of their own. */
const plainTypes: readonly string[] = ['lv_obj', 'lv_btn', 'lv_label'] satisfies WidgetType[];

/** Whether nothing of what lies below the widget can be seen. */
export function isOpaque(widget: WidgetNode): boolean {
  return !clearTypes.includes(widget.type) || fillColor(widget) !== undefined;
}

/** Types that show what lies under them, as long as they have no fill. */
const clearTypes: readonly string[] = [
  'lv_obj',
  'lv_label',
  'lv_span',
  'lv_checkbox',
  'lv_arc',
  'lv_arclabel',
  'lv_colorwheel',
  'lv_spinner',
  'lv_scale',
  'lv_line',
] satisfies WidgetType[];
