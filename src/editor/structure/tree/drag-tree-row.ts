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
import { designStore } from '../../state/design-store.ts';
import { findEditedWidget } from '../../state/edited-document.ts';
import { pageOfKey, rootKey } from './tree-rows.ts';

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
    const carryOut = () => designStore.run(dropTreeNodeOnNode, id, key, placement);
    return { marked, placement, carryOut };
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
