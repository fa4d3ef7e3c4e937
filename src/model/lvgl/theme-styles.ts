import type { FontMetrics } from './builtin-font-metrics.ts';
import { getProfileTables, profilePropDefaults, profileThemeMetrics } from './profiles.ts';
import type { ThemeStyles, ThemeStyleSet, ThemeValue, ThemeValues } from './theme-style-tables.ts';
import { type LvglProfileId, profileIdOf } from './versions.ts';

// The design is drawn and measured as LVGL's default theme would style it, without running LVGL.

/** What the theme styles: a part of a widget, or of an object inside one, in one state. */
export interface ThemePlace {
  readonly type: string;
  readonly part: string;
  readonly state: string;
}

/** What the theme is made for. */
export interface ThemeDisplay {
  /** The measure that `dispRes` of the theme metrics gives. */
  readonly resolution?: number;
  readonly versionId: string | undefined;
}

/** What the theme sets, or else LVGL; nothing for a property that has no value of its own. */
export function resolveThemeStyle(
  property: string,
  place: ThemePlace,
  display: ThemeDisplay,
): ThemeValue | undefined {
  return (
    resolveThemeDefaultStyle(place, display)[property] ??
    profilePropDefaults(display.versionId)[property]
  );
}

/** 0 where the theme has no number, such as a size that follows the content. */
export function themeMainNumber(type: string, property: string, display: ThemeDisplay): number {
  const value = resolveThemeStyle(property, { type, part: 'main', state: 'default' }, display);
  return typeof value === 'number' ? value : 0;
}

/** All that the theme sets for a part in a state. What a state leaves open is as by default. */
export function resolveThemeDefaultStyle(place: ThemePlace, display: ThemeDisplay): ThemeValues {
  return stylesOfStates(['default', place.state], place, display);
}

/**
 * What the theme sets for just this state, also where it is the same by default. LVGL prefers it
 * to what a widget sets by default.
 */
export function resolveThemeStateStyle(place: ThemePlace, display: ThemeDisplay): ThemeValues {
  return stylesOfStates([place.state], place, display);
}

// Drawing a widget asks for dozens of values, and the tables never change.
const resolvedStyles = new Map<string, ThemeValues>();

/** Later states win over earlier ones. */
function stylesOfStates(
  states: readonly string[],
  { type, part }: ThemePlace,
  { resolution = 480, versionId }: ThemeDisplay,
): ThemeValues {
  const profileId = profileIdOf(versionId);
  const key = themeTypeAlias(type, profileId);
  const sizeClass = profileThemeMetrics(versionId).resolveDispSize(resolution);

  const cacheKey = [profileId, key, part, sizeClass, ...states].join('|');
  const cached = resolvedStyles.get(cacheKey);
  if (cached) return cached;

  const { small, overrides } = getProfileTables(versionId);
  const override = sizeClass === 'SMALL' ? {} : overrides[sizeClass];
  const resolved: ThemeValues = Object.freeze(
    Object.assign(
      {},
      ...states.flatMap((state) => [
        styleSet(small, key, part, state),
        styleSet(override, key, part, state),
      ]),
    ),
  );
  resolvedStyles.set(cacheKey, resolved);
  return resolved;
}

function styleSet(
  styles: ThemeStyles,
  key: string,
  part: string,
  state: string,
): ThemeStyleSet | undefined {
  const parts: Record<string, Record<string, ThemeStyleSet>> | undefined = styles[key];
  return parts?.[part]?.[state];
}

/** The key of the theme tables that a widget type, or another key, is looked up under. */
function themeTypeAlias(type: string, profileId: LvglProfileId): string {
  return aliases[profileId].get(type) ?? type;
}

const sharedAliases = [
  ['lv_gif', 'lv_img'],
  ['lv_qrcode', 'lv_canvas'],
] as const;

const aliases: Readonly<Record<LvglProfileId, ReadonlyMap<string, string>>> = {
  v8: new Map(sharedAliases),
  // LVGL 9 builds its lists from plain containers, buttons and labels.
  v9: new Map([
    ...sharedAliases,
    ['lv_list', 'lv_obj'],
    ['lv_list@btn', 'lv_btn'],
    ['lv_list@text', 'lv_label'],
  ]),
};

/** LVGL's built-in font at any size, scaled from the nearest size that it has. */
export function scaleFontMetrics(fontSize: number, versionId: string | undefined): FontMetrics {
  const [size, metrics] = Object.entries(getProfileTables(versionId).fontMetrics)
    .map(([size, metrics]) => [Number(size), metrics] as const)
    .reduce((best, next) =>
      Math.abs(next[0] - fontSize) < Math.abs(best[0] - fontSize) ? next : best,
    );
  const factor = fontSize / size;
  return {
    avgAdvance: metrics.avgAdvance * factor,
    baseLine: Math.round(metrics.baseLine * factor),
    lineHeight: Math.round(metrics.lineHeight * factor),
  };
}
