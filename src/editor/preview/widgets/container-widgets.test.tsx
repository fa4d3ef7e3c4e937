import { expect, test } from 'vitest';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { drawWidget } from '../../../testing/draw-widget.tsx';
import { aWidget } from '../../../testing/records.ts';

const textsIn = (html: string) => html.split(/<[^>]*>/).filter((text) => text);

test.each(['v8.3.11', 'v9.6.0'])('a message box has the buttons it was given (%s)', (versionId) => {
  const box = (fields: Partial<WidgetNode>) =>
    textsIn(
      drawWidget(
        aWidget('lv_msgbox', { properties: { title: 'T', close_btn: false }, ...fields }),
        {
          versionId,
        },
      ),
    );
  expect(box({})).toEqual(['T', 'OK']);
  expect(box({ msgboxButtons: [] })).toEqual(['T']);
  expect(box({ msgboxButtons: ['Yes', ' ', 'No'] })).toEqual(['T', 'Yes', 'No']);
});

test('the texts of a message box have its colour', () => {
  const styleChanges = [
    { property: 'text_color', part: 'main', state: 'default', value: '#FF0000' },
  ];
  const colorsIn = (versionId: string) =>
    drawWidget(aWidget('lv_msgbox', { properties: { title: 'T', text: 'Text' }, styleChanges }), {
      versionId,
    }).match(/color:rgba\(255, 0, 0, 1\)/g)?.length;
  expect(colorsIn('v8.3.11')).toBe(2);
  // In LVGL 9 the title stands in a header with a text colour of its own.
  expect(colorsIn('v9.6.0')).toBe(1);
});

test('a tab view shows the content of its page, and no tab without a name', () => {
  const tabPages = [
    { id: '1', name: 'One', content: 'first' },
    { id: '2', name: ' ', content: 'nothing' },
    { id: '3', name: 'Two', content: 'second' },
  ];
  const tabview = aWidget('lv_tabview', { tabPages });
  expect(textsIn(drawWidget(tabview, { page: 1 }))).toEqual(['One', 'Two', 'second']);
  expect(textsIn(drawWidget(tabview, { page: 7 }))).toEqual(['One', 'Two', 'first']);
});

test('windows and canvases show images, as long as the project has them', () => {
  const image = { url: 'data:,', fileUrl: 'data:,', w: 20, h: 10 };
  const images = new Map([['a.png', image]]);
  const shape = { id: '1', type: 'IMAGE', x: 0, y: 0, imageSrc: 'a.png' } as const;
  const button = { id: '1', type: 'IMAGE', imageSrc: 'a.png', width: 30, height: 30 } as const;
  for (const widget of [
    aWidget('lv_canvas', { canvasShapes: [shape] }),
    aWidget('lv_win', { winButtons: [button] }),
  ]) {
    expect(drawWidget(widget, { images })).toContain('data:,');
    expect(drawWidget(widget)).not.toContain('data:,');
  }
});

test('an arc on a canvas turns clockwise from its start to its end', () => {
  const pathOf = (startAngle: number, endAngle: number) => {
    const arc = { id: 'a', type: 'ARC', x: 50, y: 50, arcRadius: 12, arcWidth: 4 } as const;
    const canvas = aWidget('lv_canvas', { canvasShapes: [{ ...arc, startAngle, endAngle }] });
    return / d="([^"]*)"/.exec(drawWidget(canvas))?.[1];
  };
  expect(pathOf(0, 270)).toBe('M 60 50 A 10 10 0 1 1 50 40');
  expect(pathOf(270, 0)).toBe('M 50 40 A 10 10 0 0 1 60 50');
  expect(pathOf(90, 90)).toBeUndefined();
});
