import type { CanvasCommand } from '../../bridge/canvas-operations.ts';
import type { LogLevel } from '../../bridge/log-operations.ts';
import type { DesignState } from './design-state.ts';

/** Something that an action wants done outside the page's state. */
export type Outgoing =
  /** Geometry travels in one batch a frame. */
  | { readonly to: 'canvas'; readonly command: CanvasCommand }
  /** Properties wait until typing pauses. */
  | { readonly to: 'canvas-properties'; readonly command: CanvasCommand }
  /** The commands that set the widget up wait until it exists. */
  | {
      readonly to: 'new-widget';
      readonly create: CanvasCommand;
      readonly then: readonly CanvasCommand[];
    }
  /** Null removes the entry. */
  | { readonly to: 'storage'; readonly key: string; readonly value: string | null }
  | { readonly to: 'app-log'; readonly level: LogLevel; readonly message: string }
  /** Compares the project's font list with its font folder, after copying more fonts into that. */
  | {
      readonly to: 'font-folder';
      readonly projectFilePath: string;
      readonly fontPaths?: readonly string[];
    }
  /** Tells the user when a document has become too large. */
  | { readonly to: 'widget-count'; readonly before: number; readonly after: number }
  | { readonly to: 'live-preview'; readonly stop: true };

export type Outbox = readonly Outgoing[];

export function withOutgoing(state: DesignState, ...outgoing: readonly Outgoing[]): DesignState {
  return outgoing.length === 0 ? state : { ...state, outbox: [...state.outbox, ...outgoing] };
}
