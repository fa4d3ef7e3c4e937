/*
 * Checks the two symbol tables and runs searches over them, where each case gives only the fields
 * it narrows and `wholeSymbolSearch` fills in the rest.
 */
import { expect, test } from 'vitest';
import { lvglSymbols, unitSymbols } from '../../../model/lvgl/symbols.ts';
import { findSymbols, type SymbolSearch, wholeSymbolSearch } from './symbol-search.ts';

test('the tables are complete, and no character stands in them twice', () => {
  expect([lvglSymbols.length, unitSymbols.length]).toEqual([61, 91]);
  // 61 and 91 make 152, so a character repeated within a table or across both would leave the set
  // smaller.
  expect(new Set([...lvglSymbols, ...unitSymbols].map(({ utf8 }) => utf8)).size).toBe(152);
});

test.each<[Partial<SymbolSearch>, string[]]>([
  [{ text: 'bat' }, ['Battery Full', 'Battery 3', 'Battery 2', 'Battery 1', 'Battery Empty']],
  [{ text: '°' }, ['Degree']],
  [{ text: 'arr', group: 'unit' }, ['Arr L', 'Arr U', 'Arr R', 'Arr D', 'Arr LR', 'Arr UD']],
  [{ text: 'arr', group: 'unit', unitGroup: 'math' }, []],
])('%o finds %j', (search, names) => {
  const found = findSymbols({ ...wholeSymbolSearch, ...search });
  expect(found.map(({ name }) => name)).toEqual(names);
});
