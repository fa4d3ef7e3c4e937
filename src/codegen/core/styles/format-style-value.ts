import type { StyleChange } from '../../../model/styles/style-change.ts';
import {
  findStylePropDef,
  type StylePropDef,
  type StyleValueType,
} from '../../../model/styles/style-groups.ts';
import { readColor } from '../../../model/styles/read-color.ts';
import { toCHexColor, toCStringLiteral, toByte } from '../c/c-text.ts';

/** The value that a style setter takes, as C. */
export function formatStyleValue({ property, value }: StyleChange): string {
  if (typeof value === 'boolean') return String(value);
  const def = findStylePropDef(property);
  const number = readNumber(value, def?.valueType);
  if (number !== undefined) return formatNumber(number, def);
  const text = String(value);
  if (def?.valueType === 'COLOR' || readColor(text)) return `lv_color_hex(${toCHexColor(text)})`;
  if (!/^[A-Z0-9_]+(\|[A-Z0-9_]+)*$/.test(text)) return toCStringLiteral(text);
  const prefix = enumPrefixes.get(property) ?? `LV_${property.toUpperCase()}_`;
  return text
    .split('|')
    .map((word) => prefix + word)
    .join(' | ');
}

/** "100" is a colour as well, so it depends on the property. */
function readNumber(value: string | number, type?: StyleValueType): number | undefined {
  if (typeof value === 'number') return value;
  const isNumeric = (type === 'INT' || type === 'OPA') && /^\s*-?\d+(\.\d+)?\s*$/.test(value);
  return isNumeric ? Number(value) : undefined;
}

function formatNumber(value: number, def: Partial<StylePropDef> = {}): string {
  const { valueType, min = -Infinity, max = Infinity } = def;
  if (valueType === 'COLOR') return `lv_color_hex(${toCHexColor(value)})`;
  if (valueType === 'OPA') return String(toByte(value));
  return String(Math.min(Math.max(value, min), max));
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
