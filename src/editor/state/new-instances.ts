/*
 * Makes a widget that stands for a component at a given place, with a fresh id and a name that is
 * numbered by the names already taken. Nothing here records the new name, so a caller that makes
 * several must add each to takenNames before the next.
 */
import { newId } from '../../base/ids.ts';
import type { ComponentDef } from '../../model/components/component-def.ts';
import { createInstanceWidget } from '../../model/components/component-instances.ts';
import type { Point } from '../../model/geometry/box.ts';
import {
  autoWidgetName,
  nextAutoNameIndex,
  type TakenNames,
} from '../../model/widgets/widget-names.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';

export interface NewInstancePlace extends Point {
  readonly documentName: string;
  readonly takenNames: Pick<TakenNames, 'has'>;
  readonly parentSlot?: number;
}

export function newInstance(
  component: ComponentDef,
  { x, y, documentName, takenNames, parentSlot }: NewInstancePlace,
): WidgetNode {
  // The name and the stored index have to come from the same number.
  const autoNameIndex = nextAutoNameIndex(takenNames, documentName, component.name);
  const varName = autoWidgetName(documentName, component.name, autoNameIndex);
  return {
    ...createInstanceWidget(component, { id: newId(), x, y, varName, autoNameIndex }),
    parentSlot,
  };
}
