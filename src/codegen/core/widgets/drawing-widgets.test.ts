/*
 * Compares the C made for lines, charts, meters, canvases and QR codes with the expected text.
 * Most tests build a widget record, render it with widgetLines and look at its lines, or just at
 * those that follow creation and placement. The text has to match exactly, so a changed default or
 * template shows up here.
 */
import { expect, test } from 'vitest';
import type { ChartSeries } from '../../../model/widgets/widget-lists.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { canvasShapes, toPoints } from '../../../testing/canvas-shapes.ts';
import { aBuild, widgetLines } from '../../../testing/generated-code.ts';
import { aProject, aWidget } from '../../../testing/records.ts';
import { noImages } from '../build-context.ts';
import { chartContext } from './lv_chart.ts';

/** What follows after the widget was made and placed. */
const contentLines = (type: string, fields: Partial<WidgetNode>) =>
  widgetLines(aWidget(type, { id: 'w', ...fields })).slice(3);

// Points in linePoints win over the text property. In the text, "x,3" and "4" are dropped because
// they lack a readable x or a comma, while "5," is kept with a y of 0.
test.each([
  [{ linePoints: toPoints([1, 2], [3, 4.4]), properties: { points: '5,5;6,6' } }, '{1, 2}, {3, 4}'],
  [{ properties: { points: ' 1,2 ; x,3;4;5,;6,7' } }, '{1, 2}, {5, 0}, {6, 7}'],
  // One point is no line: this one runs through its box.
  [{ properties: { points: '1,2' } }, '{0, 0}, {100, 40}'],
])('the line of %j goes through %s', (fields, points) => {
  const [line] = widgetLines(aWidget('lv_line', { id: 'w', ...fields }));
  // The array is static because lv_line keeps a pointer to the points instead of copying them.
  expect(line).toBe(`static lv_point_t w_points[] = {${points}};`);
});

/**
 * The extra fields come last, so they can replace the defaults.
 */
const series = (valuesText: string, fields: Partial<ChartSeries> = {}): ChartSeries => ({
  name: 'data',
  color: '#f00',
  valuesText,
  ...fields,
});

test('a scatter chart has its points where they are measured', () => {
  const color = '#0f0';
  // The text "5, x,7" holds two readable values, so the point count rises from 1 to 2. The only x
  // value, 3, goes to the first point.
  const chart: Partial<WidgetNode> = {
    properties: { type: 'SCATTER', point_count: 1, zoom_x: 512, zoom_y: 256 },
    chartSeries: [series('5, x,7', { xValuesText: '3', axis: 'right' })],
    chartAxes: [
      { axis: 'bottom', rangeMin: 0, rangeMax: 9, enableTick: false, majorLen: 0, minorLen: 0 },
      { axis: 'top', enableLabel: false },
    ],
    chartCursors: [
      { color, mode: 'point', seriesIndex: 9, pointId: 1, dir: 'hor' },
      { color, x: 10.6, y: 4.2 },
    ],
  };
  // The bottom axis has its ticks off and gets just a range; the top axis has no range and gets
  // just ticks, without labels. A zoom of 256 is LVGL's normal size, so zoom_y needs no call. The
  // first cursor asks for series 9 and falls back to the only one. The second has no direction and
  // gets LV_DIR_ALL, with its position rounded from 10.6 and 4.2 to 11 and 4.
  expect(contentLines('lv_chart', chart)).toEqual([
    'lv_chart_set_type(scr->w, LV_CHART_TYPE_SCATTER);',
    'lv_chart_set_point_count(scr->w, 2);',
    'lv_chart_set_div_line_count(scr->w, 3, 5);',
    'lv_chart_set_range(scr->w, LV_CHART_AXIS_PRIMARY_X, 0, 9);',
    'lv_chart_set_axis_tick(scr->w, LV_CHART_AXIS_SECONDARY_X, 5, 10, 5, 4, false, 40);',
    'lv_chart_set_zoom_x(scr->w, 512);',
    'scr->w_ser0 = lv_chart_add_series(scr->w, lv_color_hex(0xFF0000), LV_CHART_AXIS_SECONDARY_Y);',
    'scr->w_ser0->x_ext_buf_assigned = false;',
    'lv_chart_set_value_by_id2(scr->w, scr->w_ser0, 0, 3, 5);',
    // Without an x value the index stands in.
    'lv_chart_set_value_by_id2(scr->w, scr->w_ser0, 1, 1, 7);',
    'lv_obj_add_event_cb(scr->w, ui_scatter_chart_deleted_cb, LV_EVENT_DELETE, NULL);',
    'scr->w_cur0 = lv_chart_add_cursor(scr->w, lv_color_hex(0x00FF00), LV_DIR_HOR);',
    'lv_chart_set_cursor_point(scr->w, scr->w_cur0, scr->w_ser0, 1);',
    'scr->w_cur1 = lv_chart_add_cursor(scr->w, lv_color_hex(0x00FF00), LV_DIR_ALL);',
    'lv_point_t w_cur1_pos;',
    'w_cur1_pos.x = 11;',
    'w_cur1_pos.y = 4;',
    'lv_chart_set_cursor_pos(scr->w, scr->w_cur1, &w_cur1_pos);',
  ]);
});

test('a chart has room for its longest series', () => {
  const pointCount = (...texts: string[]) => {
    const chart = aWidget('lv_chart', { chartSeries: texts.map((text) => series(text)) });
    // Asks for the template's context directly, as only the count matters here.
    return chartContext(chart, aBuild(aProject())).pointCount;
  };
  // Without a series the count is 10. With series of two and three values it is 3.
  expect([pointCount(), pointCount('1,2', '1,2,3')]).toEqual([10, 3]);
});

test('a meter has one scale and a needle until it gets its own', () => {
  // The needle's value of 50 is the middle of the range from 0 to 100. The scale is a local
  // variable in C, whereas the indicator is a member of scr and so can still be reached after the
  // function ends.
  expect(contentLines('lv_meter', {})).toEqual([
    'lv_meter_scale_t *w_scale0 = lv_meter_add_scale(scr->w);',
    'lv_meter_set_scale_ticks(scr->w, w_scale0, 10, 2, 10, lv_color_hex(0x808080));',
    'lv_meter_set_scale_major_ticks(scr->w, w_scale0, 5, 4, 15, lv_color_hex(0xFFFFFF), 8);',
    'lv_meter_set_scale_range(scr->w, w_scale0, 0, 100, 270, 135);',
    'scr->w_indic0 = lv_meter_add_needle_line(scr->w, w_scale0, 4, lv_color_hex(0xF44336), -10);',
    'lv_meter_set_indicator_value(scr->w, scr->w_indic0, 50);',
  ]);
});

test('needles and arcs of a meter may be translucent, scale lines can not', () => {
  const kinds = ['needle_line', 'arc', 'scale_lines'] as const;
  // An opacity of 0 is a real value that has to be written out, not taken for a missing one.
  const meterIndicators = kinds.map((kind) => ({ kind, scaleIndex: 0, colorOpa: 0 }));
  const lines = contentLines('lv_meter', { meterIndicators });
  // The third indicator, with scale lines, got the same opacity but has no such line.
  expect(lines.filter((line) => line.includes('->opa'))).toEqual([
    'scr->w_indic0->opa = 0;',
    'scr->w_indic1->opa = 0;',
  ]);
});

test('a canvas draws its shapes, but no polygon with which LVGL hangs', () => {
  // Only a.png has a name in C. The other image of the shapes ends up as a comment in place of a
  // draw call.
  const images = { ...noImages, imageNameByPath: new Map([['a.png', 'img_a']]) };
  const canvas = aWidget('lv_canvas', { id: 'w', canvasShapes });
  const lines = widgetLines(canvas, { images }).map((line) => line.trim());
  // Keeps buffers, draw calls, static arrays and comments, and leaves out the lines that fill in
  // the descriptors. The skipped polygon still uses up a number, so the point arrays go from
  // w_pts_6 to w_pts_8. The last polygon is a triangle, which is convex and therefore drawn.
  expect(lines.filter((line) => /_buf|_draw_\w+\(scr|static|\/\*/.test(line))).toEqual([
    'static lv_color_t w_buf[100 * 40];',
    'lv_canvas_set_buffer(scr->w, w_buf, 100, 40, LV_IMG_CF_TRUE_COLOR);',
    'lv_canvas_draw_rect(scr->w, 1, 2, 60, 40, &dsc);',
    'lv_canvas_draw_arc(scr->w, 1, 2, 30, 270, 450, &dsc);',
    'lv_canvas_draw_text(scr->w, 1, 2, 100, &dsc, "\\"*/");',
    'lv_canvas_draw_img(scr->w, 1, 2, &img_a, &dsc);',
    '/* Image asset not configured or failed to decode; skip lv_canvas_draw_img call */',
    'static lv_point_t w_pts_6[] = {{50, 0}, {79, 91}, {2, 35}, {98, 35}, {21, 91}};',
    'lv_canvas_draw_line(scr->w, w_pts_6, 5, &dsc);',
    '/* Skipped a polygon: LVGL 8 fills only convex ones with up to 14 slanted sides. */',
    'static lv_point_t w_pts_8[] = {{50, 0}, {79, 91}, {2, 35}};',
    'lv_canvas_draw_polygon(scr->w, w_pts_8, 3, &dsc);',
  ]);
});

test('a QR code is as large as the smaller side, and light when it says nothing', () => {
  const linesOf = (data: string) =>
    widgetLines(aWidget('lv_qrcode', { id: 'w', properties: { data } }));
  // The canvas of a QR code has a palette of two colours, and .full = 1 picks the second, the
  // light one.
  expect(linesOf('').at(-1)).toBe(
    'lv_canvas_fill_bg(scr->w, (lv_color_t){ .full = 1 }, LV_OPA_COVER);',
  );
  // The box of 100 by 40 gives a side of 40. strlen gets the same escaped literal as the text, so
  // C counts the three characters of a"b and not the backslash.
  expect(linesOf('a"b')).toEqual([
    'scr->w = lv_qrcode_create(scr->obj, 40, lv_color_hex(0x000000), lv_color_hex(0xFFFFFF));',
    'lv_obj_set_pos(scr->w, 0, 0);',
    'lv_qrcode_update(scr->w, "a\\"b", strlen("a\\"b"));',
  ]);
});
