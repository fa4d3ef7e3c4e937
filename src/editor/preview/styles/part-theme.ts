import { profilePropDefaults } from '../../../model/lvgl/profiles.ts';
import type { ThemeValue, ThemeValues } from '../../../model/lvgl/theme-style-tables.ts';
import {
  resolveThemeDefaultStyle,
  resolveThemeStateStyle,
} from '../../../model/lvgl/theme-styles.ts';
import { type LvglProfileId, profileIdOf } from '../../../model/lvgl/versions.ts';

/** What the theme sets for a part by the editor's names; else what LVGL does. */
export function partThemeValue(
  type: string,
  property: string,
  part: string,
  state: string,
  resolution = 480,
  versionId: string | undefined,
): ThemeValue | undefined {
  return (
    partThemeStyle(type, part, state, resolution, versionId)[property] ??
    profilePropDefaults(versionId)[property]
  );
}

/** All that the theme sets for such a part; nothing for a part that it doesn't know. */
export function partThemeStyle(
  type: string,
  part: string,
  state: string,
  resolution = 480,
  versionId: string | undefined,
): ThemeValues {
  const alias = findAlias(type, part, versionId);
  if (!alias) return resolveThemeDefaultStyle(type, part, state, resolution, versionId);
  const themeState = state === 'default' ? (alias.defaultState ?? state) : state;
  const { type: themeType, part: themePart = 'main', forced } = alias;
  const style = resolveThemeDefaultStyle(themeType, themePart, themeState, resolution, versionId);
  return forced ? { ...style, ...forced } : style;
}

/** What of it goes before the widget's own default values. */
export function partThemeOfState(
  type: string,
  part: string,
  state: string,
  resolution = 480,
  versionId: string | undefined,
): ThemeValues {
  if (state === 'default') return {};
  const alias = findAlias(type, part, versionId) ?? { type, part };
  return resolveThemeStateStyle(alias.type, alias.part ?? 'main', state, resolution, versionId);
}

const findAlias = (
  type: string,
  part: string,
  versionId: string | undefined,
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
