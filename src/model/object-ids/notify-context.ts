/*
 * Looks up the ID names that the generated code of a screen passes to the event hook.
 * `idOfCallback` finds the entry of one callback, and `buildScreenNotifyContext` uses it to add
 * the names to the callbacks. Timers are picked from the table's entries by kind.
 */
import type { AppNotifyCallback } from './app-notify-callbacks.ts';
import { triggerKey } from './ui-id-names.ts';
import type { UiIdEntry, UiIdIndex, UiIdTable } from './ui-id-table.ts';

/** The ID names with which the code of one screen calls the event hook. */
export interface ScreenNotifyContext {
  readonly appScreenIdName: string | undefined;
  readonly appNotifications: readonly (AppNotifyCallback & { readonly idName: string })[];
  /** In the order of the screen's timers. */
  readonly timerIdNames: readonly string[];
}

export function buildScreenNotifyContext(
  ids: UiIdTable,
  screenName: string,
  callbacks: readonly AppNotifyCallback[],
): ScreenNotifyContext {
  return {
    appScreenIdName: ids.byScreenName.get(screenName)?.name,
    appNotifications: callbacks.flatMap((callback) => {
      // A callback without an entry is left out, so the result can be shorter than `callbacks`,
      // and indexes into the two don't match.
      const id = idOfCallback(ids, callback);
      return id ? [{ ...callback, idName: id.name }] : [];
    }),
    timerIdNames: ids.entries
      .filter((entry) => entry.kind === 'screen-timer' && entry.screenName === screenName)
      .map((entry) => entry.name),
  };
}

export function globalTimerIdNames({ entries }: UiIdTable): string[] {
  return entries.filter(({ kind }) => kind === 'global-timer').map(({ name }) => name);
}

export function idOfCallback(
  ids: UiIdIndex,
  { widgetId, triggerId }: AppNotifyCallback,
): UiIdEntry | undefined {
  // A trigger without an entry gives undefined; it doesn't fall back to the ID of its component
  // instance.
  return triggerId
    ? ids.byTrigger.get(triggerKey(widgetId, triggerId))
    : ids.byWidgetId.get(widgetId);
}
