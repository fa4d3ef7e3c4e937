import { designStore } from './design-store.ts';
import { projectDirOf } from './project-paths.ts';

/** Work that takes a while may end when another project is open. None for one never saved. */
export function openProjectDir(): string | undefined {
  const { projectFilePath } = designStore.getState();
  return projectFilePath ? projectDirOf(projectFilePath) : undefined;
}
