/*
 * Edits the axes of a chart, one side at a time behind a strip of tabs. The profile's capabilities
 * and the chart's type decide which sides and rows appear. The stored axes, or the defaults when
 * there are none, are merged into one complete axis for display. An edit puts that axis back into
 * the list and stores the whole list in the design.
 */
import { useState } from 'react';
import { chartAxisSides, defaultChartAxes } from '../../../model/widgets/chart-axes.ts';
import type { ChartAxis, ChartSide } from '../../../model/widgets/widget-lists.ts';
import { NumberInput } from '../../controls/number-inputs.tsx';
import { PropertyRow } from '../../controls/property-row.tsx';
import { LabeledSwitch } from '../../controls/switches.tsx';
import { TabStrip } from '../../controls/tab-strip.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { useProfileCapabilities } from '../../preview/editor-profiles.ts';
import { design } from '../../state/design-store.ts';
import type { WidgetSectionProps } from '../widget-section.ts';

export function ChartAxesEditor({ widget }: WidgetSectionProps) {
  const t = useTexts();
  const hasTicks = useProfileCapabilities().chartAxisTickAndZoom;
  const [chosenSide, setChosenSide] = useState<ChartSide>('left');
  const isScatter = widget.properties.type === 'SCATTER';
  // The top never has a range, and the bottom has one just for a scatter chart, where x is a value
  // too. Without tick support these are also the sole tabs, since a side would otherwise have
  // nothing to edit.
  const sidesWithRange = chartAxisSides.filter(
    (side) => side !== 'top' && (side !== 'bottom' || isScatter),
  );
  const sides = hasTicks ? chartAxisSides : sidesWithRange;
  // The chosen side can vanish when the chart type or profile changes. With 'bottom' chosen on a
  // scatter chart and no tick support, a switch to another type shows 'left'. The state still
  // holds 'bottom', so it comes back with the scatter type.
  const side = sides.includes(chosenSide) ? chosenSide : 'left';
  const axes = widget.chartAxes?.length ? widget.chartAxes : defaultChartAxes;
  const place = axes.findIndex(({ axis }) => axis === side);
  // Stored values lie over the defaults, so an axis with few keys is still shown in full. If the
  // side is not in the list, `place` is -1, `axes[-1]` is undefined, and spreading that adds
  // nothing.
  const shown = { ...defaultAxis(side), ...axes[place] };

  // Writes the merged axis and not just the patch, so defaults that were shown become stored
  // values with the first edit. A side without an entry is appended; otherwise `with` returns a
  // copy with that one entry replaced, leaving the present array untouched.
  const change = (patch: Partial<ChartAxis>) => {
    const changed = { ...shown, ...patch };
    const chartAxes = place < 0 ? [...axes, changed] : axes.with(place, changed);
    design.setWidgetLists(widget.id, { chartAxes });
  };
  // A missing number is shown as 0. Ranges and `drawSize` pass no minimum, while lengths and
  // counts pass 0.
  const numberOf = (key: NumberKey, min?: number, disabled?: boolean) => (
    <NumberInput
      value={shown[key] ?? 0}
      min={min}
      disabled={disabled}
      deferTyping
      onChange={(value) => change({ [key]: value })}
    />
  );
  const switchOf = (key: 'enableTick' | 'enableLabel') => (
    <LabeledSwitch
      checked={shown[key] === true}
      onCheckedChange={(isOn) => change({ [key]: isOn })}
      onLabel={t('properties.chart.on')}
      offLabel={t('properties.chart.off')}
    />
  );
  return (
    <section className="section">
      <TabStrip
        items={sides.map((key) => ({
          key,
          label: t(`properties.chart.axisLabels.${key}`),
        }))}
        active={side}
        onChange={setChosenSide}
      />
      {/* A number that is still being typed belongs to its own axis. */}
      <div key={side}>
        {sidesWithRange.includes(side) && (
          <PropertyRow label={t('properties.chart.range')}>
            {numberOf('rangeMin')}
            {numberOf('rangeMax')}
          </PropertyRow>
        )}
        {hasTicks && (
          <PropertyRow label={t('properties.chart.enableTick')}>
            {switchOf('enableTick')}
          </PropertyRow>
        )}
        {hasTicks && shown.enableTick && (
          <>
            <PropertyRow label={t('properties.chart.enableLabel')}>
              {numberOf('drawSize', undefined, !shown.enableLabel)}
              {switchOf('enableLabel')}
            </PropertyRow>
            <PropertyRow label={t('properties.chart.length')}>
              {numberOf('majorLen', 0)}
              {numberOf('minorLen', 0)}
            </PropertyRow>
            <PropertyRow label={t('properties.chart.tickCount')}>
              {numberOf('majorCount', 0)}
              {numberOf('minorCount', 0)}
            </PropertyRow>
          </>
        )}
      </div>
    </section>
  );
}

/**
 * The keys of `ChartAxis` that hold numbers: `rangeMin` stays, `enableTick` turns into never and
 * drops out. `-?` keeps the undefined of optional keys out of the resulting union.
 */
type NumberKey = {
  [Key in keyof ChartAxis]-?: ChartAxis[Key] extends number | undefined ? Key : never;
}[keyof ChartAxis];

/**
 * A side that the defaults do not list gets an axis with nothing but its name, and the inputs then
 * show 0 and off.
 */
function defaultAxis(side: ChartSide): ChartAxis {
  return defaultChartAxes.find(({ axis }) => axis === side) ?? { axis: side };
}
