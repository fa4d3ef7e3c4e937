/*
 * Builds a listener that writes each worker state to the console and sends the user an entry for a
 * crash, a failure or a recovery.
 */
import type { LogLevel } from '../../bridge/log-operations.ts';
import { type LogWindow, pushLog } from '../../platform/log/push-log.ts';
import type { WorkerState } from './dll-worker-manager.ts';

/** Tells the user when the native canvas has crashed, and what became of it. */
export function workerStateLog(
  findWindow: () => LogWindow | undefined,
): (state: WorkerState) => void {
  let hasCrashed = false;
  return (state) => {
    console.log(`[DllWorkerManager] state -> ${state}`);
    const entry = entries[state];
    if (!entry) return;
    const window = findWindow();
    // A ready without a crash before it is an ordinary start.
    const isNews = state !== 'ready' || hasCrashed;
    if (window && isNews) pushLog(window, entry.level, 'app', { messageKey: entry.messageKey });
    // States without an entry return earlier and leave this as it is, so crashed, restarting,
    // ready still counts as a recovery.
    hasCrashed = state === 'crashed';
  };
}

const entries: { readonly [State in WorkerState]?: { level: LogLevel; messageKey: string } } = {
  crashed: { level: 'warn', messageKey: 'logs.app.dllWorkerCrashed' },
  failed: { level: 'error', messageKey: 'logs.app.dllWorkerFailed' },
  ready: { level: 'info', messageKey: 'logs.app.dllWorkerRecovered' },
};
