/*
 * Lets object flags be picked in a multi-select. That control takes its value as one string, so
 * the list is joined with commas on the way in and split again on the way out. Nothing is stored
 * here: the caller gets the new list.
 */
import { widgetFlagNames } from '../../../model/events/change-props.ts';
import { FlagMultiSelect, splitFlags } from '../../controls/flag-multi-select.tsx';
import { PropertyRow } from '../../controls/property-row.tsx';
import { useTexts } from '../../i18n/texts.ts';

export interface FlagsRowProps {
  readonly flags?: readonly string[];
  readonly onChange: (flags: readonly string[]) => void;
}

/** LVGL's object flags of a widget or a screen. */
export function FlagsRow({ flags = [], onChange }: FlagsRowProps) {
  const t = useTexts();
  return (
    <PropertyRow label={t('properties.flags')}>
      <FlagMultiSelect
        label={t('properties.flags')}
        options={widgetFlagNames}
        optionLabel={(flag) => t(`event.objFlags.${flag}`)}
        value={flags.join()}
        onChange={(value) => onChange(splitFlags(value))}
      />
    </PropertyRow>
  );
}
