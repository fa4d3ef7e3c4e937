/*
 * Checks the filter and the screen list of report-findings.ts against four findings that differ in
 * level, category, screen and text. The filter cases change some fields of a filter that lets
 * everything through and compare the ids that remain.
 */
import { expect, test } from 'vitest';
import type { ImportReportEntry, ImportReportFilter } from '../../bridge/plugin-operations.ts';
import { filterFindings, reportScreens } from './report-findings.ts';

const finding = (id: string, fields: Partial<ImportReportEntry>): ImportReportEntry => ({
  id,
  level: 'A',
  category: 'widget',
  screen: '',
  message: '',
  ruleId: '',
  sourceRef: { line: 0, idString: '' },
  ...fields,
});

const entries = [
  finding('project', { level: 'C', category: 'code' }),
  finding('button', { screen: 'Main', sourceRef: { line: 1, idString: 'ID_BUTTON' } }),
  finding('font', { screen: 'Main', category: 'property', message: 'A similar font' }),
  finding('gauge', { screen: 'Gauges', ruleId: 'gauge.color' }),
];

const everything: ImportReportFilter = {
  levels: ['A', 'B', 'C'],
  category: null,
  screen: null,
  search: '',
  hideDone: false,
};

// The button finding is the done one, so hideDone leaves just the font of the two on Main. The
// searches show that surrounding blanks and letter case do not matter.
test.each<[Partial<ImportReportFilter>, string]>([
  [{}, 'project button font gauge'],
  [{ levels: [] }, ''],
  [{ levels: ['C', 'B'] }, 'project'],
  [{ category: 'property' }, 'font'],
  [{ screen: '' }, 'project'],
  [{ screen: 'Main', hideDone: true }, 'font'],
  [{ search: ' button ' }, 'button'],
  [{ search: 'GAUGE' }, 'gauge'],
])('the filter %o shows: %s', (filter, expected) => {
  const found = filterFindings(entries, { ...everything, ...filter }, new Set(['button']));
  expect(found.map(({ id }) => id).join(' ')).toBe(expected);
});

test('the whole project stands after the screens', () => {
  // The project finding comes first in the list, yet its empty name moves to the end.
  expect(reportScreens(entries)).toEqual(['Main', 'Gauges', '']);
  expect(reportScreens(entries.slice(1))).toEqual(['Main', 'Gauges']);
});
