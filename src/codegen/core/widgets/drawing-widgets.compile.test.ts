/*
 * Feeds drawing widgets with extreme numbers to the compiler and the simulator. The first test
 * wants no message from gcc, for plain widgets as well as hostile ones, and the second wants a
 * product that starts and gives a picture.
 */
import { expect } from 'vitest';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { canvasShapes } from '../../../testing/canvas-shapes.ts';
import { compilerMessages, testWithGcc } from '../../../testing/compile-c.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';
import { simulatorPicture, testWithSimulator } from '../../../testing/run-simulator.ts';

/** One of everything, with numbers that LVGL would divide by, or not come to the end of. */
function hostileWidgets(): WidgetNode[] {
  // Equal min and max leave a range of 0, and a single tick leaves no gap between ticks. An angle
  // range of 4e9 doesn't fit into 32 signed bits.
  const scale = { ticksCount: 1, min: 5, max: 5, rotation: -90, angleRange: 4e9 };
  const kinds = ['needle_line', 'needle_img', 'arc', 'scale_lines'];
  // There is one scale, so index 7 points at none.
  const indicators = kinds.map((kind) => ({ kind, scaleIndex: 7, rMod: -1e6, width: -1 }));
  const axes = ['left', 'right', 'bottom', 'top'].map((axis) => ({
    axis,
    rangeMin: 1e9,
    rangeMax: 1e9,
    minorCount: -1,
  }));
  // The cast lets values in that the types would refuse, such as an arc radius on shapes that are
  // no arcs.
  const lists = {
    meterScales: [scale],
    meterIndicators: indicators,
    chartAxes: axes,
    chartSeries: [{ name: 'data', color: '#f00', valuesText: '99999' }],
    chartCursors: [{ color: 'none', mode: 'point' }],
    canvasShapes: canvasShapes.map((shape) => ({ ...shape, arcRadius: -1, lineWidth: 1e6 })),
  } as unknown as Partial<WidgetNode>;
  const lines = { div_line_count_h: 1, div_line_count_v: 1, zoom_x: 0 };
  // Three chart types times five widget types make 15 widgets. The id joins both, as in
  // lv_chartBAR, to stay unique.
  return ['BAR', 'LINE', 'SCATTER'].flatMap((type) =>
    ['lv_line', 'lv_chart', 'lv_meter', 'lv_canvas', 'lv_qrcode'].map((widgetType) =>
      aWidget(widgetType, {
        id: widgetType + type,
        w: 80.5,
        h: 60.5,
        properties: { type, ...lines },
        ...lists,
      }),
    ),
  );
}

testWithGcc('all drawing widgets compile without a warning', () => {
  const types = ['lv_line', 'lv_chart', 'lv_meter', 'lv_canvas', 'lv_qrcode'];
  const widgets = [...types.map((type) => aWidget(type)), ...hostileWidgets()];
  expect(compilerMessages(aProject({ screens: [aScreen({ widgets })] }))).toBe('');
});

testWithSimulator('numbers out of range do not keep a product from starting', async () => {
  const project = aProject({ screens: [aScreen({ widgets: hostileWidgets() })] });
  // Only the size is compared, not what is drawn.
  expect(await simulatorPicture(project)).toMatchObject({ width: 480, height: 320 });
});
