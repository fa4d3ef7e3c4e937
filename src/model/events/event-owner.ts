import type { Screen } from '../project/screen.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';

/** Begins the id under which a screen stands among the widgets that have events. */
const screenPseudoIdPrefix = '__screen__';

/** The screen's id, absent for the id of a widget. */
export function parseScreenOwnerId(ownerId: string): string | undefined {
  return ownerId.startsWith(screenPseudoIdPrefix)
    ? ownerId.slice(screenPseudoIdPrefix.length)
    : undefined;
}

/** A screen in the form of a widget, for whatever edits events. */
export function screenAsWidget({
  id,
  name,
  events = [],
}: Pick<Screen, 'id' | 'name' | 'events'>): WidgetNode {
  return {
    id: `${screenPseudoIdPrefix}${id}`,
    type: 'screen',
    varName: name || 'screen',
    x: 0,
    y: 0,
    w: 0,
    h: 0,
    properties: {},
    children: [],
    events,
  };
}
