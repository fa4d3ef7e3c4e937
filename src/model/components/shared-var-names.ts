import type { Screen } from '../project/screen.ts';
import { collectTreeVarNames } from '../widgets/widget-tree.ts';
import type { ComponentDef } from './component-def.ts';

/** A variable name that widgets of screens and of components have in common. */
export interface SharedVarName {
  readonly varName: string;
  /** The names of the screens that have such a widget. */
  readonly screens: readonly string[];
  readonly components: readonly string[];
}

/** The variable names that stand both in a screen and in a component, from A to Z. */
export function findSharedVarNames(
  screens: readonly Screen[],
  components: readonly ComponentDef[],
): readonly SharedVarName[] {
  const screensByName = ownersByVarName(screens);
  const componentsByName = ownersByVarName(components);
  return [...screensByName]
    .flatMap(([varName, screenNames]) => {
      const componentNames = componentsByName.get(varName);
      return componentNames ? [{ varName, screens: screenNames, components: componentNames }] : [];
    })
    .sort((a, b) => (a.varName < b.varName ? -1 : 1));
}

function ownersByVarName(
  owners: readonly (Screen | ComponentDef)[],
): ReadonlyMap<string, readonly string[]> {
  const names = new Map<string, string[]>();
  for (const { name, widgets } of owners) {
    for (const varName of collectTreeVarNames(widgets)) {
      const known = names.get(varName);
      if (known) known.push(name);
      else names.set(varName, [name]);
    }
  }
  return names;
}
