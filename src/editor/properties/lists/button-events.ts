import { filterSame, mapSame } from '../../../base/lists.ts';
import type { EventBinding } from '../../../model/events/event-binding.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';

/** Where a list got new entries, and where it had those that are gone. */
export interface ListChange {
  /** Places in the new list. */
  readonly inserted?: readonly number[];
  /** Places in the old list. */
  readonly removed?: readonly number[];
}

/** The events of a widget after its buttons, options or items have changed. */
export function withReindexedEvents(
  { events }: WidgetNode,
  change: ListChange,
): Pick<WidgetNode, 'events'> {
  return events?.length ? { events: reindexButtonEvents(events, change) } : {};
}

/** Events stay with their entry, and go with it. */
export function reindexButtonEvents(
  events: readonly EventBinding[],
  { inserted = [], removed = [] }: ListChange,
): readonly EventBinding[] {
  const isLeft = ({ buttonIndex = -1 }: EventBinding) => !removed.includes(buttonIndex);
  return mapSame(filterSame(events, isLeft), (event) => {
    const { buttonIndex: old } = event;
    if (old === undefined) return event;
    const movedUp = old - removed.filter((place) => place < old).length;
    const buttonIndex = inserted
      .toSorted((a, b) => a - b)
      .reduce((index, place) => (place <= index ? index + 1 : index), movedUp);
    return buttonIndex === old ? event : { ...event, buttonIndex };
  });
}

/** LVGL gets no buttons without a text, so events don't count them. */
export function withoutBlankButtons(
  { inserted, removed }: ListChange,
  oldTexts: readonly string[],
  newTexts: readonly string[],
): ListChange {
  return { inserted: shownPlaces(inserted, newTexts), removed: shownPlaces(removed, oldTexts) };
}

function shownPlaces(places: readonly number[] = [], texts: readonly string[]): readonly number[] {
  const isShown = (text = '') => text.trim() !== '';
  return places
    .filter((place) => isShown(texts[place]))
    .map((place) => texts.slice(0, place).filter(isShown).length);
}
