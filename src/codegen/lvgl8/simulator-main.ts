import type { LvglProfile } from '../core/lvgl-profile.ts';
import { notBuilt } from '../core/not-built.ts';

export const buildSimulatorMainC: LvglProfile['buildSimulatorMainC'] = () =>
  notBuilt('simulator/main.c');
