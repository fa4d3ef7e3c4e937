import { Section } from '../../controls/section.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { NumbersRow } from '../rows/numbers-row.tsx';
import { RangeModeRow } from '../rows/range-mode-row.tsx';
import { RangeRow } from '../rows/range-row.tsx';
import type { WidgetSectionProps } from '../widget-section.ts';

export function SliderSection({ widget }: WidgetSectionProps) {
  const t = useTexts();
  return (
    <Section caption={t('properties.widgetProps')}>
      <RangeRow widget={widget} label={t('properties.slider.range')} />
      <NumbersRow
        widget={widget}
        label={t('properties.slider.value')}
        numbers={[{ key: 'value' }]}
      />
      <RangeModeRow widget={widget} label={t('properties.slider.mode')} startKey="left_value" />
    </Section>
  );
}
