import { resolveLvglVersion } from '../../model/lvgl/versions.ts';
import type { DllWorkerManager, WorkerState } from './dll-worker-manager.ts';

const workerWaitMs = 5000;
const workerPollMs = 50;

/** Starts a worker where one is due. Answers whether it is worth waiting for. */
export function ensureDllWorker(
  manager: DllWorkerManager,
  versionId?: string,
  { recoverFailed = false } = {},
): boolean {
  const state = manager.getState();
  if (state === 'idle') {
    manager.start(versionId);
    return false;
  }
  if (state === 'failed') {
    if (recoverFailed) manager.start(versionId ?? manager.getVersionId());
    return recoverFailed;
  }
  if (versionId === undefined) return false;
  if (resolveLvglVersion(versionId).id === manager.getVersionId()) {
    return state === 'loading' || state === 'restarting';
  }
  manager.start(versionId);
  return true;
}

/** Waits until the worker serves or has given up, but not for ever. */
export async function waitForDllWorker(
  manager: DllWorkerManager,
  timeoutMs = workerWaitMs,
): Promise<void> {
  const settled: readonly WorkerState[] = ['ready', 'crashed', 'failed'];
  for (let waited = 0; waited < timeoutMs; waited += workerPollMs) {
    if (settled.includes(manager.getState())) return;
    await sleep(workerPollMs);
  }
}

/** Starts the worker with the application, which goes on whatever becomes of it. */
export async function startDllWorkerOnLaunch(manager: DllWorkerManager): Promise<void> {
  try {
    // The splash window comes first.
    await sleep(0);
    ensureDllWorker(manager);
    await waitForDllWorker(manager);
  } catch (error) {
    console.error('[startup] LVGL DLL worker start failed:', error);
  }
}

// Node's own `setTimeout` of promises would not follow the clock of the tests.
const sleep = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));
