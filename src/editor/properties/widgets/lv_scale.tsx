import { propsOf } from '../../../model/widgets/props-of.ts';
import { majorTickCountOf, majorTickEveryFor } from '../../../model/widgets/scale-ticks.ts';
import { NumberInput } from '../../controls/number-inputs.tsx';
import { PropertyRow } from '../../controls/property-row.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { NumbersRow } from '../rows/numbers-row.tsx';
import { PropRow, type PropRowProps } from '../rows/prop-row.tsx';

export function ScaleRangeRow({ widget }: PropRowProps) {
  const t = useTexts();
  return (
    <NumbersRow
      widget={widget}
      label={t('properties.scale.range')}
      numbers={[
        { key: 'min', title: t('properties.scale.rangeMin') },
        { key: 'max', title: t('properties.scale.rangeMax') },
      ]}
    />
  );
}

/** The number of major ticks follows from their distance, which is what is stored. */
export function ScaleTicksRows(props: PropRowProps) {
  const t = useTexts();
  const { widget } = props;
  const { total_tick_count: total, major_tick_every: every } = propsOf(widget, 'lv_scale');
  return (
    <>
      <PropRow {...props} />
      <PropertyRow label={t('properties.scale.majorTickCount')}>
        <NumberInput
          value={majorTickCountOf(total, every)}
          min={1}
          max={total}
          deferTyping
          onChange={(count) =>
            design.setWidgetProperty(widget.id, 'major_tick_every', majorTickEveryFor(total, count))
          }
        />
      </PropertyRow>
    </>
  );
}
