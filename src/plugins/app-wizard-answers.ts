/*
 * Describes the shape that answers of the AppWizard plug-in must have before the page sees them.
 * Small kinds for counts, labels and nested groups are combined into three exported ones: the
 * precheck, the import report and its review. Each is a function that takes the raw value and a
 * log and gives the completed value, or nothing when the value is of no use.
 */
import {
  type AppWizardPrecheck,
  type ImportReport,
  type ImportReview,
  reportCategories,
} from '../bridge/plugin-operations.ts';
import {
  essential,
  type Kind,
  listOf,
  newRecord,
  number,
  oneOf,
  record,
  required,
  text,
  yesNo,
} from '../model/project/record-kinds.ts';

// What the page relies on in the answers of a plug-in. Gaps are filled, so that a careless plug-in
// doesn't take the page down.

const count = required(number, 0);
const label = required(text, '');
/**
 * A group that is missing altogether becomes a record of its own defaults, so the page can read
 * display.width without asking for display first.
 */
const whole = <T>(kind: Kind<T>) => required(kind, newRecord(kind));
/**
 * Here null is an answer of its own, such as no filter by screen. It must be let through before
 * the inner kind sees it.
 */
const orNull =
  <T>(kind: Kind<T>): Kind<T | null> =>
  (value, log) =>
    value === null ? null : kind(value, log);

const levels = ['A', 'B', 'C'] as const;
const coverage = record({ A: count, B: count, C: count, total: count });

export const appWizardPrecheck: Kind<AppWizardPrecheck> = record({
  projectFile: essential(text),
  suggestedName: label,
  lastSavedWith: text,
  display: whole(record({ width: count, height: count, colorDepth: count })),
  stats: whole(record({ screens: count, widgets: count, interactions: count, timers: count })),
  resources: whole(record({ images: count, videos: count, fonts: count })),
  inventory: whole(
    record({
      total: count,
      converted: count,
      reference: count,
      manual: count,
      ignored: count,
      unknown: count,
      truncated: required(yesNo, false),
    }),
  ),
  coverage: whole(coverage),
  warnings: required(listOf(text), []),
});

const category = oneOf(...reportCategories);

/**
 * An entry needs its id, which has no default. The steps to verify and the target may stay absent,
 * since nothing stands in for them.
 */
const reportEntry = record({
  id: essential(text),
  level: required(oneOf(...levels), 'C'),
  category: required(category, 'project'),
  screen: label,
  message: label,
  ruleId: label,
  sourceRef: whole(record({ line: count, idString: label })),
  verify: listOf(text),
  target: record({ screenId: essential(text), widgetId: text }),
});

export const importReport: Kind<ImportReport> = record({
  entries: required(listOf(reportEntry), []),
  summary: whole(record({ coverage: whole(record({ overall: whole(coverage) })) })),
});

/**
 * An empty review becomes one with nothing done and a filter that shows all three levels.
 */
export const importReview: Kind<ImportReview> = record({
  schemaVersion: required(oneOf(1), 1),
  doneIds: required(listOf(text), []),
  filter: whole(
    record({
      levels: required(listOf(oneOf(...levels)), levels),
      category: required(orNull(category), null),
      screen: required(orNull(text), null),
      search: label,
      hideDone: required(yesNo, false),
    }),
  ),
});
