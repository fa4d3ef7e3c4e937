import type { CSSProperties } from 'react';
import { profilePropDefaults } from '../../../model/lvgl/profiles.ts';
import type { ThemeValues } from '../../../model/lvgl/theme-style-tables.ts';
import {
  resolveThemeDefaultStyle,
  type ThemeDisplay,
  type ThemePlace,
} from '../../../model/lvgl/theme-styles.ts';
import { profileIdOf } from '../../../model/lvgl/versions.ts';
import { styleValuesToCss } from './style-css.ts';
import type { StyleValues } from './style-values.ts';

/**
 * The theme's look of a widget's part. Objects inside a widget have a name behind its type, such
 * as `lv_tabview@tab_btns`.
 */
export function themeStyleCss(place: ThemePlace, display: ThemeDisplay): CSSProperties {
  const { type, part, state } = place;
  const { resolution, versionId } = display;
  const key = [profileIdOf(versionId), type, part, state, resolution].join('|');
  const known = themeCss.get(key);
  if (known) return known;
  const theme = resolveThemeDefaultStyle(place, display);
  const values = { ...drawnAsCss(profilePropDefaults(versionId)), ...drawnAsCss(theme) };
  const css = styleValuesToCss(values, versionId);
  themeCss.set(key, css);
  return css;
}

// Each widget needs it on each drawing, and the theme never changes.
const themeCss = new Map<string, CSSProperties>();

/** Without what the widget's own place, size and font decide. */
export function drawnAsCss(values: ThemeValues): StyleValues {
  return Object.fromEntries(
    Object.entries(values).filter(([property]) => !nonCssProps.has(property)),
  );
}

const nonCssProps: ReadonlySet<string> = new Set([
  'width',
  'min_width',
  'max_width',
  'height',
  'min_height',
  'max_height',
  'x',
  'y',
  'align',
  'transform_width',
  'transform_height',
  'transform_zoom',
  'transform_angle',
  'transform_pivot_x',
  'transform_pivot_y',
  'translate_x',
  'translate_y',
  'text_font',
  // Comes from the widgets around, whatever the theme gives a widget.
  'text_letter_space',
]);
