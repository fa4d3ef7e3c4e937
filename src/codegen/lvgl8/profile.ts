/*
 * Gathers in one record what the generator needs to know of LVGL 8: target, image encoder, memory
 * figures, scaffold, simulator and preview. Scaffold and preview get the same lvgl8Target, so both
 * follow the same rules for the C code.
 */
import type { LvglProfile } from '../core/lvgl-profile.ts';
import { livePreview } from '../core/preview/live-preview.ts';
import { makeScaffold } from '../core/scaffold/make-scaffold.ts';
import { lvgl8HeapCosts } from './heap-costs.ts';
import { lvgl8ImageEncoder } from './images/image-encoder.ts';
import { collectLvConfSettings } from './lv-conf-settings.ts';
import uiUtilC from './project/ui_util.c.hbs?raw';
import { buildSimulatorCMake, buildSimulatorMainC } from './simulator/simulator-files.ts';
import { lvgl8Target } from './target.ts';

/**
 * At colour depth 16 a layer pixel counts as ceil(16 / 8) + 1 = 3 bytes, and at depth 8 as 2.
 * Depth 32 stays at 4, because its alpha lies within the four bytes.
 */
export const lvgl8Profile: LvglProfile = {
  id: 'v8',
  target: lvgl8Target,
  images: lvgl8ImageEncoder,
  memory: {
    defaultKb: 48,
    costs: lvgl8HeapCosts,
    layers: {
      // Round corners need alpha, which has a byte of its own beside smaller colours.
      bytesPerPixel: (colorDepth) => (colorDepth === 32 ? 4 : Math.ceil(colorDepth / 8) + 1),
      // It does with what is left.
      stripBytes: 0,
    },
    unpacksFiles: false,
    // The cache size is a number of images; without system settings none counts as kept.
    keptImages: ({ systemSettings }) => systemSettings?.lvgl.imgCacheSize ?? 0,
  },
  buildScaffold: makeScaffold({
    target: lvgl8Target,
    buildSimulatorMainC,
    buildSimulatorCMake,
    uiUtilC,
    collectLvConfSettings,
  }),
  buildSimulatorMainC,
  buildSimulatorCMake,
  preview: livePreview(
    {
      project: 'kz54_preview',
      major: 8,
      header: 'lvgl.h',
      notFound: 'LVGL source not found.',
      includeDirs: ['${LVGL_DIR}', '${LVGL_DIR}/src'],
      lvConfPath: 'lv_conf_custom.h',
    },
    lvgl8Target,
  ),
};
