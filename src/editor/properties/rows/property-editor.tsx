/*
 * Turns a property definition into the input for its value. `PropertyEditor` picks an entry from a
 * table by the definition's type; the entry converts the value to what its control expects and
 * hands changes on through `onChange`. Nothing is stored here.
 */
import type { ReactNode } from 'react';
import type { PropDef } from '../../../model/widgets/widget-def.ts';
import type { PropValue } from '../../../model/widgets/widget-node.ts';
import { ColorField } from '../../controls/colors/color-field.tsx';
import { ImageField } from '../../controls/images/image-field.tsx';
import { NumberInput } from '../../controls/number-inputs.tsx';
import { Select } from '../../controls/select.tsx';
import { SliderInput } from '../../controls/slider-input.tsx';
import { LabeledSwitch } from '../../controls/switches.tsx';
import { TextArea } from '../../controls/text-fields.tsx';
import { type Lookup, useTexts } from '../../i18n/texts.ts';

export interface PropertyEditorProps {
  readonly def: PropDef;
  readonly value: PropValue;
  readonly onChange: (value: PropValue) => void;
  readonly disabled?: boolean;
  readonly title?: string;
}

/** The field for a value of the widget catalogue. */
export function PropertyEditor(props: PropertyEditorProps) {
  const t = useTexts();
  return editors[props.def.type](props, t);
}

/**
 * Editors are called as plain functions, so they get `t` passed in. A hook inside one would run or
 * not depending on the type.
 */
type Editor = (props: PropertyEditorProps, t: Lookup) => ReactNode;

/**
 * The record type demands an entry for each property type, so a new type doesn't compile without
 * one.
 */
const editors: Readonly<Record<PropDef['type'], Editor>> = {
  TEXT: ({ value, onChange }) => <TextArea value={String(value)} onCommit={onChange} />,
  INT({ def: { min, max, slider }, value, onChange, disabled, title }) {
    const props = { value: Number(value), onChange, min, max, disabled, title };
    // A slider needs both ends. The comparison with undefined lets 0 count as an end, so 0 to 100
    // still gets a slider.
    return slider && min !== undefined && max !== undefined ? (
      <SliderInput {...props} from={min} to={max} />
    ) : (
      <NumberInput {...props} deferTyping />
    );
  },
  // Only a real `true` shows as on, not the text "true".
  BOOL: ({ value, onChange, disabled, title }) => (
    <LabeledSwitch
      checked={value === true}
      onCheckedChange={onChange}
      disabled={disabled}
      title={title}
    />
  ),
  ENUM: ({ def, value, onChange, disabled, title }, t) => (
    <Select
      value={String(value)}
      onChange={onChange}
      options={(def.options ?? []).map((option) => ({
        value: option,
        label: optionLabel(def, option, t),
      }))}
      disabled={disabled}
      title={title}
    />
  ),
  COLOR: ({ value, onChange }) => <ColorField value={String(value)} onChange={onChange} />,
  RESOURCE: ({ value, onChange }) => <ImageField value={String(value)} onChange={onChange} />,
};

/** A property can have names of its own for its options. */
export function optionLabel({ label }: PropDef, option: string, t: Lookup): string {
  // For the label `properties.arc.mode` and the option `RANGE`, the name is sought under
  // `properties.arc.modeOptions.RANGE`, then `properties.options.RANGE`; failing both, it is
  // `RANGE` itself.
  const usual = t(`properties.options.${option}`, { defaultValue: option });
  return t(`${label}Options.${option}`, { defaultValue: usual });
}
