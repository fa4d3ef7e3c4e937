// The process in which a project is drawn by LVGL itself. The host forks it.
import koffi from 'koffi';
import { loadPreviewLibrary } from '../native/preview/preview-library.ts';
import { previewWorker } from '../native/preview/preview-worker.ts';

const answer = previewWorker(loadPreviewLibrary);
process.on('message', (message) => process.send?.(answer(message as Parameters<typeof answer>[0])));
process.on('uncaughtException', (error) => {
  console.error('[preview-worker] Uncaught exception:', error);
  process.exit(1);
});
// On Windows Ctrl+C reaches the worker too, but it is the host that ends it.
process.on('SIGINT', () => {});
// A host that crashed can't end its workers.
process.on('disconnect', () => process.exit());
// A worker that is caught in a loop doesn't hear of that. Windows ends it by itself.
if (process.platform === 'linux') endWithParent();

function endWithParent(): void {
  const [setDeathSignal, killed] = [1, 9];
  koffi.load(null).func('int prctl(int option, unsigned long value)')(setDeathSignal, killed);
}
