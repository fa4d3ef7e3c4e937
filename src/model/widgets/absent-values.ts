import { todaysCalendarDate } from './calendar-date.ts';
import { chartPointCount, longestSeriesLength } from './chart-series.ts';
import { spinboxLimit } from './lv_spinbox.ts';
import type { CatalogueDef } from './widget-catalogue.ts';
import type { PropValue, WidgetNode } from './widget-node.ts';

/** What properties are read from. */
export type StoredValues = Pick<WidgetNode, 'properties' | 'chartSeries'>;

/** A value, or how it follows from the widget's other values. */
export type AbsentValue = PropValue | ((values: never, widget: StoredValues) => PropValue);

const atMinimum = ({ min }: { readonly min: number }) => min;

/**
 * What it means that a widget lacks a value of the catalogue: what generated code then does. Where
 * nothing stands here, that is the value which new widgets get.
 */
export const absentValues: {
  readonly [Def in CatalogueDef as Def['type']]?: {
    readonly [Key in Def['props'][number]['key']]?: AbsentValue;
  };
} = {
  lv_arc: { value: atMinimum },
  lv_bar: { value: atMinimum, start_value: atMinimum },
  lv_barcode: { scale: 2 },
  lv_btn: { text: '' },
  lv_calendar: {
    year: () => todaysCalendarDate().year,
    month: () => todaysCalendarDate().month,
    day: () => todaysCalendarDate().day,
  },
  lv_chart: {
    point_count: (_, { chartSeries }) =>
      chartPointCount(undefined, longestSeriesLength(chartSeries)),
  },
  // The texts that LVGL gives them.
  lv_checkbox: { text: 'Check box' },
  lv_label: { text: 'Text' },
  lv_list: { scrollbar_mode: 'OFF' },
  lv_msgbox: { title: '', text: '' },
  lv_qrcode: { data: '' },
  lv_slider: { value: atMinimum, left_value: atMinimum },
  lv_spinbox: {
    min: ({ digit_count }: { readonly digit_count: number }) => -spinboxLimit(digit_count),
    max: ({ digit_count }: { readonly digit_count: number }) => spinboxLimit(digit_count),
  },
  lv_textarea: { placeholder: '' },
};
