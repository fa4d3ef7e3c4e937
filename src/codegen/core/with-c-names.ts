import { mapSame } from '../../base/lists.ts';
import { toCIdentifier } from '../../model/naming/c-identifier.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import type { WidgetTree } from '../../model/widgets/widget-node.ts';
import { mapWidgetTree } from '../../model/widgets/widget-tree.ts';

/**
 * Gives everything a name that C takes. A product isn't generated with other names, but a preview
 * is, as soon as a project is opened: a name must not bring code of its own.
 */
export function withCNames(project: ProjectDocument): ProjectDocument {
  const screens = mapSame(project.screens, withNames);
  const components = project.components && mapSame(project.components, withNames);
  return { ...project, screens, components };
}

function withNames<Owner extends { readonly name: string; readonly widgets: WidgetTree }>(
  owner: Owner,
): Owner {
  const widgets = mapWidgetTree(owner.widgets, (widget) => {
    const varName = toCIdentifier(widget.varName);
    return varName === widget.varName ? widget : { ...widget, varName };
  });
  return { ...owner, widgets, name: toCIdentifier(owner.name) };
}
