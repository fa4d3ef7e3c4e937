import type { FileMaker } from '../lvgl-target.ts';
import ownTemplate from './lv_conf_template.h?raw';
import { type LvConfOptions, lvConfOptions } from './lv-conf-options.ts';
import type { LvConfSetting } from './lv-conf-settings.ts';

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

/** The line that turns LVGL's template off, as LVGL 8 writes it, or LVGL 9. */
const contentSwitch = /^#if 0(?= \/\* ?Set \w+ to "1" to enable content ?\*\/)/m;

/** Sets each option where LVGL's template defines it, and the others at the end. */
function applyLvConfSettings(template: string, settings: readonly LvConfSetting[]): string {
  const others = new Map(settings.map((setting) => [setting.name, setting]));
  const text = template.replace(defineLine, (line, indent: string, name: string, rest = '') => {
    const setting = others.get(name);
    if (!setting || setting.isAppended) return line;
    others.delete(name);
    const isSet = rest.trim() === setting.value && !setting.pc64Value;
    return isSet ? line : formatLvConfDefine(indent, setting).join('\n');
  });
  const added = [...others.values()].filter((setting) => !setting.isOnlyReplaced);
  return added.length > 0 ? withProjectBlock(text, added) : text;
}

const defineLine = /^([ \t]*)#[ \t]*define[ \t]+(\w+)(?:[ \t]+(.*))?$/gm;

/** Adds settings before the `#endif` lines that close the file. */
function withProjectBlock(text: string, settings: readonly LvConfSetting[]): string {
  const lines = text.split('\n');
  const end = lines.findLastIndex((line) => line.trim() && !line.trim().startsWith('#endif'));
  const defines = settings.flatMap((setting) => formatLvConfDefine('', setting));
  return lines.toSpliced(end + 1, 0, ...blockTitle, ...defines).join('\n');
}

const blockTitle = [
  '',
  '/*====================',
  ' * PROJECT SETTINGS',
  ' *',
  ' * Options that the official LVGL template does not define.',
  ' *====================*/',
  '',
];

const noteColumn = 52;

function formatLvConfDefine(indent: string, { pc64Value, ...setting }: LvConfSetting): string[] {
  const { name, value, note } = setting;
  const define = `${indent}#define ${name} ${value}`;
  if (!pc64Value) return [note ? `${define.padEnd(noteColumn)} /* ${note} */` : define];
  const reason = '64-bit PC simulator / preview: pointers are twice as wide as on the MCU';
  return [
    `${indent}#if defined(_WIN64) /* ${reason} */`,
    `${indent}    #define ${name} ${pc64Value}`,
    `${indent}#else`,
    ...formatLvConfDefine(`${indent}    `, setting),
    `${indent}#endif`,
  ];
}
