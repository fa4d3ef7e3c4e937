import { findWidgetById } from '../../model/widgets/widget-tree.ts';
import { loadProjectImage } from '../preview/images/project-images.ts';
import { design, designStore } from '../state/design-store.ts';
import { projectDirOf } from '../state/project-paths.ts';
import { stretchFillPatch, widgetImageSource } from './widget-image.ts';

/** Gives widgets the size of the images that they show. Images that can't be read change nothing. */
export async function fitToImage(ids: readonly string[]): Promise<void> {
  for (const id of ids) {
    const { widgets, projectFilePath, imageSettingsMap } = designStore.getState();
    const shown = findWidgetById(widgets, id);
    const path = shown && widgetImageSource(shown);
    if (!path || projectFilePath === null) continue;
    const projectDir = projectDirOf(projectFilePath);
    const rotation = imageSettingsMap[path]?.rotation;
    const image = await loadProjectImage({ projectDir, path, rotation });
    // It may have been edited meanwhile.
    const widget = findWidgetById(designStore.getState().widgets, id);
    if (!image || !widget) continue;
    design.updateWidget(id, { w: image.w, h: image.h, ...stretchFillPatch(widget) });
  }
}
