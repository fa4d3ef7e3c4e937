import type { CanvasCommand } from '../../../bridge/canvas-operations.ts';
import type { Schedule } from './schedules.ts';

/** Sends commands in order, but keeps some back for a moment: the next one may replace them. */
export interface CommandSender {
  send(command: CanvasCommand): void;
  /** Sends at once what was kept back. */
  flush(): void;
  /** Forgets what was kept back. */
  dispose(): void;
}

export interface CoalescingOptions<Kept extends CanvasCommand> {
  readonly isKept: (command: CanvasCommand) => command is Kept;
  readonly sendKept: (commands: readonly Kept[]) => void;
  readonly sendOne: (command: CanvasCommand) => void;
  readonly schedule: Schedule;
  /** Each kept command starts the wait anew. */
  readonly waitsForPause?: boolean;
}

export function createCoalescingSender<Kept extends CanvasCommand & { readonly widgetId: string }>(
  options: CoalescingOptions<Kept>,
): CommandSender {
  const { isKept, sendKept, sendOne, schedule, waitsForPause = false } = options;
  const kept = new Map<string, Kept>();
  let unschedule: (() => void) | undefined;

  const stopWaiting = () => {
    unschedule?.();
    unschedule = undefined;
  };
  const flush = () => {
    stopWaiting();
    const commands = [...kept.values()];
    kept.clear();
    if (commands.length > 0) sendKept(commands);
  };
  return {
    send(command) {
      if (isKept(command)) {
        kept.set(`${command.widgetId}:${command.type}`, command);
        if (waitsForPause) stopWaiting();
        unschedule ??= schedule(flush);
      } else {
        // Whatever waits was meant for the widget as it was before this command.
        flush();
        sendOne(command);
      }
    },
    flush,
    dispose() {
      stopWaiting();
      kept.clear();
    },
  };
}
