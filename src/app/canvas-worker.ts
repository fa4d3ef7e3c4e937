// The process in which the native canvas lives. The host forks it.
import { join } from 'node:path';
import { canvasWorker } from '../native/canvas/canvas-worker.ts';
import { loadCanvasLibrary } from '../native/canvas/load-canvas-library.ts';
import { LVGLBridge } from '../native/canvas/lvgl-bridge.ts';
import { LVGLService } from '../native/canvas/lvgl-service.ts';
import { createFolders } from '../platform/folders/folders.ts';
import { lvglLibraryDir } from '../platform/folders/lvgl-folders.ts';

const folders = createFolders(process.env, join(import.meta.dirname, '../..'));
const libraryDir = lvglLibraryDir(folders, process.env.LVGL_WORKER_VERSION);
const service = new LVGLService(new LVGLBridge(() => loadCanvasLibrary(libraryDir)));

const worker = canvasWorker(service, {
  send: (message) =>
    new Promise((resolve) => process.send?.(message, undefined, undefined, () => resolve())),
  exit: (code) => process.exit(code),
});
process.on('message', worker.receive);
process.on('uncaughtException', worker.crash);
// On Windows Ctrl+C reaches the worker too, but it is the host that ends it.
process.on('SIGINT', () => {});
// A host that crashed can't end its workers.
process.on('disconnect', () => process.exit());
worker.start();
