import type { WidgetNode } from './widget-node.ts';

/** LVGL draws a meter round, so the side that changed more sets the other one. */
export function keepMeterSquare(
  widget: WidgetNode,
  patch: Partial<WidgetNode>,
): Partial<WidgetNode> {
  if (widget.type !== 'lv_meter' || (patch.w === undefined && patch.h === undefined)) return patch;
  const { w = widget.w, h = widget.h } = patch;
  const side = Math.abs(w - widget.w) >= Math.abs(h - widget.h) ? w : h;
  return { ...patch, w: side, h: side };
}
