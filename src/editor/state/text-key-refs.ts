import {
  type Change,
  changeFields,
  each,
  eachValue,
  filterValues,
  patchFields,
} from '../../base/change-fields.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import { resolveWidgetTexts } from '../../model/texts/bound-texts.ts';
import { readI18n } from '../../model/texts/languages.ts';
import type { TextPlace } from '../../model/texts/text-bindings.ts';
import { findI18nEntry } from '../../model/texts/translations.ts';
import type { WidgetNode, WidgetTree } from '../../model/widgets/widget-node.ts';
import { mapWidgetTree, updateWidgetIn, walkWidgets } from '../../model/widgets/widget-tree.ts';
import type { DesignState } from './design-state.ts';
import type { Rewriting } from './rewriting.ts';
import { isSameValue } from './same-value.ts';

/** Lets the texts of some keys show those of others. An empty new key ends the binding. */
export function changeTextKeys(rename: Change<string>) {
  return {
    widgets: (tree: WidgetTree) =>
      mapWidgetTree(tree, (widget) =>
        changeFields(rewriteTextKeys(widget, rename), {
          // Here an empty key stays: without it the component's own binding would show again.
          componentOverrides: eachValue((override) =>
            changeFields(override, { textKeys: eachValue(rename) }),
          ),
        }),
      ),
  } satisfies Rewriting;
}

/**
 * For copies that outlive their project: a text whose key stands for another one in the next project,
 * or for none, becomes the text that was shown.
 */
export function ownTexts(
  { kzProject, previewLanguage }: Pick<DesignState, 'kzProject' | 'previewLanguage'>,
  next: ProjectDocument | null,
): Change<WidgetTree> {
  const [texts, nextTexts] = [readI18n(kzProject), readI18n(next)];
  const isShared = (key: string) =>
    isSameValue(findI18nEntry(texts, key), findI18nEntry(nextTexts, key));
  const { widgets: unbind } = changeTextKeys((key) => (isShared(key) ? key : ''));
  return (tree) =>
    unbind(mapWidgetTree(tree, (widget) => resolveWidgetTexts(widget, texts, previewLanguage)));
}

export type TextKeys = Pick<WidgetNode, 'textKeys' | 'listTextKeys'>;

/** What a widget gets when one of its texts is bound. An empty key shows the text itself again. */
export function textKeysPatch(
  { textKeys, listTextKeys }: TextKeys,
  { field, index }: Pick<TextPlace, 'field' | 'index'>,
  key: string,
): TextKeys {
  if (index === undefined) return { textKeys: boundTextKeys({ ...textKeys, [field]: key }) };
  const bound = listTextKeys?.[field] ?? [];
  const padding = Array.from({ length: index + 1 - bound.length }, () => '');
  const keys = [...bound, ...padding].with(index, key);
  return { listTextKeys: boundListTextKeys({ ...listTextKeys, [field]: keys }) };
}

/** What a widget gets when entries of its lists move, come or go: their keys do the same. */
export function movedTextKeys(
  { listTextKeys }: TextKeys,
  move: Change<readonly string[]>,
): TextKeys {
  return { listTextKeys: listTextKeys && boundListTextKeys(eachValue(move)(listTextKeys)) };
}

/** Binds the texts of one widget on a screen that is not being edited. */
export function withTextKeys(
  project: ProjectDocument,
  screenId: string,
  { id, ...keys }: TextKeys & Pick<WidgetNode, 'id'>,
): ProjectDocument {
  const inTree = (tree: WidgetTree) =>
    updateWidgetIn(tree, id, (widget) => patchFields(widget, keys));
  return changeFields(project, {
    screens: each((screen) =>
      screen.id === screenId ? changeFields(screen, { widgets: inTree }) : screen,
    ),
  });
}

/** The keys whose texts the widgets show, sorted. */
export function collectTextKeyRefs(tree: WidgetTree): readonly string[] {
  const keys = [...walkWidgets(tree)].flatMap(({ textKeys = {}, listTextKeys = {} }) => [
    ...Object.values(textKeys),
    ...Object.values(listTextKeys).flat(),
  ]);
  return [...new Set(keys)].filter((key) => key).sort();
}

/** Maps every key that a widget names. Its children and overrides are not looked at. */
export function rewriteTextKeys(widget: WidgetNode, mapKey: (key: string) => string): WidgetNode {
  return changeFields(widget, {
    textKeys: (keys) => boundTextKeys(eachValue(mapKey)(keys)),
    listTextKeys: (lists) =>
      boundListTextKeys(eachValue(each((key: string) => key && mapKey(key)))(lists)),
  });
}

/** The text keys of a widget without empty ones. */
function boundTextKeys(
  keys: NonNullable<WidgetNode['textKeys']>,
): NonNullable<WidgetNode['textKeys']> {
  return filterValues(keys, (key) => key !== '');
}

/** The text keys of a widget's lists, without lists that have only empty ones. */
function boundListTextKeys(
  lists: NonNullable<WidgetNode['listTextKeys']>,
): NonNullable<WidgetNode['listTextKeys']> {
  return filterValues(lists, (keys) => keys.some((key) => key !== ''));
}
