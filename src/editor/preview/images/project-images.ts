import type { Size } from '../../../model/geometry/box.ts';
import { climbsUp } from '../../../model/resources/climbs-up.ts';
import { hostApi } from '../../state/host-api.ts';
import { PageCache } from '../page-cache.ts';
import { decodeImage, turnedImageUrl } from './decoded-image.ts';

/** An image of the project with its natural size, as the canvas shows it. */
export interface ProjectImage extends Size {
  readonly url: string;
  /** The file itself, before it was turned. */
  readonly fileUrl: string;
}

export interface ImageRequest {
  readonly projectDir: string;
  /** Below assets/images. */
  readonly path: string;
  /** Clockwise, in degrees. */
  readonly rotation?: number;
}

export function loadProjectImage(request: ImageRequest): Promise<ProjectImage | undefined> {
  return projectImages.load(projectImageKey(request));
}

/** Whether some preview may still lack an image that it is going to have. */
export function isImageLoadPending(): boolean {
  return projectImages.isLoading;
}

export function projectImageKey({ projectDir, path, rotation = 0 }: ImageRequest): string {
  const filePath = `${projectDir}/assets/images/${path}`.replaceAll('\\', '/');
  // A turned copy of an animation would stand still.
  return JSON.stringify([filePath, /\.gif$/i.test(path) ? 0 : rotation]);
}

export const projectImages: PageCache<ProjectImage> = new PageCache(async (key) => {
  const [filePath, rotation] = JSON.parse(key) as [string, number];
  // The generated code doesn't find it either.
  if (climbsUp(filePath)) return undefined;
  const fileUrl = await hostApi()?.imageGetThumbnail(filePath);
  if (!fileUrl) return undefined;
  const known = projectImages.peek(key);
  if (known?.fileUrl === fileUrl) return known;
  const image = await decodeImage(fileUrl);
  const { naturalWidth, naturalHeight } = image;
  const [w, h] =
    rotation % 180 === 0 ? [naturalWidth, naturalHeight] : [naturalHeight, naturalWidth];
  return { url: rotation === 0 ? fileUrl : turnedImageUrl(image, rotation), w, h, fileUrl };
}, 200);
