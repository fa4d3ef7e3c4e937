import { isFontLoadPending } from './fonts/canvas-fonts.ts';
import { isImageLoadPending } from './images/project-images.ts';

/** Whether previews may still change by themselves: lines end elsewhere once their font is there. */
export function isPreviewLoading(): boolean {
  return isImageLoadPending() || isFontLoadPending();
}
