import type { FileFilter } from '../bridge/dialog-questions.ts';
import type { HostResult } from '../bridge/host-result.ts';
import type { LogLevel } from '../bridge/log-operations.ts';
import type { ProjectService } from '../projects/project-service.ts';
import type { DecodedImage } from '../resources/images/decoded-image.ts';

/** The host interface that this application has. A plug-in for another one isn't loaded. */
export const hostApiVersion = 1;

/** What the module of a plug-in exports. */
export interface PluginModule {
  activate(host: PluginHostApi): unknown;
  deactivate?(): unknown;
}

/** What a plug-in can use besides Node. */
export interface PluginHostApi extends PluginServices {
  readonly apiVersion: typeof hostApiVersion;
  readonly ipc: {
    /** Another handler for the same method replaces the first. */
    handle(method: string, handler: PluginHandler): void;
  };
  /** Writes to the log file. */
  log(level: LogLevel, message: string): void;
}

/** What is the same for all plug-ins. */
export interface PluginServices {
  readonly appVersion: string;
  readonly dialog: {
    showOpenDialog(event: PluginEvent, options?: OpenDialogOptions): Promise<OpenDialogResult>;
    showSaveDialog(event: PluginEvent, options?: SaveDialogOptions): Promise<SaveDialogResult>;
  };
  readonly project: Pick<ProjectService, 'scaffold' | 'save'>;
  readonly image: { decodeImage(path: string): Promise<HostResult<DecodedImage>> };
}

/** Answers a request of the page or of the host. */
export type PluginHandler = (event: PluginEvent, payload: unknown) => unknown;

/** A dialog takes it back, to open where the request came from. */
export interface PluginEvent {
  readonly sender: string;
}

export interface SaveDialogOptions {
  readonly title?: string;
  readonly defaultPath?: string;
  readonly filters?: readonly FileFilter[];
}

export interface OpenDialogOptions extends SaveDialogOptions {
  /** One file, unless they say more. */
  readonly properties?: readonly ('openFile' | 'openDirectory' | 'multiSelections')[];
}

export interface OpenDialogResult {
  readonly canceled: boolean;
  readonly filePaths: readonly string[];
}

export interface SaveDialogResult {
  readonly canceled: boolean;
  readonly filePath?: string;
}
