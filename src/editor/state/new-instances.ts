import { newId } from '../../base/ids.ts';
import type { ComponentDef } from '../../model/components/component-def.ts';
import { createInstanceWidget } from '../../model/components/component-instances.ts';
import { autoWidgetName, nextAutoNameIndex } from '../../model/widgets/widget-names.ts';
import type { Point } from '../../model/geometry/box.ts';
import type { WidgetNode, WidgetTree } from '../../model/widgets/widget-node.ts';
import { collectTreeVarNames } from '../../model/widgets/widget-tree.ts';

export interface NewInstancePlace extends Point {
  readonly documentName: string;
  /** The tree whose widgets' names are taken. */
  readonly tree: WidgetTree;
  readonly parentSlot?: number;
}

export function newInstance(
  component: ComponentDef,
  { x, y, documentName, tree, parentSlot }: NewInstancePlace,
): WidgetNode {
  const taken = collectTreeVarNames(tree);
  const autoNameIndex = nextAutoNameIndex(taken, documentName, component.name);
  const varName = autoWidgetName(documentName, component.name, autoNameIndex);
  return {
    ...createInstanceWidget(component, { id: newId(), x, y, varName, autoNameIndex }),
    parentSlot,
  };
}
