import type { CanvasCommand, CanvasOperations } from '../../bridge/canvas-operations.ts';
import type { HostResult } from '../../bridge/host-result.ts';
import type { Handlers } from '../../bridge/operation.ts';
import { orFailure } from '../../platform/files/or-failure.ts';
import type { WorkerReply } from '../workers/worker-messages.ts';
import type { DllWorkerManager } from './dll-worker-manager.ts';
import { nativeWidgetDefinitions } from './native-widget-definitions.ts';
import { ensureDllWorker, waitForDllWorker } from './worker-start.ts';

export function canvasHandlers(manager: DllWorkerManager): Handlers<CanvasOperations> {
  let isCanvasStarted = false;
  // That the worker has gone or makes way for another is nobody's mistake.
  const send = (command: CanvasCommand) =>
    orFailure(async () => toHostResult(await manager.send(command)));

  return {
    sendToLvgl(command) {
      ensureDllWorker(manager);
      return send(command);
    },

    sendBatchToLvgl(commands) {
      ensureDllWorker(manager);
      return send({ type: 'BATCH_COMMANDS', commands });
    },

    async initLvglCanvas(width, height, lvglVersion) {
      const isStarting = ensureDllWorker(manager, lvglVersion, { recoverFailed: true });
      if (isStarting) await waitForDllWorker(manager);
      const result = await send({ type: 'INIT_CANVAS', width, height });
      if (result.success) isCanvasStarted = true;
      return result;
    },

    getLvglFrame: () =>
      orFailure(async () => {
        if (!isCanvasStarted) throw new Error('LVGL not running');
        return { success: true, ...(await manager.getFrame()) };
      }),

    async stopLvgl() {
      isCanvasStarted = false;
      if (manager.isAvailable()) {
        await manager.send({ type: 'STOP' }).catch((error) => {
          console.error('[lvgl:stop] Failed to stop DLL worker canvas:', error);
        });
      }
      return { success: true };
    },

    getWidgetTypes: () => nativeWidgetDefinitions,
  };
}

const toHostResult = (reply: WorkerReply): HostResult =>
  reply.success
    ? { success: true, ...reply.data }
    : { success: false, error: reply.error || 'DLL worker error' };
