import type { LvglProfile } from '../core/lvgl-profile.ts';
import { livePreview } from '../core/preview/live-preview.ts';
import { makeScaffold } from '../core/scaffold/make-scaffold.ts';
import { lvgl9HeapCosts } from './heap-costs.ts';
import { lvgl9ImageEncoder } from './images/image-encoder.ts';
import { collectLvConfSettings } from './lv-conf-settings.ts';
import { lvgl9PreviewProps } from './preview/host-files.ts';
import uiUtilC from './project/ui_util.c.hbs?raw';
import { buildSimulatorCMake, buildSimulatorMainC } from './simulator/simulator-files.ts';
import { lvgl9Target } from './target.ts';

export const lvgl9Profile: LvglProfile = {
  id: 'v9',
  target: lvgl9Target,
  images: lvgl9ImageEncoder,
  memory: {
    defaultKb: 64,
    costs: lvgl9HeapCosts,
    layers: { bytesPerPixel: () => 4, stripBytes: 24 * 1024 },
    unpacksFiles: true,
    keptImages: () => 0,
  },
  buildScaffold: makeScaffold({
    target: lvgl9Target,
    buildSimulatorMainC,
    buildSimulatorCMake,
    uiUtilC,
    collectLvConfSettings,
  }),
  buildSimulatorMainC,
  buildSimulatorCMake,
  preview: livePreview(
    {
      project: 'kz54_preview_v9',
      major: 9,
      header: 'include/lvgl/lvgl.h',
      notFound: 'LVGL 9 source not found.',
      includeDirs: ['${LVGL_DIR}/include', '${LVGL_DIR}/include/lvgl'],
      lvConfPath: '"lv_conf_custom.h"',
    },
    lvgl9Target,
    lvgl9PreviewProps,
  ),
};
