import type { Screen } from '../project/screen.ts';

/** Something that the event hook tells apart by an ID. */
export type UiIdObject =
  | { readonly kind: 'global' }
  | { readonly kind: 'screen'; readonly screenName: string }
  | ({ readonly kind: 'widget' } & ScreenWidget)
  | ({ readonly kind: 'component-trigger'; readonly triggerId: string } & ScreenWidget)
  | ScreenTimer
  | { readonly kind: 'global-timer'; readonly timerId: string; readonly varName: string };

/** For a trigger this is the component instance. */
interface ScreenWidget {
  readonly screenName: string;
  readonly widgetId: string;
  readonly varName: string;
}

interface ScreenTimer {
  readonly kind: 'screen-timer';
  readonly screenName: string;
  readonly timerId: string;
  readonly varName: string;
  /** The member that holds the timer's handle. */
  readonly timerField: string;
}

export type UiIdEntry = UiIdObject & {
  /** A C macro. */
  readonly name: string;
  readonly value: number;
  /** The value as C writes it, with at least four digits. */
  readonly hex: string;
};

/** The ID of a screen, and those of what is on it. */
export interface ScreenIds {
  readonly screen: Screen;
  readonly own: UiIdEntry;
  readonly objects: readonly UiIdEntry[];
}

/** Components have no IDs, yet their names can be in the way as well. */
export type NamedObject =
  | UiIdObject
  | { readonly kind: 'component'; readonly componentName: string }
  | {
      readonly kind: 'component-widget';
      readonly componentName: string;
      readonly widgetId: string;
      readonly varName: string;
    };

/** Why the code of a project would not compile. */
export interface IdConflict {
  readonly kind:
    | 'duplicate-name'
    | 'macro-name'
    | 'invalid-name'
    | 'reserved-screen-name'
    | 'taken-screen-name'
    | 'reserved-widget-name'
    | 'capacity';
  /** The name of an ID, or another name that the compiler sees. */
  readonly name: string;
  readonly entries: readonly NamedObject[];
}

export interface UiIdTable extends UiIdIndex {
  /** In the order in which the IDs were given. */
  readonly entries: readonly UiIdEntry[];
  readonly conflicts: readonly IdConflict[];
}

export interface UiIdIndex {
  readonly byScreenName: ReadonlyMap<string, UiIdEntry>;
  readonly byWidgetId: ReadonlyMap<string, UiIdEntry>;
  readonly byTimerId: ReadonlyMap<string, UiIdEntry>;
  /** By `triggerKey`. */
  readonly byTrigger: ReadonlyMap<string, UiIdEntry>;
}

/**
 * The objects of each screen, and the global timers, count from here on. Below it are the IDs of
 * the screens.
 */
export const firstObjectId = 0x1000;
