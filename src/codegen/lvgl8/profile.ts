import type { LvglProfile } from '../core/lvgl-profile.ts';
import { buildScaffold } from './scaffold.ts';
import { buildSimulatorMainC } from './simulator-main.ts';
import { lvgl8Target } from './target.ts';

export const lvgl8Profile: LvglProfile = {
  id: 'v8',
  target: lvgl8Target,
  buildScaffold,
  buildSimulatorMainC,
};
