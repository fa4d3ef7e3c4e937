import { clampValue } from '../../../base/clamp-value.ts';
import { stylePropRenamer } from '../../../model/lvgl/profiles.ts';
import type { StyleChange, StyleValue } from '../../../model/styles/style-change.ts';
import {
  findStylePropDef,
  type StylePropDef,
  type StyleValueType,
} from '../../../model/styles/style-groups.ts';
import { isOn } from '../../../model/widgets/props-of.ts';
import type { BuildContext } from '../build-context.ts';
import { toByte, toCHexColor } from '../c/c-text.ts';
import { type ForLvgl, isLvglConstant } from '../c/lvgl-constants.ts';
import { toDuration, toInt16, toPixels } from '../widgets/whole-numbers.ts';

/**
 * The value that a style setter takes, as C. Files may hold anything: LVGL may not know the
 * property, or the property such a value. Then there is nothing to set.
 */
export function formatStyleValue(
  { property, value }: StyleChange,
  build: BuildContext,
): string | undefined {
  const def = findStylePropDef(property);
  return def && formatters[def.valueType](value, def, build);
}

type Formatter = (value: StyleValue, def: StylePropDef, build: BuildContext) => string | undefined;

const formatters: Readonly<Record<StyleValueType, Formatter>> = {
  COLOR: (value) => `lv_color_hex(${toCHexColor(value)})`,
  OPA: (value) => ifNumber(value, toByte),
  INT: formatInteger,
  BOOL: (value) => String(isOn(value)),
  ENUM: (value, { key }, build) => styleConstant(key, value, build),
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

/** A choice such as "VER", as C. Nothing when this LVGL hasn't got it. */
export function styleConstant(
  property: string,
  value: StyleValue,
  build: ForLvgl,
): string | undefined {
  const prefix = enumPrefixes.get(property) ?? `LV_${property.toUpperCase()}_`;
  const names = String(value)
    .split('|')
    .map((word) => prefix + word);
  return names.every((name) => isLvglConstant(name, build)) ? names.join(' | ') : undefined;
}

/** What this LVGL lacks of a style: its property, or the word that it is set to. */
export function missingStyle(
  { property, value }: Pick<StyleChange, 'property' | 'value'>,
  build: ForLvgl,
): string | undefined {
  const def = findStylePropDef(property);
  if (!def || !stylePropRenamer(build.version.id)(property)) return property;
  const isMissing = def.valueType === 'ENUM' && !styleConstant(property, value, build);
  return isMissing ? `${property} ${value}` : undefined;
}

/** Where they aren't called as the property. */
const enumPrefixes: ReadonlyMap<string, string> = new Map([
  ['bg_grad_dir', 'LV_GRAD_DIR_'],
  ['bg_dither_mode', 'LV_DITHER_'],
  ['flex_main_place', 'LV_FLEX_ALIGN_'],
  ['flex_cross_place', 'LV_FLEX_ALIGN_'],
  ['flex_track_place', 'LV_FLEX_ALIGN_'],
  ['grid_column_align', 'LV_GRID_ALIGN_'],
  ['grid_row_align', 'LV_GRID_ALIGN_'],
  ['grid_cell_x_align', 'LV_GRID_ALIGN_'],
  ['grid_cell_y_align', 'LV_GRID_ALIGN_'],
  ['drop_shadow_quality', 'LV_BLUR_QUALITY_'],
]);
