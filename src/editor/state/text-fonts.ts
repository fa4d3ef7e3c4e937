import type { TextFonts } from '../../model/typographies/line-height.ts';
import { selectOnce } from './select-once.ts';

/** The fonts of the design on the canvas. LVGL makes some objects as large as their texts. */
export const textFonts = selectOnce(({ kzProject, previewLanguage }): TextFonts => ({
  typographies: kzProject?.typographies,
  language: previewLanguage,
}));
