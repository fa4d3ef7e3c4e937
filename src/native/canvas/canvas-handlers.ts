import type { CanvasOperations } from '../../bridge/canvas-operations.ts';
import type { HostResult } from '../../bridge/host-result.ts';
import type { Handlers } from '../../bridge/operation.ts';
import { errorText } from '../../base/error-text.ts';
import type { DllWorkerManager } from './dll-worker-manager.ts';
import { nativeWidgetDefinitions } from './native-widget-definitions.ts';
import type { WorkerReply } from '../workers/worker-messages.ts';
import { ensureDllWorker, waitForDllWorker } from './worker-start.ts';

export function canvasHandlers(manager: DllWorkerManager): Handlers<CanvasOperations> {
  let isCanvasStarted = false;

  return {
    sendToLvgl(command) {
      ensureDllWorker(manager);
      return answered(manager.send(command).then(toHostResult));
    },

    sendBatchToLvgl(commands) {
      ensureDllWorker(manager);
      return answered(manager.send({ type: 'BATCH_COMMANDS', commands }).then(toHostResult));
    },

    async initLvglCanvas(width, height, lvglVersion) {
      const isStarting = ensureDllWorker(manager, lvglVersion, { recoverFailed: true });
      if (isStarting) await waitForDllWorker(manager);
      const init = manager.send({ type: 'INIT_CANVAS', width, height });
      const result = await answered(init.then(toHostResult));
      if (result.success) isCanvasStarted = true;
      return result;
    },

    async getLvglFrame() {
      if (!isCanvasStarted) return { success: false, error: 'LVGL not running' };
      return answered(manager.getFrame().then((frame) => ({ success: true, ...frame })));
    },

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

/** That the worker has gone or makes way for another is no mistake of anybody. */
const answered = <Data extends object>(result: Promise<HostResult<Data>>) =>
  result.catch((error): HostResult<Data> => ({ success: false, error: errorText(error) }));
