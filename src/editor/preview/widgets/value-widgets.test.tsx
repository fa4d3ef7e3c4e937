import { expect, test } from 'vitest';
import { drawWidget } from '../../../testing/draw-widget.tsx';
import { aWidget } from '../../../testing/records.ts';

test('an upright slider has its knob over the end of the indicator', () => {
  const styleChanges = ['left', 'right', 'top', 'bottom'].map((side) => ({
    property: `pad_${side}`,
    part: 'knob',
    state: 'default',
    value: 3,
  }));
  const slider = aWidget('lv_slider', { w: 20, h: 100, properties: { value: 30 }, styleChanges });
  expect(drawWidget(slider)).toContain('left:-3px;top:57px;width:26px;height:26px');
});

test('only LVGL 8 draws ticks around a chart', () => {
  const chart = aWidget('lv_chart', {
    chartAxes: [{ axis: 'left', enableTick: true, enableLabel: true, rangeMax: 77 }],
  });
  expect(drawWidget(chart)).toContain('>77</text>');
  expect(drawWidget(chart, { versionId: 'v9.6.0' })).not.toContain('<text');
});

test('the needle image of a meter turns about its pivot', () => {
  const needle = { kind: 'needle_img', scaleIndex: 0, imageSrc: 'a.png', value: 100 } as const;
  const meter = aWidget('lv_meter', {
    w: 100,
    h: 100,
    meterIndicators: [{ ...needle, posX: 5, posY: 8 }],
  });
  const image = { url: 'data:,', fileUrl: 'data:,', w: 40, h: 16 };
  expect(drawWidget(meter, { images: new Map([['a.png', image]]) })).toContain(
    'x="45" y="42" width="40" height="16" preserveAspectRatio="none" transform="rotate(405 50.5 50.5)"',
  );
});

test('the bars of a barcode keep their size in a widget of any width', () => {
  const properties = { data: 'ABC', scale: 2 };
  const html = drawWidget(aWidget('lv_barcode', { w: 30, properties }));
  expect(html).toContain('<svg width="176" height="40"');
  expect(html).toContain('<rect x="20" width="4" height="40" fill="#000000"');
});
