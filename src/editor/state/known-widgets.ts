/*
 * Cuts copied widgets down to what the project can hold, in four passes that each work on what the
 * one before has left. Only the first two passes lead to warnings; overrides and bindings that no
 * longer fit go without a word. With no project open, the passes get undefined for the version and
 * the components.
 */
import { dropMissingInstances } from '../../model/components/component-instances.ts';
import { pruneAllInstanceOverrides } from '../../model/components/prune-overrides.ts';
import { dropStaleInterfaceBindings } from '../../model/components/stale-bindings.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import { stripUnsupportedWidgets } from '../../model/widgets/unsupported-widgets.ts';
import type { WidgetTree } from '../../model/widgets/widget-node.ts';
import { t } from '../i18n/texts.ts';

/** What of copied widgets this project can hold, and what to tell of the rest. */
export function knownWidgets(
  copied: WidgetTree,
  project: ProjectDocument | null,
): { readonly widgets: WidgetTree; readonly warnings: readonly string[] } {
  const supported = stripUnsupportedWidgets(copied, project?.lvglVersion);
  // Empty when nothing was removed, which is what leaves the warning out below.
  const types = supported.removedTypes.join(', ');
  const { widgets, removedCount: count } = dropMissingInstances(
    supported.widgets,
    project?.components,
  );
  const pruned = pruneAllInstanceOverrides(widgets, project?.components);
  const fitting = dropStaleInterfaceBindings(pruned.widgets, undefined, project?.components);
  return {
    widgets: fitting.widgets,
    warnings: [
      ...(types ? [t('logs.pasteSkippedUnsupported', { types })] : []),
      ...(count > 0 ? [t('logs.component.pasteMissing', { count })] : []),
    ],
  };
}
