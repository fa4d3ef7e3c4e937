import type { PropValue, WidgetNode } from '../../../model/widgets/widget-node.ts';
import { design } from '../../state/design-store.ts';
import { ResetButton } from '../reset-button.tsx';
import { withDefaults } from './value-limits.ts';

export interface GroupResetProps {
  readonly widget: WidgetNode;
  readonly defaults: Readonly<Record<string, PropValue>>;
}

/** Takes values that belong together back to their defaults. Only there when one has left it. */
export function GroupReset({ widget: { id, type, properties }, defaults }: GroupResetProps) {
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
