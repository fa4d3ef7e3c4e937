import { open } from 'node:fs/promises';
import { findInside } from '../../../resources/folders/resource-paths.ts';
import { readGifScreenSize } from '../../../resources/images/decode/read-gif.ts';
import { projectImages } from '../../../resources/images/project-images.ts';
import type { Size } from '../../core/images/image-names.ts';

const headerLength = 10;

/** Nothing for a GIF that is missing or can't be read. */
export async function readGifSize(projectDir: string, path: string): Promise<Size | undefined> {
  const file = findInside(projectImages.rootOf(projectDir), path);
  const gif = file && (await open(file).catch(() => undefined));
  if (!gif) return undefined;
  try {
    const { buffer } = await gif.read(Buffer.alloc(headerLength), 0, headerLength, 0);
    return readGifScreenSize(buffer);
  } catch {
    return undefined;
  } finally {
    await gif.close();
  }
}

/** The size at which a widget plays a GIF. Without one of its own it takes that of the GIF. */
export function gifTargetSize(gifSize: Size, widgetSize: Size): Size {
  const width = Math.round(widgetSize.width);
  const height = Math.round(widgetSize.height);
  return width > 0 && height > 0 ? { width, height } : gifSize;
}
