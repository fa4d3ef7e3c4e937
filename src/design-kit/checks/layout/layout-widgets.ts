import { groupBy } from '../../../base/lists.ts';
import type { WidgetType } from '../../../model/widgets/widget-catalogue.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';

/** Whether the widget has its place among its siblings: it doesn't lie over them on purpose. */
export function isInLayout({ type, flags }: WidgetNode): boolean {
  return !isOverlay({ type }) && !flags?.some((flag) => overlayFlags.includes(flag));
}

/** Keyboards and messages lie over all else, and are often hidden at first. */
export function isOverlay({ type }: Pick<WidgetNode, 'type'>): boolean {
  return overlayTypes.includes(type);
}

const overlayTypes: readonly string[] = ['lv_keyboard', 'lv_msgbox'] satisfies WidgetType[];
const overlayFlags: readonly string[] = ['hidden', 'floating', 'ignore_layout'];

/** Whether the widget starts hidden: an event may show it. */
export function isHidden({ hidden, flags }: WidgetNode): boolean {
  return hidden === true || flags?.includes('hidden') === true;
}

export function asShown(widget: WidgetNode): WidgetNode {
  return { ...widget, hidden: false, flags: widget.flags?.filter((flag) => flag !== 'hidden') };
}

/** The siblings that take room on the screen. */
export function shownInLayout(widgets: readonly WidgetNode[]): readonly WidgetNode[] {
  return widgets.filter(isShownInLayout);
}

export function isShownInLayout(widget: WidgetNode): boolean {
  return !widget.hidden && widget.w > 0 && widget.h > 0 && isInLayout(widget);
}

/** The widgets of one parent that can be seen together: those of one page, when it has pages. */
export function groupByPage(siblings: readonly WidgetNode[]): readonly (readonly WidgetNode[])[] {
  return [...groupBy(siblings, ({ parentSlot = 0 }) => String(parentSlot)).values()];
}

/** Pictures and dials: others may lie on them, and they may reach the edge of the screen. */
export function isBackdrop({ type }: WidgetNode): boolean {
  return backdropTypes.includes(type);
}

const backdropTypes: readonly string[] = [
  'lv_img',
  'lv_gif',
  'lv_arc',
  'lv_meter',
  'lv_spinner',
  'lv_scale',
] satisfies WidgetType[];
