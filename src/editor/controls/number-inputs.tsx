import { useId } from 'react';
import { type FieldName, useFieldName } from './field-label.tsx';
import { Lettered } from './lettered.tsx';
import { type NumericInput, useNumericInput } from './use-numeric-input.ts';

export interface NumberInputProps extends NumericInput, FieldName {
  readonly className?: string;
  readonly step?: number;
  readonly disabled?: boolean;
  readonly title?: string;
}

/** A number field. Several of them can share one `PropertyRow`, told apart by their letters. */
export function NumberInput({
  letter,
  className = '',
  value,
  onChange,
  min,
  max,
  deferTyping,
  ...props
}: NumberInputProps & { readonly letter?: string }) {
  const letterId = useId();
  const name = useFieldName(props['aria-label'], letter && letterId);
  const editing = useNumericInput({ value, onChange, min, max, deferTyping });
  return (
    <Lettered letter={letter} letterId={letterId}>
      <input
        type="number"
        className={`field ${className}`}
        min={min}
        max={max}
        {...name}
        {...props}
        {...editing}
      />
    </Lettered>
  );
}
