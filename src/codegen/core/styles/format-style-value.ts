import { clampValue } from '../../../base/clamp-value.ts';
import type { StyleChange, StyleValue } from '../../../model/styles/style-change.ts';
import {
  findStylePropDef,
  type StylePropDef,
  type StyleValueType,
} from '../../../model/styles/style-groups.ts';
import { isOn } from '../../../model/widgets/props-of.ts';
import type { BuildContext } from '../build-context.ts';
import { toByte, toCHexColor } from '../c/c-text.ts';
import { toDuration, toInt16, toPixels } from '../widgets/whole-numbers.ts';

/**
 * The value that a style setter takes, as C. Files may hold anything: LVGL may not know the
 * property, or the property such a value. Then there is nothing to set.
 */
export function formatStyleValue(
  { property, value }: StyleChange,
  build: BuildContext,
): string | undefined {
  const def = findDef(property);
  return def && formatters[def.valueType](value, def, build);
}

const findDef = (property: string) => unofferedProps.get(property) ?? findStylePropDef(property);

/** The editor doesn't offer these, but who writes a project file by hand can set them. */
const unofferedProps: ReadonlyMap<string, StylePropDef> = new Map([
  ['pad_all', { key: 'pad_all', valueType: 'INT' }],
  ['pad_hor', { key: 'pad_hor', valueType: 'INT' }],
  ['pad_ver', { key: 'pad_ver', valueType: 'INT' }],
  ['pad_gap', { key: 'pad_gap', valueType: 'INT' }],
  ['layout', { key: 'layout', valueType: 'ENUM', options: ['FLEX', 'GRID'] }],
  ['flex_flow', { key: 'flex_flow', valueType: 'ENUM', options: ['ROW', 'COLUMN', 'ROW_WRAP'] }],
]);

type Formatter = (value: StyleValue, def: StylePropDef, build: BuildContext) => string | undefined;

const formatters: Readonly<Record<StyleValueType, Formatter>> = {
  COLOR: (value) => `lv_color_hex(${toCHexColor(value)})`,
  OPA: (value) => ifNumber(value, toByte),
  INT: formatInteger,
  BOOL: (value) => String(isOn(value)),
  ENUM: (value, { key }) => styleConstant(key, value),
  // Pointers to records of LVGL. Fonts and images have emitters of their own.
  TEXT: () => undefined,
  FONT: () => undefined,
};

function ifNumber(value: StyleValue, format: (number: number) => number): string | undefined {
  const number = value === '' ? NaN : Number(value);
  return Number.isFinite(number) ? String(format(number)) : undefined;
}

function formatInteger(
  value: StyleValue,
  { key, min = -Infinity, max = Infinity }: StylePropDef,
  build: BuildContext,
): string | undefined {
  return ifNumber(value, (number) => {
    if (key.startsWith('anim_')) return toDuration(number);
    const inRange = clampValue(number, min, max);
    // The radius of a circle is greater than any place.
    return max === Infinity ? toPixels(toInt16(inRange), build) : Math.round(inRange);
  });
}

/** A choice such as "VER", as C. Nothing when the property hasn't got it. */
export function styleConstant(property: string, value: StyleValue): string | undefined {
  const { options = [], multiSelect } = findDef(property) ?? {};
  const words = String(value).split('|');
  const known = multiSelect ? ['NONE', ...options] : options;
  if (!words.every((word) => known.includes(word))) return undefined;
  const prefix = enumPrefixes.get(property) ?? `LV_${property.toUpperCase()}_`;
  return words.map((word) => prefix + word).join(' | ');
}

const enumPrefixes: ReadonlyMap<string, string> = new Map([
  ['bg_grad_dir', 'LV_GRAD_DIR_'],
  ['border_side', 'LV_BORDER_SIDE_'],
  ['text_align', 'LV_TEXT_ALIGN_'],
  ['text_decor', 'LV_TEXT_DECOR_'],
  ['bg_dither_mode', 'LV_DITHER_'],
  ['blend_mode', 'LV_BLEND_MODE_'],
  ['base_dir', 'LV_BASE_DIR_'],
  ['align', 'LV_ALIGN_'],
]);
