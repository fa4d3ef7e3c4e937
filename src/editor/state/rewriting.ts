import { type Change, changeFields, each, eachValue } from '../../base/change-fields.ts';
import type { EventAction } from '../../model/events/event-action.ts';
import type { EventBinding } from '../../model/events/event-binding.ts';
import type { Screen } from '../../model/project/screen.ts';
import type { TimerDef } from '../../model/timers/timer-def.ts';
import type { Typography } from '../../model/typographies/typography.ts';
import type { WidgetTree } from '../../model/widgets/widget-node.ts';
import type { DesignState } from './design-state.ts';
import type { HistoryEntry } from './undo/undo-history.ts';

/** Changes that follow from a new name. */
export interface Rewriting {
  readonly widgets?: Change<WidgetTree>;
  /** The actions of screens and timers; those of widgets are changed with their widget. */
  readonly action?: Change<EventAction>;
  readonly typographies?: Change<readonly Typography[]>;
}

/**
 * Changes the design in all places that it can come back from. Otherwise undo, redo and paste
 * would bring back names that are gone.
 */
export function rewriteEverywhere(state: DesignState, rewriting: Rewriting): DesignState {
  const { widgets = same, action = same, typographies = same } = rewriting;
  const timers = each<TimerDef>((timer) => changeFields(timer, { actions: each(action) }));
  const events = each<EventBinding>((event) => changeFields(event, { actions: each(action) }));
  const inScreen = (screen: Screen) => changeFields(screen, { widgets, events, timers });
  const inStep = (step: HistoryEntry) =>
    changeFields(step, {
      widgets,
      typography: (snapshot) => changeFields(snapshot, { typographies }),
      textKeys: (snapshot) => changeFields(snapshot, { widgets }),
      screens: each((screen) => changeFields(screen, { events })),
      timers: (snapshot) =>
        changeFields(snapshot, {
          screens: eachValue<readonly TimerDef[] | undefined>(timers),
          global: timers,
        }),
    });
  return changeFields(state, {
    kzProject: (project) =>
      changeFields(project, {
        screens: each(inScreen),
        components: each((component) => changeFields(component, { widgets })),
        timers,
        typographies,
      }),
    past: each(inStep),
    future: each(inStep),
    clipboard: widgets,
    screenClipboard: inScreen,
  });
}

function same<Value>(value: Value): Value {
  return value;
}
