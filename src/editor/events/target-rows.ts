import type { ActionTargets } from '../../model/events/action-conversion.ts';
import { containerSlotNames } from '../../model/geometry/paged-containers.ts';
import type { Screen } from '../../model/project/screen.ts';
import type { WidgetNode, WidgetTree } from '../../model/widgets/widget-node.ts';

/** One line of the list in which an action gets its target. */
export type TargetRow = {
  readonly key: string;
  /** For each level above: whether that branch goes on below. */
  readonly branches: readonly boolean[];
  readonly hasRowsBelow: boolean;
} & (
  | { readonly screen: Pick<Screen, 'id' | 'name'> }
  | { readonly widget: WidgetNode }
  /** A page of a tab view, tile view or menu, which is no target itself. */
  | { readonly page: string }
);

/** The screens, with the widgets of the edited one below it. `folded` holds the keys of rows. */
export function listTargetRows(
  { screens, activeScreenId }: Pick<ActionTargets, 'screens' | 'activeScreenId'>,
  tree: WidgetTree,
  folded: ReadonlySet<string>,
): readonly TargetRow[] {
  const rows: TargetRow[] = [];
  for (const screen of screens) {
    const widgets = screen.id === activeScreenId ? tree : [];
    const key = `screen:${screen.id}`;
    rows.push({ key, screen, branches: [], hasRowsBelow: widgets.length > 0 });
    if (!folded.has(key)) addWidgets(widgets, []);
  }
  return rows;

  function addWidgets(widgets: WidgetTree, above: readonly boolean[]): void {
    for (const [index, widget] of widgets.entries()) {
      const branches = [...above, index < widgets.length - 1];
      const pages = containerSlotNames(widget);
      const hasRowsBelow = pages.length + widget.children.length > 0;
      rows.push({ key: widget.id, widget, branches, hasRowsBelow });
      if (folded.has(widget.id)) continue;
      if (pages.length === 0) addWidgets(widget.children, branches);
      for (const [slot, page] of pages.entries()) {
        const onPage = widget.children.filter(({ parentSlot = 0 }) => parentSlot === slot);
        const pageBranches = [...branches, slot < pages.length - 1];
        const key = `${widget.id}#${slot}`;
        rows.push({ key, page, branches: pageBranches, hasRowsBelow: onPage.length > 0 });
        if (!folded.has(key)) addWidgets(onPage, pageBranches);
      }
    }
  }
}
