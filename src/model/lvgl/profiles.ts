/*
 * Answers each question about a version by turning the version name into a profile id and looking
 * that id up in a table with one entry per major. An unknown or absent version is settled in
 * profileIdOf, so the functions here need no fallback of their own. They hand out the shared table
 * objects, not copies, and callers must not modify them. The tables declared at the end are read
 * only when a function is called, so none of these functions may run before the module has
 * finished loading.
 */
import { builtinFontMetrics } from './builtin-font-metrics.ts';
import { type CapabilityFlags, lvgl8Capabilities, lvgl9Capabilities } from './capabilities.ts';
import { type EventQueries, lvgl8EventQueries, lvgl9EventQueries } from './event-queries.ts';
import { eventTypeCatalog, type EventTypeDef } from './event-types.ts';
import { lvgl8ThemeOverrides } from './lvgl8-theme-overrides.ts';
import { lvgl8ThemeSmall } from './lvgl8-theme-small.ts';
import { lvgl9ThemeOverrides, lvgl9ThemeSmall } from './lvgl9-theme.ts';
import { lvgl8PropDefaults, lvgl9PropDefaults } from './prop-defaults.ts';
import { renameStylePropV8, renameStylePropV9 } from './style-prop-names.ts';
import { type ThemeMetrics, themeMetrics } from './theme-metrics.ts';
import type { ThemeStyleTables, ThemeValues } from './theme-style-tables.ts';
import { type LvglProfileId, profileIdOf } from './versions.ts';

// What differs between the LVGL majors, by the version that a project names.

export function profileEventTypes(versionId: string | undefined): readonly EventTypeDef[] {
  return eventTypeCatalog[profileIdOf(versionId)];
}

export function profileEventQueries(versionId: string | undefined): EventQueries {
  return eventQueries[profileIdOf(versionId)];
}

export function profileCapabilities(versionId: string | undefined): CapabilityFlags {
  return capabilities[profileIdOf(versionId)];
}

export function profileThemeMetrics(versionId: string | undefined): ThemeMetrics {
  return themeMetrics[profileIdOf(versionId)];
}

/** Turns the stored name of a style property into the version's own; none if it has no such. */
export function stylePropRenamer(
  versionId: string | undefined,
): (property: string) => string | undefined {
  // Returns the renaming function itself, so a caller can settle the version once and then map
  // many names with it.
  return stylePropRenamers[profileIdOf(versionId)];
}

export function getProfileTables(versionId: string | undefined): ThemeStyleTables {
  return themeStyleTables[profileIdOf(versionId)];
}

export function profilePropDefaults(versionId: string | undefined): ThemeValues {
  return getProfileTables(versionId).propDefaults;
}

/**
 * Requires an entry for every profile id, so a newly added id does not compile until each of these
 * tables covers it.
 */
type ByProfile<T> = Readonly<Record<LvglProfileId, T>>;

const eventQueries: ByProfile<EventQueries> = { v8: lvgl8EventQueries, v9: lvgl9EventQueries };

const capabilities: ByProfile<CapabilityFlags> = { v8: lvgl8Capabilities, v9: lvgl9Capabilities };

/**
 * The LVGL 8 entry is not a plain pass-through: it gives undefined for properties that only LVGL 9
 * has.
 */
const stylePropRenamers: ByProfile<(property: string) => string | undefined> = {
  v8: renameStylePropV8,
  v9: renameStylePropV9,
};

/**
 * small holds the base styles, and overrides only what MEDIUM and LARGE displays change in them,
 * so the two have to come from the same major. The font metrics are shared by both profiles.
 */
const themeStyleTables: ByProfile<ThemeStyleTables> = {
  v8: {
    small: lvgl8ThemeSmall,
    overrides: lvgl8ThemeOverrides,
    fontMetrics: builtinFontMetrics,
    propDefaults: lvgl8PropDefaults,
  },
  v9: {
    small: lvgl9ThemeSmall,
    overrides: lvgl9ThemeOverrides,
    fontMetrics: builtinFontMetrics,
    propDefaults: lvgl9PropDefaults,
  },
};
