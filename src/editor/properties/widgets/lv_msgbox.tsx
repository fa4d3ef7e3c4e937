import { PropertyRow } from '../../controls/property-row.tsx';
import { LabeledSwitch } from '../../controls/switches.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { NumbersRow } from '../rows/numbers-row.tsx';
import type { WidgetSectionProps } from '../widget-section.ts';

export function MsgboxRows({ widget }: WidgetSectionProps) {
  const t = useTexts();
  const { id, properties } = widget;
  return (
    <>
      <NumbersRow
        widget={widget}
        label={t('properties.msgbox.btnSize')}
        numbers={[
          { key: 'btn_width', letter: 'W', defaultValue: 60 },
          { key: 'btn_height', letter: 'H', defaultValue: 30 },
        ]}
        hasReset={false}
      />
      <PropertyRow label={t('properties.msgbox.closeBtn')}>
        <LabeledSwitch
          checked={properties.close_btn !== false}
          onCheckedChange={(isShown) => design.setWidgetProperty(id, 'close_btn', isShown)}
          onLabel={t('properties.msgbox.show')}
          offLabel={t('properties.msgbox.hide')}
        />
      </PropertyRow>
    </>
  );
}
