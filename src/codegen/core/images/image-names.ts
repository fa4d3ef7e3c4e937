import type { ImageFillMode } from '../../../model/project/screen.ts';
import type { BuildContext } from '../build-context.ts';

export interface Size {
  readonly width: number;
  readonly height: number;
}

/** A file that isn't there, of which nothing is drawn. Without any source LVGL 8 writes "No data". */
export const noImage = '" "';

/** The C symbol of an image: of the copy made for this size, or else of the image itself. */
export function imageName(
  path: string,
  { images }: BuildContext,
  size?: Size,
  fillMode?: ImageFillMode,
): string | undefined {
  const { imageNameByPath } = images;
  const fitted = size && imageNameByPath.get(sizedImageKey(path, size, fillMode));
  return fitted ?? imageNameByPath.get(path);
}

/** Under this key a copy of an image stands that was fitted to a widget. */
export function sizedImageKey(
  path: string,
  { width, height }: Size,
  fillMode: ImageFillMode = 'STRETCH',
): string {
  // An image has whole pixels, whatever a widget was dragged to.
  return `${path}\n${Math.round(width)}x${Math.round(height)}\n${fillMode}`;
}

/** What a key of `imageNameByPath` stands for. An image at its own size has no box. */
export interface ImageKey {
  readonly path: string;
  readonly box?: Size & { readonly fillMode: ImageFillMode };
}

export function parseImageKey(key: string): ImageKey {
  const [, path, width, height, fillMode] = /^(.*)\n(-?\d+)x(-?\d+)\n(\w+)$/s.exec(key) ?? [];
  if (path === undefined) return { path: key };
  const size = { width: Number(width), height: Number(height) };
  return { path, box: { ...size, fillMode: fillMode as ImageFillMode } };
}
