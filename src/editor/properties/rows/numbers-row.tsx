import type { ReactNode } from 'react';
import type { PropValue, WidgetNode } from '../../../model/widgets/widget-node.ts';
import { NumberInput } from '../../controls/number-inputs.tsx';
import { PropertyRow } from '../../controls/property-row.tsx';
import { design } from '../../state/design-store.ts';
import { GroupReset } from './group-reset.tsx';
import { numberProp } from './prop-values.ts';

export interface NumbersRowProps {
  readonly widget: WidgetNode;
  readonly label: string;
  readonly numbers: readonly NumberProp[];
  /** Goes back to its default together with the numbers. */
  readonly further?: Readonly<Record<string, PropValue>>;
  readonly hasReset?: boolean;
  readonly children?: ReactNode;
}

export interface NumberProp {
  readonly key: string;
  readonly defaultValue: number;
  /** Tells it from its neighbours. */
  readonly letter?: string;
  readonly title?: string;
  readonly min?: number;
  readonly max?: number;
}

/** Values of a widget that belong together. */
export function NumbersRow({
  widget,
  label,
  numbers,
  further,
  hasReset = true,
  children,
}: NumbersRowProps) {
  const defaults = {
    ...Object.fromEntries(numbers.map(({ key, defaultValue }) => [key, defaultValue])),
    ...further,
  };
  return (
    <PropertyRow label={label}>
      {numbers.map(({ key, defaultValue, ...input }) => (
        <NumberInput
          key={key}
          {...input}
          value={numberProp(widget, key, defaultValue)}
          onChange={(value) => design.setWidgetProperty(widget.id, key, value)}
        />
      ))}
      {children}
      {hasReset && <GroupReset widget={widget} defaults={defaults} />}
    </PropertyRow>
  );
}
