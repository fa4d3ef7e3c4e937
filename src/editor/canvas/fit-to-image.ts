import { loadProjectImage, type ProjectImage } from '../preview/images/project-images.ts';
import { updateWidget } from '../state/actions/editing.ts';
import type { DesignState } from '../state/design-state.ts';
import { designStore } from '../state/design-store.ts';
import { findEditedWidget } from '../state/edited-document.ts';
import { projectDirOf } from '../state/project-paths.ts';
import { editTogether } from '../state/undo/edit-together.ts';
import { stretchFillPatch, widgetImageSource } from './widget-image.ts';

/** Gives widgets the size of the images that they show. Images that can't be read change nothing. */
export async function fitToImage(ids: readonly string[]): Promise<void> {
  const images = new Map<string, ProjectImage>();
  for (const id of ids) {
    const image = await shownImage(id);
    if (image) images.set(id, image);
  }
  // The widgets may have been edited or deleted meanwhile.
  designStore.run(editTogether, [...images.keys()], (state: DesignState, id: string) => {
    const widget = findEditedWidget(state, id);
    const image = images.get(id);
    if (!widget || !image) return state;
    return updateWidget(state, id, { w: image.w, h: image.h, ...stretchFillPatch(widget) });
  });
}

async function shownImage(id: string): Promise<ProjectImage | undefined> {
  const state = designStore.getState();
  const { projectFilePath, imageSettingsMap } = state;
  const widget = findEditedWidget(state, id);
  const path = widget && widgetImageSource(widget);
  if (!path || projectFilePath === null) return undefined;
  const rotation = imageSettingsMap[path]?.rotation;
  return loadProjectImage({ projectDir: projectDirOf(projectFilePath), path, rotation });
}
