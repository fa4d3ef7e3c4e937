import { t } from '../../i18n/texts.ts';
import { reloadCanvasFonts } from '../../preview/fonts/canvas-fonts.ts';
import { reloadPreviewImages } from '../../preview/images/use-preview-images.ts';
import { design, designStore } from '../../state/design-store.ts';
import { countFileChange } from '../../state/file-changes.ts';
import { unsavedCustomFiles } from '../../state/unsaved-work.ts';
import { loadImageSettings } from '../load-image-settings.ts';
import { toolFailure } from '../tool-failure.ts';
import type { ReadHandler } from '../tool-handlers.ts';

// What tools of the host have done to files, as the open project has to know it.

export const assetRegister: ReadHandler<'asset_register'> = (state, { kind, path }) => {
  const { images = [], fonts = [] } = state.kzProject?.assets ?? {};
  const alreadyListed = (kind === 'image' ? images : fonts).includes(path);
  if (!alreadyListed) {
    if (kind === 'image') design.addImageAsset(path);
    else design.addFontAsset(path);
    const kindText = t(kind === 'image' ? 'logs.mcp.kindImage' : 'logs.mcp.kindFont');
    design.addLog(t('logs.mcp.assetImported', { kind: kindText, path }));
  }
  // The file may have replaced one that is shown.
  if (kind === 'image') reloadPreviewImages();
  else reloadCanvasFonts();
  return { kind, path, alreadyListed };
};

export const imageSettingsSync: ReadHandler<'image_settings_sync'> = async ({
  projectFilePath,
}) => {
  if (!projectFilePath) throw toolFailure('internal', 'Image settings cannot be reloaded here.');
  const settings = await loadImageSettings(projectFilePath);
  if (!settings) throw toolFailure('internal', 'Reading the image settings failed.');
  // They belong to the project that they were read for.
  if (designStore.getState().projectFilePath === projectFilePath) {
    design.setImageSettingsMap(settings);
    design.markImageSettingsChanged();
    countFileChange();
  }
  return { count: Object.keys(settings).length };
};

export const customCodeGetState: ReadHandler<'custom_code_get_state'> = (state) => ({
  dirtyFiles: unsavedCustomFiles(state),
});
