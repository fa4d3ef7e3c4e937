import {
  type ComponentDef,
  type ComponentInterfaceAction,
  type ComponentTrigger,
  findComponentById,
} from '../../model/components/component-def.ts';
import { isComponentInstance } from '../../model/components/component-instances.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';

/** None for a widget that is no instance. */
export function componentOfInstance(
  { components }: ProjectDocument,
  widget: WidgetNode,
): ComponentDef | undefined {
  return isComponentInstance(widget)
    ? findComponentById(components, widget.componentId)
    : undefined;
}

/** A trigger or an action. The exact name counts before one in other letters. */
export function findByName<Entry extends ComponentTrigger | ComponentInterfaceAction>(
  entries: readonly Entry[] = [],
  name: string,
): Entry | undefined {
  return (
    entries.find((entry) => entry.name === name) ??
    entries.find((entry) => entry.name.toLowerCase() === name.toLowerCase())
  );
}
