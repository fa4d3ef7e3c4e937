import { spinboxLimit } from '../../../model/widgets/lv_spinbox.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { NumberInput } from '../../controls/number-inputs.tsx';
import { PropertyRow } from '../../controls/property-row.tsx';
import { Section } from '../../controls/section.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { GroupReset } from '../rows/group-reset.tsx';
import { NumbersRow } from '../rows/numbers-row.tsx';
import { CatalogueProp } from '../rows/prop-row.tsx';
import { followDigitLimits, formatSpinboxValue } from '../rows/value-limits.ts';
import type { WidgetSectionProps } from '../widget-section.ts';

export function SpinboxSection({ widget }: WidgetSectionProps) {
  const t = useTexts();
  const { id, properties } = widget;
  const { min, max, ...props } = propsOf(widget, 'lv_spinbox');
  const { digit_count: digits, separator_position: separator } = props;
  const limit = spinboxLimit(digits);
  const asShown = (value: number) => formatSpinboxValue(value, digits, separator, min < 0);
  return (
    <Section caption={t('properties.widgetProps')}>
      <NumbersRow
        widget={widget}
        label={t('properties.spinbox.value')}
        numbers={[{ key: 'value' }]}
      />
      <NumbersRow
        widget={widget}
        label={t('properties.spinbox.range')}
        numbers={[
          { key: 'min', title: t('properties.minValue') },
          { key: 'max', title: t('properties.maxValue') },
        ]}
        defaults={{ min: -limit, max: limit }}
      />
      <p className="row-note hint">
        {t('properties.spinbox.rangePreview', { min: asShown(min), max: asShown(max) })}
      </p>
      <NumbersRow
        widget={widget}
        label={t('properties.spinbox.step')}
        numbers={[{ key: 'step' }]}
      />
      <PropertyRow label={t('properties.spinbox.digitFormat')}>
        <NumberInput
          value={digits}
          min={1}
          max={10}
          // The range follows the digits, and would follow the "1" of a "10".
          deferTyping
          title={t('properties.spinbox.digitCount')}
          onChange={(count) => {
            const shown = { ...properties, min, max };
            const next = followDigitLimits(shown, { ...shown, digit_count: count });
            design.updateWidget(id, { properties: next });
          }}
        />
        .
        <NumberInput
          value={separator}
          min={0}
          title={t('properties.spinbox.separatorPosition')}
          onChange={(position) => design.setWidgetProperty(id, 'separator_position', position)}
        />
        <GroupReset widget={widget} keys={['digit_count', 'separator_position']} />
      </PropertyRow>
      <CatalogueProp widget={widget} propertyKey="rollover" />
      <CatalogueProp widget={widget} propertyKey="show_buttons" />
    </Section>
  );
}
