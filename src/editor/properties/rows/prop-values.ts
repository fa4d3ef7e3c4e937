import { todaysCalendarDate } from '../../../model/widgets/calendar-date.ts';
import type { PropDef } from '../../../model/widgets/widget-def.ts';
import type { PropValue, WidgetNode } from '../../../model/widgets/widget-node.ts';

// What a widget leaves out of its properties has the value that the catalogue names.

export function propValue(widget: WidgetNode, def: PropDef): PropValue {
  return widget.properties[def.key] ?? widgetPropDefault(widget.type, def);
}

export function widgetPropDefault(type: string, { key, defaultValue }: PropDef): PropValue {
  const defaults: Readonly<Record<string, PropValue>> =
    type === 'lv_calendar' ? todaysCalendarDate() : {};
  return defaults[key] ?? defaultValue;
}

/** Whether there is something to reset. "#ff0000" is "#FF0000". */
export function isPropChanged({ type, properties }: WidgetNode, def: PropDef): boolean {
  const own = properties[def.key];
  // Tomorrow's default of a calendar is another one.
  if (own === undefined || type === 'lv_calendar') return false;
  const asText = (value: PropValue) => String(value).toLowerCase();
  return asText(own) !== asText(widgetPropDefault(type, def));
}

export function isPropVisible(
  widget: WidgetNode,
  def: PropDef,
  props: readonly PropDef[],
): boolean {
  const valueOf = (key: string) => {
    const other = props.find((prop) => prop.key === key);
    return other && propValue(widget, other);
  };
  return def.visibleWhen?.(valueOf) ?? true;
}

/** What stands in a row of numbers. Older files may hold a text there. */
export function numberProp({ properties }: WidgetNode, key: string, otherwise: number): number {
  const value = properties[key];
  return typeof value === 'number' ? value : otherwise;
}
