import type { StyleValue } from '../styles/style-change.ts';
import type { FontMetrics } from './builtin-font-metrics.ts';
import type { lvgl8PropDefaults, lvgl9PropDefaults } from './prop-defaults.ts';
import type { DisplaySizeClass } from './theme-metrics.ts';

/** LVGL's default theme as data, for one LVGL major. */
export interface ThemeStyleTables {
  /** The whole theme of a SMALL display. */
  readonly small: ThemeStyles;
  /** Only what larger displays change in it. */
  readonly overrides: Readonly<Record<Exclude<DisplaySizeClass, 'SMALL'>, ThemeStyles>>;
  /** By font size in px. */
  readonly fontMetrics: Readonly<Record<number, FontMetrics>>;
  readonly propDefaults: ThemeValues;
}

/**
 * By widget type, or by `type@child` for an object that LVGL creates inside that widget; then by
 * part and state.
 */
export type ThemeStyles = Readonly<Record<string, PartStyles>>;

type PartStyles = { readonly [Part in ThemePart]?: StateStyles };
type StateStyles = { readonly [State in ThemeState]?: ThemeStyleSet };

type ThemePart =
  'main' | 'indicator' | 'knob' | 'items' | 'selected' | 'scrollbar' | 'cursor' | 'ticks';
type ThemeState = 'default' | 'pressed' | 'checked' | 'focused' | 'edited';

/** Only the properties that differ from the profile's defaults, under their LVGL 8 names. */
export type ThemeStyleSet = {
  readonly [Property in keyof (typeof lvgl8PropDefaults & typeof lvgl9PropDefaults)]?: ThemeValue;
};

/** Null is a font that nobody has chosen. */
export type ThemeValue = StyleValue | null;

export type ThemeValues = Readonly<Record<string, ThemeValue>>;
