import { useEffect } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { ownValue } from '../../../base/own-value.ts';
import type { ImageSettings, ImageSettingsMap } from '../../../model/resources/image-settings.ts';
import { design, designStore } from '../../state/design-store.ts';
import { countFileChange } from '../../state/file-changes.ts';
import { hostApi } from '../../state/host-api.ts';
import { projectDirOf } from '../../state/project-paths.ts';
import { selectOnce } from '../../state/select-once.ts';
import { useDesign } from '../../state/use-design.ts';
import { PageCache } from '../page-cache.ts';
import { useLoaded, useSame } from '../use-loaded.ts';
import {
  loadProjectImage,
  type ProjectImage,
  projectImageKey,
  projectImages,
} from './project-images.ts';

/** An image as the canvas shows it: turned as its settings say. */
export function usePreviewImage(path: string | undefined): ProjectImage | undefined {
  return usePreviewImages(path ? [path] : []).get(path ?? '');
}

/**
 * The images at these paths, as the canvas shows them. Images that can't be shown yet are missing.
 */
export function usePreviewImages(paths: readonly string[]): ReadonlyMap<string, ProjectImage> {
  const { projectDir } = useDesign(imageSource);
  const settings = useImageSettings(paths);
  const keyOf = (path: string) =>
    projectDir && projectImageKey({ projectDir, path, rotation: settings.get(path)?.rotation });
  return useLoaded(projectImages, paths, keyOf, useStore(imageChanges));
}

/** Goes up when files may have come, gone or been replaced. */
const imageChanges = createStore<number>(() => 0);

/** For whoever has changed the image files of the project: what is shown may be another image now. */
export function reloadPreviewImages(): void {
  imageChanges.setState((changes) => changes + 1, true);
  countFileChange();
}

/** By path. Images that nobody has changed the settings of have none. */
export function useImageSettings(
  paths: readonly string[],
): ReadonlyMap<string, ImageSettings | undefined> {
  const { projectDir, isLoaded, settings } = useDesign(imageSource);
  const isMissing = !isLoaded && paths.length > 0;
  useEffect(() => {
    if (isMissing && projectDir) void loadImageSettings(projectDir);
  }, [isMissing, projectDir]);
  return useSame(new Map(paths.map((path) => [path, ownValue(settings, path)])));
}

const imageSource = selectOnce(
  ({ projectFilePath, imageSettingsLoaded: isLoaded, imageSettingsMap: settings }) => ({
    projectDir: projectFilePath ? projectDirOf(projectFilePath) : undefined,
    isLoaded,
    settings,
  }),
);

/** Loads what previews of these images need, so that they are complete at once. */
export async function prefetchImages(paths: readonly string[]): Promise<void> {
  const { projectFilePath, imageSettingsMap } = designStore.getState();
  if (!projectFilePath) return;
  const projectDir = projectDirOf(projectFilePath);
  const load = (path: string) =>
    loadProjectImage({ projectDir, path, rotation: imageSettingsMap[path]?.rotation });
  await Promise.all(paths.map(load));
}

async function loadImageSettings(projectDir: string): Promise<void> {
  const settings = await settingsFiles.load(projectDir);
  const { projectFilePath, imageSettingsLoaded } = designStore.getState();
  const isOpen = projectFilePath !== null && projectDirOf(projectFilePath) === projectDir;
  if (isOpen && !imageSettingsLoaded) design.setImageSettingsMap(settings ?? {});
}

const settingsFiles = new PageCache<ImageSettingsMap>(async (projectDir) => {
  const answer = await hostApi()?.imageGetSettings({ projectDir });
  return answer?.success ? answer.settings : undefined;
});
