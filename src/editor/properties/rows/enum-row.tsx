import type { ReactNode } from 'react';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { PropertyRow } from '../../controls/property-row.tsx';
import { Select } from '../../controls/select.tsx';
import { design } from '../../state/design-store.ts';

export interface EnumRowProps {
  readonly widget: WidgetNode;
  readonly propertyKey: string;
  readonly label: string;
  /** By value. The first one stands for a value that is none of them. */
  readonly options: Readonly<Record<string, ReactNode>>;
}

export function EnumRow({ widget, propertyKey, label, options }: EnumRowProps) {
  const values = Object.keys(options);
  const value = values.find((option) => option === widget.properties[propertyKey]) ?? values[0];
  return (
    <PropertyRow label={label}>
      <Select
        value={value ?? ''}
        options={Object.entries(options).map(([option, text]) => ({ value: option, label: text }))}
        onChange={(option) => design.setWidgetProperty(widget.id, propertyKey, option)}
      />
    </PropertyRow>
  );
}
