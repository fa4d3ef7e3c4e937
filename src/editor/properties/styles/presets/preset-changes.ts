import { getStyleGroups } from '../../../../model/styles/offered-groups.ts';
import type { StyleChange } from '../../../../model/styles/style-change.ts';
import { isStylePropApplicable } from '../../../../model/styles/style-rules.ts';
import type { Typography } from '../../../../model/typographies/typography.ts';
import { typographyIdOfRef } from '../../../../model/typographies/typography-ref.ts';

/** The changes that mean something for a widget, whatever their part and state. */
export function filterPresetChanges(
  widgetType: string,
  changes: readonly StyleChange[],
): readonly StyleChange[] {
  const keys = presetStyleKeys(widgetType);
  return changes.filter(({ property }) => keys.has(property));
}

/** A preset that was saved in another project may name a typography that this one lacks. */
export function withKnownTypographies(
  changes: readonly StyleChange[],
  typographies: readonly Typography[],
): readonly StyleChange[] {
  const known = new Set(typographies.map(({ id }) => id));
  return changes.filter(({ value }) => {
    const id = typographyIdOfRef(value);
    return id === undefined || known.has(id);
  });
}

function presetStyleKeys(widgetType: string): ReadonlySet<string> {
  const { p0Groups, p1Groups } = getStyleGroups(widgetType);
  const groups = [...p0Groups, ...p1Groups];
  const keys = groups
    .flatMap(({ properties }) => properties)
    .filter(({ key, unsupported }) => !unsupported && isStylePropApplicable(widgetType, key))
    .map(({ key }) => key);
  // Round corners are offered with the border.
  const hasBorder = groups.some(({ groupKey }) => groupKey === 'border');
  return new Set(hasBorder ? [...keys, 'radius'] : keys);
}
