import type { HostFailure, HostResult } from './host-result.ts';
import type { Kinds } from './operation.ts';

/** An example project that ships with the application. Its files are relative to the examples. */
export interface ExampleManifestEntry {
  readonly id: string;
  readonly lvglVersion: string;
  /** Key of a text that the page translates, like `descKey`. */
  readonly nameKey: string;
  readonly descKey: string;
  readonly zip: string;
  readonly sha256: string;
  readonly sizeBytes: number;
  readonly screenshot?: string;
  /** A firmware project that the user can save. */
  readonly firmwareZip?: string;
  readonly firmwareSha256?: string;
}

export type ExampleListResult =
  | { readonly success: true; readonly examples: readonly ExampleManifestEntry[] }
  | (HostFailure & { readonly examples: readonly [] });

export interface ExampleOperations {
  exampleList(filter?: { lvglVersion?: string }): Promise<ExampleListResult>;
  /** Unpacks the example into a temporary folder, `projectPath`. */
  exampleExtract(request: {
    id: string;
  }): Promise<HostResult<{ projectPath: string; projectFilePath: string }>>;
  exampleGetScreenshot(request: { id: string }): Promise<HostResult<{ dataUrl: string }>>;
  /** Deletes the folder of an unpacked example. */
  exampleCleanup(request: { projectPath: string }): Promise<HostResult>;
  exampleDownloadFirmware(request: {
    id: string;
  }): Promise<HostResult<{ savedPath: string }> | { success: false; canceled: true }>;
}

export const exampleOperations: Kinds<ExampleOperations> = {
  exampleList: 'request',
  exampleExtract: 'request',
  exampleGetScreenshot: 'request',
  exampleCleanup: 'request',
  exampleDownloadFirmware: 'request',
};
