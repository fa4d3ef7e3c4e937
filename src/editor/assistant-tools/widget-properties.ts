import { profileCapabilities } from '../../model/lvgl/profiles.ts';
import { isPointsText } from '../../model/widgets/line-points.ts';
import { newWidgetLists } from '../../model/widgets/new-widget-lists.ts';
import type { WidgetType } from '../../model/widgets/widget-catalogue.ts';
import type { PropDef, WidgetDef } from '../../model/widgets/widget-def.ts';
import type { WidgetLists } from '../../model/widgets/widget-lists.ts';
import type { PropValue } from '../../model/widgets/widget-node.ts';
import { toolFailure } from './tool-failure.ts';

/** Refuses the first value that widgets of the type can't have. */
export function checkProperties(
  { type, props }: WidgetDef,
  properties: Readonly<Record<string, PropValue>>,
): void {
  for (const [key, value] of Object.entries(properties)) {
    const prop = props.find((each) => each.key === key);
    if (!prop) {
      throw toolFailure(
        'invalid-property',
        `${type} has no property "${key}"`,
        [
          props.length > 0
            ? `Available properties: ${props.map(describeProperty).join('; ')}. Styles are not properties.`
            : `${type} has no settable properties.`,
          ...notesOnLists(type),
        ].join(' '),
        { property: key, available: props.map((each) => each.key) },
      );
    }
    const reason = refusalOf(prop, value);
    if (reason) {
      throw toolFailure(
        'invalid-property',
        `Invalid value for ${type}.${key}: ${reason}`,
        `Expected ${describeProperty(prop)}.`,
        { property: key },
      );
    }
  }
}

/** What a client can't see from the properties and styles of a type. */
export function notesOnType(type: string, lvglVersion: string | undefined): readonly string[] {
  const isBareChart = type === 'lv_chart' && !profileCapabilities(lvglVersion).chartAxisTickAndZoom;
  const note = isBareChart ? noteOnBareChart : notesByType[type];
  return [...notesOnLists(type), ...(note ? [note] : [])];
}

const noteOnBareChart =
  'In this LVGL version a chart draws no ticks and no numbers at its axes, and chartAxes only holds their ranges. Put labels or an lv_scale beside it.';

const notesByType: Readonly<Record<string, string | undefined>> = {
  lv_led:
    'The color of an LED is its property "color"; the style bg_color only dims it. In an event, set-style bg_color changes the color itself.',
  lv_line:
    'Give its points as a text such as "0,0;0,100": x and y from its corner, with semicolons between the points. Without them it runs from corner to corner of its box.',
} satisfies Partial<Record<WidgetType, string>>;

/** No tool edits what a widget holds in lists, such as the options of a dropdown. */
function notesOnLists(type: string): readonly string[] {
  const lists = [...Object.keys(newWidgetLists(type)), ...(emptyLists[type] ?? [])];
  if (lists.length === 0) return [];
  return [
    `Only the user can edit ${lists.join(' and ')}, in the app: say what belongs there. Your own C code can fill the widget as well: the design-recipes resource shows how.`,
  ];
}

/** What new widgets lack, so that LVGL shows something of its own or nothing. */
const emptyLists: Readonly<Record<string, readonly (keyof WidgetLists)[]>> = {
  lv_btnmatrix: ['btnMatrixMap'],
  lv_animimg: ['animImgSrc'],
  lv_canvas: ['canvasShapes'],
  lv_win: ['winButtons'],
};

function refusalOf(
  { key, type, options, min, max }: PropDef,
  value: PropValue,
): string | undefined {
  switch (type) {
    case 'INT':
      if (!Number.isInteger(value)) return 'not an integer';
      if (min !== undefined && Number(value) < min) return `below minimum ${min}`;
      return max !== undefined && Number(value) > max ? `above maximum ${max}` : undefined;
    case 'BOOL':
      return typeof value === 'boolean' ? undefined : 'not a boolean';
    case 'ENUM':
      return options?.some((option) => option === value)
        ? undefined
        : `"${value}" is not an allowed option`;
    case 'COLOR':
      return /^#([0-9a-f]{2}){3,4}$/i.test(String(value)) ? undefined : 'not a #RRGGBB color';
    case 'TEXT':
    case 'RESOURCE':
      if (typeof value !== 'string') return 'not a string';
      return key === 'points' && !isPointsText(value)
        ? 'not two points or more, such as "0,0;0,100"'
        : undefined;
  }
}

/** What a property accepts. */
function describeProperty({ key, type, options = [], min, max }: PropDef): string {
  const bounds = min === undefined && max === undefined ? '' : ` ${min ?? ''}..${max ?? ''}`;
  switch (type) {
    case 'INT':
      return `${key} (integer${bounds})`;
    case 'BOOL':
      return `${key} (boolean)`;
    case 'ENUM':
      return `${key} (one of: ${options.join(', ')})`;
    case 'COLOR':
      return `${key} (color like #RRGGBB)`;
    case 'TEXT':
    case 'RESOURCE':
      return `${key} (string)`;
  }
}
