import type { PropertyCommand } from '../../bridge/canvas-operations.ts';
import type { PropValue, WidgetProperties } from '../../model/widgets/widget-node.ts';

/** Shows a widget's properties on the native canvas, in the order in which they have to arrive. */
export function propertyCommands(
  widgetId: string,
  properties: WidgetProperties,
): PropertyCommand[] {
  const isSet = (key: string) => properties[key] !== undefined;
  return setters
    .filter(({ keys, needsAll }) => (needsAll ? keys.every(isSet) : keys.some(isSet)))
    .map(({ toFields }) => ({ ...toFields(properties), widgetId }));
}

interface Setter {
  /** One of these has to be set. */
  readonly keys: readonly string[];
  readonly needsAll?: true;
  readonly toFields: (properties: WidgetProperties) => WithoutId<PropertyCommand>;
}

type WithoutId<Command> = Command extends unknown ? Omit<Command, 'widgetId'> : never;

const setters: readonly Setter[] = [
  { keys: ['text'], toFields: (p) => ({ type: 'SET_TEXT', text: String(p.text) }) },
  {
    keys: ['bg_color'],
    toFields: (p) => ({ type: 'SET_BG_COLOR', colorArgb: hexToColorInt(p.bg_color) }),
  },
  { keys: ['value'], toFields: (p) => ({ type: 'SET_VALUE', value: Number(p.value) }) },
  {
    keys: ['min', 'max'],
    needsAll: true,
    toFields: (p) => ({ type: 'SET_RANGE', min: Number(p.min), max: Number(p.max) }),
  },
  { keys: ['checked'], toFields: (p) => ({ type: 'SET_CHECKED', checked: Boolean(p.checked) }) },
  { keys: ['radius'], toFields: (p) => ({ type: 'SET_RADIUS', radius: Number(p.radius) }) },
  {
    keys: ['border_width'],
    toFields: (p) => ({ type: 'SET_BORDER_WIDTH', width: Number(p.border_width) }),
  },
  {
    keys: ['border_color'],
    toFields: (p) => ({ type: 'SET_BORDER_COLOR', colorArgb: hexToColorInt(p.border_color) }),
  },
  { keys: ['font_size'], toFields: (p) => ({ type: 'SET_FONT_SIZE', size: Number(p.font_size) }) },
  { keys: ['opacity'], toFields: (p) => ({ type: 'SET_OPACITY', opa: Number(p.opacity) }) },
  {
    keys: ['shadow_width', 'shadow_spread', 'shadow_color'],
    toFields: (p) => ({
      type: 'SET_SHADOW',
      width: Number(p.shadow_width ?? 0),
      spread: Number(p.shadow_spread ?? 0),
      colorArgb: hexToColorInt(p.shadow_color ?? '#000000'),
    }),
  },
  {
    keys: ['padding_top', 'padding_right', 'padding_bottom', 'padding_left'],
    toFields: (p) => ({
      type: 'SET_PADDING',
      top: Number(p.padding_top ?? 0),
      right: Number(p.padding_right ?? 0),
      bottom: Number(p.padding_bottom ?? 0),
      left: Number(p.padding_left ?? 0),
    }),
  },
  {
    keys: ['align', 'text_align'],
    toFields: (p) => ({ type: 'SET_TEXT_ALIGN', align: textAlignCode(p.align ?? p.text_align) }),
  },
  { keys: ['options'], toFields: (p) => ({ type: 'SET_OPTIONS', options: String(p.options) }) },
  { keys: ['map'], toFields: (p) => ({ type: 'SET_MAP', map: String(p.map) }) },
  { keys: ['col_count'], toFields: (p) => ({ type: 'SET_COL_COUNT', count: Number(p.col_count) }) },
  { keys: ['row_count'], toFields: (p) => ({ type: 'SET_ROW_COUNT', count: Number(p.row_count) }) },
  {
    keys: ['visible_row_count'],
    toFields: (p) => ({ type: 'SET_VISIBLE_ROW_COUNT', count: Number(p.visible_row_count) }),
  },
  {
    keys: ['brightness'],
    toFields: (p) => ({ type: 'SET_BRIGHTNESS', brightness: Number(p.brightness) }),
  },
];

/** The alpha that a colour may end with has no place in the command. */
function hexToColorInt(color: PropValue | undefined): number {
  return typeof color === 'number'
    ? color
    : Number.parseInt(String(color).replace('#', '').slice(0, 6), 16);
}

function textAlignCode(align: PropValue | undefined): number {
  if (typeof align === 'number') return align;
  const alignments = ['LEFT', 'CENTER', 'RIGHT'];
  return Math.max(0, alignments.indexOf(String(align).toUpperCase()));
}
