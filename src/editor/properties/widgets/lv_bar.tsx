import { propsOf } from '../../../model/widgets/props-of.ts';
import { Section } from '../../controls/section.tsx';
import { LabeledSwitch } from '../../controls/switches.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { NumbersRow } from '../rows/numbers-row.tsx';
import { RangeModeRow } from '../rows/range-mode-row.tsx';
import { RangeRow } from '../rows/range-row.tsx';
import type { WidgetSectionProps } from '../widget-section.ts';

export function BarSection({ widget }: WidgetSectionProps) {
  const t = useTexts();
  return (
    <Section caption={t('properties.widgetProps')}>
      <RangeRow widget={widget} label={t('properties.bar.range')} />
      <NumbersRow widget={widget} label={t('properties.bar.value')} numbers={[{ key: 'value' }]} />
      <NumbersRow
        widget={widget}
        label={t('properties.bar.animEnable')}
        numbers={[{ key: 'anim_time', title: t('properties.bar.animTime'), min: 0 }]}
        further="anim_enable"
      >
        <LabeledSwitch
          checked={propsOf(widget, 'lv_bar').anim_enable}
          onCheckedChange={(isOn) => design.setWidgetProperty(widget.id, 'anim_enable', isOn)}
          onLabel={t('properties.bar.animOn')}
          offLabel={t('properties.bar.animOff')}
        />
      </NumbersRow>
      <RangeModeRow widget={widget} label={t('properties.bar.mode')} startKey="start_value" />
    </Section>
  );
}
