import type { ImageFillMode } from '../../../model/project/screen.ts';
import type { BuildContext } from '../build-context.ts';

export interface Size {
  readonly width: number;
  readonly height: number;
}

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
  return `${path}\n${width}x${height}\n${fillMode}`;
}
