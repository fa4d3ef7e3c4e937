import { propsOf } from '../../../model/widgets/props-of.ts';
import { PropertyRow } from '../../controls/property-row.tsx';
import { LabeledSwitch } from '../../controls/switches.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { NumbersRow } from '../rows/numbers-row.tsx';
import type { WidgetSectionProps } from '../widget-section.ts';

export function MsgboxRows({ widget }: WidgetSectionProps) {
  const t = useTexts();
  return (
    <>
      <NumbersRow
        widget={widget}
        label={t('properties.msgbox.btnSize')}
        numbers={[
          { key: 'btn_width', letter: 'W', otherwise: 60 },
          { key: 'btn_height', letter: 'H', otherwise: 30 },
        ]}
      />
      <PropertyRow label={t('properties.msgbox.closeBtn')}>
        <LabeledSwitch
          checked={propsOf(widget, 'lv_msgbox').close_btn}
          onCheckedChange={(isShown) => design.setWidgetProperty(widget.id, 'close_btn', isShown)}
          onLabel={t('properties.msgbox.show')}
          offLabel={t('properties.msgbox.hide')}
        />
      </PropertyRow>
    </>
  );
}
