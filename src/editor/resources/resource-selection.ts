import { toggled } from '../../base/lists.ts';
// What is selected among the files and folders of a list, in the order in which it was selected.
// A folder stands there with a slash at its end.

export interface Selection {
  readonly keys: ReadonlySet<string>;
  /** Where a range begins. */
  readonly anchor?: string;
}

export const nothingSelected: Selection = { keys: new Set() };

export interface SelectClick {
  readonly ctrlKey: boolean;
  readonly metaKey: boolean;
  readonly shiftKey: boolean;
}

/** A click on one of the shown items: it alone, it as well, or all from the anchor to it. */
export function clickItem(
  { keys, anchor }: Selection,
  shown: readonly string[],
  key: string,
  { ctrlKey, metaKey, shiftKey }: SelectClick,
): Selection {
  if (ctrlKey || metaKey) return { keys: toggled(keys, key), anchor: key };
  const from = anchor === undefined ? -1 : shown.indexOf(anchor);
  if (!shiftKey || from < 0) return { keys: new Set([key]), anchor: key };
  const [first = 0, last] = [from, shown.indexOf(key)].sort((a, b) => a - b);
  return { keys: new Set([...keys, ...shown.slice(first, (last ?? 0) + 1)]), anchor };
}

/** The box at the beginning of a row. */
export const toggleItem = ({ keys }: Selection, key: string): Selection => ({
  keys: toggled(keys, key),
});

/** The box in the head of a table: all of them, or none if all were selected. */
export function toggleAll({ keys }: Selection, shown: readonly string[]): Selection {
  const others = [...keys].filter((key) => !shown.includes(key));
  return { keys: new Set(isAllSelected(keys, shown) ? others : [...keys, ...shown]) };
}

export const isAllSelected = (keys: ReadonlySet<string>, shown: readonly string[]): boolean =>
  shown.length > 0 && shown.every((key) => keys.has(key));

export const folderKey = (name: string): string => `${name}/`;

/** The selected files and folders apart. */
export function selectedItems({ keys }: Selection) {
  const all = [...keys];
  return {
    files: all.filter((key) => !key.endsWith('/')),
    folders: all.filter((key) => key.endsWith('/')).map((key) => key.slice(0, -1)),
  };
}
