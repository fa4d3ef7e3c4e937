/*
 * Draws a labelled row of radio buttons for a fixed set of texts; the chosen value belongs to the
 * caller, which gets each new choice through onChange.
 */
import { useId } from 'react';
import { PropertyRow } from '../../controls/property-row.tsx';

export interface OptionRadioGroupProps<Value extends string> {
  readonly label: string;
  readonly value: Value;
  readonly options: readonly { readonly value: Value; readonly label: string }[];
  readonly disabled: boolean;
  readonly onChange: (value: Value) => void;
}

export function OptionRadioGroup<Value extends string>({
  label,
  value,
  options,
  disabled,
  onChange,
}: OptionRadioGroupProps<Value>) {
  // Radio buttons with the same name form one group in the page, so each mounted group needs a
  // name of its own.
  const name = useId();
  return (
    <PropertyRow label={label} isStacked>
      {options.map((option) => (
        <label key={option.value} className="check">
          <input
            type="radio"
            name={name}
            checked={option.value === value}
            disabled={disabled}
            onChange={() => onChange(option.value)}
          />
          {option.label}
        </label>
      ))}
    </PropertyRow>
  );
}
