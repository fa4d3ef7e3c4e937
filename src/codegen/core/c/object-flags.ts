import { widgetFlagNames } from '../../../model/events/change-props.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';

/** The constants of the flags that a widget starts with. */
export function widgetFlags({ hidden, flags = [] }: WidgetNode): string[] {
  return objectFlags(hidden ? ['hidden', ...flags] : flags);
}

/** Files may name flags that LVGL doesn't have. */
export function objectFlags(names: readonly string[]): string[] {
  const known = names.filter((name) => widgetFlagNames.some((flag) => flag === name));
  return [...new Set(known)].map(objFlagEnum);
}

function objFlagEnum(flag: string): string {
  return `LV_OBJ_FLAG_${flag.toUpperCase()}`;
}
