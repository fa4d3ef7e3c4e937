import type { ProjectDocument } from '../../model/project/project-document.ts';
import type { TextPlace } from '../../model/texts/text-bindings.ts';
import type { WidgetNode, WidgetTree } from '../../model/widgets/widget-node.ts';
import { mapWidgetTree, updateWidgetIn } from '../../model/widgets/widget-tree.ts';
import {
  type Change,
  changeFields,
  each,
  eachValue,
  filterValues,
  patchFields,
} from './change-fields.ts';
import type { Rewriting } from './rewriting.ts';

/** Lets the texts of some keys show those of others. An empty new key ends the binding. */
export function changeTextKeys(rename: Change<string>): Rewriting {
  const renameAll = eachValue(rename);
  const renameLists = eachValue(each(rename));
  return {
    widgets: (tree) =>
      mapWidgetTree(tree, (widget) =>
        changeFields(widget, {
          textKeys: (keys) => boundTextKeys(renameAll(keys)),
          listTextKeys: (lists) => boundListTextKeys(renameLists(lists)),
          // Here an empty key stays: without it the component's own binding would show again.
          componentOverrides: eachValue((override) =>
            changeFields(override, { textKeys: renameAll }),
          ),
        }),
      ),
  };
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

/** Without the properties that have an empty key. */
function boundTextKeys(
  keys: NonNullable<WidgetNode['textKeys']>,
): NonNullable<WidgetNode['textKeys']> {
  return filterValues(keys, (key) => key !== '');
}

/** Without the lists that have only empty keys. */
function boundListTextKeys(
  lists: NonNullable<WidgetNode['listTextKeys']>,
): NonNullable<WidgetNode['listTextKeys']> {
  return filterValues(lists, (keys) => keys.some((key) => key !== ''));
}
