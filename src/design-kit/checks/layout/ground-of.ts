import { mixColors } from '../../../model/styles/mix-colors.ts';
import type { WidgetType } from '../../../model/widgets/widget-catalogue.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import {
  fillColor,
  fixedContentColor,
  mainColor,
  mainStyle,
  showsPicture,
} from '../device/main-style.ts';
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
  const bases: { readonly base: WidgetNode; readonly color?: string }[] = [];
  return siblings.map((widget) => {
    const below = bases.findLast(({ base }) => isWithin(widget, base));
    const ground = below ? below.color : parentColor;
    if (canBeBase(widget)) {
      const color = isPlain(widget) ? colorBehindContent(widget, ground) : undefined;
      bases.push({ base: widget, color });
    }
    return { base: below?.base, ground };
  });
}

/** The colour behind the content of a widget, as far as it can be told: its own, or what it lies on. */
export function colorBehindContent(widget: WidgetNode, ground?: string): string | undefined {
  // LVGL's own button is left alone: its white text has less contrast than others need.
  if (widget.type === 'lv_btn' && !mainColor(widget, 'bg_color')) return undefined;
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

function isWithin({ x, y, w, h, parentSlot = 0 }: WidgetNode, base: WidgetNode): boolean {
  return (
    base.x <= x &&
    base.y <= y &&
    base.x + base.w >= x + w &&
    base.y + base.h >= y + h &&
    (base.parentSlot ?? 0) === parentSlot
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
