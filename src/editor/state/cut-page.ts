import { defaultMenuItems, defaultTilePages } from '../../model/widgets/default-pages.ts';
import { followersOf, followLists } from '../../model/widgets/list-followers.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { movedTextKeys } from './text-key-refs.ts';

export interface CutPage {
  /** Without the page. Still holds the widgets that lay on it. */
  readonly container: WidgetNode;
  readonly widgetIds: readonly string[];
  /** The number of a page that is left; none for the one that is gone. */
  readonly follow: (slot: number) => number | undefined;
}

/** Takes an entry out of the page list of a tab view, tile view or menu. */
export function cutPage(container: WidgetNode, index: number): CutPage | undefined {
  const list = pageLists[container.type];
  if (!list) return undefined;
  const { [list.field]: stored = [] } = container;
  const pages: readonly unknown[] = stored.length > 0 ? stored : list.defaults;
  if (index >= pages.length) return undefined;
  const lists = { [list.field]: pages.toSpliced(index, 1) };
  const follow = followLists(container, lists, { removed: index });
  const isOnPage = ({ parentSlot = 0 }: WidgetNode) => follow(parentSlot) === undefined;
  const textKeys = movedTextKeys(container, (keys) => keys.toSpliced(index, 1));
  return {
    container: { ...container, ...lists, ...textKeys, ...followersOf(container, follow) },
    widgetIds: container.children.filter(isOnPage).map(({ id }) => id),
    follow,
  };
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
