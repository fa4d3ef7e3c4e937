import type { LvglProfile } from '../core/lvgl-profile.ts';
import { lvgl8ImageEncoder } from './images/image-encoder.ts';
import { buildScaffold } from './scaffold.ts';
import { buildSimulatorMainC } from './simulator-main.ts';
import { lvgl8Target } from './target.ts';

export const lvgl8Profile: LvglProfile = {
  id: 'v8',
  target: lvgl8Target,
  images: lvgl8ImageEncoder,
  buildScaffold,
  buildSimulatorMainC,
};
