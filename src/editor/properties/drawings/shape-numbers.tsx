import type { CanvasShape } from '../../../model/widgets/widget-lists.ts';
import { NumberInput } from '../../controls/number-inputs.tsx';

export interface ShapeNumbersProps<Shape> {
  readonly shape: Shape;
  readonly onChange: (shape: CanvasShape) => void;
  readonly numbers: readonly {
    readonly key: NumberKeyOf<Shape>;
    readonly letter?: string;
    readonly title?: string;
    readonly defaultValue?: number;
  }[];
}

type NumberKeyOf<Shape> = {
  [Key in keyof Shape]-?: Shape[Key] extends number | undefined ? Key : never;
}[keyof Shape];

/** Numbers of a shape that share a row. */
export function ShapeNumbers<Shape extends CanvasShape>({
  shape,
  onChange,
  numbers,
}: ShapeNumbersProps<Shape>) {
  return numbers.map(({ key, defaultValue = 0, ...input }) => (
    <NumberInput
      key={String(key)}
      {...input}
      deferTyping
      value={Number(shape[key] ?? defaultValue)}
      onChange={(value) => onChange({ ...shape, [key]: value })}
    />
  ));
}
