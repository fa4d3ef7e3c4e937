import { ListEditor } from '../../controls/list-editor.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { MeterIndicatorList } from '../drawings/meter-indicator-list.tsx';
import {
  defaultMeterScale,
  meterIndicatorGroups,
  type MeterParts,
  withoutMeterScales,
} from '../drawings/meter-parts.ts';
import { MeterScaleFields } from '../drawings/meter-scale-fields.tsx';
import type { WidgetSectionProps } from '../widget-section.ts';

/** The scales of a meter, each with its indicators. */
export function MeterEditor({ widget }: WidgetSectionProps) {
  const t = useTexts();
  const { id, meterScales = [defaultMeterScale], meterIndicators = [] } = widget;
  const write = (parts: Partial<MeterParts>) => design.setWidgetLists(id, parts);
  return (
    <ListEditor
      title={t('properties.meter.scales')}
      items={meterScales}
      onChange={(scales, change) =>
        write(
          change
            ? withoutMeterScales({ meterScales, meterIndicators }, change.removed)
            : { meterScales: scales },
        )
      }
      adders={[{ label: t('properties.meter.addScale'), create: () => defaultMeterScale }]}
      removeLabel={t('properties.meter.removeScale')}
      least={1}
      entryWindow={{
        title: () => t('properties.meter.scaleDialogTitle'),
        initialWidth: 340,
        initialHeight: 520,
        minWidth: 300,
        minHeight: 320,
        children: ({ item, index, replace }) => (
          <>
            <MeterScaleFields scale={item} onChange={replace} />
            {meterIndicatorGroups.map((group) => (
              <MeterIndicatorList
                key={group.namePrefix}
                group={group}
                scaleIndex={index}
                indicators={meterIndicators}
                onChange={(indicators) => write({ meterIndicators: indicators })}
              />
            ))}
          </>
        ),
      }}
    >
      {({ index }) => `scales_${index}`}
    </ListEditor>
  );
}
