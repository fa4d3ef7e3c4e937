import type { ReactNode } from 'react';
import type { StyleValue } from '../../model/styles/style-change.ts';
import type { StylePropDef, StyleValueType } from '../../model/styles/style-groups.ts';
import { type Lookup, useTexts } from '../i18n/texts.ts';
import { ColorField } from './colors/color-field.tsx';
import type { ColorGradient } from './colors/color-gradient.ts';
import { FlagMultiSelect } from './flag-multi-select.tsx';
import { TypographyPicker } from './fonts/typography-picker.tsx';
import { NumberInput } from './number-inputs.tsx';
import { Select } from './select.tsx';
import { LabeledSwitch } from './switches.tsx';
import { TextField } from './text-fields.tsx';

export interface StyleValueInputProps {
  readonly def: StylePropDef;
  readonly value: unknown;
  readonly onChange: (value: StyleValue) => void;
  readonly disabled?: boolean;
  /** For a colour that can begin a gradient. */
  readonly gradient?: ColorGradient;
  readonly onGradientChange?: (color: string, gradient: ColorGradient) => void;
}

/** The field for one style value, whatever widget it is for. */
export function StyleValueInput(props: StyleValueInputProps) {
  const t = useTexts();
  return inputs[props.def.valueType](props, t);
}

type ValueInput = (props: StyleValueInputProps, t: Lookup) => ReactNode;

const numberInput: ValueInput = ({ def, value, onChange, disabled }) => (
  <NumberInput
    value={typeof value === 'number' ? value : 0}
    min={def.min}
    max={def.max}
    deferTyping
    onChange={onChange}
    disabled={disabled}
  />
);

const inputs: Readonly<Record<StyleValueType, ValueInput>> = {
  INT: numberInput,
  OPA: numberInput,
  COLOR: ({ value, onChange, disabled, gradient, onGradientChange }) => (
    <ColorField
      value={String(value)}
      gradient={gradient}
      disabled={disabled}
      onCommit={(color, _opacity, chosen) =>
        chosen && onGradientChange ? onGradientChange(color, chosen) : onChange(color)
      }
    />
  ),
  BOOL: ({ value, onChange, disabled }) => (
    <LabeledSwitch checked={value === true} onCheckedChange={onChange} disabled={disabled} />
  ),
  ENUM({ def: { key, options = [], multiSelect }, value, onChange, disabled }, t) {
    const field = { value: String(value ?? ''), disabled };
    const optionLabel = (option: string) => optionLabels[key]?.(option, t) ?? option;
    return multiSelect ? (
      <FlagMultiSelect
        {...field}
        label={t(`event.styleProps.${key}`, { defaultValue: key })}
        options={options}
        optionLabel={optionLabel}
        separator="|"
        onChange={(chosen) => onChange(chosen || 'NONE')}
      />
    ) : (
      <Select
        {...field}
        onChange={onChange}
        options={options.map((option) => ({ value: option, label: optionLabel(option) }))}
      />
    );
  },
  FONT: ({ value, onChange, disabled }) => (
    <TypographyPicker value={value} onChange={onChange} disabled={disabled} />
  ),
  TEXT: ({ value, onChange, disabled }) => (
    <TextField value={String(value ?? '')} onCommit={onChange} disabled={disabled} />
  ),
};

/** Other options have LVGL's names in every language. */
const optionLabels: Readonly<Record<string, (option: string, t: Lookup) => string>> = {
  border_side: (side, t) => t(`event.borderSideOptions.${side}`, { defaultValue: side }),
  text_align: (align, t) =>
    t(`event.styleAlignOptions.${align.toLowerCase()}`, { defaultValue: align }),
};
