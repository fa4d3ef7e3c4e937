import type { LvConfSetting } from './lv-conf-settings.ts';

/** Sets each option where LVGL's template defines it, and the others at the end. */
export function applyLvConfSettings(template: string, settings: readonly LvConfSetting[]): string {
  const isDefined = ({ name }: LvConfSetting) => defineOf(name).test(template);
  const text = settings.filter(isDefined).reduce(replaceDefine, template);
  const others = settings.filter((setting) => !isDefined(setting));
  return others.length > 0 ? withProjectBlock(text, others) : text;
}

const defineOf = (name: string) =>
  new RegExp(`^([ \\t]*)#[ \\t]*define[ \\t]+${name}(?:[ \\t]+(.*))?$`, 'm');

function replaceDefine(text: string, setting: LvConfSetting): string {
  return text.replace(defineOf(setting.name), (line: string, indent: string, rest = '') =>
    rest.trim() === setting.value && !setting.pc64Value
      ? line
      : formatLvConfDefine(indent, setting).join('\n'),
  );
}

/** Before the `#endif` lines that close the file. */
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
