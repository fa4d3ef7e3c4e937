const severities = ['error', 'warning', 'info'] as const;

export type Severity = (typeof severities)[number];

interface Judged {
  readonly severity: Severity;
}

/** Otherwise in the order in which they were found. */
export function sortBySeverity<Item extends Judged>(items: readonly Item[]): readonly Item[] {
  return severities.flatMap((severity) => items.filter((item) => item.severity === severity));
}

export function firstBySeverity<Item extends Judged>(items: readonly Item[], max: number) {
  const truncated = items.length - max;
  return {
    issues: sortBySeverity(items).slice(0, max),
    ...(truncated > 0 && { truncated }),
  };
}

/** How many items there are of each value of one field. */
export function countBy<Field extends string, Value extends string>(
  items: readonly { readonly [Key in Field]: Value }[],
  field: Field,
): Partial<Record<Value, number>> {
  const counts: Partial<Record<Value, number>> = {};
  for (const { [field]: value } of items) counts[value] = (counts[value] ?? 0) + 1;
  return counts;
}
