import type { EventAction } from './event-action.ts';

/** One event of a widget or a screen, with what it does. */
export interface EventBinding {
  readonly id: string;
  /** An LVGL event code such as LV_EVENT_CLICKED; empty while it is being edited. */
  readonly code: string;
  /** Limits the event to one button of a button matrix, message box or list. */
  readonly buttonIndex?: number;
  /** On a component instance: the trigger it listens to. */
  readonly triggerId?: string;
  readonly handlerName?: string;
  /** Run in this order. */
  readonly actions: readonly EventAction[];
}
