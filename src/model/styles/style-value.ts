import type { StyleChange, StyleValue } from './style-change.ts';

/** What a part of a widget sets itself for a state. */
export function styleValue(
  styleChanges: readonly StyleChange[] | undefined,
  part: string,
  state: string,
  property: string,
): StyleValue | undefined {
  return styleChanges?.find(
    (change) => change.part === part && change.state === state && change.property === property,
  )?.value;
}

/** What a part of a widget sets itself, where that is a number. It may be stored as text. */
export function styleNumber(
  styleChanges: readonly StyleChange[] | undefined,
  part: string,
  state: string,
  property: string,
): number | undefined {
  const value = styleValue(styleChanges, part, state, property);
  if (value === undefined || typeof value === 'boolean') return undefined;
  const number = Number(value);
  return Number.isFinite(number) ? number : undefined;
}

/** The widget's own number for its main part, as long as it is in no special state. */
export function mainStyleNumber(
  styleChanges: readonly StyleChange[] | undefined,
  property: string,
): number | undefined {
  return styleNumber(styleChanges, 'main', 'default', property);
}
