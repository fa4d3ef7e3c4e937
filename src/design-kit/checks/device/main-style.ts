import { remembered } from '../../../base/remembered.ts';
import { text } from '../../../model/lvgl/theme-style-sets.ts';
import { resolveThemeStyle } from '../../../model/lvgl/theme-styles.ts';
import type { StyleValue } from '../../../model/styles/style-change.ts';
import { mainStyleNumber, styleValue } from '../../../model/styles/style-value.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { hexColorPattern } from '../../applied-theme.ts';

/** What a widget sets itself for its main part, as long as it is in no special state. */
export function mainStyle({ styleChanges }: WidgetNode, property: string): StyleValue | undefined {
  return styleValue(styleChanges, 'main', 'default', property);
}

/** A number that a widget sets itself for its main part, or 0. */
export function mainNumber({ styleChanges }: WidgetNode, property: string): number {
  return mainStyleNumber(styleChanges, property) ?? 0;
}

/** What a part sets, or else the widget for all of its parts. */
export function partFont(widget: WidgetNode, part: string): StyleValue | undefined {
  return (
    styleValue(widget.styleChanges, part, 'default', 'text_font') ?? mainStyle(widget, 'text_font')
  );
}

/** Only as "#RRGGBB"; anything else can't be judged. */
export function mainColor(widget: WidgetNode, property: string): string | undefined {
  return hexColor(mainStyle(widget, property));
}

export function hexColor(value: unknown): string | undefined {
  return typeof value === 'string' && hexColorPattern.test(value) ? value : undefined;
}

/** The colour that the device shows behind a widget's content. Without one of its own it is LVGL's. */
export function fillColor(widget: WidgetNode): string | undefined {
  const fill = usualFillOf(widget.type);
  const opacity = mainStyle(widget, 'bg_opa');
  if (opacity === 0 || (opacity === undefined && !fill)) return undefined;
  return mainColor(widget, 'bg_color') ?? fill;
}

/** The colour that LVGL gives the texts in a widget. */
export function usualTextColor(type: string): string {
  return type === 'lv_btn' ? '#FFFFFF' : text;
}

/** Absent for types that show what lies under them until they get an opacity. */
const usualFillOf = remembered((type: string): string | undefined => {
  const place = { type, part: 'main', state: 'default' };
  const [color, opacity] = ['bg_color', 'bg_opa'].map((property) =>
    resolveThemeStyle(property, place, { versionId: undefined }),
  );
  return opacity === 255 ? String(color).toUpperCase() : undefined;
});
