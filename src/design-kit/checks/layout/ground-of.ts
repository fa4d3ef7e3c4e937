import { mixColors } from '../../../model/styles/mix-colors.ts';
import type { WidgetType } from '../../../model/widgets/widget-catalogue.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { fillColor, mainColor, mainStyle } from '../device/main-style.ts';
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
  const grounds: Ground[] = [];
  siblings.forEach((widget, index) => {
    const below = siblings.slice(0, index).findLastIndex((other) => isCovering(other, widget));
    const base = siblings[below];
    if (!base) grounds.push({ ground: parentColor });
    else if (!isPlain(base)) grounds.push({ base });
    else grounds.push({ base, ground: colorBehindContent(base, grounds[below]?.ground) });
  });
  return grounds;
}

/** The colour behind the content of a widget, as far as it can be told: its own, or what it lies on. */
export function colorBehindContent(widget: WidgetNode, ground?: string): string | undefined {
  // LVGL's own button is left alone: its white text has less contrast than others need.
  if (widget.type === 'lv_btn' && !mainColor(widget, 'bg_color')) return undefined;
  const fill = fillColor(widget);
  const opacity = Number(mainStyle(widget, 'bg_opa') ?? 255);
  if (fill && opacity >= 255) return fill;
  return fill && ground ? mixColors(ground, fill, opacity / 255) : ground;
}

/** Whether nothing can be seen of what lies below the other widget but this one. */
function isCovering(widget: WidgetNode, { x, y, w, h, parentSlot = 0 }: WidgetNode): boolean {
  return (
    widget.x <= x &&
    widget.y <= y &&
    widget.x + widget.w >= x + w &&
    widget.y + widget.h >= y + h &&
    (widget.parentSlot ?? 0) === parentSlot &&
    isOpaque(widget) &&
    isShownInLayout(widget)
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
