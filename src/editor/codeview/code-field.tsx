import { memo, useLayoutEffect, useRef } from 'react';
import { replaceText } from './replace-text.ts';

export interface CodeFieldProps {
  readonly text: string;
  readonly label: string;
  /** Without it the text can be selected and copied. */
  readonly onChange?: (text: string) => void;
  readonly isHidden?: boolean;
}

/**
 * The text field over the coloured lines. It shows the caret and the selection, no text. A hidden
 * one still knows what the user can undo.
 */
export const CodeField = memo(({ text, label, onChange, isHidden }: CodeFieldProps) => {
  const field = useRef<HTMLTextAreaElement>(null);
  useLayoutEffect(() => {
    // What was typed stands there already.
    if (field.current && field.current.value !== text) replaceText(field.current, text);
  }, [text]);
  return (
    <textarea
      ref={field}
      aria-label={label}
      className="code-field"
      spellCheck={false}
      wrap="off"
      hidden={isHidden}
      readOnly={!onChange}
      onChange={({ currentTarget }) => onChange?.(currentTarget.value)}
    />
  );
});
