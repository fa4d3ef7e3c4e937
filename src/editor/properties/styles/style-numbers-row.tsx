/*
 * Puts several numeric style properties into one labelled row. The record of letters decides which
 * fields there are and in what order, and the row around them shows or hides itself by the same
 * properties. Each field reads and writes its own property through the shared style editing, and
 * takes its limits from the property's definition.
 */
import { findStylePropDef } from '../../../model/styles/style-groups.ts';
import { NumberInput } from '../../controls/number-inputs.tsx';
import type { NumberRange } from '../../controls/numeric-text.ts';
import { useTexts } from '../../i18n/texts.ts';
import { useStyleEditing } from './style-editing.ts';
import { StyleRow, StyleSource } from './style-row.tsx';

/** By property: the letter that tells a number from its neighbours. */
export type LetteredNumbers = Readonly<Record<string, string>>;

export interface StyleNumbersRowProps {
  readonly label: string;
  readonly numbers: LetteredNumbers;
  /** What changes nothing at present. */
  readonly faint?: readonly string[];
  /** Where the header of the group has the reset. */
  readonly hasReset?: boolean;
}

/** Numbers that belong together. More than two stand under their label. */
export function StyleNumbersRow({
  label,
  numbers,
  faint = [],
  hasReset = true,
}: StyleNumbersRowProps) {
  // This counts what was asked for, not what applies: three properties are stacked even if two of
  // their fields draw nothing. Without a reset the row must get an empty list, since undefined
  // would make StyleRow fall back to all the properties.
  const properties = Object.keys(numbers);
  return (
    <StyleRow
      label={label}
      properties={properties}
      resets={hasReset ? properties : []}
      isStacked={properties.length > 2}
    >
      {properties.map((property) => (
        <StyleNumber
          key={property}
          property={property}
          letter={numbers[property]}
          isFaint={faint.includes(property)}
        />
      ))}
    </StyleRow>
  );
}

interface StyleNumberProps {
  readonly property: string;
  readonly letter?: string;
  readonly isFaint: boolean;
}

function StyleNumber({ property, letter, isFaint }: StyleNumberProps) {
  const t = useTexts();
  const { view, write } = useStyleEditing();
  // The row stays as long as one of its properties applies, so a field has to drop out by itself.
  if (!view.applies(property)) return null;
  return (
    <StyleSource property={property}>
      <NumberInput
        className={isFaint ? 'faint' : ''}
        letter={letter}
        title={t(`event.styleProps.${property}`, { defaultValue: property })}
        value={view.number(property)}
        {...styleNumberRange(property)}
        deferTyping
        onChange={(value) => write({ [property]: value })}
      />
    </StyleSource>
  );
}

/**
 * Padding and text properties start at 0 whatever their definition says, but keep its max. A
 * property without a definition gets undefined for max, and for min too unless its prefix sets 0.
 */
export function styleNumberRange(property: string): NumberRange {
  const { min, max } = findStylePropDef(property) ?? {};
  return { min: /^(pad|text)_/.test(property) ? 0 : min, max };
}
