import { isFound } from '../../base/search.ts';
import type {
  ImportReportEntry,
  ImportReportFilter,
  ReportLevel,
} from '../../bridge/plugin-operations.ts';

/** The ones with the most work first. */
export const reportLevels: readonly ReportLevel[] = ['C', 'B', 'A'];

export function filterFindings(
  entries: readonly ImportReportEntry[],
  { levels, category, screen, search, hideDone }: ImportReportFilter,
  done: ReadonlySet<string>,
): readonly ImportReportEntry[] {
  return entries.filter(
    (entry) =>
      levels.includes(entry.level) &&
      (category === null || entry.category === category) &&
      (screen === null || entry.screen === screen) &&
      !(hideDone && done.has(entry.id)) &&
      isFound(search, [entry.message, entry.sourceRef.idString, entry.ruleId, entry.screen]),
  );
}

/**
 * The screens of a report by their first finding; what concerns the whole project, an empty name,
 * comes last.
 */
export function reportScreens(entries: readonly ImportReportEntry[]): readonly string[] {
  const names = [...new Set(entries.map(({ screen }) => screen))];
  const screens = names.filter((name) => name !== '');
  return screens.length < names.length ? [...screens, ''] : screens;
}
