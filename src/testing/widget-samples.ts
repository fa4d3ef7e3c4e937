import { newWidget } from '../model/widgets/new-widget.ts';
import type { StyleValue } from '../model/styles/style-change.ts';
import type { WidgetType } from '../model/widgets/widget-catalogue.ts';
import type { WidgetNode } from '../model/widgets/widget-node.ts';

/** A new widget, and variants of it that are drawn in another way. */
export function widgetSamples(type: WidgetType): readonly WidgetNode[] {
  return [{}, ...(variants[type] ?? [])].flatMap((fields, index) => {
    const widget = newWidget({
      type,
      x: 0,
      y: 0,
      documentName: 'screen',
      takenNames: new Set(),
      display: { width: 480, height: 320 },
    });
    if (!widget) return [];
    const name = `${type}_${index}`;
    const properties = { ...widget.properties, ...fields.properties };
    return [{ ...widget, ...fields, id: name, varName: name, properties }];
  });
}

/** A style by parts, such as `{ main: { pad_left: 4 } }`. */
function styled(parts: Record<string, Record<string, StyleValue>>): Partial<WidgetNode> {
  const styleChanges = Object.entries(parts).flatMap(([part, values]) =>
    Object.entries(values).map(([property, value]) => ({
      property,
      part,
      state: 'default',
      value,
    })),
  );
  return { styleChanges };
}

const pad = (width: number) => ({
  pad_left: width,
  pad_right: width,
  pad_top: width,
  pad_bottom: width,
});

const variants: Partial<Record<WidgetType, readonly Partial<WidgetNode>[]>> = {
  lv_arc: [
    { properties: { value: 80, mode: 'REVERSE' } },
    { properties: { value: 20, mode: 'SYMMETRICAL', rotation: 90 } },
    { w: 120, h: 80, properties: { start_angle: 180, end_angle: 0, value: 100 } },
    {
      properties: { start_angle: 0, end_angle: 360 },
      ...styled({
        main: { ...pad(8), arc_width: 4, arc_color: '#4CAF50' },
        indicator: { ...pad(10), arc_rounded: false },
        knob: { ...pad(2), border_width: 2, border_color: '#F44336' },
      }),
    },
  ],
  lv_bar: [
    { w: 20, h: 100, properties: { value: 30 } },
    { properties: { mode: 'RANGE', start_value: 20, value: 70 } },
    { properties: { mode: 'SYMMETRICAL', min: -100, max: 100, value: -50 } },
    { properties: { value: 2 } },
    {
      h: 40,
      properties: { value: 80 },
      ...styled({
        main: { ...pad(6), radius: 6, border_width: 2, border_color: '#F44336' },
        indicator: { radius: 3, bg_grad_color: '#4CAF50', bg_grad_dir: 'HOR' },
      }),
    },
    { h: 30, ...styled({ indicator: { shadow_width: 15, shadow_color: '#F44336' } }) },
  ],
  lv_chart: [
    {
      w: 200,
      h: 150,
      properties: { type: 'BAR', point_count: 6 },
      chartSeries: [
        { name: 'a', color: '#F44336', valuesText: '10,50,90,30,70,40' },
        { name: 'b', color: '#4CAF50', valuesText: '20,15,10,0,100' },
      ],
    },
    {
      w: 200,
      h: 150,
      properties: { type: 'SCATTER', zoom_x: 300 },
      chartSeries: [
        { name: 'a', color: '#F44336', valuesText: '10,50,90', xValuesText: '10,30,80' },
      ],
      chartCursors: [
        { color: '#2196F3', mode: 'point', pointId: 1, dir: 'hor' },
        { color: '#4CAF50', x: 140, y: 30 },
      ],
    },
    {
      w: 200,
      h: 150,
      properties: { div_line_count_h: 5, div_line_count_v: 0, zoom_x: 600, zoom_y: 400 },
      chartAxes: [{ axis: 'left', rangeMin: -20, rangeMax: 80, enableTick: false }],
      ...styled({
        main: { ...pad(0), line_color: '#4CAF50' },
        items: { line_width: 4 },
        indicator: { width: 12, height: 12, radius: 2, border_width: 2, border_color: '#000000' },
      }),
    },
  ],
  lv_meter: [
    styled({ main: { ...pad(4), border_width: 6, radius: 10, text_color: '#F44336' } }),
    { meterScales: [], meterIndicators: [], styleChanges: [] },
    {
      w: 180,
      h: 180,
      meterIndicators: [
        {
          kind: 'arc',
          scaleIndex: 0,
          startValue: 60,
          endValue: 100,
          width: 6,
          color: '#F44336',
          rMod: 0,
        },
        {
          kind: 'scale_lines',
          scaleIndex: 3,
          startValue: 0,
          endValue: 40,
          color: '#2196F3',
          secondaryColor: '#4CAF50',
          widthMod: 2,
          localGrad: true,
        },
        { kind: 'needle_line', scaleIndex: 0, value: 30, width: 5, color: '#000000', rMod: -30 },
      ],
    },
  ],
  lv_slider: [
    { w: 20, h: 100, properties: { value: 30 } },
    { properties: { mode: 'RANGE', left_value: 20, value: 70 } },
    { properties: { mode: 'SYMMETRICAL', min: -100, max: 100, value: -50 } },
    {
      h: 12,
      ...styled({
        main: { ...pad(3), bg_color: '#000000' },
        knob: { ...pad(6), bg_color: '#FFFFFF', border_width: 3, border_color: '#4CAF50' },
      }),
    },
  ],
  lv_spinbox: [
    { h: 60, ...styled({ button: { bg_color: '#4CAF50' }, cursor: { bg_color: '#F44336' } }) },
    { w: 160, properties: { value: -7, separator_position: 0 } },
    {
      w: 80,
      properties: { min: 0, max: 99999, value: 12345, digit_count: 5, show_buttons: false },
    },
  ],
};
