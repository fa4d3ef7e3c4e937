import { expect, test } from 'vitest';
import { defaultChartValuesText } from '../../../model/widgets/chart-series.ts';
import { anEditor } from '../../../testing/an-editor.ts';
import { aWidget } from '../../../testing/records.ts';
import { resetImageTransform, setWidgetLists, setWidgetProperty } from './widget-values.ts';

test('what is typed into one property makes one undo step', () => {
  const slider = aWidget('lv_slider', { properties: { max: 100 } });
  const editor = anEditor({ widgets: [slider] })
    .run(setWidgetProperty, slider.id, 'value', 3)
    .run(setWidgetProperty, slider.id, 'value', 30);
  expect(editor.widget(slider.id).properties).toEqual({ max: 100, value: 30 });
  expect(editor.undo().widgets).toEqual([slider]);
});

test('what is typed into a list makes one undo step, apart from new entries', () => {
  const matrix = aWidget('lv_btnmatrix', { btnMatrixMap: [['a'], ['b']] });
  const editor = anEditor({ widgets: [matrix] });
  for (const rows of [
    [['ab'], ['b']],
    [['abc'], ['b']],
    [['abc', ''], ['b']],
    [['abc', 'd'], ['b']],
  ]) {
    editor.run(setWidgetLists, matrix.id, { btnMatrixMap: rows });
  }
  const undone = () => editor.undo().widget(matrix.id).btnMatrixMap?.[0];
  expect([undone(), undone(), undone()]).toEqual([['abc', ''], ['abc'], ['a']]);
});

test('a font or an image in a list is in use at once', () => {
  const lists = [
    { spanItems: [{ text: 'a', font: 'a.ttf' }] },
    { animImgSrc: ['a.png'] },
    { meterIndicators: [] },
  ];
  for (const list of lists) {
    const editor = anEditor({ widgets: [aWidget('lv_obj')] });
    const { resourceUsageVersion } = editor.state;
    editor.run(setWidgetLists, 'lv_obj', list);
    expect(editor.state.resourceUsageVersion).toBeGreaterThan(resourceUsageVersion);
  }
});

test('a chart that becomes a scatter chart gets x values over its bottom axis', () => {
  const chartSeries = [{ name: 'a', color: '#000000', valuesText: defaultChartValuesText }];
  const chart = aWidget('lv_chart', {
    chartSeries,
    chartAxes: [{ axis: 'bottom', rangeMin: 0, rangeMax: 10 }],
  });
  const editor = anEditor({ widgets: [chart] }).run(setWidgetProperty, chart.id, 'type', 'SCATTER');
  expect(editor.widget(chart.id).chartSeries).toMatchObject([
    { xValuesText: '1,2,3,3,5,5,6,7,8,10' },
  ]);
  expect(editor.undo().widgets).toEqual([chart]);
});

test('an image that can no longer be turned is set upright without an undo step', () => {
  const image = aWidget('lv_img', { properties: { src: 'a.png', angle: 45, zoom: 128 } });
  const editor = anEditor({ widgets: [image] }).run(resetImageTransform, image.id);
  expect(editor.widget(image.id).properties).toEqual({ src: 'a.png', angle: 0, zoom: 256 });
  expect(editor.state).toMatchObject({ past: [], isProjectDirty: true });
});
