import type { ResourceFile } from '../../../bridge/image-operations.ts';
import { askHost } from '../../state/ask-host.ts';

/** The images of a folder below assets/images and of all folders in it. One that can't be read has none. */
export async function listAllImages(
  projectDir: string,
  relativeFolder = '',
): Promise<readonly ResourceFile[]> {
  const listing = await askHost((api) => api.imageList({ projectDir, relativeFolder }));
  if (!listing.success) return [];
  const below = listing.folders.map((name) =>
    listAllImages(projectDir, relativeFolder ? `${relativeFolder}/${name}` : name),
  );
  return [...listing.files, ...(await Promise.all(below)).flat()];
}
