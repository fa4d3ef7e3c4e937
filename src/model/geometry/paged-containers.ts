import { entryNames } from '../texts/widget-texts.ts';
import type { WidgetType } from '../widgets/widget-catalogue.ts';
import type { WidgetNode, WidgetTree } from '../widgets/widget-node.ts';

/** Containers that show one of their pages at a time. */
export const pagedContainerTypes: readonly string[] = [
  'lv_tabview',
  'lv_tileview',
  'lv_menu',
] satisfies WidgetType[];

/** The index of the page that a paged container shows, by the container's id. */
export type ActiveSlots = Readonly<Record<string, number>>;

export function containerSlotNames(widget: WidgetNode): readonly string[] {
  switch (widget.type) {
    case 'lv_tabview':
      return entryNames(widget, 'tabPages');
    case 'lv_tileview':
      return widget.tilePages ?? [];
    case 'lv_menu':
      return entryNames(widget, 'menuItems');
    default:
      return [];
  }
}

export function activeSlotIndex(widget: WidgetNode, activeSlots: ActiveSlots): number {
  const index = activeSlots[widget.id] ?? 0;
  return index > 0 && index < containerSlotNames(widget).length ? index : 0;
}

/** Whether the child lies on the page that is shown; always in a container without pages. */
export function isInActiveSlot(
  parent: WidgetNode,
  child: WidgetNode,
  activeSlots: ActiveSlots,
): boolean {
  return (
    !pagedContainerTypes.includes(parent.type) ||
    (child.parentSlot ?? 0) === activeSlotIndex(parent, activeSlots)
  );
}

/** LVGL makes no page for a tab view none of whose tabs has a name, but default ones for others. */
export function lacksPages(widget: WidgetNode): boolean {
  return widget.type === 'lv_tabview' && containerSlotNames(widget).length === 0;
}

/** The children on the page that is shown; all of them in a container of another kind. */
export function shownChildren(parent: WidgetNode, activeSlots: ActiveSlots): WidgetTree {
  if (lacksPages(parent)) return [];
  return pagedContainerTypes.includes(parent.type)
    ? parent.children.filter((child) => isInActiveSlot(parent, child, activeSlots))
    : parent.children;
}
