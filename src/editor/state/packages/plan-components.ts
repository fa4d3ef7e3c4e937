/*
 * Decides for each component of a package whether it is skipped, overwrites one of the project's
 * or comes in under a free name. The components are handled in order and share two sets, the names
 * taken and the components already overwritten, so an earlier one limits what a later one can get.
 * For an overwrite, widgets of both versions are paired so that the project's ids can live on.
 * From the ids left without a partner, a separate count tells how many edits on screens would be
 * lost.
 */
import { groupBy } from '../../../base/lists.ts';
import { ownValue } from '../../../base/own-value.ts';
import {
  findComponentForbiddenWidgets,
  isForbiddenInComponent,
} from '../../../model/components/component-contents.ts';
import type { ComponentDef } from '../../../model/components/component-def.ts';
import { listComponentInstances } from '../../../model/components/component-instances.ts';
import { matchInterfaceByName } from '../../../model/components/component-interface.ts';
import { sanitizeComponentName } from '../../../model/components/component-names.ts';
import type { ComponentPackage } from '../../../model/components/component-package.ts';
import { isEmptyOverride } from '../../../model/components/instance-overrides.ts';
import { uniqueNameNoCase } from '../../../model/naming/free-name.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import type { WidgetNode, WidgetTree } from '../../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import type { ImportContext } from './import-context.ts';
import type { ImportDecisions, ImportPlan } from './import-plan.ts';
import { collectWidgetTypes } from './tree-contents.ts';

export interface PlannedComponent {
  /** The component's id in the package. */
  readonly sourceId: string;
  /** The name that it gets. */
  readonly name: string;
  /**
   * 'rename' means that the wanted name was taken. A name merely altered to be valid is still an
   * 'import'.
   */
  readonly action: 'import' | 'rename' | 'overwrite' | 'skip';
  /** The project has a component of the wanted name. */
  readonly targetConflict: boolean;
  /**
   * Set only when the component can't be imported at all; the action is then 'skip', whatever the
   * user chose.
   */
  readonly blocked?: {
    readonly reason: 'forbidden-widget' | 'unsupported-widget';
    readonly widgetTypes: readonly string[];
  };
  /**
   * Present exactly when the action is 'overwrite'.
   */
  readonly overwrites?: OverwrittenComponent;
}

/** What stays of a component of the project, so that its instances keep their edits. */
export interface OverwrittenComponent {
  readonly targetId: string;
  /** The project's ids by those of the package: widgets, and triggers and actions. */
  readonly keptChildIds: ReadonlyMap<string, string>;
  readonly keptInterfaceIds: ReadonlyMap<string, string>;
  /** The ids of widgets that the new version doesn't have. */
  readonly droppedChildIds: readonly string[];
}

/**
 * The names that the components of a package get, in its order. Each is free, whatever the letter
 * case.
 */
export function planComponentImportNames(
  content: ComponentPackage,
  context: ImportContext,
  decisions: ImportDecisions,
): readonly PlannedComponent[] {
  const { existingComponents } = context;
  // Holds lower-case names. Those of components about to be overwritten stay in it, as they keep
  // their names.
  const taken = new Set(existingComponents.map(({ name }) => name.toLowerCase()));
  const overwritten = new Set<string>();
  return content.components.map((component) => {
    const decision = ownValue(decisions.components ?? {}, component.id);
    // A typed name that is blank after trimming falls back to the package's name.
    const candidate = sanitizeComponentName(decision?.name?.trim() || component.name);
    // Looks at the project's components only. Clashes within the package are settled by the set of
    // taken names.
    const target = existingComponents.find(
      ({ name }) => name.toLowerCase() === candidate.toLowerCase(),
    );
    const blocked = findBlock(component, context);
    const planned = {
      sourceId: component.id,
      name: candidate,
      targetConflict: target !== undefined,
      ...(blocked && { blocked }),
    };
    // Returns before a name is reserved, so a skipped component doesn't push another one to a
    // numbered name.
    if (blocked || decision?.action === 'skip') return { ...planned, action: 'skip' };
    // A component of the project can be overwritten once. A second one aiming at it, or an
    // overwrite without a target, goes on below and gets a free name.
    if (decision?.action === 'overwrite' && target && !overwritten.has(target.id)) {
      overwritten.add(target.id);
      const { idMap, unmatchedTargetIds } = matchWidgetsByTypeAndName(
        component.widgets,
        target.widgets,
      );
      const overwrites = {
        targetId: target.id,
        keptChildIds: idMap,
        keptInterfaceIds: matchInterfaceByName(component, target),
        droppedChildIds: unmatchedTargetIds,
      };
      // Keeps the project's spelling: 'Card' overwriting 'card' is still called 'card'.
      return { ...planned, action: 'overwrite', name: target.name, overwrites };
    }
    // With 'card' and 'Card_1' in the project, 'Card' becomes 'Card_2'. It is reserved at once for
    // the components that follow.
    const name = uniqueNameNoCase(candidate, taken);
    taken.add(name.toLowerCase());
    return { ...planned, action: name === candidate ? 'import' : 'rename', name };
  });
}

/**
 * Forbidden widgets are checked first, so a component with both problems reports only that one.
 * The listed types are the offending ones, not all that it uses.
 */
function findBlock(
  component: ComponentDef,
  { unavailableWidgetTypes }: ImportContext,
): PlannedComponent['blocked'] {
  const types = collectWidgetTypes(component.widgets);
  if (findComponentForbiddenWidgets(component).length > 0) {
    return { reason: 'forbidden-widget', widgetTypes: types.filter(isForbiddenInComponent) };
  }
  const widgetTypes = types.filter((type) => unavailableWidgetTypes.includes(type));
  return widgetTypes.length > 0 ? { reason: 'unsupported-widget', widgetTypes } : undefined;
}

/** Two widgets are partners when no other in either tree has their type and name. */
function matchWidgetsByTypeAndName(
  packageTree: WidgetTree,
  targetTree: WidgetTree,
): { readonly idMap: ReadonlyMap<string, string>; readonly unmatchedTargetIds: readonly string[] } {
  // Ids play no part in the pairing, since they can differ between the two versions.
  const keyOf = ({ type, varName }: WidgetNode) => `${type} ${varName}`;
  const sources = groupBy(walkWidgets(packageTree), keyOf);
  const targets = groupBy(walkWidgets(targetTree), keyOf);
  const idMap = new Map<string, string>();
  for (const [key, [source, ...otherSources]] of sources) {
    const [target, ...otherTargets] = targets.get(key) ?? [];
    // Both groups must hold exactly one widget. With two buttons of the same name on either side
    // it would be unclear which is which, so none is paired and the project's count as dropped.
    if (target && otherSources.length + otherTargets.length === 0) idMap.set(source.id, target.id);
  }
  const matched = new Set(idMap.values());
  const targetIds = [...walkWidgets(targetTree)].map(({ id }) => id);
  return { idMap, unmatchedTargetIds: targetIds.filter((id) => !matched.has(id)) };
}

/** By the ids of overwriting components: how many inner widgets of instances lose their edits. */
export function droppedOverrideCounts(
  { screens }: ProjectDocument,
  { components }: ImportPlan,
): ReadonlyMap<string, number> {
  // Components that overwrite nothing have no entry, so a lookup gives undefined for them rather
  // than 0.
  return new Map(
    components.flatMap(({ sourceId, overwrites }) => {
      if (!overwrites) return [];
      const instances = screens.flatMap(({ widgets }) =>
        listComponentInstances(widgets, overwrites.targetId),
      );
      // Counts per instance: if two instances have both edited the same dropped widget, that makes
      // 2. An empty override holds no edit and isn't counted.
      const edited = instances.flatMap(({ componentOverrides = {} }) =>
        overwrites.droppedChildIds.filter(
          (id) => !isEmptyOverride(ownValue(componentOverrides, id)),
        ),
      );
      return [[sourceId, edited.length] as const];
    }),
  );
}
