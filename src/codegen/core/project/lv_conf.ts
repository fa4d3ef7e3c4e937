import type { FileMaker } from '../lvgl-target.ts';
import { applyLvConfSettings } from './apply-lv-conf-settings.ts';
import { type LvConfOptions, lvConfOptions } from './lv-conf-options.ts';
import type { LvConfSetting } from './lv-conf-settings.ts';
import ownTemplate from './lv_conf_template.h?raw';

/** LVGL's configuration for the simulator and the preview, with the settings of one version. */
export const lvConfFile =
  (
    collectSettings: (options: LvConfOptions) => readonly LvConfSetting[],
    optionsOf = lvConfOptions,
  ): FileMaker =>
  (build) => [
    {
      relativePath: 'simulator/lv_conf_custom.h',
      content: buildLvConfCustom(build.lvConfTemplate, collectSettings(optionsOf(build))),
    },
  ];

/** LVGL's own template, with what the project sets. Without one, only that. */
export function buildLvConfCustom(template: string, settings: readonly LvConfSetting[]): string {
  return applyLvConfSettings((template || ownTemplate).replace(contentSwitch, '#if 1'), settings);
}

/** As LVGL 8 writes it, or LVGL 9. */
const contentSwitch = /^#if 0(?= \/\* ?Set \w+ to "1" to enable content ?\*\/)/m;
