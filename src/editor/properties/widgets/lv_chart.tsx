import { useTexts } from '../../i18n/texts.ts';
import { NumbersRow } from '../rows/numbers-row.tsx';
import type { WidgetSectionProps } from '../widget-section.ts';

export function ChartSection({ widget }: WidgetSectionProps) {
  const t = useTexts();
  return (
    <>
      <NumbersRow
        widget={widget}
        label={t('properties.chart.divLine')}
        numbers={[
          { key: 'div_line_count_h', letter: 'R', defaultValue: 3, min: 0 },
          { key: 'div_line_count_v', letter: 'C', defaultValue: 5, min: 0 },
        ]}
      />
      <NumbersRow
        widget={widget}
        label={t('properties.chart.zoom')}
        numbers={[
          { key: 'zoom_x', letter: 'X', defaultValue: 256, min: 0 },
          { key: 'zoom_y', letter: 'Y', defaultValue: 256, min: 0 },
        ]}
      />
    </>
  );
}
