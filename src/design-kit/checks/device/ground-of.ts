import { mixColors } from '../../../model/styles/mix-colors.ts';
import type { WidgetType } from '../../../model/widgets/widget-catalogue.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { fillColor, mainColor, mainStyle } from './main-style.ts';
import type { PlacedWidget } from '../lint/rules/rule.ts';

/** The colour behind the content of a widget, as far as it can be told: its own, or what it lies on. */
export function colorBehindContent(placed: PlacedWidget): string | undefined {
  const { widget } = placed;
  // LVGL's own button is left alone: its white text has less contrast than others need.
  if (widget.type === 'lv_btn' && !mainColor(widget, 'bg_color')) return undefined;
  const fill = fillColor(widget);
  const opacity = Number(mainStyle(widget, 'bg_opa') ?? 255);
  if (fill && opacity >= 255) return fill;
  const ground = groundOf(placed);
  return fill && ground ? mixColors(ground, fill, opacity / 255).toUpperCase() : ground;
}

/**
 * The colour that a widget lies on: of its parent, or of an earlier sibling that it is drawn over,
 * such as the card under a title that is no child of it.
 */
export function groundOf({ widget, place, siblings, index }: PlacedWidget): string | undefined {
  const { x, y, parentSlot = 0 } = widget;
  const [right, bottom] = [x + widget.w, y + widget.h];
  for (let at = index - 1; at >= 0; at--) {
    const other = siblings[at];
    if (!other || other.x > x || other.y > y) continue;
    if (other.x + other.w < right || other.y + other.h < bottom) continue;
    if ((other.parentSlot ?? 0) !== parentSlot || !isOpaque(other)) continue;
    if (!plainTypes.includes(other.type)) return undefined;
    return colorBehindContent({ widget: other, place, siblings, index: at });
  }
  return place.color;
}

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
