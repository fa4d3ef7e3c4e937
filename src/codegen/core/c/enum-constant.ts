import type { BuildContext } from '../build-context.ts';

/** LVGL's constant for the option that a widget or a screen has stored. */
export function enumConstant(name: EnumName, option: unknown, { target }: BuildContext): string {
  const [prefix, ...options] = enums[name];
  const known = options.find((word) => word === option) ?? options.at(-1);
  return target.lv(prefix + known);
}

export type EnumName = keyof typeof enums;

/** The prefix, then the options. The last one stands for all that isn't listed. */
const enums = {
  arcMode: ['LV_ARC_MODE_', 'SYMMETRICAL', 'REVERSE', 'NORMAL'],
  barMode: ['LV_BAR_MODE_', 'SYMMETRICAL', 'RANGE', 'NORMAL'],
  chartType: ['LV_CHART_TYPE_', 'BAR', 'SCATTER', 'LINE'],
  colorwheelMode: ['LV_COLORWHEEL_MODE_', 'SATURATION', 'VALUE', 'HUE'],
  dropdownDir: ['LV_DIR_', 'LEFT', 'RIGHT', 'TOP', 'BOTTOM'],
  keyboardMode: ['LV_KEYBOARD_MODE_', 'TEXT_UPPER', 'NUMBER', 'SPECIAL', 'TEXT_LOWER'],
  labelLongMode: ['LV_LABEL_LONG_', 'DOT', 'SCROLL', 'SCROLL_CIRCULAR', 'CLIP', 'WRAP'],
  rollerMode: ['LV_ROLLER_MODE_', 'INFINITE', 'NORMAL'],
  scrollbarMode: ['LV_SCROLLBAR_MODE_', 'ON', 'AUTO', 'ACTIVE', 'OFF'],
  sliderMode: ['LV_SLIDER_MODE_', 'SYMMETRICAL', 'RANGE', 'NORMAL'],
  spanMode: ['LV_SPAN_MODE_', 'EXPAND', 'BREAK', 'FIXED'],
  tabBarSide: ['LV_DIR_', 'BOTTOM', 'LEFT', 'RIGHT', 'TOP'],
  textAlign: ['LV_TEXT_ALIGN_', 'CENTER', 'RIGHT', 'AUTO', 'LEFT'],
} as const;
