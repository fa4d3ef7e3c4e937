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
export function NumberInput({ letter, ...props }: NumberInputProps & { readonly letter?: string }) {
  const letterId = useId();
  const name = useFieldName(props['aria-label'], letter && letterId);
  return (
    <Lettered letter={letter} letterId={letterId}>
      <PlainNumberInput {...name} {...props} className={`field ${props.className ?? ''}`} />
    </Lettered>
  );
}

/** A number field that gets its look from its owner alone. */
function PlainNumberInput({ value, onChange, min, max, deferTyping, ...props }: NumberInputProps) {
  const name = useFieldName(props['aria-label']);
  const editing = useNumericInput({ value, onChange, min, max, deferTyping });
  return <input type="number" {...name} min={min} max={max} {...props} {...editing} />;
}
