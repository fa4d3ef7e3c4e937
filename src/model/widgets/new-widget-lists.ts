import { nowMs } from '../../base/clock.ts';
import { newRecord } from '../project/record-kinds.ts';
import { newChartAxes } from './chart-axes.ts';
import { defaultChartValuesText } from './chart-series.ts';
import { defaultMenuItems, defaultTilePages } from './default-pages.ts';
import { defaultListItems } from './list-items.ts';
import type { WidgetType } from './widget-catalogue.ts';
import { type MeterIndicator, meterScale, type TabPage, type WidgetLists } from './widget-lists.ts';

/** What a new widget holds in its lists. */
export function newWidgetLists(type: string): WidgetLists {
  return type === 'lv_tabview' ? { tabPages: newTabPages() } : (newLists[type] ?? {});
}

function newTabPages(): readonly TabPage[] {
  return [1, 2, 3].map((i) => ({ id: `${nowMs()}_${i}`, name: `tab_${i}`, content: `con${i}` }));
}

const meterNeedle: MeterIndicator = {
  kind: 'needle_line',
  scaleIndex: 0,
  value: 50,
  startValue: 50,
  endValue: 50,
  width: 3,
  color: '#F44336',
  secondaryColor: '#F44336',
  widthMod: 0,
  localGrad: false,
  rMod: -14,
};

export const defaultOptions: readonly string[] = ['list1', 'list2', 'list3'];

const newLists: Readonly<Record<string, WidgetLists>> = {
  lv_table: { tableCells: Array.from({ length: 4 }, () => ['', '', '']) },
  lv_chart: {
    chartSeries: [
      { name: 'data_0', color: '#2196F3', opacity: 255, valuesText: defaultChartValuesText },
    ],
    chartAxes: newChartAxes,
  },
  // With a smaller gap, the numbers lie on their ticks.
  lv_meter: {
    meterScales: [{ ...newRecord(meterScale), labelGap: 12 }],
    meterIndicators: [meterNeedle],
  },
  lv_span: { spanItems: [{ text: 'Hello' }] },
  lv_dropdown: { dropdownOptions: defaultOptions },
  lv_roller: { rollerOptions: defaultOptions },
  lv_list: { listItems: defaultListItems },
  lv_msgbox: { msgboxButtons: ['Apply', 'Close'] },
  lv_tileview: { tilePages: defaultTilePages },
  lv_menu: { menuItems: defaultMenuItems },
} satisfies Partial<Record<WidgetType, WidgetLists>>;
