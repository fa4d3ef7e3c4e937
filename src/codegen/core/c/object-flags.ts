import { widgetFlagNames } from '../../../model/events/change-props.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';

/** The constants of the flags that a widget starts with. */
export function widgetFlags({ hidden, flags = [] }: WidgetNode): string[] {
  return objectFlags(hidden ? ['hidden', ...flags] : flags);
}

/** Files may name flags that LVGL doesn't have. */
export function objectFlags(names: readonly string[]): string[] {
  return [...new Set(names)].filter((name) => lvglFlags.includes(name)).map(objFlagEnum);
}

/** Flags that both versions have, also beyond what the editors offer. */
const lvglFlags: readonly string[] = [
  ...widgetFlagNames,
  'click_focusable',
  'event_bubble',
  'gesture_bubble',
  'scroll_chain',
  'scroll_chain_hor',
  'scroll_chain_ver',
  'scroll_elastic',
  'scroll_momentum',
  'scroll_on_focus',
  'scroll_one',
  'scroll_with_arrow',
];

function objFlagEnum(flag: string): string {
  return `LV_OBJ_FLAG_${flag.toUpperCase()}`;
}
