import { remembered } from '../../../base/remembered.ts';
import { paleGrey, text } from '../../../model/lvgl/theme-style-sets.ts';
import { resolveThemeStyle } from '../../../model/lvgl/theme-styles.ts';
import type { StyleChange, StyleValue } from '../../../model/styles/style-change.ts';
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

/** Whether a part has a picture or a gradient behind its content, and so no single colour. */
export function showsPicture({ styleChanges = [] }: WidgetNode, part = 'main'): boolean {
  return styleChanges.some(
    (change) =>
      change.part === part &&
      ((change.property === 'bg_img_src' && change.value !== '') ||
        (change.property === 'bg_grad_dir' && change.value !== 'NONE')),
  );
}

/** Whether texts or lines may stand out more or less than before. */
export function isRecoloring({ property }: Pick<StyleChange, 'property'>): boolean {
  return recoloringProps.includes(property);
}

const recoloringProps: readonly string[] = [
  'text_color',
  'text_opa',
  'line_color',
  'opa',
  'bg_color',
  'bg_opa',
  'bg_grad_dir',
  'bg_img_src',
];

/** The colour behind a widget's content where LVGL has chosen it, and that of texts, for good. */
export function fixedContentColor({ type }: WidgetNode): string | undefined {
  return type === 'lv_win' ? paleGrey.toUpperCase() : undefined;
}

/** The colour that LVGL gives the texts in a widget. */
export function usualTextColor(type: string): string {
  return type === 'lv_btn' ? '#FFFFFF' : text;
}

/**
 * The fill that LVGL gives a widget. Absent for types that show what lies under them until they get
 * an opacity.
 */
export const usualFillOf = remembered((type: string): string | undefined => {
  const place = { type, part: 'main', state: 'default' };
  const [color, opacity] = ['bg_color', 'bg_opa'].map((property) =>
    resolveThemeStyle(property, place, { versionId: undefined }),
  );
  return opacity === 255 ? String(color).toUpperCase() : undefined;
});
