import { type Ref, useState } from 'react';
import { Input } from '../text-fields.tsx';
import { isColor } from './color-values.ts';

export interface HexInputProps {
  readonly ref?: Ref<HTMLInputElement>;
  readonly color: string;
  /** Gets complete colours only. */
  readonly onChange: (color: string) => void;
  readonly 'aria-label'?: string;
}

/** A colour to type or paste. What can't become one is not taken. */
export function HexInput({ color, onChange, ...props }: HexInputProps) {
  const [typed, setTyped] = useState<string>();
  return (
    <Input
      {...props}
      className="hex-input"
      value={typed ?? color}
      onChange={({ target: { value } }) => {
        if (!/^#[\da-f]{0,6}$/i.test(value)) return;
        setTyped(value);
        if (isColor(value)) onChange(value.toUpperCase());
      }}
      onBlur={() => setTyped(undefined)}
    />
  );
}
