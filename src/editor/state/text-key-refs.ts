import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { mapWidgetTree } from '../../model/widgets/widget-tree.ts';
import { changeFields, each, eachValue, filterValues } from './change-fields.ts';
import type { Rewriting } from './rewriting.ts';

/** Lets the texts of one key show those of another. An empty new key ends the binding. */
export function renameTextKeys(oldKey: string, newKey: string): Rewriting {
  const rename = (key: string) => (key === oldKey ? newKey : key);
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

/** Without the properties that have an empty key. */
export function boundTextKeys(
  keys: NonNullable<WidgetNode['textKeys']>,
): NonNullable<WidgetNode['textKeys']> {
  return filterValues(keys, (key) => key !== '');
}

/** Without the lists that have only empty keys. */
export function boundListTextKeys(
  lists: NonNullable<WidgetNode['listTextKeys']>,
): NonNullable<WidgetNode['listTextKeys']> {
  return filterValues(lists, (keys) => keys.some((key) => key !== ''));
}
