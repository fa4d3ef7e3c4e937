import type { PointerEvent } from 'react';
import type { Point } from '../../../model/geometry/box.ts';
import { dropPlacement } from '../../../model/geometry/drop-placement.ts';
import { isContainerWidget } from '../../../model/widgets/widget-catalogue.ts';
import { dragItem, type Drop } from '../../controls/drag-item.ts';
import {
  dropTreeNodeOnNode,
  dropWidgetIntoContainer,
  moveWidgetToScreenRoot,
} from '../../state/actions/tree-drops.ts';
import type { DesignState } from '../../state/design-state.ts';
import { designStore } from '../../state/design-store.ts';
import { editedTree, findEditedWidget } from '../../state/edited-document.ts';
import { treeRowId } from './tree-row-frame.tsx';
import { listTreeRows, pageOfKey, rootKey } from './tree-rows.ts';

/** Gives a widget another parent, or another place among its siblings. */
export function dragTreeRow(press: PointerEvent<HTMLElement>, widgetId: string): void {
  dragItem(press, {
    findDrop: (under, pointer) => findRowDrop(under, pointer, widgetId),
    list: press.currentTarget.closest('[role=tree]'),
  });
}

/** The inner widgets of component instances take nothing. */
function findRowDrop(under: Element, { y }: Point, id: string): Drop | undefined {
  const row = under.closest<HTMLElement>('[data-tree-row]');
  const key = row?.dataset.treeRow;
  if (!row || key === undefined || key === id) return undefined;
  const state = designStore.getState();
  const marked = [row];

  const target = findEditedWidget(state, key);
  if (target) {
    const placement = dropPlacement(isContainerWidget(target.type), row.getBoundingClientRect(), y);
    const dropped = dropTreeNodeOnNode(state, id, key, placement);
    if (dropped === state) return undefined;
    const carryOut = () => designStore.run(dropTreeNodeOnNode, id, key, placement);
    const mark = placement === 'inside' ? { marked, placement } : lineAt(id, dropped);
    return { ...mark, carryOut };
  }
  const placement = 'inside';
  const page = pageOfKey(key);
  if (page) {
    const { containerId, slot } = page;
    const carryOut = () => designStore.run(dropWidgetIntoContainer, id, containerId, slot);
    return { marked, placement, carryOut };
  }
  if (key !== rootKey(state.activeScreenId)) return undefined;
  return { marked, placement, carryOut: () => designStore.run(moveWidgetToScreenRoot, id) };
}

/** A line where the drop leaves the widget: above the next row in sight below it, or else below all. */
function lineAt(id: string, dropped: DesignState): Pick<Drop, 'marked' | 'placement'> {
  const view = { components: undefined, expanded: new Set<string>(), isAllOpen: true };
  const rows = listTreeRows('', editedTree(dropped), view);
  const place = rows.findIndex(({ item }) => item.key === id);
  const level = rows[place]?.branches.length ?? 0;
  const next = rows.findIndex(({ branches }, index) => index > place && branches.length <= level);
  const below = next < 0 ? [] : rows.slice(next);
  const row = below.map(({ item }) => document.getElementById(treeRowId(item.key))).find(Boolean);
  if (row) return { marked: [row], placement: 'before' };
  const last = [...document.querySelectorAll('[data-tree-row]')].at(-1) ?? null;
  return { marked: [last], placement: 'after' };
}
