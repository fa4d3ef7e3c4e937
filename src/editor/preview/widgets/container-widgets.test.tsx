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

test('a menu has scrollbars as long as a widget of its shown page reaches beyond that', () => {
  const hasScrollbar = (child: Partial<WidgetNode>) => {
    const children = [aWidget('lv_btn', { w: 50, h: 50, ...child })];
    const html = drawWidget(aWidget('lv_menu', { w: 200, h: 200, children }));
    return html.includes('background-color:rgba(158, 158, 158, 0.4)');
  };
  expect(hasScrollbar({ y: 140 })).toBe(false);
  expect(hasScrollbar({ y: 180 })).toBe(true);
  expect(hasScrollbar({ y: 180, parentSlot: 1 })).toBe(false);
  expect(hasScrollbar({ y: 180, flags: ['hidden'] })).toBe(false);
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
