import {
  type ComponentDef,
  type ComponentInterfaceAction,
  type ComponentTrigger,
  findComponentById,
} from '../../model/components/component-def.ts';
import { isComponentInstance } from '../../model/components/component-instances.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { toolFailure } from './tool-failure.ts';

/** The component that an instance shows. None for a widget that is no instance. */
export function componentOfInstance(
  { components }: ProjectDocument,
  widget: WidgetNode,
): ComponentDef | undefined {
  return isComponentInstance(widget)
    ? findComponentById(components, widget.componentId)
    : undefined;
}

interface Declared {
  readonly trigger: ComponentTrigger;
  readonly action: ComponentInterfaceAction;
}

/** What events of a screen can bind to, or call. */
export function requireDeclared<What extends keyof Declared>(
  { name, triggers = [], actions = [] }: ComponentDef,
  what: What,
  wanted: string,
): Declared[What] {
  const declared: { readonly [Each in keyof Declared]: readonly Declared[Each][] } = {
    trigger: triggers,
    action: actions,
  };
  const entry = findByName(declared[what], wanted);
  if (entry) return entry;
  const available = declared[what].map((each) => each.name);
  const all = what === 'trigger' ? 'Triggers' : 'Actions';
  throw toolFailure(
    'not-found',
    `Component ${name} has no ${what} "${wanted}".`,
    available.length > 0
      ? `${all} of ${name}: ${available.join(', ')}.`
      : `${name} declares no ${what}s; declare them with component_update first.`,
    { available },
  );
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
