import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { NumbersRow } from './numbers-row.tsx';

export interface RangeRowProps {
  readonly widget: WidgetNode;
  readonly label: string;
}

/** The least and the greatest value that a widget shows. */
export function RangeRow({ widget, label }: RangeRowProps) {
  return (
    <NumbersRow
      widget={widget}
      label={label}
      numbers={[
        { key: 'min', letter: 'S' },
        { key: 'max', letter: 'E' },
      ]}
    />
  );
}
