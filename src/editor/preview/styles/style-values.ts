import type { ThemeValue } from '../../../model/lvgl/theme-style-tables.ts';
import type { StyleChange, StyleValue } from '../../../model/styles/style-change.ts';
import { styleValue } from '../../../model/styles/style-value.ts';

/** What the style properties of one part are, under their LVGL names. */
export type StyleValues = Readonly<Record<string, ThemeValue | undefined>>;

/** What a state leaves open is as by default. */
export function styleValueForState(
  changes: readonly StyleChange[],
  property: string,
  part = 'main',
  state = 'default',
): StyleValue | undefined {
  return (
    styleValue(changes, part, state, property) ?? styleValue(changes, part, 'default', property)
  );
}

/** All that the changes set for a part in exactly this state. */
export function styleValuesOf(
  changes: readonly StyleChange[],
  part: string,
  state: string,
): StyleValues {
  return Object.fromEntries(
    changes
      .filter((change) => change.part === part && change.state === state)
      .map(({ property, value }) => [property, value]),
  );
}
