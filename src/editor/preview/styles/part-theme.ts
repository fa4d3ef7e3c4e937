import { profilePropDefaults } from '../../../model/lvgl/profiles.ts';
import type { ThemeValue, ThemeValues } from '../../../model/lvgl/theme-style-tables.ts';
import {
  resolveThemeDefaultStyle,
  resolveThemeStateStyle,
  type ThemeDisplay,
  type ThemePlace,
} from '../../../model/lvgl/theme-styles.ts';
import { type LvglProfileId, profileIdOf } from '../../../model/lvgl/versions.ts';
import type { StyleChange, StyleValue } from '../../../model/styles/style-change.ts';
import { styleValue } from '../../../model/styles/style-value.ts';

/** The widget's own value or the theme's. What the state changes goes before the default. */
export function shownStyleValue(
  property: string,
  changes: readonly StyleChange[],
  place: ThemePlace,
  display: ThemeDisplay,
): StyleValue | undefined {
  const own = (state: string) => styleValue(changes, place.part, state, property);
  const ofState = partThemeOfState(place, display);
  const theme = partThemeValue(property, place, display);
  return own(place.state) ?? ofState[property] ?? own('default') ?? theme ?? undefined;
}

/** What the theme sets for a part by the editor's names; else what LVGL does. */
export function partThemeValue(
  property: string,
  place: ThemePlace,
  display: ThemeDisplay,
): ThemeValue | undefined {
  return (
    partThemeStyle(place, display)[property] ?? profilePropDefaults(display.versionId)[property]
  );
}

/** All that the theme sets for such a part; nothing for a part that it doesn't know. */
export function partThemeStyle(place: ThemePlace, display: ThemeDisplay): ThemeValues {
  const alias = findAlias(place, display);
  if (!alias) return resolveThemeDefaultStyle(place, display);
  const { type, part = 'main', defaultState = 'default', forced } = alias;
  const state = place.state === 'default' ? defaultState : place.state;
  const style = resolveThemeDefaultStyle({ type, part, state }, display);
  return forced ? { ...style, ...forced } : style;
}

/** What the theme sets for just this state. It goes before the widget's own default values. */
export function partThemeOfState(place: ThemePlace, display: ThemeDisplay): ThemeValues {
  const { state } = place;
  if (state === 'default') return {};
  const { type, part = 'main' } = findAlias(place, display) ?? place;
  return resolveThemeStateStyle({ type, part, state }, display);
}

const findAlias = (
  { type, part }: ThemePlace,
  { versionId }: ThemeDisplay,
): PartThemeAlias | undefined => partThemeAliases[profileIdOf(versionId)][`${type} ${part}`];

/** A part that LVGL draws with another object has that object's entry in the theme. */
interface PartThemeAlias {
  readonly type: string;
  /** Absent: main. */
  readonly part?: string;
  /** The state that such a part is always in. */
  readonly defaultState?: string;
  /** What the widget itself sets over the theme. */
  readonly forced?: ThemeValues;
}

type PartThemeAliases = Readonly<Record<string, PartThemeAlias>>;

const sharedAliases: PartThemeAliases = {
  'lv_dropdown list': { type: 'lv_dropdown@list' },
  'lv_dropdown selected': { type: 'lv_dropdown@list', part: 'selected', defaultState: 'checked' },
  'lv_dropdown scrollbar': { type: 'lv_dropdown@list', part: 'scrollbar' },
  'lv_msgbox title': { type: 'lv_msgbox@title' },
  'lv_spinbox button': { type: 'lv_btn' },
  'lv_calendar items': { type: 'lv_calendar@btnmatrix', part: 'items' },
};

const partThemeAliases: Readonly<Record<LvglProfileId, PartThemeAliases>> = {
  v8: {
    ...sharedAliases,
    'lv_list item_btn': { type: 'lv_list@btn' },
    'lv_list item_text': { type: 'lv_list@text' },
    'lv_msgbox text': { type: 'lv_msgbox@content' },
    'lv_msgbox button': { type: 'lv_msgbox@btns', part: 'items' },
  },
  v9: {
    ...sharedAliases,
    'lv_list item_btn': { type: 'lv_btn', forced: { radius: 0, shadow_width: 0 } },
    'lv_list item_text': { type: 'lv_label' },
    'lv_msgbox text': { type: 'lv_label' },
    'lv_msgbox button': { type: 'lv_btn' },
  },
};
