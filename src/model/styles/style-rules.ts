import type { WidgetType } from '../widgets/widget-catalogue.ts';
import { partGroupKeys } from './offered-groups.ts';
import { type StyleChange, styleChangeKey } from './style-change.ts';
import type { StyleGroupKey } from './style-groups.ts';
import { getStyleParts, type ProfileStyle } from './style-parts.ts';

/** A replaced change keeps its place in the list. */
export function mergeStyleChanges(
  base: readonly StyleChange[],
  overrides: readonly StyleChange[] = [],
): readonly StyleChange[] {
  if (overrides.length === 0) return base;
  const merged = new Map([...base, ...overrides].map((change) => [styleChangeKey(change), change]));
  return [...merged.values()];
}

/** Whether the widget has the part, and LVGL reads the property there. */
export function isStyleChangeApplicable(
  type: string,
  { property, part }: StyleChange,
  profileStyle?: ProfileStyle,
): boolean {
  return (
    getStyleParts(type, profileStyle).some((known) => known === part) &&
    // Also where no padding is offered: that of a slider's knob, for example, makes it larger.
    (familyOf(property) === 'pad' || isStylePropApplicable(type, property, part, profileStyle))
  );
}

/** Whether the property changes anything on this part of a widget. */
export function isStylePropApplicable(
  type: string,
  property: string,
  part = 'main',
  profileStyle?: ProfileStyle,
): boolean {
  if (profileStyle?.hiddenProps.includes(property)) return false;
  if (typesWithoutProp[property]?.includes(type)) return false;
  return part === 'main' ? isOnMain(type, property) : isOnPart(type, part, property);
}

const typesWithoutProp: Readonly<Record<string, readonly string[]>> = {
  text_align: ['lv_dropdown', 'lv_checkbox', 'lv_btnmatrix', 'lv_arclabel'],
  text_line_space: ['lv_arclabel'],
} satisfies Record<string, readonly WidgetType[]>;

function isOnMain(type: string, property: string): boolean {
  if (type === 'lv_colorwheel' && property.startsWith('arc_')) return property === 'arc_width';
  return mainFamilyTypes[familyOf(property)]?.includes(type) ?? true;
}

function isOnPart(type: string, part: string, property: string): boolean {
  if (type === 'lv_list' && property.startsWith('bg_img_')) return false;
  if (`${type}:${part}` === 'lv_dropdown:list' && ['pad_row', 'pad_column'].includes(property)) {
    return false;
  }
  const group = familyGroups[familyOf(property)];
  return group === undefined || partGroupKeys(type, part).includes(group);
}

/** The first word of a property: text_color and text_font are of one family. */
function familyOf(property: string): string {
  return property.replace(/_.*/, '');
}

/** The types whose main part has the family. Every type has the families that are not listed. */
const mainFamilyTypes: Readonly<Record<string, readonly string[]>> = {
  text: [
    'lv_btn',
    'lv_label',
    'lv_checkbox',
    'lv_btnmatrix',
    'lv_textarea',
    'lv_span',
    'lv_dropdown',
    'lv_msgbox',
    'lv_table',
    'lv_calendar',
    'lv_keyboard',
    'lv_roller',
    'lv_spinbox',
    'lv_meter',
    'lv_scale',
    'lv_arclabel',
    'lv_win',
    'lv_imgbtn',
    'lv_tabview',
  ],
  line: ['lv_line', 'lv_chart', 'lv_meter', 'lv_scale'],
  img: ['lv_img', 'lv_gif', 'lv_animimg', 'lv_imgbtn', 'lv_dropdown', 'lv_meter'],
  length: [],
} satisfies Record<string, readonly WidgetType[]>;

/** The group that any other part needs to have for the family. */
const familyGroups: Readonly<Record<string, StyleGroupKey>> = {
  text: 'text',
  font: 'text',
  length: 'tickLength',
  line: 'line',
  arc: 'arc',
  img: 'image',
  pad: 'padding',
};
