/*
 * Gives one style property a labelled row with an input that suits its definition. StyleRow hides
 * the row where the property doesn't apply and adds the reset.
 */
import { findStylePropDef } from '../../../model/styles/style-groups.ts';
import { StyleValueInput } from '../../controls/style-value-input.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { useStyleEditing } from './style-editing.ts';
import { styleNumberRange } from './style-numbers-row.tsx';
import { StyleRow, StyleSource } from './style-row.tsx';

export interface StylePropertyRowProps {
  readonly property: string;
  /** In place of the property's full name. */
  readonly label?: string;
}

/** A property in a row of its own. */
export function StylePropertyRow({ property, label }: StylePropertyRowProps) {
  const t = useTexts();
  const { view, write } = useStyleEditing();
  const def = findStylePropDef(property);
  // A property without a definition has nothing to build an input from. Below, the range is spread
  // after the definition and so replaces its min and max: a pad_ property ends up with a min of 0.
  if (!def) return null;
  return (
    <StyleRow
      label={label ?? t(`event.styleProps.${property}`, { defaultValue: property })}
      properties={[property]}
    >
      <StyleSource property={property}>
        <StyleValueInput
          def={{ ...def, ...styleNumberRange(property) }}
          value={view.value(property)}
          onChange={(value) => write({ [property]: value })}
        />
      </StyleSource>
    </StyleRow>
  );
}
