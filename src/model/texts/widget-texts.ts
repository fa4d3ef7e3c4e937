import { ownValue } from '../../base/own-value.ts';
import { normalizeListItems } from '../widgets/list-items.ts';
import type { WidgetNode, WidgetProperties } from '../widgets/widget-node.ts';
import type { I18nTable } from './i18n-table.ts';
import { lookupTranslation } from './translations.ts';

/** A widget's properties with its bound texts in one language. */
export function resolveWidgetTexts(
  widget: WidgetNode,
  i18n: I18nTable,
  language: string,
): WidgetProperties {
  const bound = Object.entries(widget.textKeys ?? {}).filter(([, key]) => key);
  if (bound.length === 0) return widget.properties;
  const texts = bound.map(([property, key]) => [property, lookupTranslation(i18n, key, language)]);
  return { ...widget.properties, ...Object.fromEntries(texts) };
}

/** The texts of a list field with the bound ones in one language. */
export function resolveListTexts(
  widget: WidgetNode,
  field: string,
  items: readonly string[],
  i18n: I18nTable,
  language: string,
): readonly string[] {
  const keys = widget.listTextKeys?.[field] ?? [];
  if (!keys.some((key) => key)) return items;
  return items.map((item, index) => {
    const key = keys[index];
    return key ? lookupTranslation(i18n, key, language) : item;
  });
}

/** A list of rows with its bound texts in one language. Keys are counted row by row. */
export function resolveMatrixTexts(
  widget: WidgetNode,
  field: string,
  rows: readonly (readonly string[])[],
  i18n: I18nTable,
  language: string,
): readonly (readonly string[])[] {
  const cells = rows.flat();
  const resolved = resolveListTexts(widget, field, cells, i18n, language);
  if (resolved === cells) return rows;
  let start = 0;
  return rows.map((row) => resolved.slice(start, (start += row.length)));
}

/** The texts of a list field as `listTextKeys` counts them. */
export function listFieldTexts(widget: WidgetNode, field: string): readonly string[] {
  return ownValue(textLists, field)?.(widget) ?? [];
}

const textLists: Readonly<Record<string, (widget: WidgetNode) => readonly string[] | undefined>> = {
  spanItems: ({ spanItems }) => spanItems?.map(({ text }) => text),
  btnMatrixMap: ({ btnMatrixMap }) => btnMatrixMap?.flat(),
  rollerOptions: ({ rollerOptions }) => rollerOptions,
  dropdownOptions: ({ dropdownOptions }) => dropdownOptions,
  tilePages: ({ tilePages }) => tilePages,
  menuItems: ({ menuItems }) => menuItems,
  msgboxButtons: ({ msgboxButtons }) => msgboxButtons,
  tableCells: ({ tableCells }) => tableCells?.flat(),
  listItems: ({ listItems }) => normalizeListItems(listItems).map(({ text }) => text),
  tabPages: ({ tabPages }) => tabPages?.map(({ name }) => name),
  tabPageContents: ({ tabPages }) => tabPages?.map(({ content }) => content),
};

/** Whatever a widget shows in lists stands in these. */
export const textListFields = Object.keys(textLists);
