/*
 * Wires the preview service to the host and maps the page's preview operations onto it. Sync and
 * stop go through the service, which queues requests and decides about builds, while frames, rects
 * and single edits go straight to the running library. Status flows back to the page as bridge
 * events, and errors go to its log. When the page is gone, the service is stopped and its worker
 * with it.
 */
import { existsSync } from 'node:fs';
import type { HostResult } from '../../bridge/host-result.ts';
import type { Handlers } from '../../bridge/operation.ts';
import type { PreviewOperations, PreviewSyncRequest } from '../../bridge/preview-operations.ts';
import type { LivePreview } from '../../codegen/core/preview/live-preview.ts';
import type { Folders } from '../../platform/folders/folders.ts';
import { type LogWindow, pushLog } from '../../platform/log/push-log.ts';
import type { Processes } from '../../platform/processes/processes.ts';
import type { HostBridge } from '../../platform/server/host-bridge.ts';
import type { ForkWorker } from '../workers/fork-worker.ts';
import { PreviewDllBuilder } from './preview-dll-builder.ts';
import { PreviewService } from './preview-service.ts';
import { PreviewWorkerClient } from './preview-worker-client.ts';

export interface PreviewContext {
  readonly folders: Folders;
  readonly processes: Processes;
  readonly bridge: Pick<HostBridge, 'emit' | 'onPageGone'>;
  readonly window: LogWindow;
  readonly fork: ForkWorker;
  /** How long the project's code may keep the worker busy. */
  readonly timeoutMs?: number;
  profileOf(lvglVersion: string | undefined): LivePreview;
  generate(request: PreviewSyncRequest): Promise<HostResult>;
}

export function createPreviewService(context: PreviewContext): PreviewService {
  const { folders, processes, bridge, window, fork, timeoutMs } = context;
  // The exit callback below names this constant before it is assigned. That works because the
  // callback reads it only when the worker exits, after the constructor has returned.
  const service: PreviewService = new PreviewService({
    ...context,
    // This has to stand after the spread, or the context's own generate would win and the folder
    // check would be skipped.
    async generate(request) {
      const { projectDir } = request;
      // A project that was moved away must not come back half.
      if (existsSync(projectDir)) return context.generate(request);
      // The service turns this answer into a failed build, so the text reaches the page as the
      // error.
      return { success: false, error: `project folder not found: ${projectDir}` };
    },
    client: new PreviewWorkerClient(fork, () => service.handleExit(), timeoutMs),
    builder: new PreviewDllBuilder(folders, processes),
    onStatus: (status) => bridge.emit('onPreviewStatus', status),
    log: (message) => pushLog(window, 'error', 'codegen', message),
  });
  // Nobody else would end the worker.
  bridge.onPageGone(() => service.stop());
  return service;
}

export const previewHandlers = (service: PreviewService): Handlers<PreviewOperations> => ({
  previewSync: (request) => service.sync(request),
  previewGetFrame: () => service.running.getFrame(),
  previewGetRects: (widgetIds) => service.running.getRects(widgetIds),
  previewSetGeometry: (rect) => service.running.setGeometry(rect),
  previewSetStyle: (style) => service.running.setStyle(style),
  previewLoadScreen: (screenId) => service.running.loadScreen(screenId),
  // Stopping returns nothing to wait for, so the handler makes the answer itself.
  previewStop() {
    service.stop();
    return { success: true };
  },
});
