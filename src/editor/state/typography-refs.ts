import type { EventAction } from '../../model/events/event-action.ts';
import type { StyleChange } from '../../model/styles/style-change.ts';
import { toTypographyRef } from '../../model/typographies/typography-ref.ts';
import type { SpanItem } from '../../model/widgets/widget-lists.ts';
import { mapWidgetTree } from '../../model/widgets/widget-tree.ts';
import { changeFields, each, eachValue } from './change-fields.ts';
import type { Rewriting } from './rewriting.ts';

/** Lets everything that is set in one typography be set in another. */
export function renameTypographyRefs(oldId: string, newId: string): Rewriting {
  const oldRef = toTypographyRef(oldId);
  const newRef = toTypographyRef(newId);
  const styleChanges = each<StyleChange>((change) =>
    change.property === 'text_font' && change.value === oldRef
      ? { ...change, value: newRef }
      : change,
  );
  const spanItems = each<SpanItem>((item) =>
    item.font === oldRef ? { ...item, font: newRef } : item,
  );
  const action = (action: EventAction) =>
    action.type === 'set-style' ? changeFields(action, { styleChanges }) : action;

  return {
    action,
    widgets: (tree) =>
      mapWidgetTree(tree, (widget) =>
        changeFields(widget, {
          styleChanges,
          spanItems,
          events: each((event) => changeFields(event, { actions: each(action) })),
          componentOverrides: eachValue((override) => changeFields(override, { styleChanges })),
        }),
      ),
  };
}
