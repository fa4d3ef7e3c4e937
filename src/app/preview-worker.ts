// The process in which a project is drawn by LVGL itself. The host forks it.
import { loadPreviewLibrary } from '../native/preview/preview-library.ts';
import { previewWorker } from '../native/preview/preview-worker.ts';

const answer = previewWorker(loadPreviewLibrary);
process.on('message', (message) => process.send?.(answer(message as Parameters<typeof answer>[0])));
process.on('uncaughtException', (error) => {
  console.error('[preview-worker] Uncaught exception:', error);
  process.exit(1);
});
// Ctrl+C reaches the worker too, but it is the host that ends it.
process.on('SIGINT', () => {});
// A host that crashed can't end its workers.
process.on('disconnect', () => process.exit());
