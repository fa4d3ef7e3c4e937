import { expect, test } from 'vitest';
import type { ResizeCorner } from '../../model/geometry/snapping.ts';
import { anEditor } from '../../testing/an-editor.ts';
import { aWidget } from '../../testing/records.ts';
import { buildScene } from './canvas-scene.ts';
import { beginWidgetResize, resizeFromCorner, resizeWidget } from './widget-resize.ts';

test.each<[string, ResizeCorner, number, number, boolean, number[]]>([
  ['the south-east corner follows the pointer', 'se', 50, -20, false, [10, 20, 150, 30]],
  ['the opposite corner stays', 'nw', 30, 10, false, [40, 30, 70, 40]],
  ['nothing is turned inside out', 'nw', 500, 0, false, [109, 20, 1, 50]],
  ['the ratio follows the side that changed more', 'se', 50, 0, true, [10, 20, 150, 75]],
  ['the ratio holds from any corner', 'nw', 0, 25, true, [60, 45, 50, 25]],
])('%s', (_, corner, dx, dy, keepsRatio, [x, y, w, h]) => {
  const start = { corner, x: 10, y: 20, width: 100, height: 50 };
  expect(resizeFromCorner(start, dx, dy, keepsRatio)).toEqual({ x, y, w, h });
});

test('an edge is drawn to a neighbour, but not while the ratio is kept', () => {
  const widgets = [
    aWidget('lv_btn', { id: 'ok', w: 100, h: 50 }),
    aWidget('lv_btn', { id: 'other', x: 150, y: 200 }),
  ];
  const resize = beginWidgetResize(buildScene(anEditor({ widgets }).state), 'ok', 'se');
  if (!resize) throw new Error('no resize');
  expect(resizeWidget(resize, 47, 0, false)).toEqual({
    box: { x: 0, y: 0, w: 150, h: 50 },
    guides: [{ orientation: 'vertical', position: 150 }],
  });
  expect(resizeWidget(resize, 47, 0, true)).toEqual({
    box: { x: 0, y: 0, w: 147, h: 74 },
    guides: [],
  });
});

test('a barcode keeps the length of its bars', () => {
  const size = { id: 'code', x: 5, y: 5, w: 100, h: 50 };
  const sizeOf = (direction: string) => {
    const widgets = [aWidget('lv_barcode', { ...size, properties: { direction } })];
    const resize = beginWidgetResize(buildScene(anEditor({ widgets }).state), 'code', 'nw');
    return resize && resizeWidget(resize, -20, -30, false).box;
  };
  expect(sizeOf('HOR')).toEqual({ x: 5, y: -25, w: 100, h: 80 });
  expect(sizeOf('VER')).toEqual({ x: -15, y: 5, w: 120, h: 50 });
});
