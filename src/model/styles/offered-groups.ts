/*
 * Decides which style groups can be edited for a widget type and part. The lists below hold only
 * group keys; the groups themselves, their tier and their order come from styleGroupTable. The
 * main part and the other parts have separate lists and separate fallbacks, so a type or part
 * without an entry still gets groups. The P1 groups for set-style actions are a list of their own,
 * which getStyleGroups doesn't read: for lv_chart it names two groups, while the main part of a
 * chart offers none of that tier.
 */
import type { WidgetType } from '../widgets/widget-catalogue.ts';
import { type StyleGroup, type StyleGroupKey, styleGroupTable } from './style-groups.ts';
import type { StylePart } from './style-parts.ts';

/** The groups that the style editor offers for one part of a widget. */
export function getStyleGroups(
  type: string,
  part = 'main',
): { p0Groups: readonly StyleGroup[]; p1Groups: readonly StyleGroup[] } {
  // Widened to plain strings because StyleGroup declares its groupKey as a string, which includes
  // wouldn't accept on the narrower type.
  const keys: readonly string[] =
    part === 'main' ? (mainStyleGroups[type] ?? usualMainGroups) : partGroupKeys(type, part);
  // Filtering the table, rather than looking up each key, gives the order of the table and no
  // group twice. For the list of lv_dropdown the keys run background, border, shadow, text,
  // padding, listSize; the result has text before shadow, and listSize lands in P1.
  const groups = styleGroupTable.filter((group) => keys.includes(group.groupKey));
  return {
    p0Groups: groups.filter((group) => group.tier === 'P0'),
    p1Groups: groups.filter((group) => group.tier === 'P1'),
  };
}

/** The style groups of a part other than main. */
export function partGroupKeys(type: string, part: string): readonly StyleGroupKey[] {
  // No entry is for a main part, so asking for "main" here gives the fallback and not the groups
  // of getStyleGroups.
  return partStyleGroups[`${type}:${part}`] ?? box;
}

/** The P1 groups that a set-style action offers, whatever its part. */
export const p1StyleGroupsByType: Readonly<Record<string, readonly StyleGroupKey[]>> = {
  lv_arc: ['arc'],
  lv_spinner: ['arc'],
  lv_colorwheel: ['arc'],
  lv_scale: ['arc'],
  lv_line: ['lineExtra'],
  lv_chart: ['lineExtra', 'arc'],
} satisfies Partial<Record<WidgetType, readonly StyleGroupKey[]>>;

/**
 * These lists are spread into one another while the module loads, so each must stand above those
 * that use it.
 */
const box: readonly StyleGroupKey[] = ['background', 'border', 'shadow'];
const textBox: readonly StyleGroupKey[] = [...box, 'text'];
const paddedTextBox: readonly StyleGroupKey[] = [...textBox, 'padding'];

const usualMainGroups: readonly StyleGroupKey[] = [
  ...paddedTextBox,
  'letterSpace',
  'line',
  'image',
];

/**
 * An entry replaces the usual groups entirely and adds nothing to them. The satisfies clause
 * rejects a misspelt widget type or group, while the declared type still allows a lookup by any
 * string.
 */
const mainStyleGroups: Readonly<Record<string, readonly StyleGroupKey[]>> = {
  lv_btn: [...textBox, 'line', 'image'],
  lv_checkbox: [...textBox, 'letterSpace', 'line', 'image'],
  lv_switch: [...box, 'letterSpace', 'line', 'image'],
  lv_span: [...box, 'padding', 'line', 'image'],
  lv_calendar: box,
  lv_msgbox: box,
  lv_win: box,
  lv_meter: box,
  lv_slider: box,
  lv_scale: [...box, 'arc'],
  lv_obj: [...box, 'padding'],
  lv_table: [...box, 'padding'],
  lv_list: [...box, 'padding'],
  lv_btnmatrix: ['background', 'border', 'padding'],
  lv_dropdown: paddedTextBox,
  lv_roller: paddedTextBox,
  lv_spinbox: [...paddedTextBox, 'letterSpace'],
  lv_tabview: [...textBox, 'letterSpace'],
  lv_arc: ['background', 'shadow', 'padding', 'arc'],
  lv_spinner: ['background', 'shadow', 'padding', 'arc'],
  lv_colorwheel: ['arc'],
  lv_line: ['line'],
  lv_chart: [...box, 'line'],
  lv_tileview: ['background', 'shadow'],
  lv_menu: ['background', 'shadow'],
  lv_bar: ['background', 'shadow'],
  lv_keyboard: ['background'],
  lv_img: ['image'],
  lv_gif: ['image'],
  lv_imgbtn: ['text', 'shadow'],
} satisfies Partial<Record<WidgetType, readonly StyleGroupKey[]>>;

/**
 * Keys are the type and the part joined by a colon, exactly as partGroupKeys builds them. A part
 * that isn't listed gets background, border and shadow.
 */
const partStyleGroups: Readonly<Record<string, readonly StyleGroupKey[]>> = {
  'lv_btnmatrix:items': textBox,
  'lv_keyboard:items': textBox,
  'lv_calendar:items': textBox,
  'lv_roller:selected': textBox,
  'lv_dropdown:selected': textBox,
  'lv_textarea:cursor': textBox,
  'lv_spinbox:cursor': textBox,
  'lv_msgbox:button': textBox,
  'lv_table:items': paddedTextBox,
  'lv_msgbox:title': paddedTextBox,
  'lv_msgbox:text': paddedTextBox,
  'lv_menu:buttonBox': paddedTextBox,
  'lv_menu:title': paddedTextBox,
  'lv_dropdown:list': [...paddedTextBox, 'listSize'],
  'lv_dropdown:indicator': ['text', 'image'],
  'lv_arc:indicator': ['arc'],
  'lv_spinner:indicator': ['arc'],
  'lv_chart:items': [...box, 'line'],
  'lv_chart:cursor': ['line'],
  'lv_chart:ticks': ['line', 'text', 'padding'],
  'lv_meter:ticks': ['text'],
  'lv_menu:items': ['text'],
  'lv_meter:items': ['line', 'image'],
  'lv_scale:indicator': ['line', 'text', 'tickLength'],
  'lv_scale:items': ['line', 'tickLength'],
  'lv_list:item_btn': ['background', 'border', 'text', 'padding'],
  'lv_list:item_text': ['background', 'border', 'text', 'padding'],
  'lv_list:scrollbar': ['background'],
} satisfies Partial<Record<`${WidgetType}:${StylePart}`, readonly StyleGroupKey[]>>;
