import { useId, useState } from 'react';
import { useFieldName } from '../../controls/field-label.tsx';
import { Lettered } from '../../controls/lettered.tsx';
import { Input } from '../../controls/text-fields.tsx';

export interface FreeNumberInputProps {
  readonly value?: number;
  /** Gets every keystroke; nothing for an emptied field. */
  readonly onChange: (value?: number) => void;
  /** Tells it from its neighbours. */
  readonly letter?: string;
  /** Shown while there is no number. */
  readonly placeholder?: string;
}

/** A number that may be absent. */
export function FreeNumberInput({ value, onChange, letter, placeholder }: FreeNumberInputProps) {
  const letterId = useId();
  const name = useFieldName(undefined, letter && letterId);
  /** Kept while it is edited: a lone minus sign is no number yet. */
  const [typed, setTyped] = useState<string>();
  return (
    <Lettered letter={letter} letterId={letterId}>
      <Input
        type="number"
        {...name}
        placeholder={placeholder}
        value={typed ?? value ?? ''}
        onChange={({ target }) => {
          setTyped(target.value);
          onChange(target.value === '' ? undefined : target.valueAsNumber);
        }}
        onBlur={() => setTyped(undefined)}
      />
    </Lettered>
  );
}
