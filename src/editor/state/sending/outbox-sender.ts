import type { CanvasCommand } from '../../../bridge/canvas-operations.ts';
import { writeUiAppLog } from '../app-log.ts';
import { hostApi } from '../host-api.ts';
import type { Outbox, Outgoing } from '../outbox.ts';
import { writeStored } from '../page-storage.ts';
import { projectDirOf } from '../project-paths.ts';
import { checkWidgetCountWarning } from '../warnings.ts';
import { createDebouncedSender, createFrameBatchedSender } from './canvas-senders.ts';
import type { Schedule } from './schedules.ts';

export interface OutboxSenderOptions {
  /** When moved and resized widgets are sent. */
  readonly onNextFrame: Schedule;
  /** When edited properties are sent, unless there is another edit before. */
  readonly afterPause: Schedule;
  readonly onFontFolderRead: (projectFilePath: string, fontFiles: readonly string[]) => void;
}

/** Carries out what the actions want done outside the page's state. */
export function createOutboxSender(options: OutboxSenderOptions): (outbox: Outbox) => void {
  const carriers = createCarriers(options);
  return (outbox) => {
    for (const outgoing of outbox) {
      const carry = carriers[outgoing.to] as (outgoing: Outgoing) => void;
      carry(outgoing);
    }
  };
}

type Carriers = {
  readonly [To in Outgoing['to']]: (outgoing: Extract<Outgoing, { readonly to: To }>) => void;
};

function createCarriers(options: OutboxSenderOptions): Carriers {
  const { onNextFrame, afterPause, onFontFolderRead } = options;
  const sendOne = (command: CanvasCommand) => ignoreFailure(hostApi()?.sendToLvgl(command));
  const geometry = createFrameBatchedSender({
    schedule: onNextFrame,
    sendOne,
    sendBatch: (commands) => ignoreFailure(hostApi()?.sendBatchToLvgl(commands)),
  });
  const properties = createDebouncedSender({ schedule: afterPause, sendOne });
  return {
    canvas: ({ command }) => geometry.send(command),
    'canvas-properties': ({ command }) => properties.send(command),
    async 'new-widget'({ create, then }) {
      try {
        await hostApi()?.sendToLvgl(create);
      } catch (error) {
        console.error('[designStore] Failed to sync widget to LVGL:', error);
        return;
      }
      then.forEach(geometry.send);
    },
    storage: ({ key, value }) => writeStored(key, value),
    'app-log': ({ message, level }) => writeUiAppLog(message, level),
    async 'font-folder'({ projectFilePath, fontPaths = [] }) {
      const projectDir = projectDirOf(projectFilePath);
      const copies = fontPaths.map((sourcePath) =>
        hostApi()?.fontImport({ projectDir, sourcePath }),
      );
      await Promise.allSettled(copies);
      const fontFiles = await listFontFiles(projectDir);
      if (fontFiles) onFontFolderRead(projectFilePath, fontFiles);
    },
    'widget-count': ({ before, after }) => checkWidgetCountWarning(before, after),
    'live-preview': () => ignoreFailure(hostApi()?.previewStop()),
  };
}

/**
 * The font files of a project. None when the folder can't be read; the project then keeps its list.
 */
async function listFontFiles(projectDir: string): Promise<readonly string[] | undefined> {
  const request = hostApi()?.fontList({ projectDir, includePrebuilt: true });
  const listing = await request?.catch(() => undefined);
  return listing?.success ? listing.files.map((file) => file.relativePath) : undefined;
}

/** Nobody waits for the answer. */
function ignoreFailure(request: Promise<unknown> | undefined): void {
  request?.catch(() => {});
}
