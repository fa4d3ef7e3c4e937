import { containerSlotNames } from '../../model/geometry/paged-containers.ts';
import { defaultMenuItems, defaultTilePages } from '../../model/widgets/default-pages.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';

export interface CutPage {
  /** Without the page; the later ones have moved up. Still holds the widgets of the page. */
  readonly container: WidgetNode;
  readonly widgetIds: readonly string[];
  /** Absent for an entry without a name, which makes no page. */
  readonly slot?: number;
}

/** Takes an entry out of the page list of a tab view, tile view or menu. */
export function cutPage(container: WidgetNode, index: number): CutPage | undefined {
  const list = pageLists[container.type];
  if (!list) return undefined;
  const { [list.field]: stored = [] } = container;
  const pages: readonly unknown[] = stored.length > 0 ? stored : list.defaults;
  if (index >= pages.length) return undefined;
  const withPages = (some: readonly unknown[]) => ({ ...container, [list.field]: some });
  const countSlots = (end: number) => containerSlotNames(withPages(pages.slice(0, end))).length;

  const remaining = withPages(pages.toSpliced(index, 1));
  const slot = countSlots(index);
  if (slot === countSlots(index + 1)) return { container: remaining, widgetIds: [] };
  const slotOf = ({ parentSlot = 0 }: WidgetNode) => parentSlot;
  const children = container.children.map((child) =>
    slotOf(child) > slot ? { ...child, parentSlot: slotOf(child) - 1 } : child,
  );
  const onPage = container.children.filter((child) => slotOf(child) === slot);
  return { container: { ...remaining, children }, widgetIds: onPage.map(({ id }) => id), slot };
}

interface PageList {
  readonly field: 'tabPages' | 'tilePages' | 'menuItems';
  /** The pages of a container that lists none. */
  readonly defaults: readonly string[];
}

const pageLists: Readonly<Record<string, PageList>> = {
  lv_tabview: { field: 'tabPages', defaults: [] },
  lv_tileview: { field: 'tilePages', defaults: defaultTilePages },
  lv_menu: { field: 'menuItems', defaults: defaultMenuItems },
};
