import type { EventAction } from '../events/event-action.ts';
import type { ProjectDocument } from '../project/project-document.ts';
import type { StyleChange } from '../styles/style-change.ts';
import { baseWidgetRegistry } from '../widgets/widget-catalogue.ts';
import type { WidgetNode, WidgetTree } from '../widgets/widget-node.ts';
import { walkWidgets } from '../widgets/widget-tree.ts';
import type { ResourceUsageEntry } from './resource-usage-entry.ts';
import { listWorkingDocuments } from './working-documents.ts';

/** By image path: the widgets of all screens and components that refer to it. */
export type ImageUsageMap = ReadonlyMap<string, readonly ResourceUsageEntry[]>;

export function imageUsageMap(
  project: ProjectDocument | null,
  workingWidgets: WidgetTree,
  activeScreenId: string,
): ImageUsageMap {
  const usage = new Map<string, ResourceUsageEntry[]>();
  if (!project) return usage;
  for (const document of listWorkingDocuments(project, workingWidgets, activeScreenId)) {
    const { id: screenId, name: screenName } = document;
    for (const widget of walkWidgets(document.widgets)) {
      const entry = { screenId, screenName, widgetId: widget.id, varName: widget.varName };
      for (const path of collectWidgetImages(widget)) {
        const entries = usage.get(path);
        if (entries) entries.push(entry);
        else usage.set(path, [entry]);
      }
    }
  }
  return usage;
}

/** The images that a widget names itself, in its styles, in its events or inside an instance. */
export function collectWidgetImages(widget: WidgetNode): ReadonlySet<string> {
  const { type, properties, styleChanges, componentOverrides = {}, events = [] } = widget;
  const values = [
    ...imageProps(type).map((key) => properties[key]),
    ...styleImages(styleChanges),
    ...Object.values(componentOverrides).flatMap((override) => [
      override.properties?.src,
      ...styleImages(override.styleChanges),
    ]),
    ...events.flatMap((event) => event.actions).flatMap(actionImages),
  ];
  const paths = values.filter((value) => typeof value === 'string');
  return new Set(paths.filter((path) => path.trim() !== ''));
}

function imageProps(type: string): readonly string[] {
  const props = baseWidgetRegistry.findByType(type)?.props ?? [];
  return props.filter((prop) => prop.resourceKind === 'image').map((prop) => prop.key);
}

function styleImages(changes: readonly StyleChange[] = []): readonly unknown[] {
  return changes
    .filter(({ property }) => property === 'bg_img_src' || property === 'arc_img_src')
    .map(({ value }) => value);
}

function actionImages(action: EventAction): readonly unknown[] {
  return action.type === 'set-style' ? styleImages(action.styleChanges) : [];
}
