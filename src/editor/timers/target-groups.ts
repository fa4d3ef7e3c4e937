import { groupBy } from '../../base/lists.ts';
import { isFound } from '../../base/search.ts';
import type { WidgetRow } from '../../model/timers/timer-targets.ts';

export interface TargetGroup {
  /** The id of a screen or a widget type. */
  readonly key: string;
  readonly label: string;
  readonly items: readonly WidgetRow[];
}

export type TargetGrouping = 'screen' | 'type';

/** The widgets whose name or type is searched for. */
export function filterTargets(
  targets: readonly WidgetRow[],
  query: string,
  typeLabel: (type: string) => string,
): readonly WidgetRow[] {
  return targets.filter(({ varName, type }) => isFound(query, [varName, typeLabel(type)]));
}

/** Screens in the order of the project, types by their names. */
export function groupTargets(
  targets: readonly WidgetRow[],
  grouping: TargetGrouping,
  typeLabel: (type: string) => string,
): readonly TargetGroup[] {
  const groups = [...groupBy(targets, (target) => targetGroupKey(target, grouping))].map(
    ([key, items]) => ({
      key,
      label: grouping === 'type' ? typeLabel(key) : (items[0]?.screenName ?? ''),
      items,
    }),
  );
  return grouping === 'type' ? groups.sort((a, b) => a.label.localeCompare(b.label)) : groups;
}

export function targetGroupKey({ screenId, type }: WidgetRow, grouping: TargetGrouping): string {
  return grouping === 'type' ? type : screenId;
}
