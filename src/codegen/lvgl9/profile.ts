import type { LvglProfile } from '../core/lvgl-profile.ts';
import { lvgl9ImageEncoder } from './images/image-encoder.ts';
import { buildScaffold } from './scaffold.ts';
import { buildSimulatorCMake, buildSimulatorMainC } from './simulator/simulator-files.ts';
import { lvgl9Target } from './target.ts';

export const lvgl9Profile: LvglProfile = {
  id: 'v9',
  target: lvgl9Target,
  images: lvgl9ImageEncoder,
  memory: { defaultKb: 64, objectFactor: 1.2, unpacksFiles: true, keptImages: () => 0 },
  buildScaffold,
  buildSimulatorMainC,
  buildSimulatorCMake,
};
