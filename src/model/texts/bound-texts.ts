import { patchFields } from '../../base/change-fields.ts';
import { followersOf, followLists } from '../widgets/list-followers.ts';
import { withButtonRows } from '../widgets/shown-entries.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';
import type { I18nTable } from './i18n-table.ts';
import { lookupTranslation } from './translations.ts';
import { changeListTexts } from './widget-texts.ts';

// A blank entry of a list is counted once a key gives it a text, so this also renumbers the events
// and the pages of widgets.

/**
 * The widget as it is shown in a language: a text that is bound to a key is that of the key. Where
 * the key has none, the widget shows its own text.
 */
export function resolveWidgetTexts(
  widget: WidgetNode,
  i18n: I18nTable,
  language: string,
): WidgetNode {
  return changeBoundTexts(widget, (own, key) => lookupTranslation(i18n, key, language) || own);
}

/**
 * LVGL makes nothing for an empty text, but nobody has to type one that is translated: code is made
 * as if the translation had been typed.
 */
export function typeBoundTexts(widget: WidgetNode, i18n: I18nTable): WidgetNode {
  return changeBoundTexts(widget, (own, key) =>
    own.trim() ? own : lookupTranslation(i18n, key, ''),
  );
}

function changeBoundTexts(
  widget: WidgetNode,
  change: (own: string, key: string) => string,
): WidgetNode {
  const { properties, textKeys = {}, listTextKeys } = widget;
  const texts = Object.entries(textKeys).flatMap(([name, key]) => {
    const own = properties[name];
    const text = key && change(typeof own === 'string' ? own : '', key);
    return text ? [[name, text]] : [];
  });
  const changed = patchFields(widget, {
    properties: patchFields(properties, Object.fromEntries(texts)),
  });
  return listTextKeys ? changeBoundLists(changed, listTextKeys, change) : changed;
}

function changeBoundLists(
  widget: WidgetNode,
  listTextKeys: NonNullable<WidgetNode['listTextKeys']>,
  change: (own: string, key: string) => string,
): WidgetNode {
  const listed = withButtonRows(widget);
  const changed = Object.entries(listTextKeys).reduce((shown, [field, keys]) => {
    let place = 0;
    return changeListTexts(shown, field, (own) => {
      const key = keys[place++];
      return key ? change(own, key) : own;
    });
  }, listed);
  return { ...changed, ...followersOf(listed, followLists(listed, changed)) };
}
