import { FreeNumberInput, type FreeNumberInputProps } from '../lists/free-number-input.tsx';

export interface MeterNumberProps extends Omit<FreeNumberInputProps, 'onChange'> {
  /** Below 0 there is nothing. */
  readonly isUnsigned?: boolean;
  readonly onChange: (value: number) => void;
}

/** A number that the canvas shows while it is typed. Nothing counts as 0. */
export function MeterNumber({ isUnsigned = false, onChange, ...props }: MeterNumberProps) {
  return (
    <FreeNumberInput
      {...props}
      onChange={(value = 0) => onChange(isUnsigned ? Math.max(0, value) : value)}
    />
  );
}
