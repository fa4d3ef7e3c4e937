import { listDesignDocuments } from '../components/component-documents.ts';
import type { ProjectDocument } from '../project/project-document.ts';
import type { WidgetNode, WidgetTree } from '../widgets/widget-node.ts';
import { walkWidgets } from '../widgets/widget-tree.ts';
import type { ResourceUsageEntry } from './resource-usage-entry.ts';

/** By resource: the widgets of all screens and components that name it. */
export type UsageMap = ReadonlyMap<string, readonly ResourceUsageEntry[]>;

export type CollectUsage = (project: ProjectDocument | null) => UsageMap;

/** Makes a collector from what one widget names. */
export function usageCollector(refsOf: (widget: WidgetNode) => Iterable<string>): CollectUsage {
  // An edit makes a new tree of one document. What the others name is known.
  const known = new WeakMap<WidgetTree, readonly Use[]>();
  return (project) => {
    const usage = new Map<string, ResourceUsageEntry[]>();
    if (!project) return usage;
    for (const { id: screenId, name: screenName, widgets } of listDesignDocuments(project)) {
      const uses = known.get(widgets) ?? listUses(widgets, refsOf);
      known.set(widgets, uses);
      for (const { ref, widgetId, varName } of uses) {
        const entry = { screenId, screenName, widgetId, varName };
        const entries = usage.get(ref);
        if (entries) entries.push(entry);
        else usage.set(ref, [entry]);
      }
    }
    return usage;
  };
}

interface Use extends Pick<ResourceUsageEntry, 'widgetId' | 'varName'> {
  readonly ref: string;
}

function listUses(
  tree: WidgetTree,
  refsOf: (widget: WidgetNode) => Iterable<string>,
): readonly Use[] {
  return [...walkWidgets(tree)].flatMap((widget) =>
    [...refsOf(widget)].map((ref) => ({ ref, widgetId: widget.id, varName: widget.varName })),
  );
}
