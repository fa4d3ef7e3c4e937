/*
 * Measures how far the shown children of a container reach past its content on the right and at
 * the bottom, and draws the bars for that. `scrollingObject` first settles whether this type of
 * container scrolls here, with which look and in which mode. `scrollOverflow` then turns the mode
 * and both distances into what the bars are drawn from.
 */
import type { ChildArea } from '../../model/geometry/child-area.ts';
import { hasHiddenFlag } from '../../model/geometry/render-list.ts';
import { propsOf } from '../../model/widgets/props-of.ts';
import type { WidgetTree } from '../../model/widgets/widget-node.ts';
import { PlacedScrollbars } from './scrollbars.tsx';
import type { WidgetLook } from './widget-look.ts';
import { innerLook, pageLook } from './widgets/derived-looks.ts';
import { layoutList } from './widgets/list-layout.ts';
import { scrollOverflow } from './widgets/scroll-overflow.ts';

interface ChildScrollbarsProps {
  /** The look of the container. */
  readonly look: WidgetLook;
  /**
   * Children are measured against `content`, while the bars are placed at `view`.
   */
  readonly area: ChildArea;
  /** The children that are shown. */
  readonly widgets: WidgetTree;
}

/** The bars that a container gets from widgets that reach out of it. They lie over these. */
export function ChildScrollbars({ look, area, widgets }: ChildScrollbarsProps) {
  const { content, view } = area;
  const scrolling = scrollingObject(look, view);
  if (!scrolling) return null;
  // Either mark is enough to leave a child out of the measuring.
  const shown = widgets.filter((child) => !child.hidden && !hasHiddenFlag(child));
  // In a content 200 wide, a child at x 10 with a width of 300 gives 110. One that ends inside
  // gives a negative number, which the 0 outweighs; it also covers a container without children.
  const right = Math.max(0, ...shown.map(({ x, w }) => x + w - content.w));
  // A list can have hidden height from its own layout, even without child widgets. The larger
  // overflow counts, not the sum.
  const bottom = Math.max(
    look.widget.type === 'lv_list' ? layoutList(look).hiddenHeight : 0,
    ...shown.map(({ y, h }) => y + h - content.h),
  );
  return (
    <PlacedScrollbars
      x={view.x}
      y={view.y}
      look={scrolling.look}
      hidden={scrollOverflow(scrolling.mode, right, bottom)}
    />
  );
}

/** What scrolls when the children need more room, and when it shows that. */
function scrollingObject(look: WidgetLook, view: ChildArea['view']) {
  const { widget } = look;
  switch (widget.type) {
    case 'lv_obj':
      return { look, mode: propsOf(widget, 'lv_obj').scrollbar_mode };
    case 'lv_list':
      return { look, mode: propsOf(widget, 'lv_list').scrollbar_mode };
    case 'lv_win':
      return {
        look: innerLook(look, 'lv_win@content', view),
        mode: propsOf(widget, 'lv_win').scrollbar_mode,
      };
    case 'lv_tabview':
    case 'lv_tileview':
    case 'lv_menu':
      // No mode is read from these widgets, so their pages go by AUTO.
      return { look: pageLook(look, view), mode: 'AUTO' };
    default:
      return undefined;
  }
}
