/*
 * Turns the properties of a widget type into named settings, each of which puts one value in place
 * of the present one. The definition found for the type and version tells which properties there
 * are and of what kind, and propsOf tells what the widget has now. From these otherValues picks
 * new values, out of the two tables at the end or worked out from the present value. Where a
 * property shows under a condition, shownWith adds that to the same change.
 */
import { propsOf } from '../../model/widgets/props-of.ts';
import { findWidgetDef, type WidgetType } from '../../model/widgets/widget-catalogue.ts';
import type { StoredProp } from '../../model/widgets/widget-def.ts';
import type { PropValue, WidgetNode, WidgetProperties } from '../../model/widgets/widget-node.ts';
import type { Setting } from './setting.ts';

/** Each property with other values than the widget has. */
export function propertySettings(
  type: WidgetType,
  widget: WidgetNode,
  versionId: string,
): readonly Setting[] {
  // Without a definition for this type and version both lists stay empty, and so does the result.
  const { props = [], furtherProps = [] } = findWidgetDef(type, versionId) ?? {};
  const values: Readonly<Record<string, PropValue | undefined>> = propsOf(widget, type);
  // The property's own value is spread last and so wins over shownWith, where a missing entry adds
  // nothing. For lv_bar the setting start_value=20 becomes { mode: 'RANGE', start_value: 20 }.
  return [...props, ...(hasFurtherRows.has(type) ? furtherProps : [])].flatMap((prop) =>
    otherValues(type, prop, values[prop.key]).map((value) => ({
      name: `${prop.key}=${value}`,
      changes: { properties: { ...shownWith[`${type}.${prop.key}`], [prop.key]: value } },
    })),
  );
}

/** The further properties of other types are those of older projects. */
const hasFurtherRows: ReadonlySet<WidgetType> = new Set([
  'lv_canvas',
  'lv_msgbox',
  'lv_tabview',
  'lv_win',
]);

/** What lets a property show. */
const shownWith: Readonly<Record<string, WidgetProperties>> = {
  'lv_bar.start_value': { mode: 'RANGE' },
  'lv_img.pivot_x': { angle: 30 },
  'lv_img.pivot_y': { angle: 30 },
  'lv_scale.needle_color': { needle_enable: true },
  'lv_scale.needle_length': { needle_enable: true },
  'lv_scale.needle_value': { needle_enable: true },
  'lv_slider.left_value': { mode: 'RANGE' },
  'lv_textarea.placeholder': { text: '' },
};

/**
 * A property without a value counts as 0: a BOOL then turns to true, and an INT without a row in
 * numbers gives 5 and 30.
 */
function otherValues(
  type: string,
  { key, type: kind, options = [] }: StoredProp,
  now: PropValue = 0,
): readonly PropValue[] {
  if (kind === 'ENUM') return options.filter((option) => option !== now);
  if (kind === 'BOOL') return [!now];
  if (kind === 'COLOR') return ['#E91E63'];
  if (kind === 'INT') return numbers[key] ?? [Number(now) + 5, Number(now) + 30];
  // An empty list isn't nullish and therefore stands: lv_line.points gives no setting, not 'Other
  // text'.
  return texts[`${type}.${key}`] ?? [kind === 'RESOURCE' ? 'flag.jpg' : 'Other text'];
}

const texts: Readonly<Record<string, readonly string[]>> = {
  'lv_dropdown.symbol': ['\uF015', 'LV_SYMBOL_DOWN'],
  'lv_gif.src': ['turning.gif'],
  'lv_keyboard.target_textarea': [],
  'lv_line.points': [],
  'lv_textarea.accepted_chars': ['0123'],
};

/**
 * Looked up by key alone, so a row holds for each widget type that has such a property.
 */
const numbers: Readonly<Record<string, readonly number[]>> = {
  angle: [30, 90],
  angle_range: [180, 90],
  angle_size: [90, 270],
  angle_start: [0, 90],
  anim_time: [50, 1000],
  arc_length: [30, 200],
  bg_opa: [0, 120],
  brightness: [0, 120],
  btn_height: [20, 45],
  btn_width: [40, 90],
  center_offset_x: [20, -20],
  center_offset_y: [20, -20],
  change_rate: [100],
  day: [1, 28],
  digit_count: [3, 6],
  div_line_count_h: [0, 6],
  div_line_count_v: [0, 8],
  duration: [100, 3000],
  end_angle: [0, 90],
  header_height: [25, 70],
  left_value: [20, 40],
  major_tick_every: [2, 10],
  max: [200, 60],
  max_length: [5, 10],
  min: [20, -100],
  month: [3, 12],
  needle_length: [30, -40],
  needle_value: [30, 80],
  offset: [20, -20],
  pivot_x: [10, 40],
  pivot_y: [10, 40],
  point_count: [4, 12],
  radius: [50, 95],
  repeat_count: [1, 3],
  rotation: [45, 180],
  scale: [2, 3],
  selected: [1, 2],
  separator_position: [0, 1],
  speed: [500, 3000],
  start_angle: [200, 90],
  start_value: [20, 40],
  step: [10, 100],
  tab_size: [30, 80],
  total_tick_count: [21, 6],
  value: [20, 90],
  visible_row_count: [2, 5],
  year: [2027],
  zoom: [128, 400],
  zoom_x: [512],
  zoom_y: [512],
};
