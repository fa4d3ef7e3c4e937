import type { StyleChange } from '../model/styles/style-change.ts';
import type { HostResult } from './host-result.ts';
import type { Kinds } from './operation.ts';

/** A named set of style values that the user keeps for all projects. */
export interface StylePreset {
  readonly id: string;
  /** Need not be unique. */
  readonly name: string;
  /** The type it was taken from; "*" for any. */
  readonly widgetType: string;
  readonly changes: readonly StyleChange[];
}

/** Carries the list as it is now, also after a failure. */
export type StylePresetResult = HostResult & { readonly presets: readonly StylePreset[] };

export interface StylePresetOperations {
  stylePresetList(): Promise<readonly StylePreset[]>;
  stylePresetSave(preset: Omit<StylePreset, 'id'>): Promise<StylePresetResult>;
  stylePresetDelete(request: { id: string }): Promise<StylePresetResult>;
  stylePresetRename(request: { id: string; name: string }): Promise<StylePresetResult>;
}

export const stylePresetOperations: Kinds<StylePresetOperations> = {
  stylePresetList: 'request',
  stylePresetSave: 'request',
  stylePresetDelete: 'request',
  stylePresetRename: 'request',
};
