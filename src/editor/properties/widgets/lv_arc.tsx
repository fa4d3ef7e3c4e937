/*
 * Lays out the properties of an arc in one section, from its mode down to its change rate. The
 * section neither reads nor writes values: it gives the widget to every row, mostly with the key
 * of the property to edit, and leaves the rest to that row.
 */
import { ArrowLeftRight, RotateCcw, RotateCw } from 'lucide-react';
import { Section } from '../../controls/section.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { EnumRow } from '../rows/enum-row.tsx';
import { NumbersRow } from '../rows/numbers-row.tsx';
import { CatalogueProp } from '../rows/prop-row.tsx';
import { RangeRow } from '../rows/range-row.tsx';
import type { WidgetSectionProps } from '../widget-section.ts';

/**
 * The keys in the rows are property names of the widget and must match them exactly, while labels
 * come from the texts. Start and end angle share a row, told apart by the letters S and E. A
 * single number such as the rotation uses the same kind of row with a list of one.
 */
export function ArcSection({ widget }: WidgetSectionProps) {
  const t = useTexts();
  return (
    <Section caption={t('properties.widgetProps')}>
      <EnumRow
        widget={widget}
        propertyKey="mode"
        label={t('properties.arc.mode')}
        options={{
          NORMAL: (
            <span className="check">
              <RotateCw size={14} />
              {t('properties.arc.modeNormal')}
            </span>
          ),
          SYMMETRICAL: (
            <span className="check">
              <ArrowLeftRight size={14} />
              {t('properties.arc.modeSymmetrical')}
            </span>
          ),
          REVERSE: (
            <span className="check">
              <RotateCcw size={14} />
              {t('properties.arc.modeReverse')}
            </span>
          ),
        }}
      />
      <RangeRow widget={widget} label={t('properties.arc.range')} />
      <NumbersRow
        widget={widget}
        label={t('properties.arc.value')}
        numbers={[{ key: 'value', letter: 'S' }]}
      />
      <NumbersRow
        widget={widget}
        label={t('properties.arc.background')}
        numbers={[
          { key: 'start_angle', letter: 'S' },
          { key: 'end_angle', letter: 'E' },
        ]}
      />
      <NumbersRow
        widget={widget}
        label={t('properties.arc.rotation')}
        numbers={[{ key: 'rotation', letter: 'R' }]}
      />
      <CatalogueProp widget={widget} propertyKey="change_rate" />
    </Section>
  );
}
