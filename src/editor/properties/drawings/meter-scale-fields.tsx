import type { ReactNode } from 'react';
import type { MeterScale } from '../../../model/widgets/widget-lists.ts';
import { ColorField } from '../../controls/colors/color-field.tsx';
import { PropertyRow } from '../../controls/property-row.tsx';
import { Section } from '../../controls/section.tsx';
import { LabeledSwitch } from '../../controls/switches.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { MeterNumber } from './meter-number.tsx';
import './meter-fields.css';

export interface MeterScaleFieldsProps {
  readonly scale: MeterScale;
  readonly onChange: (scale: MeterScale) => void;
}

export function MeterScaleFields({ scale, onChange }: MeterScaleFieldsProps) {
  const t = useTexts();
  const { rangeEnabled = true, majorEnabled = true } = scale;
  const numberRow = (key: NumberKey, isUnsigned = true) => (
    <PropertyRow label={t(`properties.meter.${key}`)}>
      <MeterNumber
        value={scale[key]}
        isUnsigned={isUnsigned}
        onChange={(value) => onChange({ ...scale, [key]: value })}
      />
    </PropertyRow>
  );
  return (
    <div className="meter-fields">
      {numberRow('labelGap', false)}
      <SwitchedSection
        caption={t('properties.meter.range')}
        switchLabel={t('properties.meter.rangeEnabled')}
        isOn={rangeEnabled}
        onSwitch={(isOn) => onChange({ ...scale, rangeEnabled: isOn })}
      >
        {numberRow('min', false)}
        {numberRow('max', false)}
        {numberRow('angleRange')}
        {numberRow('rotation')}
      </SwitchedSection>
      <Section caption={t('properties.meter.ticks')}>
        <PropertyRow label={t('properties.meter.color')}>
          <ColorField
            value={scale.tickColor}
            alpha={scale.tickOpa ?? 255}
            onCommit={(tickColor, tickOpa) => onChange({ ...scale, tickColor, tickOpa })}
          />
        </PropertyRow>
        {numberRow('ticksCount')}
        {numberRow('ticksWidth')}
        {numberRow('ticksHei')}
      </Section>
      <SwitchedSection
        caption={t('properties.meter.majorTicks')}
        switchLabel={t('properties.meter.majorEnabled')}
        isOn={majorEnabled}
        onSwitch={(isOn) => onChange({ ...scale, majorEnabled: isOn })}
      >
        <PropertyRow label={t('properties.meter.color')}>
          <ColorField
            value={scale.majorTickColor}
            alpha={scale.majorTickOpa ?? 255}
            onCommit={(majorTickColor, majorTickOpa) =>
              onChange({ ...scale, majorTickColor, majorTickOpa })
            }
          />
        </PropertyRow>
        {numberRow('majorNth')}
        {numberRow('majorWidth')}
        {numberRow('majorHei')}
      </SwitchedSection>
    </div>
  );
}

type NumberKey =
  | 'labelGap'
  | 'min'
  | 'max'
  | 'angleRange'
  | 'rotation'
  | 'ticksCount'
  | 'ticksWidth'
  | 'ticksHei'
  | 'majorNth'
  | 'majorWidth'
  | 'majorHei';

interface SwitchedSectionProps {
  readonly caption: string;
  readonly switchLabel: string;
  readonly isOn: boolean;
  readonly onSwitch: (isOn: boolean) => void;
  readonly children: ReactNode;
}

/** What it holds keeps its values while it is switched off. */
function SwitchedSection({ caption, switchLabel, isOn, onSwitch, children }: SwitchedSectionProps) {
  return (
    <Section
      caption={caption}
      actions={
        <>
          {switchLabel}
          <LabeledSwitch aria-label={switchLabel} checked={isOn} onCheckedChange={onSwitch} />
        </>
      }
    >
      {isOn && children}
    </Section>
  );
}
