import { Section } from '../../controls/section.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { NumbersRow } from '../rows/numbers-row.tsx';
import { RangeModeRow } from '../rows/range-mode-row.tsx';
import type { WidgetSectionProps } from '../widget-section.ts';

export function SliderSection({ widget }: WidgetSectionProps) {
  const t = useTexts();
  return (
    <Section caption={t('properties.widgetProps')}>
      <NumbersRow
        widget={widget}
        label={t('properties.slider.range')}
        numbers={[
          { key: 'min', letter: 'S' },
          { key: 'max', letter: 'E' },
        ]}
      />
      <NumbersRow
        widget={widget}
        label={t('properties.slider.value')}
        numbers={[{ key: 'value' }]}
      />
      <RangeModeRow widget={widget} label={t('properties.slider.mode')} startKey="left_value" />
    </Section>
  );
}
