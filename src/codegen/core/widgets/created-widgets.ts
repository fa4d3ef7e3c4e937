/*
 * Removes from a project the widgets that no code is generated for: types without a template,
 * instances of components that don't exist, and children whose page their parent lacks. Screens
 * and components are pruned from the top of their trees down. Parts that lose nothing stay the
 * same objects, so identity tells whether anything changed.
 */
import { filterSame, mapSame } from '../../../base/lists.ts';
import { findComponentById } from '../../../model/components/component-def.ts';
import { isComponentInstance } from '../../../model/components/component-instances.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import type { WidgetNode, WidgetTree } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import type { LvglTarget } from '../lvgl-target.ts';
import { childParent } from './child-parent.ts';

/** The project without the widgets that the generated code doesn't make. */
export function withCreatedWidgets(project: ProjectDocument, target: LvglTarget): ProjectDocument {
  const withCreated = <Owner extends { readonly widgets: WidgetTree }>(owner: Owner): Owner => {
    const widgets = createdWidgets(owner.widgets, (widget) =>
      isCreated(widget, { project, target }),
    );
    // Copies the owner only if its widgets changed.
    return widgets === owner.widgets ? owner : { ...owner, widgets };
  };
  return {
    ...project,
    screens: mapSame(project.screens, withCreated),
    components: project.components && mapSame(project.components, withCreated),
  };
}

/** Whether this LVGL has the type, or the project the component. */
export function isCreated(
  widget: WidgetNode,
  { project, target }: Pick<BuildContext, 'project' | 'target'>,
): boolean {
  return isComponentInstance(widget)
    ? findComponentById(project.components, widget.componentId) !== undefined
    : target.templates.hasWidgetTemplate(widget.type);
}

/**
 * Children are visited only for widgets that stay, so a dropped widget takes its whole subtree
 * along.
 */
function createdWidgets(
  widgets: WidgetTree,
  isCreated: (widget: WidgetNode) => boolean,
): WidgetTree {
  return mapSame(filterSame(widgets, isCreated), (widget) => {
    // In a tabview with two pages, a child with parentSlot 2 goes here, since childParent finds no
    // page for it.
    const placed = filterSame(widget.children, (child) => childParent(child, widget) !== undefined);
    const children = createdWidgets(placed, isCreated);
    return children === widget.children ? widget : { ...widget, children };
  });
}
