import { instanceWidgetKey } from '../../../model/components/component-instances.ts';
import type { DesignState } from '../../state/design-state.ts';
import { design } from '../../state/design-store.ts';
import { rootKey, type TreeItem } from './tree-rows.ts';

/** The row of what is selected. It need not be in sight. */
export function selectedRowKey(state: DesignState): string | undefined {
  const { selectedInstanceChild: child, selectedSlot, selectedId, selectedScreenId } = state;
  if (child) return instanceWidgetKey(child.instanceId, child.childId);
  if (selectedSlot) return `slot:${selectedSlot}`;
  if (selectedId) return selectedId;
  return selectedScreenId ? rootKey(selectedScreenId) : undefined;
}

export function selectItem(item: TreeItem): void {
  switch (item.kind) {
    case 'root':
      return design.selectScreen(item.documentId);
    case 'widget':
      return design.selectWidget(item.widget.id);
    case 'page':
      return design.selectSlot(item.container.id, item.slot);
    case 'inner':
      return design.selectInstanceChild(item.instance.id, item.widget.id);
  }
}
