import { filterSame, mapSame } from '../../base/lists.ts';
import type { ProjectDocument } from '../project/project-document.ts';
import { componentInstanceType, type WidgetNode, type WidgetTree } from '../widgets/widget-node.ts';
import { filterWidgetsDeep, walkWidgets } from '../widgets/widget-tree.ts';
import type { ComponentDef } from './component-def.ts';

/** Types that may not stand in a component, at any depth. So instances never nest. */
const componentForbiddenTypes: readonly string[] = [
  componentInstanceType,
  'lv_keyboard',
  'lv_msgbox',
];

export function isForbiddenInComponent(type: string): boolean {
  return componentForbiddenTypes.includes(type);
}

export function findComponentForbiddenWidgets({ widgets }: ComponentDef): WidgetNode[] {
  return [...walkWidgets(widgets)].filter((widget) => isForbiddenInComponent(widget.type));
}

/** What instances show: widgets wholly outside the frame stay in the component alone. */
export function widgetsInFrame({ widgets, w, h }: ComponentDef): WidgetTree {
  return filterSame(
    widgets,
    (widget) => widget.x < w && widget.y < h && widget.x + widget.w > 0 && widget.y + widget.h > 0,
  );
}

/** The project as code is generated from it: components have what their instances can show. */
export function clipComponentWidgets(project: ProjectDocument): ProjectDocument {
  const components = project.components && mapSame(project.components, clipWidgets);
  return components === project.components ? project : { ...project, components };
}

function clipWidgets(component: ComponentDef): ComponentDef {
  const widgets = filterWidgetsDeep(
    widgetsInFrame(component),
    ({ type }) => !isForbiddenInComponent(type),
  );
  return widgets === component.widgets ? component : { ...component, widgets };
}
