import { errorText } from '../../base/error-text.ts';
import type { CanvasCommand } from '../../bridge/canvas-operations.ts';
import {
  isPing,
  type MessageFromWorker,
  type MessageToWorker,
  workerLifecycleId,
  type WorkerSignal,
} from '../workers/worker-messages.ts';
import type { LVGLService } from './lvgl-service.ts';

const canvasWorkerErrorLimit = 10;

export interface CanvasRequest {
  readonly command: CanvasCommand;
}

/** The process in which a worker runs. */
export interface WorkerSide {
  /** Resolves when the message has gone out: a process that ends earlier takes it along. */
  send(message: MessageFromWorker): Promise<void>;
  exit(code: number): void;
}

export interface CanvasWorker {
  start(): void;
  receive(message: MessageToWorker<CanvasRequest>): Promise<void>;
  /** Something threw outside of any command. */
  crash(error: unknown): Promise<void>;
}

/** Answers the host's commands, in a process of its own that the library may bring down. */
export function canvasWorker(service: LVGLService, side: WorkerSide): CanvasWorker {
  let failures = 0;
  const signal = (data: WorkerSignal['data']) =>
    side.send({ id: workerLifecycleId, success: true, data });

  return {
    start() {
      try {
        service.preload();
        signal({ lifecycle: 'ready' });
      } catch (error) {
        console.error('[dll-worker] DLL preload failed:', errorText(error));
        signal({ lifecycle: 'failed', error: errorText(error) });
      }
    },

    async receive(message) {
      if (isPing(message)) return signal({ lifecycle: 'alive' });
      const { id, command } = message;
      const reply = service.handleCommand(command);
      if (reply.success) failures = 0;
      else if (!reply.rejected) failures++;
      const isSpent = failures >= canvasWorkerErrorLimit;

      await side.send(
        reply.success
          ? { id, success: true, data: reply.data }
          : { id, success: false, error: reply.error },
      );
      if (!isSpent) return;
      console.error(
        `[dll-worker] Consecutive error limit reached (${canvasWorkerErrorLimit}), exiting for restart`,
      );
      side.exit(1);
    },

    async crash(error) {
      console.error('[dll-worker] Uncaught exception:', error);
      await signal({ lifecycle: 'crashed', error: errorText(error) });
      side.exit(1);
    },
  };
}
