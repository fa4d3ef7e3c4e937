import type { EventAction } from '../../model/events/event-action.ts';
import { design } from '../state/design-store.ts';

/** Under a merge key, what is typed into one action is undone in one step. */
export function editActions(
  ownerId: string,
  eventId: string,
  change: (actions: readonly EventAction[]) => readonly EventAction[],
  mergeKey?: string,
): void {
  design.editEvents(
    ownerId,
    (events) =>
      events.map((event) =>
        event.id === eventId ? { ...event, actions: change(event.actions) } : event,
      ),
    { mergeKey },
  );
}
