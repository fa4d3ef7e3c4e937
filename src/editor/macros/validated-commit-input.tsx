import type { Ref } from 'react';
import { Input } from '../controls/text-fields.tsx';
import { useCommitOnBlur } from '../controls/use-commit-on-blur.ts';

export interface ValidatedCommitInputProps {
  readonly ref?: Ref<HTMLInputElement>;
  readonly 'aria-label': string;
  readonly value: string;
  readonly onCommit: (text: string) => void;
  /** Judges the text while it is typed. One that fails is stored all the same. */
  readonly isValid: (text: string) => boolean;
  /** Something else is wrong with it. */
  readonly isInvalid: boolean;
  readonly placeholder?: string;
  readonly readOnly?: boolean;
}

/** A C name or value. */
export function ValidatedCommitInput({
  value,
  onCommit,
  isValid,
  isInvalid,
  ...field
}: ValidatedCommitInputProps) {
  const editing = useCommitOnBlur(value, onCommit);
  return (
    <Input
      {...field}
      {...editing}
      className="macro-text"
      aria-invalid={isInvalid || !isValid(editing.value)}
    />
  );
}
