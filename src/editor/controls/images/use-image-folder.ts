/*
 * Gives a component the listing of an image folder, loaded from the host through a module-wide
 * cache.
 */
import type { ResourceListing } from '../../../bridge/image-operations.ts';
import { PageCache } from '../../preview/page-cache.ts';
import { useLoaded } from '../../preview/use-loaded.ts';
import { useProjectDir } from '../../preview/use-project-dir.ts';
import { hostApi } from '../../state/host-api.ts';

export type ImageFolder = Pick<ResourceListing, 'folders' | 'files'>;

/** What a folder below assets/images holds; nothing known before the host has answered. */
export function useImageFolder(relativeFolder: string): ImageFolder | undefined {
  const projectDir = useProjectDir();
  const keyOf = (folder: string) => projectDir && JSON.stringify([projectDir, folder]);
  const listing = useLoaded(imageFolders, [relativeFolder], keyOf).get(relativeFolder);
  // Undefined stands for an answer still to come; without a project there is no key to load by, so
  // the folder counts as empty.
  return projectDir ? listing : unreadable;
}

const unreadable: ImageFolder = { folders: [], files: [] };

const imageFolders = new PageCache<ImageFolder>(async (key) => {
  const [projectDir, relativeFolder] = JSON.parse(key) as [string, string];
  const request = hostApi()?.imageList({ projectDir, relativeFolder });
  const listing = await request?.catch(() => undefined);
  // A failure looks the same as a folder without images, so callers need no case for it.
  return listing?.success ? listing : unreadable;
});
