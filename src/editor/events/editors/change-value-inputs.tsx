/*
 * Chooses the input that fits the type of a value which an action sets on a widget. One component
 * serves the content of particular widgets, the other what all widgets have. Both are controlled:
 * they show `value`, report a new one through `onChange` and hold no state. Stored values are
 * converted to the string or number that the input needs just before they are shown.
 */
import { useId } from 'react';
import {
  changeableStates,
  type ContentChangeProp,
  type generalChangeProps,
  widgetFlagNames,
} from '../../../model/events/change-props.ts';
import { FlagMultiSelect } from '../../controls/flag-multi-select.tsx';
import { ImageField } from '../../controls/images/image-field.tsx';
import { NumberInput } from '../../controls/number-inputs.tsx';
import { Select } from '../../controls/select.tsx';
import { Input } from '../../controls/text-fields.tsx';
import { useTexts } from '../../i18n/texts.ts';
import type { ChangeInputProps } from './set-style-editor.tsx';

export interface ContentValueInputProps extends ChangeInputProps {
  readonly valueType: ContentChangeProp['valueType'];
}

/** The field for new content of a widget. */
export function ContentValueInput({ valueType, value, ...field }: ContentValueInputProps) {
  const t = useTexts();
  switch (valueType) {
    case 'TEXT':
      return <TextInput {...field} value={value} />;
    case 'IMAGE':
      return <ImageField {...field} value={String(value)} />;
    case 'INT':
      return <NumberInput {...field} value={toNumber(value)} />;
    // Edited like any other number; only the hint beside it tells the user that it is an index.
    case 'INDEX':
      return (
        <span className="fields">
          <NumberInput {...field} value={toNumber(value)} />
          <span className="hint">{t('event.valueProps.indexHint')}</span>
        </span>
      );
  }
}

export interface GeneralValueInputProps extends ChangeInputProps {
  readonly valueType: (typeof generalChangeProps)[number]['valueType'];
}

/** The field for what every widget has. */
export function GeneralValueInput({ valueType, value, ...field }: GeneralValueInputProps) {
  const t = useTexts();
  // Radio buttons that share a name exclude each other, so each field needs its own, or two of
  // them on one page would clear each other's choice. The hook stands before the switch because
  // hooks must run in the same order on every render.
  const name = useId();
  switch (valueType) {
    // A value other than `hide` or `show` leaves both buttons unchecked.
    case 'VISIBLE_RADIO':
      return (
        <span className="fields">
          {(['hide', 'show'] as const).map((choice) => (
            <label key={choice} className="check">
              <input
                type="radio"
                name={name}
                checked={value === choice}
                disabled={field.disabled}
                onChange={() => field.onChange(choice)}
              />
              {t(`event.generalProps.${choice}`)}
            </label>
          ))}
        </span>
      );
    // The whole selection is handed over as one string, not as a list of flags.
    case 'FLAG_MULTI':
      return (
        <FlagMultiSelect
          {...field}
          label={t('event.generalProps.add_flag')}
          options={widgetFlagNames}
          optionLabel={(flag) => t(`event.objFlags.${flag}`)}
          value={String(value)}
        />
      );
    case 'STATE_SINGLE':
      return (
        <Select
          {...field}
          value={String(value)}
          options={changeableStates.map((state) => ({
            value: state as string,
            label: t(`event.styleStates.${state}`),
          }))}
        />
      );
    case 'INT':
      return (
        <span className="fields">
          <NumberInput {...field} value={toNumber(value)} />
          <span className="hint">px</span>
        </span>
      );
    case 'POSITION': {
      // Both coordinates are kept in one string, as in `10,20`. A missing or unreadable part
      // becomes 0, so `10` gives 10 and 0. Changing Y to 7 then stores `10,7`, since `join` puts a
      // comma between the parts by default, which is what `split` expects.
      const place = [0, 1].map((index) => toNumber(String(value).split(',')[index] ?? 0));
      return (
        <span className="fields">
          {place.map((number, index) => (
            <NumberInput
              key={index}
              letter={'XY'[index]}
              value={number}
              disabled={field.disabled}
              onChange={(changed) => field.onChange(place.with(index, changed).join())}
            />
          ))}
        </span>
      );
    }
  }
}

/**
 * Unwraps the DOM event, since the caller's `onChange` expects the bare value.
 */
function TextInput({ value, disabled, onChange }: ChangeInputProps) {
  return (
    <Input
      value={String(value)}
      disabled={disabled}
      onChange={(event) => onChange(event.target.value)}
    />
  );
}

/**
 * Keeps NaN and infinity out of the number fields: `12` as text becomes 12, while `abc` becomes 0.
 */
function toNumber(value: ChangeInputProps['value']): number {
  const number = Number(value);
  return Number.isFinite(number) ? number : 0;
}
