import type { ComponentProps } from 'react';
import { type FieldName, useFieldName } from './field-label.tsx';
import { useCommitOnBlur } from './use-commit-on-blur.ts';

/**
 * The bare text input. Texts of the project are edited with `TextField`. A placeholder may be longer
 * than the field, so it is the tooltip as well.
 */
export function Input({ className = '', ...props }: ComponentProps<'input'>) {
  const name = useFieldName(props['aria-label']);
  return (
    <input
      type="text"
      title={props.placeholder}
      {...name}
      {...props}
      className={`field ${className}`}
    />
  );
}

export interface TextFieldProps extends FieldName {
  readonly value: string;
  /** Gets the text once editing ends. */
  readonly onCommit: (text: string) => void;
  readonly placeholder?: string;
  readonly disabled?: boolean;
  readonly isInvalid?: boolean;
}

/** One line of text. For its `key`, see `useCommitOnBlur`. */
export function TextField({ value, onCommit, isInvalid, ...props }: TextFieldProps) {
  const editing = useCommitOnBlur(value, onCommit);
  return <Input {...props} {...editing} aria-invalid={isInvalid} />;
}

/** Several lines of text. Enter starts a new one. */
export function TextArea({
  value,
  onCommit,
  isInvalid,
  rows = 4,
  ...props
}: TextFieldProps & { readonly rows?: number }) {
  const editing = useCommitOnBlur(value, onCommit);
  const name = useFieldName(props['aria-label']);
  return (
    <textarea
      className="field area"
      rows={rows}
      {...name}
      {...props}
      {...editing}
      aria-invalid={isInvalid}
    />
  );
}
