import type { CSSProperties } from 'react';
import type { ImageFillMode } from '../../../model/project/screen.ts';

// How an image that is smaller or larger than its box is placed in it.

/** For any layer that an image is the background of. */
export function backgroundImageCss(url: string, mode: ImageFillMode): CSSProperties {
  const { size, repeat, position } = imageFills[mode];
  return {
    backgroundImage: `url("${url}")`,
    backgroundSize: size,
    backgroundRepeat: repeat,
    backgroundPosition: position,
    // It runs through below the border.
    backgroundOrigin: 'border-box',
  };
}

/** Lets a layer be seen only where the image is. */
export function imageMaskCss(url: string, mode: ImageFillMode): CSSProperties {
  const { size, repeat, position } = imageFills[mode];
  return {
    maskImage: `url("${url}")`,
    maskSize: size,
    maskRepeat: repeat,
    maskPosition: position,
  };
}

/** In whole pixels. */
const centre = 'round(down, 50%, 1px) round(down, 50%, 1px)';

const imageFills: Readonly<
  Record<ImageFillMode, { size: string; repeat: string; position: string }>
> = {
  STRETCH: { size: '100% 100%', repeat: 'no-repeat', position: '0 0' },
  CENTER: { size: 'auto', repeat: 'no-repeat', position: centre },
  TILE: { size: 'auto', repeat: 'repeat', position: '0 0' },
};
