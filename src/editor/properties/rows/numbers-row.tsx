/*
 * Puts number fields of one widget into a single row, with one button that resets them together.
 * Each field writes its own property to the design store, while `GroupReset` gets all the keys and
 * decides by itself whether the button is there.
 */
import type { ReactNode } from 'react';
import type { PropKey } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { NumberInput } from '../../controls/number-inputs.tsx';
import { PropertyRow } from '../../controls/property-row.tsx';
import { design } from '../../state/design-store.ts';
import { GroupReset, type GroupResetProps } from './group-reset.tsx';
import { propValue } from './prop-values.ts';

export interface NumbersRowProps extends Pick<GroupResetProps, 'defaults'> {
  readonly widget: WidgetNode;
  readonly label: string;
  readonly numbers: readonly NumberProp[];
  /** Goes back to its default together with the numbers. */
  readonly further?: PropKey;
  readonly children?: ReactNode;
}

export interface NumberProp {
  readonly key: PropKey;
  /** Tells it from its neighbours. */
  readonly letter?: string;
  readonly title?: string;
  readonly min?: number;
  readonly max?: number;
  /** Stands there as long as LVGL decides. */
  readonly otherwise?: number;
}

/** Values of a widget that belong together. */
export function NumbersRow({
  widget,
  label,
  numbers,
  further,
  defaults,
  children,
}: NumbersRowProps) {
  // `further` is reset along with the numbers but gets no field here; a caller can show it through
  // `children`.
  const keys = [...numbers.map(({ key }) => key), ...(further ? [further] : [])];
  // `otherwise` is kept out of the spread, so the input never gets it. It only replaces a missing
  // value: a stored 0 stays 0.
  return (
    <PropertyRow label={label}>
      {numbers.map(({ key, otherwise, ...input }) => (
        <NumberInput
          key={key}
          {...input}
          value={Number(propValue(widget, key) ?? otherwise)}
          onChange={(value) => design.setWidgetProperty(widget.id, key, value)}
        />
      ))}
      {children}
      <GroupReset widget={widget} keys={keys} defaults={defaults} />
    </PropertyRow>
  );
}
