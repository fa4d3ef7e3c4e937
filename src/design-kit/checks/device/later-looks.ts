import { mergeStyleChanges } from '../../../model/styles/style-rules.ts';
import type { StyleChange } from '../../../model/styles/style-change.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { TextContext } from './text-context.ts';

/** How a widget looks at times. */
export interface LaterLook {
  readonly widget: WidgetNode;
  /** Follows its name. */
  readonly when: string;
  /** Absent: an event or timer makes it look so. */
  readonly state?: string;
}

/** In the states that are styled, and after each event that restyles the widget. */
export function laterLooks(widget: WidgetNode, { effects }: TextContext): readonly LaterLook[] {
  const { id, styleChanges = [] } = widget;
  const inState = (wanted: string) => styleChanges.filter(({ state }) => state === wanted);
  return [
    ...lastingStates
      .filter((state) => inState(state).length > 0)
      .map((state) => {
        const look = restyled(widget, inState(state));
        return { widget: look, when: `while it is ${state}`, state };
      }),
    ...effects
      .stylesFor(id)
      .map(({ styles, setBy }) => ({ widget: restyled(widget, styles), when: `after ${setBy}` })),
  ];
}

/** Those that last, and in which a text is meant to be read. */
const lastingStates = ['checked', 'focused'];

function restyled(widget: WidgetNode, changes: readonly StyleChange[]): WidgetNode {
  const asUsual = changes.map((change) => ({ ...change, state: 'default' }));
  return { ...widget, styleChanges: mergeStyleChanges(widget.styleChanges ?? [], asUsual) };
}
