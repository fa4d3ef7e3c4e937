import { expect, test } from 'vitest';
import type { EventBinding } from '../../../model/events/event-binding.ts';
import { type ListChange, reindexButtonEvents, withoutBlankButtons } from './button-events.ts';

const anEvent = (buttonIndex?: number): EventBinding => ({
  id: `on ${buttonIndex}`,
  code: 'LV_EVENT_CLICKED',
  buttonIndex,
  actions: [],
});
const events = [anEvent(), anEvent(0), anEvent(1), anEvent(2), anEvent(3)];

test.each<[ListChange, (number | undefined)[]]>([
  [{ removed: [1] }, [undefined, 0, 1, 2]],
  [{ inserted: [1] }, [undefined, 0, 2, 3, 4]],
  [{ inserted: [3, 0], removed: [0, 2] }, [undefined, 1, 2]],
])('after %j the events are those of %j', (change, places) => {
  const moved = reindexButtonEvents(events, change);
  expect(moved.map(({ buttonIndex }) => buttonIndex)).toEqual(places);
});

test('events that keep their place stay the same records', () => {
  expect(reindexButtonEvents(events, { removed: [4] })).toBe(events);
});

test('blank buttons have no place among the events', () => {
  const texts = ['Yes', ' ', 'No', ''];
  const removedAt = (place: number) => withoutBlankButtons({ removed: [place] }, texts, []).removed;
  expect([0, 1, 2, 3].map(removedAt)).toEqual([[0], [], [1], []]);
  expect(withoutBlankButtons({ inserted: [2] }, [], texts).inserted).toEqual([1]);
});
