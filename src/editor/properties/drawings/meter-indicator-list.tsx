import type { MeterIndicator } from '../../../model/widgets/widget-lists.ts';
import { ListEditor } from '../../controls/list-editor.tsx';
import { type TextKey, useTexts } from '../../i18n/texts.ts';
import { MeterIndicatorFields } from './meter-indicator-fields.tsx';
import type { MeterIndicatorGroup } from './meter-parts.ts';

export interface MeterIndicatorListProps {
  readonly group: MeterIndicatorGroup;
  readonly scaleIndex: number;
  /** All of the meter. */
  readonly indicators: readonly MeterIndicator[];
  readonly onChange: (indicators: readonly MeterIndicator[]) => void;
}

/** The indicators of one group and one scale. */
export function MeterIndicatorList({
  group,
  scaleIndex,
  indicators,
  onChange,
}: MeterIndicatorListProps) {
  const t = useTexts();
  const places = indicators.map((indicator, place) => ({ indicator, place }));
  const isListed = ({ indicator }: IndicatorPlace) =>
    indicator.scaleIndex === scaleIndex && group.kinds.includes(indicator.kind);
  /** Later ones are drawn over earlier ones, so all keep their places. */
  const write = (listed: readonly IndicatorPlace[]) =>
    onChange(
      [...places.filter((entry) => !isListed(entry)), ...listed]
        .sort((a, b) => a.place - b.place)
        .map(({ indicator }) => indicator),
    );
  return (
    <ListEditor
      title={t(group.label)}
      items={places.filter(isListed)}
      onChange={write}
      adders={[
        {
          label: t('common.add'),
          create: () => ({
            indicator: { ...group.newIndicator, scaleIndex },
            place: indicators.length,
          }),
        },
      ]}
      removeLabel={t('common.delete')}
      entryWindow={{
        title: ({ indicator }) => t(windowTitles[indicator.kind]),
        initialWidth: 340,
        initialHeight: 340,
        minWidth: 300,
        minHeight: 220,
        children: ({ item, replace }) => (
          <MeterIndicatorFields
            indicator={item.indicator}
            onChange={(indicator) => replace({ ...item, indicator })}
          />
        ),
      }}
    >
      {({ index }) => `${group.namePrefix}_${index}`}
    </ListEditor>
  );
}

interface IndicatorPlace {
  readonly indicator: MeterIndicator;
  readonly place: number;
}

const windowTitles: Readonly<Record<MeterIndicator['kind'], TextKey>> = {
  needle_line: 'properties.meter.needleDialogTitle',
  needle_img: 'properties.meter.needleDialogTitle',
  arc: 'properties.meter.arcDialogTitle',
  scale_lines: 'properties.meter.scaleLinesDialogTitle',
};
