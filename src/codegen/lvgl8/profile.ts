import type { LvglProfile } from '../core/lvgl-profile.ts';
import { lvgl8ImageEncoder } from './images/image-encoder.ts';
import { buildScaffold } from './scaffold.ts';
import { buildSimulatorCMake, buildSimulatorMainC } from './simulator/simulator-files.ts';
import { lvgl8Target } from './target.ts';

export const lvgl8Profile: LvglProfile = {
  id: 'v8',
  target: lvgl8Target,
  images: lvgl8ImageEncoder,
  memory: {
    defaultKb: 48,
    objectFactor: 1,
    unpacksFiles: false,
    keptImages: ({ systemSettings }) => systemSettings?.lvgl.imgCacheSize ?? 0,
  },
  buildScaffold,
  buildSimulatorMainC,
  buildSimulatorCMake,
};
