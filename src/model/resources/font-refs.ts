import { type Change, changeFields, each, eachValue } from '../../base/change-fields.ts';
import type { EventAction } from '../events/event-action.ts';
import type { StyleChange } from '../styles/style-change.ts';
import type { WidgetNode, WidgetTree } from '../widgets/widget-node.ts';
import { walkWidgets } from '../widgets/widget-tree.ts';
import { mapChangedRefs, mapRef, type RefMapper, refsMet } from './ref-mapper.ts';

export interface FontRefOptions {
  /** Whether fonts count that an instance changes inside it. True unless told otherwise. */
  readonly includeOverrides?: boolean;
}

/** Typographies, fonts that ship with the tool and font files that the widgets name, sorted. */
export function collectFontRefs(tree: WidgetTree, options?: FontRefOptions): readonly string[] {
  const refs = [...walkWidgets(tree)].flatMap((widget) => [...widgetFontRefs(widget, options)]);
  return [...new Set(refs)].sort();
}

/** The fonts that one widget names, in the order met. */
export function widgetFontRefs(widget: WidgetNode, options?: FontRefOptions): ReadonlySet<string> {
  return refsMet((mapper) => rewriteFontRefs(widget, mapper, options));
}

/** Maps every font that a widget names. Its children are not looked at. */
export function rewriteFontRefs(
  widget: WidgetNode,
  mapper: RefMapper,
  { includeOverrides = true }: FontRefOptions = {},
): WidgetNode {
  const styleChanges = mapStyleFonts(mapper);
  const action = mapActionFonts(mapper);
  return changeFields(widget, {
    styleChanges,
    ...(includeOverrides && {
      componentOverrides: eachValue((override) => changeFields(override, { styleChanges })),
    }),
    events: each((event) => changeFields(event, { actions: each(action) })),
    spanItems: each((item) =>
      changeFields(item, { font: (font) => mapRef(font, mapper) ?? undefined }),
    ),
  });
}

/** Maps every font that an action names. */
export function mapActionFonts(mapper: RefMapper): Change<EventAction> {
  const styleChanges = mapStyleFonts(mapper);
  return (action) =>
    action.type === 'set-style' ? changeFields(action, { styleChanges }) : action;
}

const mapStyleFonts = (mapper: RefMapper) =>
  mapChangedRefs<StyleChange>((property) => property === 'text_font', mapper);
