import type { ProjectDocument } from '../project/project-document.ts';
import type { TimerDef } from '../timers/timer-def.ts';
import type { WidgetTree } from '../widgets/widget-node.ts';
import { collectTreeVarNames, collectWidgetIds, walkWidgets } from '../widgets/widget-tree.ts';
import type { EventAction } from './event-action.ts';
import type { EventBinding } from './event-binding.ts';
import { boundKeyboardId } from './keyboard-binding.ts';

/** A place that names a widget or a timer which it loses, or which gets another name. */
export interface LostNameReference {
  /** The name as it stands there, also when it was changed and not deleted. */
  readonly deletedVarName: string;
  /** The widget, screen or timer that names it, or the path of a file with the user's own code. */
  readonly ownerLabel: string;
  /** `timerEventCode` for a timer, the number of the line for a file. */
  readonly eventCode: string;
}

/** The LVGL type of a timer's callback stands where others have their event. */
export const timerEventCode = 'lv_timer_cb_t';

/** Searches the events of all screens, but for those of the deleted widgets, and all timers. */
export function findDeletedVarNameReferences(
  project: ProjectDocument,
  deletedWidgets: WidgetTree,
): LostNameReference[] {
  const names = [...collectTreeVarNames(deletedWidgets)];
  const ignoredIds = collectWidgetIds(deletedWidgets);
  const references = project.screens.flatMap((screen) => {
    const searched = [...walkWidgets(screen.widgets)].filter(({ id }) => !ignoredIds.has(id));
    return [
      ...searched.flatMap((widget) => referencesIn(widget.events, widget.varName, names)),
      ...referencesIn(screen.events, screen.name, names),
      ...referencesInTimers(screen.timers, names, `${screen.name} › `),
    ];
  });
  return withoutRepeats([...references, ...referencesInTimers(project.timers, names)]);
}

/** Searches the events of these widgets for the names of others. */
export function findVarNameReferences(
  widgets: WidgetTree,
  names: readonly string[],
): LostNameReference[] {
  const references = [...walkWidgets(widgets)].flatMap(({ events, varName }) =>
    referencesIn(events, varName, names),
  );
  return withoutRepeats(references);
}

function referencesIn(
  events: readonly EventBinding[] = [],
  ownerLabel: string,
  names: readonly string[],
): LostNameReference[] {
  // The code of a keyboard binding is generated and goes with its keyboard.
  const written = events.filter((event) => boundKeyboardId(event) === undefined);
  return written.flatMap(({ code: eventCode, actions }) =>
    namesInCode(actions, names).map((deletedVarName) => ({
      deletedVarName,
      ownerLabel,
      eventCode,
    })),
  );
}

function referencesInTimers(
  timers: readonly TimerDef[] = [],
  names: readonly string[],
  screenLabel = '',
): LostNameReference[] {
  return timers.flatMap(({ varName, actions }) =>
    namesInCode(actions, names).map((deletedVarName) => ({
      deletedVarName,
      ownerLabel: `${screenLabel}${varName}`,
      eventCode: timerEventCode,
    })),
  );
}

function namesInCode(actions: readonly EventAction[], names: readonly string[]): readonly string[] {
  const codes = actions.map((action) => (action.type === 'custom-code' && action.customCode) || '');
  const words = new Set(codes.join('\n').match(/\w+/g));
  return names.filter((name) => words.has(name));
}

export function withoutRepeats(references: readonly LostNameReference[]): LostNameReference[] {
  const keyOf = (reference: LostNameReference) => JSON.stringify(reference);
  return [...new Map(references.map((reference) => [keyOf(reference), reference])).values()];
}
