import type { CSSProperties } from 'react';
import type { CssTransform } from '../images/image-transform.ts';

/** How a widget's own style turns, zooms and moves it. LVGL does it about the top left corner. */
export function ownTransform({ transform, transformOrigin }: CSSProperties): CssTransform {
  return transform ? { transform, transformOrigin: String(transformOrigin ?? '0px 0px') } : {};
}
