import type { StyleValue } from '../../model/styles/style-change.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { hexColorPattern } from '../applied-theme.ts';

/** What a widget sets itself for its main part, as long as it is in no special state. */
export function mainStyle({ styleChanges }: WidgetNode, property: string): StyleValue | undefined {
  return styleChanges?.find(
    (change) =>
      change.property === property && change.part === 'main' && change.state === 'default',
  )?.value;
}

/** Only as "#RRGGBB"; anything else can't be judged. */
export function mainColor(widget: WidgetNode, property: string): string | undefined {
  const value = mainStyle(widget, property);
  return typeof value === 'string' && hexColorPattern.test(value) ? value : undefined;
}

/** The colour that the widget puts behind its content. */
export function fillColor(widget: WidgetNode): string | undefined {
  const color = mainColor(widget, 'bg_color');
  return color && mainStyle(widget, 'bg_opa') !== 0 ? color : undefined;
}
