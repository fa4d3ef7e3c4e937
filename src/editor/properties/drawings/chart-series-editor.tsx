/*
 * Lists the data series of a chart and opens a window with the fields of one of them. As with the
 * cursors, the widget supplies the list and a change stores a complete new list in the design. The
 * chart's type decides whether a series is edited as one row of values or as separate x and y
 * values. The numbers are kept as the text the user typed; nothing here parses or checks them.
 */
import { numberedName } from '../../../model/naming/free-name.ts';
import type { ChartSeries } from '../../../model/widgets/widget-lists.ts';
import { ColorSwatch } from '../../controls/colors/color-button.tsx';
import { ColorField } from '../../controls/colors/color-field.tsx';
import { paintCss } from '../../controls/colors/color-gradient.ts';
import { ListEditor, type ListEntry } from '../../controls/list-editor.tsx';
import { PropertyRow } from '../../controls/property-row.tsx';
import { Select } from '../../controls/select.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { LiveTextArea } from '../lists/live-text-area.tsx';
import type { WidgetSectionProps } from '../widget-section.ts';

/** The values that a chart shows. */
export function ChartSeriesEditor({ widget }: WidgetSectionProps) {
  const t = useTexts();
  // A widget without series gives an empty list, so the first one can be added without special
  // handling.
  const { id, chartSeries = [], properties } = widget;
  // Lets `numberedName` see which names are taken, so that a new series does not repeat one.
  const names = chartSeries.map(({ name }) => name);
  return (
    <ListEditor<ChartSeries>
      title={t('properties.chart.series')}
      items={chartSeries}
      onChange={(series) => design.setWidgetLists(id, { chartSeries: series })}
      adders={[
        {
          label: t('properties.chart.addSeries'),
          // Starts with three zero values, so the text already shows the comma-separated form. No
          // axis is set, and both the list and the fields show that as the left one. There are no
          // x values either, so a scatter chart shows an empty text for them.
          create: () => ({
            name: numberedName('data_', (name) => names.includes(name), chartSeries.length),
            color: '#2196F3',
            opacity: 255,
            valuesText: '0,0,0',
          }),
        },
      ]}
      removeLabel={t('properties.chart.removeSeries')}
      entryWindow={{
        title: () => t('properties.chart.editDialogTitle'),
        closeLabel: t('common.close'),
        initialWidth: 360,
        initialHeight: 360,
        minWidth: 320,
        minHeight: 300,
        // The type belongs to the chart and not to the series, so it is worked out here and handed
        // to the fields. A change of type reaches the fields with the next render.
        children: (entry) => <SeriesFields {...entry} isScatter={properties.type === 'SCATTER'} />,
      }}
    >
      {({ item: { name, color, opacity, axis } }) => (
        <>
          <ColorSwatch paint={paintCss(color, opacity)} />
          <span className="cut">{name}</span>
          <small className="muted">
            {t(axis === 'right' ? 'properties.chart.axisRight' : 'properties.chart.axisLeft')}
          </small>
        </>
      )}
    </ListEditor>
  );
}

/**
 * Adds to a list entry the one fact about the chart that its fields need.
 */
interface SeriesFieldsProps extends ListEntry<ChartSeries> {
  readonly isScatter: boolean;
}

/**
 * Each edit replaces the series with a copy that has the new values. Colour and opacity arrive in
 * one commit and must go into one copy, because a second copy of the same old `item` would lose
 * the first change. The x values are shown for a scatter chart alone, but the spread keeps them in
 * the record, so they are back when the chart returns to that type. The same `valuesText` serves
 * as the y values there and as the plain data otherwise.
 */
function SeriesFields({ item, replace, isScatter }: SeriesFieldsProps) {
  const t = useTexts();
  return (
    <>
      <PropertyRow label={t('properties.chart.color')}>
        <ColorField
          value={item.color}
          alpha={item.opacity ?? 255}
          onCommit={(color, opacity) => replace({ ...item, color, opacity })}
        />
      </PropertyRow>
      <PropertyRow label={t('properties.chart.yAxis')}>
        <Select
          value={item.axis ?? 'left'}
          options={[
            { value: 'left', label: t('properties.chart.axisLeft') },
            { value: 'right', label: t('properties.chart.axisRight') },
          ]}
          onChange={(axis) => replace({ ...item, axis })}
        />
      </PropertyRow>
      {isScatter && (
        <PropertyRow label={t('properties.chart.xData')} isStacked>
          <LiveTextArea
            rows={3}
            value={item.xValuesText ?? ''}
            onChange={(xValuesText) => replace({ ...item, xValuesText })}
          />
        </PropertyRow>
      )}
      <PropertyRow
        label={t(isScatter ? 'properties.chart.yData' : 'properties.chart.data')}
        isStacked
      >
        <LiveTextArea
          rows={4}
          value={item.valuesText}
          onChange={(valuesText) => replace({ ...item, valuesText })}
        />
      </PropertyRow>
    </>
  );
}
