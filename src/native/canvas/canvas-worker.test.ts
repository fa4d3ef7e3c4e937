import { expect, onTestFinished, test } from 'vitest';
import type { CanvasCommand } from '../../bridge/canvas-operations.ts';
import type { MessageFromWorker } from '../workers/worker-messages.ts';
import { boxCanvas } from './box-canvas.ts';
import type { CanvasLibrary } from './canvas-library.ts';
import { canvasWorker } from './canvas-worker.ts';
import { LVGLBridge } from './lvgl-bridge.ts';
import { LVGLService } from './lvgl-service.ts';

function aWorker(loadLibrary: () => CanvasLibrary) {
  const sent: MessageFromWorker[] = [];
  const exits: number[] = [];
  const service = new LVGLService(new LVGLBridge(loadLibrary));
  onTestFinished(() => service.stop());
  const worker = canvasWorker(service, {
    send: async (message) => void sent.push(message),
    exit: (code) => void exits.push(code),
  });
  worker.start();
  return { sent, exits, worker };
}

const unknown = { type: 'DANCE' } as unknown as CanvasCommand;
const init: CanvasCommand = { type: 'INIT_CANVAS', width: 8, height: 5 };
const refused: CanvasCommand = { type: 'SET_TEXT', widgetId: 'none', text: '' };

test('ten failures in a row end the worker, refused commands aside', async () => {
  const { sent, exits, worker } = aWorker(boxCanvas);
  const fail = async (times: number) => {
    for (let i = 0; i < times; i++) await worker.receive({ id: 1, command: unknown });
  };
  await fail(9);
  await worker.receive({ id: 2, command: init });
  await fail(9);
  await worker.receive({ id: 3, command: refused });
  expect(exits).toEqual([]);

  await fail(1);
  expect(exits).toEqual([1]);
  expect(sent.at(-1)).toEqual({ id: 1, success: false, error: 'Unknown command type: DANCE' });
});

test('a worker without a working library says so and goes on answering', async () => {
  const { sent, worker } = aWorker(() => {
    throw new Error('broken');
  });
  await worker.receive({ id: 1, command: init });
  expect(sent).toEqual([
    { id: -1, success: true, data: { lifecycle: 'failed', error: 'broken' } },
    { id: 1, success: false, error: 'broken' },
  ]);
});
