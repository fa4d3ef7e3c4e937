import type { ThemeValue } from '../../../model/lvgl/theme-style-tables.ts';
import type { StyleChange, StyleValue } from '../../../model/styles/style-change.ts';

/** What the style properties of one part are, under their LVGL names. */
export type StyleValues = Readonly<Record<string, ThemeValue | undefined>>;

export function findStyleValue(
  changes: readonly StyleChange[],
  property: string,
  part = 'main',
  state = 'default',
): StyleValue | undefined {
  return changes.find(
    (change) => change.property === property && change.part === part && change.state === state,
  )?.value;
}

/** What a state leaves open is as by default. */
export function styleValueForState(
  changes: readonly StyleChange[],
  property: string,
  part = 'main',
  state = 'default',
): StyleValue | undefined {
  return findStyleValue(changes, property, part, state) ?? findStyleValue(changes, property, part);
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
