/*
 * Holds the style presets that come with the tool and turns them into lists of style changes. The
 * table is written by part, with the styles of a part side by side, because that is short to read
 * and edit. When the module loads, each entry is flattened into one change per style, all for the
 * default state. The names in the table also form the type of a preset's name.
 */
import type { StyleChange, StyleValue } from '../../../../model/styles/style-change.ts';
import type { StylePart } from '../../../../model/styles/style-parts.ts';
import type { WidgetType } from '../../../../model/widgets/widget-catalogue.ts';

/** What comes with the tool. Its name is a key of the dictionary. */
export interface BuiltinStylePreset {
  readonly name: BuiltinPresetName;
  /**
   * The star marks a preset for all widgets.
   */
  readonly widgetType: WidgetType | '*';
  readonly changes: readonly StyleChange[];
}

/**
 * Taken from the table, so a new entry extends the type by itself. This needs the literal names
 * that as const preserves.
 */
type BuiltinPresetName = (typeof table)[number]['name'];
type Values = Readonly<Record<string, StyleValue>>;

/**
 * Shared by sliderModern and barModern, so a change here reaches both.
 */
const track = { bg_color: '#e2e8f0', bg_opa: 255, radius: 999 };

/** In the order in which they are offered; one without a type is for all of them. */
const table = [
  {
    name: 'primary',
    main: { bg_color: '#2563eb', bg_opa: 255, radius: 6, border_width: 0, text_color: '#ffffff' },
  },
  {
    name: 'success',
    main: { bg_color: '#16a34a', bg_opa: 255, radius: 6, border_width: 0, text_color: '#ffffff' },
  },
  {
    name: 'danger',
    main: { bg_color: '#dc2626', bg_opa: 255, radius: 6, border_width: 0, text_color: '#ffffff' },
  },
  {
    name: 'warning',
    main: { bg_color: '#f59e0b', bg_opa: 255, radius: 6, border_width: 0, text_color: '#1f2937' },
  },
  {
    name: 'ghost',
    main: {
      bg_opa: 0,
      radius: 6,
      border_width: 2,
      border_color: '#2563eb',
      border_opa: 255,
      text_color: '#2563eb',
    },
  },
  {
    name: 'flat',
    main: {
      bg_color: '#f1f5f9',
      bg_opa: 255,
      radius: 4,
      border_width: 0,
      shadow_width: 0,
      text_color: '#0f172a',
    },
  },
  {
    name: 'card',
    main: {
      bg_color: '#ffffff',
      bg_opa: 255,
      radius: 12,
      border_width: 1,
      border_color: '#e2e8f0',
      border_opa: 255,
      shadow_width: 16,
      shadow_ofs_y: 4,
      shadow_color: '#0f172a',
      shadow_opa: 40,
      text_color: '#0f172a',
    },
  },
  {
    name: 'gradient',
    main: {
      bg_color: '#6366f1',
      bg_opa: 255,
      bg_grad_color: '#ec4899',
      bg_grad_dir: 'VER',
      radius: 8,
      border_width: 0,
      text_color: '#ffffff',
    },
  },
  {
    name: 'dark',
    main: {
      bg_color: '#1e293b',
      bg_opa: 255,
      radius: 6,
      border_width: 1,
      border_color: '#334155',
      border_opa: 255,
      text_color: '#e2e8f0',
    },
  },
  {
    name: 'pill',
    main: { bg_color: '#0ea5e9', bg_opa: 255, radius: 999, border_width: 0, text_color: '#ffffff' },
  },
  {
    name: 'sliderModern',
    type: 'lv_slider',
    main: track,
    indicator: { bg_color: '#2563eb', bg_opa: 255 },
    knob: { bg_color: '#ffffff', border_width: 2, border_color: '#2563eb', border_opa: 255 },
  },
  {
    name: 'arcModern',
    type: 'lv_arc',
    main: { arc_width: 10, arc_color: '#e2e8f0', arc_opa: 255, arc_rounded: true },
    indicator: { arc_width: 10, arc_color: '#2563eb', arc_opa: 255, arc_rounded: true },
  },
  {
    name: 'barModern',
    type: 'lv_bar',
    main: track,
    indicator: { bg_color: '#16a34a', bg_opa: 255, radius: 999 },
  },
] as const satisfies readonly ({ readonly name: string; readonly type?: WidgetType } & {
  /**
   * Checks the part names against StylePart without widening the table, so a misspelt part doesn't
   * compile and the literal names remain.
   */
  readonly [Part in StylePart]?: Values;
})[];

/**
 * For example, sliderModern has three styles for main, two for indicator and four for knob, which
 * gives nine changes in that order.
 */
export const builtinStylePresets: readonly BuiltinStylePreset[] = table.map(
  ({ name, ...preset }) => {
    // The type has to come out first, or it would be taken for a part below. The undefined stands
    // before the spread so that an entry's own type replaces it; where there is none, the default
    // turns it into a star.
    const { type: widgetType = '*', ...parts } = { type: undefined, ...preset };
    // The keys left are part names, and each becomes the part of the changes made from its values.
    const changes = Object.entries<Values>(parts).flatMap(([part, values]) =>
      Object.entries(values).map(([property, value]) => ({
        property,
        part,
        state: 'default',
        value,
      })),
    );
    return { name, widgetType, changes };
  },
);
