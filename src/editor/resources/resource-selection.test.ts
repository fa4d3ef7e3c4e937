import { expect, test } from 'vitest';
import {
  clickItem,
  nothingSelected,
  selectedItems,
  type Selection,
  toggleAll,
  toggleItem,
} from './resource-selection.ts';

const shown = ['icons/', 'a.png', 'b.png', 'c.png'];
const click = (selection: Selection, key: string, keys = '') =>
  clickItem(selection, shown, key, {
    ctrlKey: keys === 'ctrl',
    metaKey: false,
    shiftKey: keys === 'shift',
  });

test('files and folders are selected one by one, in addition, and as ranges', () => {
  const one = click(click(nothingSelected, 'a.png'), 'b.png');
  expect(selectedItems(one)).toEqual({ files: ['b.png'], folders: [] });
  const range = click(one, 'icons/', 'shift');
  expect(selectedItems(range)).toEqual({ files: ['b.png', 'a.png'], folders: ['icons'] });
  expect([...click(range, 'c.png', 'shift').keys]).toEqual(['b.png', 'icons/', 'a.png', 'c.png']);
  expect([...click(range, 'b.png', 'ctrl').keys]).toEqual(['icons/', 'a.png']);
});

test('the box above a table leaves the selection of other items alone', () => {
  const folder = toggleItem(nothingSelected, 'icons/');
  const all = toggleAll(folder, shown.slice(1));
  expect([...all.keys]).toEqual(shown);
  expect([...toggleAll(all, shown.slice(1)).keys]).toEqual(['icons/']);
});
