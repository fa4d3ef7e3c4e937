import { isRecord } from '../../base/is-record.ts';
import { ownValue } from '../../base/own-value.ts';
import { numberedPlaces } from '../widgets/entry-numbers.ts';
import type { WidgetLists } from '../widgets/widget-lists.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';

/** The texts of a list field as `listTextKeys` counts them. */
export function listFieldTexts(widget: WidgetNode, field: string): readonly string[] {
  const texts: string[] = [];
  changeListTexts(widget, field, (text) => {
    texts.push(text);
    return text;
  });
  return texts;
}

/**
 * What the entries of a list are called, by the numbers that events and widgets know them by. An
 * entry without a text of its own is called like the key that gives it one.
 */
export function entryNames(widget: WidgetNode, field: string): readonly string[] {
  const texts = listFieldTexts(widget, field).map((text) => text.trim());
  const keys = widget.listTextKeys?.[field] ?? [];
  const names = numberedPlaces(texts).map((place) => texts[place] || keys[place] || '');
  return names.slice(0, names.findLastIndex((name) => name) + 1);
}

/** The lists that have texts, each with the field of its entries that holds the text. */
const textLists: Readonly<Record<string, readonly [list: keyof WidgetLists, text?: string]>> = {
  spanItems: ['spanItems', 'text'],
  btnMatrixMap: ['btnMatrixMap'],
  rollerOptions: ['rollerOptions'],
  dropdownOptions: ['dropdownOptions'],
  tilePages: ['tilePages'],
  menuItems: ['menuItems'],
  msgboxButtons: ['msgboxButtons'],
  tableCells: ['tableCells'],
  listItems: ['listItems', 'text'],
  tabPages: ['tabPages', 'name'],
  tabPageContents: ['tabPages', 'content'],
};

/** Whatever a widget shows in lists stands in these. */
export const textListFields = Object.keys(textLists);

/** Puts other texts into a list. */
export function changeListTexts(
  widget: WidgetNode,
  field: string,
  change: (text: string) => string,
): WidgetNode {
  const [list, name = ''] = ownValue(textLists, field) ?? [];
  if (!list || !widget[list]) return widget;
  const changeIn = (entry: unknown): unknown => {
    if (Array.isArray(entry)) return entry.map(changeIn);
    if (!isRecord(entry)) return change(String(entry ?? ''));
    return { ...entry, [name]: change(String(entry[name] ?? '')) };
  };
  return { ...widget, [list]: changeIn(widget[list]) };
}
