import { findComponentById } from '../../../model/components/component-def.ts';
import { profileEventQueries } from '../../../model/lvgl/profiles.ts';
import type { RaisedEventContext } from '../../../model/object-ids/raised-event.ts';
import type { BuildContext } from '../build-context.ts';

/** What tells which object raises an event of the design, and how. */
export function eventContext({ created, version }: BuildContext): RaisedEventContext {
  return {
    findComponent: (id) => findComponentById(created.components, id),
    queries: profileEventQueries(version.id),
  };
}
