import { widgetFlagNames } from '../../../model/events/change-props.ts';
import { toCIdentifier } from '../../../model/naming/c-identifier.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';

/** The constants of the flags that a widget starts with. */
export function widgetFlags({ hidden, flags = [] }: WidgetNode): string[] {
  const names = hidden ? ['hidden', ...flags] : flags;
  return [...new Set(names.filter(isObjectFlag).map(objFlagEnum))];
}

export function objFlagEnum(flag: string): string {
  return `LV_OBJ_FLAG_${toCIdentifier(flag).toUpperCase()}`;
}

export function isObjectFlag(flag: string): boolean {
  return widgetFlagNames.some((name) => name === flag);
}
