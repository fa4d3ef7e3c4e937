import { contentOffset, menuPageLayout } from '../lvgl/theme-layout.ts';
import { defaultTabSize } from '../widgets/lv_tabview.ts';
import { propsOf } from '../widgets/props-of.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';

/**
 * Where a widget's header, tabs or sidebar leave room for children, from its own top left corner.
 * LVGL pads some of these pages: `childArea` tells where it puts the children.
 */
export function childOriginOffset(
  widget: WidgetNode,
  dispRes: number,
  versionId: string | undefined,
): { dx: number; dy: number } {
  switch (widget.type) {
    case 'lv_win':
      return { dx: 0, dy: propsOf(widget, 'lv_win').header_height };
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
  const { dir, tab_size: size } = propsOf(widget, 'lv_tabview');
  const tabSize = size || defaultTabSize;
  switch (dir) {
    case 'LEFT':
      return { dx: tabSize, dy: 0 };
    case 'BOTTOM':
    case 'RIGHT':
      return { dx: 0, dy: 0 };
    default:
      return { dx: 0, dy: tabSize };
  }
}
