import { listAllImages } from '../controls/images/list-all-images.ts';
import { addFontAsset, addImageAsset } from '../state/actions/assets.ts';
import { askHost } from '../state/ask-host.ts';
import type { DesignState } from '../state/design-state.ts';
import { designStore } from '../state/design-store.ts';
import { projectDirOf } from '../state/project-paths.ts';

type Read<Rest extends readonly unknown[]> = (state: DesignState, ...rest: Rest) => unknown;

/** For tools that tell of images and fonts: what was copied into the project's folders is its own. */
export function withCopiedResources<Rest extends readonly unknown[]>(read: Read<Rest>): Read<Rest> {
  return async (state, ...rest) => {
    const { projectFilePath } = state;
    if (!projectFilePath) return read(state, ...rest);
    const projectDir = projectDirOf(projectFilePath);
    const [images, fonts] = await Promise.all([
      listAllImages(projectDir),
      askHost((api) => api.fontList({ projectDir, includePrebuilt: true })),
    ]);
    const takeIn = (present: DesignState) => {
      if (present.projectFilePath !== projectFilePath) return present;
      const withImages = images.reduce((s, file) => addImageAsset(s, file.relativePath), present);
      const fontFiles = fonts.success ? fonts.files : [];
      const { isProjectDirty } = present;
      // Nobody has edited anything, and the next reading finds them again.
      return {
        ...fontFiles.reduce((s, file) => addFontAsset(s, file.relativePath), withImages),
        isProjectDirty,
      };
    };
    designStore.run(takeIn);
    return read(takeIn(state), ...rest);
  };
}
