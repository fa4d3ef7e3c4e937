import { contentOffset, menuPageLayout } from '../lvgl/theme-layout.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';

/** Where x 0, y 0 of a widget's children lies, from its own top left corner. */
export function childOriginOffset(
  widget: WidgetNode,
  dispRes: number,
  versionId: string | undefined,
): { dx: number; dy: number } {
  switch (widget.type) {
    case 'lv_win':
      return { dx: 0, dy: numberProp(widget, 'header_height') ?? 40 };
    case 'lv_menu': {
      const { page } = menuPageLayout(widget, dispRes, versionId);
      return { dx: page.x, dy: page.y };
    }
    case 'lv_tabview':
      return tabPageOffset(widget);
    default:
      return contentOffset(widget, dispRes, versionId);
  }
}

/** The tabs lie on the side that `dir` names; only those above or to the left push the page. */
function tabPageOffset(widget: WidgetNode): { dx: number; dy: number } {
  const tabSize = numberProp(widget, 'tab_size') || 50;
  switch (widget.properties.dir) {
    case 'LEFT':
      return { dx: tabSize, dy: 0 };
    case 'BOTTOM':
    case 'RIGHT':
      return { dx: 0, dy: 0 };
    default:
      return { dx: 0, dy: tabSize };
  }
}

function numberProp({ properties }: WidgetNode, key: string): number | undefined {
  const value = Number(properties[key] ?? NaN);
  return Number.isFinite(value) ? value : undefined;
}
