import { expect, test } from 'vitest';
import { aWidget } from '../../testing/records.ts';
import { stripUnsupportedWidgets } from './unsupported-widgets.ts';

const box = aWidget('lv_obj', { children: [aWidget('lv_meter'), aWidget('lv_label')] });
const tree = [box, aWidget('lv_colorwheel'), aWidget('lv_meter')];

test('a tree loses the widgets that the LVGL version lacks, and names each type once', () => {
  expect(stripUnsupportedWidgets(tree, 'v9.6.0')).toEqual({
    widgets: [{ ...box, children: [aWidget('lv_label')] }],
    removedTypes: ['lv_meter', 'lv_colorwheel'],
  });
});

test('a tree that the version supports stays as it is', () => {
  expect(stripUnsupportedWidgets(tree, 'v8.3.11')).toEqual({ widgets: tree, removedTypes: [] });
});
