import type { ProjectDocument } from '../project/project-document.ts';
import { AppNotifyConflictError } from './app-notify-conflict-error.ts';
import { assignUiIds } from './assign-ui-ids.ts';
import {
  distinctEventCodes,
  type EventSource,
  gestureDirections,
  screenEventSources,
} from './event-codes.ts';
import { hookCallbacks } from './hook-cases.ts';
import { idOfCallback } from './notify-context.ts';
import type { UiIdEntry } from './ui-id-table.ts';

/** What the event hook of the generated code is told of under one ID. */
export interface EventCodeTarget {
  readonly kind: 'screen' | 'widget' | 'component-trigger';
  readonly idName: string;
  readonly idHex: string;
  readonly codes: readonly DeliveredEventCode[];
}

export interface DeliveredEventCode {
  /** As LVGL sends it. */
  readonly eventCode: string;
  /** The LV_DIR_* of the gestures behind it. */
  readonly gestureDirs: readonly string[];
  /** The designer's own codes, where they have another name. */
  readonly configuredAs: readonly string[];
}

export type WidgetEventCodes =
  | { readonly targets: readonly EventCodeTarget[] }
  /** The hook can't be generated. */
  | { readonly error: string };

/**
 * The events that the hook hears of. Nothing for what has no ID, such as the widgets inside a
 * component.
 */
export function widgetEventCodes(
  project: ProjectDocument,
  subject: { readonly screenId: string } | { readonly widgetId: string },
): WidgetEventCodes | undefined {
  const ids = assignUiIds(project);
  if ('screenId' in subject) {
    const screen = project.screens.find(({ id }) => id === subject.screenId);
    const entry = screen && ids.byScreenName.get(screen.name);
    if (!entry) return undefined;
    return { targets: [targetOf('screen', entry, screenEventSources(screen.events))] };
  }
  const { widgetId } = subject;
  const own = ids.byWidgetId.get(widgetId);
  const screen = project.screens.find(
    ({ name }) => own?.kind === 'widget' && name === own.screenName,
  );
  if (!screen) return undefined;
  try {
    const targets = hookCallbacks(project, screen)
      .filter((callback) => callback.widgetId === widgetId)
      .flatMap((callback) => {
        const entry = idOfCallback(ids, callback);
        const kind = callback.triggerId ? 'component-trigger' : 'widget';
        return entry ? [targetOf(kind, entry, callback.sources)] : [];
      });
    return { targets };
  } catch (error) {
    if (error instanceof AppNotifyConflictError) return { error: error.message };
    throw error;
  }
}

function targetOf(
  kind: EventCodeTarget['kind'],
  { name, hex }: UiIdEntry,
  sources: readonly EventSource[],
): EventCodeTarget {
  const codes = distinctEventCodes(sources).map((eventCode): DeliveredEventCode => {
    const configured = sources
      .filter((source) => source.eventCode === eventCode)
      .map(({ logicalCode }) => logicalCode);
    const renamed = configured.filter((code) => code !== eventCode && !gestureDirections.has(code));
    const gestureDirs = configured.flatMap((code) => gestureDirections.get(code) ?? []);
    return {
      eventCode,
      gestureDirs: [...new Set(gestureDirs)],
      configuredAs: [...new Set(renamed)],
    };
  });
  return { kind, idName: name, idHex: hex, codes };
}
