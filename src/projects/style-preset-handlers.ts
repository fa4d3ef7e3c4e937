/*
 * Stores style presets in one JSON file in the user data folder and offers to list, save, delete
 * and rename them. The three edits share one path: a function gets the stored presets and returns
 * the new list, or throws to refuse. A refusal becomes a failed result that still carries the
 * current list. Stored presets and answered presets differ, as changes that can't be understood
 * are left out only on the way to the caller.
 */
import { join } from 'node:path';
import { errorText } from '../base/error-text.ts';
import { newId } from '../base/ids.ts';
import { isRecord } from '../base/is-record.ts';
import type { Handlers } from '../bridge/operation.ts';
import type {
  StylePreset,
  StylePresetOperations,
  StylePresetResult,
} from '../bridge/style-preset-operations.ts';
import { listOf } from '../model/project/record-kinds.ts';
import { isText } from '../model/project/repair-fields.ts';
import { styleChange } from '../model/styles/style-change.ts';
import { changeJsonFile, type JsonContent, readJsonFile } from '../platform/files/json-file.ts';
import type { Folders } from '../platform/folders/folders.ts';

const stylePresetLimit = 200;

/** Keeps the user's own style presets, for all projects. */
export function stylePresetHandlers({
  userData,
}: Pick<Folders, 'userData'>): Handlers<StylePresetOperations> {
  const file = join(userData, 'style-presets.json');
  // A file that can't be read gives an empty list, so listing doesn't reject, not even inside the
  // error path below.
  const list = () => readJsonFile(file, presetList).then(usablePresets, () => []);
  const change = async (
    edit: (presets: readonly StylePreset[]) => readonly StylePreset[],
  ): Promise<StylePresetResult> => {
    try {
      // The edit works on the presets as stored. Filtering their changes before this point would
      // write the loss back to the file.
      const presets = await changeJsonFile(file, presetList, edit);
      return { success: true, presets: usablePresets(presets) };
    } catch (error) {
      return { success: false, error: errorText(error), presets: await list() };
    }
  };

  return {
    stylePresetList: list,
    stylePresetSave: ({ name, widgetType, changes }) =>
      change((presets) => {
        // The name is checked while the preset is built, so a blank name is reported ahead of
        // missing changes or a full library.
        const preset = { id: newId(), name: usableName(name), widgetType, changes };
        if (!Array.isArray(changes) || changes.length === 0) {
          throw new Error('Preset has no style properties');
        }
        // With 199 presets one more fits; with 200 the save is refused.
        if (presets.length >= stylePresetLimit) throw new Error('Preset library is full');
        return [...presets, preset];
      }),
    stylePresetDelete: ({ id }) =>
      change((presets) => {
        // Without this check, an unknown id would change nothing and still be answered as a
        // success.
        assertKnown(presets, id);
        return presets.filter((preset) => preset.id !== id);
      }),
    stylePresetRename: ({ id, name }) =>
      change((presets) => {
        const newName = usableName(name);
        assertKnown(presets, id);
        return presets.map((preset) => (preset.id === id ? { ...preset, name: newName } : preset));
      }),
  };
}

const presetList: JsonContent<readonly StylePreset[]> = {
  empty: [],
  // Content that is no array is answered with `undefined`. In an array, each entry is judged by
  // itself.
  accept: (json) => (Array.isArray(json) ? json.filter(isPreset) : undefined),
};

/**
 * Of the changes it only asks that they are an array, so a preset with unfamiliar ones is still
 * accepted.
 */
const isPreset = (stored: unknown): stored is StylePreset =>
  isRecord(stored) &&
  [stored.id, stored.name, stored.widgetType].every(isText) &&
  Array.isArray(stored.changes);

/**
 * Presets with the changes that can be understood. In the file they stay as they are: a newer
 * version may understand the others.
 */
const usablePresets = (presets: readonly StylePreset[]): readonly StylePreset[] =>
  presets.map((preset) => ({ ...preset, changes: changeList(preset.changes, { count: 0 }) ?? [] }));

const changeList = listOf(styleChange);

function usableName(name: string): string {
  const trimmed = name.trim();
  if (!trimmed) throw new Error('Preset name is required');
  return trimmed;
}

function assertKnown(presets: readonly StylePreset[], id: string): void {
  if (!presets.some((preset) => preset.id === id)) throw new Error('Preset not found');
}
