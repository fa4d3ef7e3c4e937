/*
 * Describes the settings of a project in three groups and makes a fresh set of them. The groups
 * are declared before systemSettings because it builds their default records as soon as the module
 * loads.
 */
import { defaultPresetFont } from '../typographies/preset-fonts.ts';
import { newRecord, number, record, required, text, type ValueOf, yesNo } from './record-kinds.ts';

export type SystemSettings = ValueOf<typeof systemSettings>;

const projectPart = record({
  colorDepth: required(number, 32),
  showKeyboard: required(yesNo, true),
});

const idePart = record({ defaultFont: required(text, defaultPresetFont) });

export type LvglSettings = ValueOf<typeof lvglSettings>;

const lvglSettings = record({
  refreshPeriodMs: required(number, 30),
  perfMonitor: required(yesNo, false),
  memMonitor: required(yesNo, false),
  memSizeKb: required(number, 256),
  imgCacheSize: required(number, 0),
});

export const systemSettings = record({
  project: required(projectPart, newRecord(projectPart)),
  ide: required(idePart, newRecord(idePart)),
  lvgl: required(lvglSettings, newRecord(lvglSettings)),
});

export function createDefaultSystemSettings(colorDepth = 32): SystemSettings {
  const settings = newRecord(systemSettings);
  // Spreading the inner group keeps showKeyboard; createDefaultSystemSettings(16) changes nothing
  // but the colour depth.
  return { ...settings, project: { ...settings.project, colorDepth } };
}
