import type { CSSProperties } from 'react';
import type { Size } from '../../../model/geometry/box.ts';
import type { StyleChange, StyleValue } from '../../../model/styles/style-change.ts';
import { mergeStyleChanges } from '../../../model/styles/style-rules.ts';
import { previewPalette } from '../styles/preview-palette.ts';
import { WidgetLook } from '../widget-look.ts';

/**
 * The look of an object that LVGL makes inside a widget, such as `lv_tabview@tab_btns`. Parts of the
 * widget that the user styles may be parts of that object, under a name of its own.
 */
export function innerLook(
  { widget, context }: WidgetLook,
  type: string,
  { w, h }: Size,
  parts: Readonly<Record<string, string>> = {},
): WidgetLook {
  const part = parts[context.part];
  const state = part ? context.state : 'default';
  const changes = context.changes.flatMap((change) => {
    const inner = parts[change.part];
    return inner ? [{ ...change, part: inner }] : [];
  });
  const ownFonts = Object.entries(parts).flatMap(([outer, part]) => {
    const font = context.fonts[outer];
    return font ? [[part, font]] : [];
  });
  const fonts = { ...context.fonts, ...Object.fromEntries(ownFonts) };
  return new WidgetLook(
    { ...widget, type, w, h },
    { ...context, state, part: part ?? 'main', changes, fonts },
  );
}

/** A page inside a widget: all that the theme gives it are its scrollbars. */
export function pageLook(look: WidgetLook, size: Size): WidgetLook {
  return innerLook(look, 'lv_tileview', size);
}

/** What the theme draws for such an object. Its font is the widget's. */
export function innerCss(look: WidgetLook, type: string): CSSProperties {
  return { ...look.themeCss(type, 'main', 'default'), ...look.fontCss() };
}

/** The look of a widget that is made with a style of its own, over which the user's lies. */
export function styledLook(look: WidgetLook, madeWith: readonly StyleChange[]): WidgetLook {
  return look.with({ changes: mergeStyleChanges(madeWith, look.context.changes) });
}

export function styleOf(
  part: string,
  values: Readonly<Record<string, StyleValue>>,
  state = 'default',
): readonly StyleChange[] {
  return Object.entries(values).map(([property, value]) => ({ part, state, property, value }));
}

/** Buttons of a matrix and cells have the theme's text colour, whatever the widget around has. */
export const themedText = styleOf('items', { text_color: previewPalette.text });
