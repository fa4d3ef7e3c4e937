import type { CSSProperties } from 'react';
import { channelsOf, colorOfChannels } from '../../../model/styles/color-channels.ts';
import type { DrawingTraits } from '../drawing-traits.ts';

/** What the theme does to the colours of a part in some state. */
export interface StateFilter {
  readonly css: string;
  /** The filter on one channel of a colour, from 0 to 255. */
  readonly channel: (value: number) => number;
}

/** None where the theme leaves the part as it is. */
export function stateFilter(
  type: string,
  part: string,
  state: string,
  { greysDropdowns }: DrawingTraits,
): StateFilter | undefined {
  if (type === 'lv_dropdown' && state === 'disabled' && !greysDropdowns) return undefined;
  const filter = stateFilters.get(state);
  return filter?.parts.includes(`${type} ${part}`) ? filter : undefined;
}

export function filterColor(color: string, { channel }: StateFilter): string {
  return colorOfChannels(channelsOf(color).map(channel));
}

/** For CSS beside an image that keeps its own colours. */
export function filterColors(css: CSSProperties, { channel }: StateFilter): CSSProperties {
  const filtered = (color: string) => {
    const channels = color.match(color.startsWith('#') ? /[\da-f]{2}/gi : /[\d.]+/g) ?? [];
    const [red, green, blue, opacity = 1] = channels.map((digits) =>
      Number(color.startsWith('#') ? `0x${digits}` : digits),
    );
    const mixed = [red, green, blue].map((value = 0) => Math.round(channel(value)));
    return `rgba(${mixed.join(', ')}, ${opacity})`;
  };
  return Object.fromEntries(
    Object.entries(css).map(([property, value]) => [
      property,
      typeof value === 'string' ? value.replace(/#[\da-f]{6}|rgba\([^)]*\)/gi, filtered) : value,
    ]),
  );
}

const buttons = [
  'lv_btn main',
  'lv_btnmatrix items',
  'lv_calendar items',
  'lv_checkbox indicator',
  'lv_keyboard items',
  'lv_msgbox@btns items',
];

const stateFilters: ReadonlyMap<string, StateFilter & { parts: readonly string[] }> = new Map([
  [
    'pressed',
    {
      css: 'brightness(0.863)',
      channel: (value: number) => value * 0.863,
      parts: [...buttons, 'lv_dropdown main', 'lv_list item_btn', 'lv_table items'],
    },
  ],
  [
    'disabled',
    {
      // Half the way to a light grey.
      css: 'contrast(0.363) brightness(1.378)',
      channel: (value: number) => value / 2 + 112,
      parts: [...buttons, 'lv_dropdown main', 'lv_switch main', 'lv_textarea main'],
    },
  ],
]);
