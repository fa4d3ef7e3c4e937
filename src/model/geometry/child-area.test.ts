import { expect, test } from 'vitest';
import { aWidget } from '../../testing/records.ts';
import { defaultPresetFont } from '../typographies/preset-fonts.ts';
import type { WidgetProperties } from '../widgets/widget-node.ts';
import { childArea } from './child-area.ts';

const untitled = { title: '', close_btn: false };
const titled = { title: 'Title', close_btn: false };

// Left, top, width and height as LVGL itself measures them on displays of 320, 480 and 800 px.
test.each<[type: string, properties: WidgetProperties, versionId: string, areas: string[]]>([
  ['lv_obj', {}, 'v8.3.11', ['15 15 270 170', '18 18 264 164', '22 22 256 156']],
  ['lv_list', {}, 'v9.6.0', ['15 15 270 170', '18 18 264 164', '22 22 256 156']],
  ['lv_tileview', {}, 'v8.3.11', ['0 0 300 200', '0 0 300 200', '0 0 300 200']],
  ['lv_tabview', {}, 'v8.3.11', ['13 63 274 124', '16 66 268 118', '20 70 260 110']],
  ['lv_tabview', { dir: 'RIGHT' }, 'v8.3.11', ['13 13 224 174', '16 16 218 168', '20 20 210 160']],
  ['lv_win', {}, 'v9.6.0', ['13 53 274 134', '16 56 268 128', '20 60 260 120']],
  ['lv_msgbox', untitled, 'v8.3.11', ['15 15 270 133', '18 18 264 125', '22 22 256 116']],
  ['lv_msgbox', titled, 'v8.3.11', ['15 39 270 109', '18 44 264 99', '22 49 256 89']],
  ['lv_msgbox', {}, 'v8.3.11', ['15 47 270 101', '18 52 264 91', '22 57 256 81']],
  ['lv_msgbox', untitled, 'v9.6.0', ['10 10 280 137', '12 12 276 133', '13 13 274 131']],
  ['lv_msgbox', {}, 'v9.6.0', ['10 53 280 94', '12 55 276 90', '13 56 274 88']],
])('children of an %s with %o lie where %s puts them', (type, properties, versionId, areas) => {
  const widget = aWidget(type, { w: 300, h: 200, properties });
  const measured = [320, 480, 800].map((width) => {
    const { x, y, w, h } = childArea(widget, width, versionId).content;
    return `${x} ${y} ${w} ${h}`;
  });
  expect(measured).toEqual(areas);
});

test('a large default font moves the children of an LVGL 8 message box below its close button', () => {
  const typographies = [
    { id: 'Default', variants: [{ language: '', fontFile: defaultPresetFont, size: 20 }] },
  ];
  const widget = aWidget('lv_msgbox', { w: 300, h: 200 });
  const { content } = childArea(widget, 800, 'v8.3.11', { typographies });
  expect(content).toEqual({ x: 22, y: 65, w: 256, h: 65 });
});
