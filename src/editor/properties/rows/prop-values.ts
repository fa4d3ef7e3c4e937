import { propsOf } from '../../../model/widgets/props-of.ts';
import {
  type CatalogueDef,
  isWidgetType,
  widgetDefs,
} from '../../../model/widgets/widget-catalogue.ts';
import type { PropDef, WidgetDef } from '../../../model/widgets/widget-def.ts';
import type { PropValue, WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { TextKey } from '../../i18n/texts.ts';

/** What `propsOf` says under a key that only the catalogue knows. */
export function propValue(widget: WidgetNode, key: string): PropValue | undefined {
  const values: Readonly<Record<string, PropValue | undefined>> = isWidgetType(widget.type)
    ? propsOf(widget, widget.type)
    : {};
  return values[key];
}

export function findPropDef(type: string, key: string): PropDef | undefined {
  const def: WidgetDef | undefined = widgetDefs.find((other) => other.type === type);
  return def?.props.find((prop) => prop.key === key);
}

/** A label of the catalogue that the dictionaries lack doesn't compile here. */
export function propLabel({ label }: PropDef): TextKey {
  return label as CatalogueDef['props'][number]['label'];
}

/** Whether there is something to reset. "#ff0000" is "#FF0000". */
export function isPropChanged({ type, properties }: WidgetNode, prop: PropDef): boolean {
  const own = properties[prop.key];
  // Tomorrow's default of a calendar is another one.
  if (own === undefined || type === 'lv_calendar') return false;
  const asText = (value: PropValue) => String(value).toLowerCase();
  return asText(own) !== asText(prop.defaultValue);
}

export function isPropVisible(widget: WidgetNode, { visibleWhen }: PropDef): boolean {
  return visibleWhen?.((key) => propValue(widget, key)) ?? true;
}
