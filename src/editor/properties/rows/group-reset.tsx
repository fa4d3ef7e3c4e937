import type { PropKey } from '../../../model/widgets/props-of.ts';
import type { PropValue, WidgetNode } from '../../../model/widgets/widget-node.ts';
import { design } from '../../state/design-store.ts';
import { ResetButton } from '../reset-button.tsx';
import { findPropDef } from './prop-values.ts';
import { withDefaults } from './value-limits.ts';

export interface GroupResetProps {
  readonly widget: WidgetNode;
  /** The properties to reset. What new widgets don't get takes no part. */
  readonly keys: readonly PropKey[];
  /** In place of what new widgets get. */
  readonly defaults?: Readonly<Partial<Record<PropKey, PropValue>>>;
}

/** Takes values that belong together back to their defaults. Only there when one has left it. */
export function GroupReset({ widget, keys, defaults: given = {} }: GroupResetProps) {
  const { id, type, properties } = widget;
  const defaults = Object.fromEntries(
    keys.flatMap((key) => {
      const value = given[key] ?? findPropDef(type, key)?.defaultValue;
      return value === undefined ? [] : [[key, value]];
    }),
  );
  const isChanged = Object.entries(defaults).some(
    ([key, value]) => properties[key] !== undefined && properties[key] !== value,
  );
  if (!isChanged) return null;
  return (
    <ResetButton
      onClick={() =>
        design.updateWidget(id, { properties: withDefaults(type, properties, defaults) })
      }
    />
  );
}
