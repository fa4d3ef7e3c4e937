/*
 * Checks which image sizes a design asks for and who asks for them. Widgets, screens and
 * components are built with the record helpers, put into a project and passed to the collector.
 * Most tests flatten the resulting map into short text lines through a shared helper; the last one
 * compares the whole structure, including the ids of the users.
 */
import { expect, test } from 'vitest';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import type { Screen } from '../project/screen.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';
import { collectImageVariantUsage } from './image-variant-usage.ts';

const size = { w: 100, h: 50 };
const style = (property: string, value: string, part = 'main') => ({
  property,
  part,
  state: 'default',
  value,
});

/** "path KEY: users" for each variant. */
function usageOf(widgets: readonly WidgetNode[], screen: Partial<Screen> = {}) {
  // The widgets are spread last, so they replace a list that the screen fields might bring along.
  const project = aProject({ screens: [aScreen({ ...screen, widgets })] });
  return [...collectImageVariantUsage(project)].flatMap(([path, variants]) =>
    variants.map(({ variant, users }) => {
      return `${path} ${variant}: ${users.map((user) => user.varName).join(', ')}`;
    }),
  );
}

// Rows with a smaller result than input show what is left out: a width of 0, a list image without
// a size, the src of an animation beside its frames, and menu backgrounds that are tiled or belong
// to the title. The animation names b.png twice but is listed as a user once, because repeated
// uses by one widget at one size are merged.
test.each<[string, WidgetNode, string[]]>([
  [
    'a stretched image',
    aWidget('lv_img', { ...size, properties: { src: ' a.png ' } }),
    ['a.png FIT_100X50: lv_img'],
  ],
  [
    'a tiled image',
    aWidget('lv_img', { ...size, properties: { src: 'a.png', fill_mode: 'TILE' } }),
    ['a.png TILE_100X50: lv_img'],
  ],
  ['an image without width', aWidget('lv_img', { w: 0, properties: { src: 'a.png' } }), []],
  [
    'an image button',
    aWidget('lv_imgbtn', {
      ...size,
      properties: { src_released: 'a.png', src_pressed: 'b.png', fill_mode: 'CENTER' },
    }),
    ['a.png CENTER_100X50: lv_imgbtn', 'b.png CENTER_100X50: lv_imgbtn'],
  ],
  [
    'an animation',
    aWidget('lv_animimg', {
      ...size,
      properties: { src: 'a.png' },
      animImgSrc: ['b.png', 'b.png'],
    }),
    ['b.png FIT_100X50: lv_animimg'],
  ],
  [
    'an image in a list',
    aWidget('lv_list', {
      listItems: [
        { type: 'image', text: '', imageSrc: 'a.png', imageW: 16, imageH: 16 },
        { type: 'image', text: '', imageSrc: 'natural.png' },
      ],
    }),
    ['a.png FIT_16X16: lv_list'],
  ],
  [
    'the needle of a meter',
    aWidget('lv_meter', {
      meterIndicators: [
        {
          kind: 'needle_img',
          scaleIndex: 0,
          imageSrc: 'a.png',
          sizeEnabled: true,
          sizeW: 60,
          sizeH: 4,
        },
      ],
    }),
    ['a.png FIT_60X4: lv_meter'],
  ],
  [
    'a menu with backgrounds',
    aWidget('lv_menu', {
      ...size,
      styleChanges: [
        style('bg_img_src', 'title.png', 'title'),
        style('bg_img_src', 'a.png'),
        style('bg_img_src', 'tiled.png', 'sidebar'),
        style('bg_img_fill_mode', 'TILE', 'sidebar'),
      ],
    }),
    ['a.png FIT_100X50: lv_menu'],
  ],
])('%s needs these sizes', (_name, widget, usage) => {
  expect(usageOf([widget])).toEqual(usage);
});

test('an action that changes an image needs it at the size of its target', () => {
  const target = aWidget('lv_img', { id: 'photo', ...size, properties: { src: 'a.png' } });
  const show = (property: 'image' | 'text', value: string) => ({
    id: value,
    type: 'set-style' as const,
    targetWidgetId: 'photo',
    valueChanges: [{ property, value }],
  });
  // Only the change of the image property counts; c.png is the value of a text and must not turn
  // up.
  const actions = [show('image', 'b.png'), show('text', 'c.png')];
  const button = aWidget('lv_btn', { events: [{ id: '1', code: 'LV_EVENT_CLICKED', actions }] });
  // The user is the target photo, not the button that runs the action. b.png comes first because
  // the button precedes its target in the widget list, and the actions of a widget are gathered
  // when its turn comes.
  expect(usageOf([button, target])).toEqual(['b.png FIT_100X50: photo', 'a.png FIT_100X50: photo']);
});

test('a stretched screen background has the size of the display', () => {
  const screen = { name: 'home', backgroundImage: 'a.png' };
  // No widget is involved: 480 by 320 is the display size of the helper's project, and the
  // screen's name stands in for the variable name.
  expect(usageOf([], screen)).toEqual(['a.png BG_480X320: home']);
  expect(usageOf([], { ...screen, backgroundImageFillMode: 'CENTER' })).toEqual([]);
});

test('images in components count like those on screens', () => {
  const icon = (id: string) => aWidget('lv_img', { id, ...size, properties: { src: 'a.png' } });
  // The icon sits one level down, so the component's widget tree has to be walked and not just its
  // top list.
  const box = aWidget('lv_obj', { children: [icon('new')] });
  const component = { id: 'c1', name: 'Card', w: 10, h: 10, widgets: [box] };
  const screens = [aScreen({ id: 's1', name: 'home', widgets: [icon('logo')] })];
  const project = aProject({ screens, components: [component] });
  // Both icons are 100 by 50 and share a path, which gives one variant with two users. The
  // component's own size of 10 by 10 plays no part.
  expect([...collectImageVariantUsage(project)]).toEqual([
    [
      'a.png',
      [
        {
          variant: 'FIT_100X50',
          width: 100,
          height: 50,
          users: [
            { screenId: 's1', screenName: 'home', widgetId: 'logo', varName: 'logo' },
            { screenId: 'component:c1', screenName: 'Card', widgetId: 'new', varName: 'new' },
          ],
        },
      ],
    ],
  ]);
});
