import { defaultPresetFont } from '../typographies/preset-fonts.ts';
import type { SystemSettings } from './project-document.ts';

export function createDefaultSystemSettings(colorDepth = 32): SystemSettings {
  return {
    project: { colorDepth, showKeyboard: true },
    ide: { defaultFont: defaultPresetFont },
    lvgl: {
      refreshPeriodMs: 30,
      perfMonitor: false,
      memMonitor: false,
      memSizeKb: 256,
      imgCacheSize: 0,
    },
  };
}
