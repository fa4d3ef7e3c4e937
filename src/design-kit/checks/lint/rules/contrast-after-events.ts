/*
 * Finds what becomes hard to see on a screen after an event or timer, by applying the style
 * changes of each recoloring to a copy of the widget tree. The original tree is placed once as the
 * state before, and each changed tree is compared with it. Results are remembered per screen, so
 * whatever else they depend on has to show in the list of keys next to it.
 */
import { groupBy } from '../../../../base/lists.ts';
import { rememberByRecord } from '../../../../base/once-per-record.ts';
import type { Screen } from '../../../../model/project/screen.ts';
import { mergeStyleChanges } from '../../../../model/styles/style-rules.ts';
import type { WidgetTree } from '../../../../model/widgets/widget-node.ts';
import { mapWidgetTree } from '../../../../model/widgets/widget-tree.ts';
import type { Recoloring } from '../../device/event-effects.ts';
import { isHidden } from '../../layout/layout-widgets.ts';
import type { LintContext } from '../lint-context.ts';
import { placeOnScreen } from '../widget-places.ts';
import { faintAfter, type FaintWidget, placeAll } from './changed-colors.ts';

// Checks follow every edit, and an edit leaves most screens as they were.
const found = rememberByRecord<Screen, readonly FaintWidget[]>();

/** Texts and lines that can hardly be seen once an event or timer has changed colours on a screen. */
export function contrastAfterEvents(screen: Screen, context: LintContext): readonly FaintWidget[] {
  const { recolorings } = context.effects;
  if (recolorings.length === 0) return [];
  return found(screen, [...context.madeOf, context.theme?.id], () => {
    const { widgets } = screen;
    const place = placeOnScreen(screen, context);
    const before = placeAll(widgets, place, context);
    const all = recolorings.flatMap((event) => {
      const tree = recolored(widgets, event);
      // Getting the same tree back means that this event recolours nothing here.
      if (tree === widgets) return [];
      const { setBy, switched } = event;
      const change = { occasion: { when: `after ${setBy}` }, switched };
      return faintAfter(change, before, placeAll(tree, place, context), context);
    });
    // Several events often give a widget the same colours.
    return [...groupBy(all, colorsInWords).values()].map(([first]) => first);
  });
}

/**
 * Two events that both turn a label to #FFFFFF on #FFFFFF share this key, and only the first of
 * them is reported.
 */
const colorsInWords = ({ widget, problem: { details } }: FaintWidget) =>
  `${widget.id}: ${details?.textColor} on ${details?.background}`;

function recolored(tree: WidgetTree, { styles, switched }: Recoloring): WidgetTree {
  return mapWidgetTree(tree, (widget) => {
    const changes = styles.get(widget.id);
    // Switching a visible widget hides it, so its new colours don't matter. A hidden one is shown
    // by the switch and does get them.
    const isHiddenByIt = switched.has(widget.id) && !isHidden(widget);
    if (!changes || isHiddenByIt) return widget;
    return { ...widget, styleChanges: mergeStyleChanges(widget.styleChanges ?? [], changes) };
  });
}
