import type { HostFailure, HostResult } from './host-result.ts';
import type { Kinds } from './operation.ts';

/** A board that projects can be made for. Its files are relative to the board templates. */
export interface BoardTemplateEntry {
  readonly id: string;
  readonly lvglVersion: string;
  readonly deviceId: string;
  readonly deviceName: string;
  /** The wizard groups boards by it. */
  readonly series: string;
  readonly templateVersion: string;
  readonly zip: string;
  readonly sha256: string;
  readonly sizeBytes: number;
  readonly screenshot?: string;
  /** Width and height in pixels, as in "800x480". */
  readonly resolution?: string;
  readonly busInterface?: string;
  /** A number followed by K or KB. */
  readonly sram?: string;
  /** LVGL's memory in new projects; absent: worked out from `sram`. */
  readonly lvMemSizeKb?: number;
}

export type BoardTemplateListResult =
  | { readonly success: true; readonly templates: readonly BoardTemplateEntry[] }
  | (HostFailure & { readonly templates: readonly [] });

export interface BoardTemplateOperations {
  deviceTemplateList(filter?: { lvglVersion?: string }): Promise<BoardTemplateListResult>;
  deviceTemplateGetScreenshot(request: { id: string }): Promise<HostResult<{ dataUrl: string }>>;
}

export const boardTemplateOperations: Kinds<BoardTemplateOperations> = {
  deviceTemplateList: 'request',
  deviceTemplateGetScreenshot: 'request',
};
