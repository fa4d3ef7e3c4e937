import type { ActionProblem } from '../../model/events/action-problems.ts';
import type { EventAction } from '../../model/events/event-action.ts';
import type { Screen } from '../../model/project/screen.ts';
import type { I18nTable } from '../../model/texts/i18n-table.ts';
import type { TimerTarget, WidgetRow } from '../../model/timers/timer-targets.ts';

/** What the actions of one timer can choose from. */
export interface TimerActionScope {
  /** Why an action of the timer does nothing. */
  readonly problemOf: (action: EventAction) => ActionProblem | undefined;
  readonly screens: readonly Pick<Screen, 'id' | 'name'>[];
  readonly widgets: readonly WidgetRow[];
  /** By widget id. */
  readonly widgetTypes: ReadonlyMap<string, string>;
  readonly timers: readonly TimerTarget[];
  readonly i18n: I18nTable;
  readonly startupLanguage?: string;
  /** None when the product can't switch. */
  readonly activeLanguageCodes: readonly string[];
  readonly usesMultiLanguage: boolean;
}
