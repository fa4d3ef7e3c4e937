import type { CSSProperties } from 'react';
import { styleValuesToCss } from '../../preview/styles/style-css.ts';

/** Turns one colour into another. The colour that it starts from is kept beside it. */
export interface ColorGradient {
  /** NONE: there is a single colour. What else is set here waits until a direction is chosen. */
  readonly dir: 'NONE' | 'HOR' | 'VER';
  readonly color: string;
  /** Where the change begins and ends, 0 to 255. */
  readonly mainStop?: number;
  readonly gradStop?: number;
  readonly dither?: 'NONE' | 'ORDERED' | 'ERR_DIFF';
}

/** A colour as the canvas paints it. */
export function paintCss(color: string, opacity = 255, gradient?: ColorGradient): CSSProperties {
  return styleValuesToCss({
    bg_color: color,
    bg_opa: opacity,
    bg_grad_dir: gradient?.dir,
    bg_grad_color: gradient?.color,
    bg_main_stop: gradient?.mainStop,
    bg_grad_stop: gradient?.gradStop,
  });
}
