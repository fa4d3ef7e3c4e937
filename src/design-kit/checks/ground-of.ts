import type { WidgetType } from '../../model/widgets/widget-catalogue.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { fillColor } from './main-style.ts';
import type { PlacedWidget } from './rules/rule.ts';

/**
 * The colour that a widget lies on, as far as it can be told: of its parent, or of an earlier sibling
 * that it is drawn over, such as the card under a title that is no child of it.
 */
export function groundOf({ widget, place, siblings, index }: PlacedWidget): string | undefined {
  const { x, y, parentSlot = 0 } = widget;
  const [right, bottom] = [x + widget.w, y + widget.h];
  for (let at = index - 1; at >= 0; at--) {
    const other = siblings[at];
    if (!other || other.x > x || other.y > y) continue;
    if (other.x + other.w < right || other.y + other.h < bottom) continue;
    if ((other.parentSlot ?? 0) === parentSlot && isOpaque(other)) return plainColor(other);
  }
  return place.color;
}

/** Nothing for pictures, and for all that has colours of its own. */
function plainColor(widget: WidgetNode): string | undefined {
  return plainTypes.includes(widget.type) ? fillColor(widget) : undefined;
}

const plainTypes: readonly string[] = ['lv_obj', 'lv_btn', 'lv_label'] satisfies WidgetType[];

function isOpaque(widget: WidgetNode): boolean {
  return !clearTypes.includes(widget.type) || fillColor(widget) !== undefined;
}

/** Types that show what lies under them, as long as they have no fill. */
const clearTypes: readonly string[] = [
  'lv_obj',
  'lv_label',
  'lv_span',
  'lv_checkbox',
  'lv_arc',
  'lv_spinner',
  'lv_scale',
  'lv_line',
] satisfies WidgetType[];
