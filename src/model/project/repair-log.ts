/** What a repair was about. The page has a message for each. */
export type RepairKind =
  | 'version'
  | 'projectInfo'
  | 'display'
  | 'screens'
  | 'widgetFields'
  | 'widgetsDropped'
  | 'components'
  | 'assets'
  | 'settings'
  | 'i18n'
  | 'typographies'
  | 'otherFields';

export interface RepairCount {
  readonly kind: RepairKind;
  readonly count: number;
}

/** Counts the repairs of one run, in the order in which each kind first came up. */
export class RepairLog {
  readonly counts = new Map<RepairKind, number>();

  add(kind: RepairKind): void {
    this.counts.set(kind, (this.counts.get(kind) ?? 0) + 1);
  }

  toList(): RepairCount[] {
    return Array.from(this.counts, ([kind, count]) => ({ kind, count }));
  }
}
