/*
 * Draws a labelled select for one property, with the choices and their texts given by the caller.
 * The current value is read through `propValue`, and a choice goes straight to the design store
 * under the widget's id.
 */
import type { ReactNode } from 'react';
import type { PropKey } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { PropertyRow } from '../../controls/property-row.tsx';
import { Select } from '../../controls/select.tsx';
import { design } from '../../state/design-store.ts';
import { propValue } from './prop-values.ts';

export interface EnumRowProps {
  readonly widget: WidgetNode;
  readonly propertyKey: PropKey;
  readonly label: string;
  /** By value. */
  readonly options: Readonly<Record<string, ReactNode>>;
}

export function EnumRow({ widget, propertyKey, label, options }: EnumRowProps) {
  // The choices stand in the order of the record's keys.
  return (
    <PropertyRow label={label}>
      <Select
        value={String(propValue(widget, propertyKey))}
        options={Object.entries(options).map(([option, text]) => ({ value: option, label: text }))}
        onChange={(option) => design.setWidgetProperty(widget.id, propertyKey, option)}
      />
    </PropertyRow>
  );
}
