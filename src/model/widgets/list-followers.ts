import { mapSame } from '../../base/lists.ts';
import type { EventBinding } from '../events/event-binding.ts';
import { pagedContainerTypes } from '../geometry/paged-containers.ts';
import { listFieldTexts } from '../texts/widget-texts.ts';
import { followEntries, type ListChange } from './entry-numbers.ts';
import type { WidgetLists } from './widget-lists.ts';
import type { WidgetNode } from './widget-node.ts';

// What belongs to an entry of a list stays with it: when the first tab goes, the widgets on page 2
// are on page 1.

type Follow = ReturnType<typeof followEntries>;

/** Follows the numbers of a widget's entries into its changed lists. */
export function followLists(widget: WidgetNode, lists: WidgetLists, change?: ListChange): Follow {
  const field = listsWithBlanks.find((name) => lists[name]) ?? '';
  const changed = { ...widget, ...lists };
  return followEntries(listFieldTexts(widget, field), listFieldTexts(changed, field), change);
}

/** LVGL gets no entries without a text from these. */
const listsWithBlanks = ['tabPages', 'menuItems', 'msgboxButtons', 'btnMatrixMap'] as const;

/** The widgets on the pages of a widget, or else its events, with the new numbers of their entries. */
export function followersOf(
  { type, events, children }: WidgetNode,
  follow: Follow,
): Partial<WidgetNode> {
  if (!pagedContainerTypes.includes(type)) return { events: events?.flatMap(followButton) };
  return {
    children: mapSame(children, (child) => {
      const { parentSlot = 0 } = child;
      const followed = follow(parentSlot);
      return followed === parentSlot ? child : { ...child, parentSlot: followed };
    }),
  };

  function followButton(event: EventBinding): EventBinding | [] {
    if (event.buttonIndex === undefined) return event;
    const buttonIndex = follow(event.buttonIndex);
    return buttonIndex === undefined ? [] : { ...event, buttonIndex };
  }
}
