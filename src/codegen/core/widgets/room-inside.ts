import { contentInsets } from '../../../model/lvgl/theme-layout.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { toPixels } from './whole-numbers.ts';

/**
 * The size of a widget that has some pixels left inside its padding and border. LVGL divides by
 * what is left when a chart or an arc is touched.
 */
export function sizeWithRoomInside(widget: WidgetNode, room: number, build: BuildContext) {
  const { project, version } = build;
  const { left, right, top, bottom } = contentInsets(widget, project.display.width, version.id);
  const grow = (size: number, needed: number) =>
    toPixels(needed <= mostNeeded ? Math.max(size, needed) : size, build);
  return { w: grow(widget.w, left + right + room), h: grow(widget.h, top + bottom + room) };
}

/** A border of a thousand pixels makes no large widget. */
const mostNeeded = 200;
