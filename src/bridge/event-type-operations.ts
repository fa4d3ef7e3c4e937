/*
 * Declares the one request that fetches the event types for a given LVGL version.
 */
import type { EventTypeDef } from '../model/lvgl/event-types.ts';
import type { Kinds } from './operation.ts';

export interface EventTypeOperations {
  getEventTypes(lvglVersion: string): Promise<readonly EventTypeDef[]>;
}

export const eventTypeOperations: Kinds<EventTypeOperations> = {
  getEventTypes: 'request',
};
