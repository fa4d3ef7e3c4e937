/*
 * Builds the canvas worker with Vite and runs it as a process of its own, as the application
 * would. One test sends canvas commands through the manager and reads a frame back, the other cuts
 * the connection and waits for the process to end.
 */
import { once } from 'node:events';
import { join } from 'node:path';
import { build } from 'vite';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { canvasHandlers } from '../native/canvas/canvas-handlers.ts';
import { DllWorkerManager } from '../native/canvas/dll-worker-manager.ts';
import { forkWorker } from '../native/workers/fork-worker.ts';
import { removeWhenFree } from '../platform/files/remove-when-free.ts';
import { aTempFolder } from '../testing/temp-folder.ts';

// Among the packages, as the built worker imports some.
const outDir = join(import.meta.dirname, '../../node_modules/.canvas-worker-test');

beforeAll(async () => {
  const ssr = 'src/app/canvas-worker.ts';
  await build({ configFile: false, logLevel: 'error', build: { ssr, outDir } });
});
afterAll(() => removeWhenFree(outDir));

/**
 * This just keeps the path. The file has to exist when `fork` is called, which is after beforeAll.
 */
const fork = forkWorker(join(outDir, 'canvas-worker.js'));

test('the built worker draws where no native library is installed', async () => {
  const env = { TARNWICK_EXTERNAL: aTempFolder() };
  // The variables that the manager adds come last, so they win over the test's own.
  const manager = new DllWorkerManager(
    (more) => fork({ ...env, ...more }),
    () => {},
  );
  const canvas = canvasHandlers(manager);

  expect(await canvas.initLvglCanvas(8, 5, 'v9.6.0')).toEqual({ success: true });
  expect(
    await canvas.sendToLvgl({ type: 'CREATE_WIDGET', widgetId: 'ok', widgetType: 'lv_btn' }),
  ).toEqual({ success: true, nativeHandle: 1n });
  // 8 × 5 pixels with 4 bytes each make 160 bytes.
  expect(await canvas.getLvglFrame()).toMatchObject({
    width: 8,
    height: 5,
    buffer: { length: 160 },
  });
  await manager.stopGracefully();
});

test('a worker ends with its host', async () => {
  const worker = fork({ TARNWICK_EXTERNAL: aTempFolder() });
  // The first message shows that the worker is running, so it isn't one still loading that loses
  // its host.
  await once(worker, 'message');
  worker.disconnect();
  await once(worker, 'exit');
});
