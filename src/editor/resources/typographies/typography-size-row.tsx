/*
 * Edits a font size as text and reports it as a whole number from 1 to `largestSize`. The text may
 * be invalid while it is typed; it is corrected or dropped on commit.
 */
import { useState } from 'react';
import { clampValue } from '../../../base/clamp-value.ts';
import { tidyNumericText } from '../../controls/numeric-text.ts';
import { PropertyRow } from '../../controls/property-row.tsx';
import { Input } from '../../controls/text-fields.tsx';
import { useCommitOnBlur } from '../../controls/use-commit-on-blur.ts';
import { useTexts } from '../../i18n/texts.ts';

const largestSize = 128;

export interface TypographySizeRowProps {
  /** In pixels. */
  readonly size: number;
  readonly onChange: (size: number) => void;
}

/** While a size is typed that no font can have, the row says which ones there are. */
export function TypographySizeRow({ size, onChange }: TypographySizeRowProps) {
  const t = useTexts();
  const [isFocused, setIsFocused] = useState(false);
  // Typing 12.6 stores 13, 300 stores 128, and 0.4 rounds to 0 and is raised to 1. Empty text
  // counts as 0 and, like negative numbers or NaN, is ignored. `onBlur` is taken out of the props
  // because the input also has to hide the note when it loses focus.
  const { onBlur, ...editing } = useCommitOnBlur(String(size), (text) => {
    const typed = Number(text);
    const next = clampValue(Math.round(typed), 1, largestSize);
    if (typed > 0 && next !== size) onChange(next);
    // What was typed gives way to what is stored.
    return false;
  });
  const typed = Number(editing.value);
  // Stricter than the commit: 12.6 is marked invalid while typed, though it would be stored as 13.
  const isValid = Number.isInteger(typed) && typed >= 1 && typed <= largestSize;
  return (
    <>
      <PropertyRow label={t('properties.typography.size')}>
        <Input
          {...editing}
          value={tidyNumericText(editing.value, {})}
          type="number"
          min={1}
          max={largestSize}
          className="size-field"
          aria-invalid={!isValid}
          onFocus={() => setIsFocused(true)}
          onBlur={() => {
            setIsFocused(false);
            onBlur();
          }}
        />
      </PropertyRow>
      {isFocused && !isValid && (
        <p role="alert" className="row-note error">
          {t('properties.typography.sizeRange')}
        </p>
      )}
    </>
  );
}
