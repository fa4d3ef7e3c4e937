import { useTexts } from '../../i18n/texts.ts';
import { useProfileCapabilities } from '../../preview/editor-profiles.ts';
import { NumbersRow } from '../rows/numbers-row.tsx';
import type { WidgetSectionProps } from '../widget-section.ts';

export function ChartSection({ widget }: WidgetSectionProps) {
  const t = useTexts();
  const canZoom = useProfileCapabilities().chartAxisTickAndZoom;
  return (
    <>
      <NumbersRow
        widget={widget}
        label={t('properties.chart.divLine')}
        numbers={[
          { key: 'div_line_count_h', letter: 'R', min: 0 },
          { key: 'div_line_count_v', letter: 'C', min: 0 },
        ]}
      />
      {canZoom && (
        <NumbersRow
          widget={widget}
          label={t('properties.chart.zoom')}
          numbers={[
            { key: 'zoom_x', letter: 'X', min: 0 },
            { key: 'zoom_y', letter: 'Y', min: 0 },
          ]}
        />
      )}
    </>
  );
}
