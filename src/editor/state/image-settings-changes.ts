import type { ImageSettingsChange } from '../../bridge/image-operations.ts';
import { type StorageChange, withFreeFilePaths } from '../../model/resources/free-file-paths.ts';
import {
  defaultImageSettings,
  type ImageSettings,
  isGifPath,
} from '../../model/resources/image-settings.ts';
import { t } from '../i18n/texts.ts';
import { askHost } from './ask-host.ts';
import { design, designStore } from './design-store.ts';
import { countFileChange } from './file-changes.ts';
import { openProjectDir } from './open-project-dir.ts';

let pendingWrites = 0;

/**
 * Shows the new settings at once and writes them all in one go. Those of an animation are fixed.
 * When the file can't be written, the user is told and sees again what stands in it.
 */
export async function changeImageSettings(changes: readonly ImageSettingsChange[]): Promise<void> {
  const projectDir = openProjectDir();
  const allowed = changes.filter(({ relativePath }) => !isGifPath(relativePath));
  if (!projectDir || allowed.length === 0) return;
  // With only some of them known, the macros of the other images would go, and their addresses.
  if (!designStore.getState().imageSettingsLoaded) await loadImageSettings(projectDir);

  const settings: Record<string, ImageSettings> = { ...designStore.getState().imageSettingsMap };
  for (const { relativePath, settings: patch } of allowed) {
    settings[relativePath] = { ...defaultImageSettings, ...settings[relativePath], ...patch };
  }
  design.setImageSettingsMap(settings);
  design.markImageSettingsChanged();

  pendingWrites++;
  const answer = await askHost((api) => api.imageSetSettings({ projectDir, changes: allowed }));
  pendingWrites--;
  if (answer.success) {
    countFileChange();
  } else {
    const names = allowed.map(({ relativePath }) => relativePath).slice(0, 3);
    if (allowed.length > names.length) names.push('…');
    design.addLog(
      t('logs.image.settingsFailed', { names: names.join(', '), detail: answer.error }),
      'error',
    );
  }
  // The answer to a later write holds this one as well, and what the user did since.
  if (pendingWrites > 0 || openProjectDir() !== projectDir) return;
  if (answer.success) design.setImageSettingsMap(answer.settings);
  else await loadImageSettings(projectDir);
}

export function saveImageStorage(changes: readonly StorageChange[]): Promise<void> {
  const { imageSettingsMap } = designStore.getState();
  return changeImageSettings(
    withFreeFilePaths(changes, imageSettingsMap).map(({ path, storage }) => ({
      relativePath: path,
      settings: { storage },
    })),
  );
}

/** Names a macro anew. Images name theirs in a file of their own, which has to follow. */
export function renameMacro(index: number, name: string): void {
  const { imageSettingsMap: before } = designStore.getState();
  design.updateMacro(index, { name });
  const renamed = Object.entries(designStore.getState().imageSettingsMap).filter(
    ([path, settings]) => settings !== before[path],
  );
  void changeImageSettings(
    renamed.map(([relativePath, { storage }]) => ({ relativePath, settings: { storage } })),
  );
}

/** Settings that can't be read stay as they were: without them images would lose their macros. */
export async function loadImageSettings(projectDir: string): Promise<void> {
  const answer = await askHost((api) => api.imageGetSettings({ projectDir }));
  if (answer.success && pendingWrites === 0 && openProjectDir() === projectDir) {
    design.setImageSettingsMap(answer.settings);
  }
}
