import { patchFields } from '../../../base/change-fields.ts';
import type { BoardRef } from '../../../model/project/project-document.ts';
import type { SystemSettings } from '../../../model/project/system-settings.ts';
import type { ImageSettingsMap } from '../../../model/resources/image-settings.ts';
import type { StorageMedium } from '../../../model/resources/storage-medium.ts';
import type { DesignState } from '../design-state.ts';
import { absentWhenEmpty, editProject } from '../project-edits.ts';

export function updateSystemSettings(
  state: DesignState,
  systemSettings: SystemSettings,
): DesignState {
  return editProject(state, (project) => patchFields(project, { systemSettings }));
}

export function updateStorageMedia(
  state: DesignState,
  media: readonly StorageMedium[],
): DesignState {
  const storageMedia = absentWhenEmpty(media);
  return editProject(state, (project) => patchFields(project, { storageMedia }));
}

export function setProjectBoard(state: DesignState, board: BoardRef): DesignState {
  return editProject(state, (project) => patchFields(project, { board }));
}

/** The settings stand in a file of their own; here is what was read from it. */
export function setImageSettingsMap(
  state: DesignState,
  imageSettingsMap: ImageSettingsMap,
): DesignState {
  return patchFields(state, { imageSettingsMap, imageSettingsLoaded: true });
}

/**
 * Notes that the images are set up in another way than in the code, until that is generated again.
 */
export function markImageSettingsChanged(state: DesignState): DesignState {
  return patchFields(state, { imageSettingsChangedSinceCodegen: true });
}

export function clearImageSettingsChangedFlag(state: DesignState): DesignState {
  return patchFields(state, { imageSettingsChangedSinceCodegen: false });
}
