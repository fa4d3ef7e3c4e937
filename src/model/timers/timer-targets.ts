import type { Screen } from '../project/screen.ts';
import { walkWidgets } from '../widgets/widget-tree.ts';
import type { TimerDef } from './timer-def.ts';

/** A widget that the actions of a timer can aim at. */
export interface WidgetRow {
  readonly screenId: string;
  readonly screenName: string;
  readonly widgetId: string;
  readonly varName: string;
  readonly type: string;
}

/** The widgets of all screens. */
export function listAllWidgets(screens: readonly Screen[]): WidgetRow[] {
  return screens.flatMap(({ id: screenId, name: screenName, widgets }) =>
    [...walkWidgets(widgets)].map(({ id: widgetId, varName, type }) => ({
      screenId,
      screenName,
      widgetId,
      varName,
      type,
    })),
  );
}

export interface TimerTarget {
  readonly id: string;
  readonly name: string;
  readonly global: boolean;
}

/** The timers that an action of this owner can start and stop: its own, then the global ones. */
export function listTimerTargets(
  screenId: string,
  screens: readonly Screen[],
  globalTimers: readonly TimerDef[],
): TimerTarget[] {
  const own = screens.find((screen) => screen.id === screenId)?.timers ?? [];
  return [
    ...own.map(({ id, varName }) => ({ id, name: varName, global: false })),
    ...globalTimers.map(({ id, varName }) => ({ id, name: varName, global: true })),
  ];
}
