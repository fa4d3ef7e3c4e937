/*
 * Prepares the host files of the LVGL 8 preview from two C sources.
 */
import { previewHostFiles } from '../../core/preview/preview-host-files.ts';
import creatorSource from './creators.c?raw';
import displaySource from './display.c?raw';

export const lvgl8PreviewFiles = previewHostFiles({
  creatorSource,
  notCreated: ['lv_qrcode', 'lv_gif'],
  displaySource,
});
