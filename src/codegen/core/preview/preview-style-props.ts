import { liveColorProps, liveNumberProps } from '../../../model/styles/live-styles.ts';
import type { LvglTarget } from '../lvgl-target.ts';

interface PreviewStyleProp {
  /** As projects store it. */
  readonly name: string;
  readonly enumName: string;
  /** Set together with the first. */
  readonly enumName2: string;
  readonly isColor: 0 | 1;
}

/** The styles that a running preview of this LVGL can set. */
export function previewStyleProps(
  { styleProp }: Pick<LvglTarget, 'styleProp'>,
  numberProps: readonly string[] = liveNumberProps,
): readonly PreviewStyleProp[] {
  const entriesOf = (names: readonly string[], isColor: 0 | 1) =>
    names.flatMap((name) => {
      const property = styleProp(name);
      return property === undefined ? [] : [{ name, isColor, ...enumNames(property) }];
    });
  return [...entriesOf(liveColorProps, 1), ...entriesOf(numberProps, 0)];
}

function enumNames(property: string) {
  const enumName = `LV_STYLE_${property.toUpperCase()}`;
  // LVGL 9 zooms each axis on its own.
  return property === 'transform_scale'
    ? { enumName: `${enumName}_X`, enumName2: `${enumName}_Y` }
    : { enumName, enumName2: 'LV_STYLE_PROP_INV' };
}
