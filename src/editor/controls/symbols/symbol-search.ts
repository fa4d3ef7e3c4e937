import {
  lvglSymbols,
  type SymbolEntry,
  type SymbolGroup,
  type UnitGroup,
  unitSymbols,
} from '../../../model/lvgl/symbols.ts';

export interface SymbolSearch {
  readonly text: string;
  readonly group: SymbolGroup | 'all';
  /** Narrows the units. */
  readonly unitGroup: UnitGroup | 'all';
}

export const wholeSymbolSearch: SymbolSearch = { text: '', group: 'all', unitGroup: 'all' };

/** The symbols of a group that match a part of a name, or a character itself. */
export function findSymbols({ text, group, unitGroup }: SymbolSearch): readonly SymbolEntry[] {
  return allSymbols.filter(
    (entry) =>
      (group === 'all' || entry.group === group) &&
      (unitGroup === 'all' || entry.sub === unitGroup) &&
      (entry.name.toLowerCase().includes(text.toLowerCase()) || entry.utf8 === text),
  );
}

const allSymbols: readonly SymbolEntry[] = [...lvglSymbols, ...unitSymbols];
