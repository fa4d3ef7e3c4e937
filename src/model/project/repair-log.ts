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
  | 'otherFields'
  | 'sharedIds';

export interface RepairCount {
  readonly kind: RepairKind;
  readonly count: number;
}

/** Counts the repairs of one run, in the order in which each kind first came up. */
export class RepairLog {
  readonly counts: Map<RepairKind, number>;

  constructor(earlier: readonly RepairCount[] = []) {
    this.counts = new Map(earlier.map(({ kind, count }) => [kind, count]));
  }

  add(kind: RepairKind, count = 1): void {
    this.counts.set(kind, (this.counts.get(kind) ?? 0) + count);
  }

  toList(): RepairCount[] {
    return Array.from(this.counts, ([kind, count]) => ({ kind, count }));
  }
}
