/*
 * Follows transforms from a widget's properties and styles to the CSS of its overlay. The helpers
 * that shift an origin or zoom pixels are fed with the results of widgetTransform, and
 * contentTransforms gets a render list built from nested widgets.
 */
import { expect, test } from 'vitest';
import { buildRenderList } from '../../model/geometry/render-list.ts';
import { defaultImageSettings } from '../../model/resources/image-settings.ts';
import type { WidgetTree } from '../../model/widgets/widget-node.ts';
import { aWidget } from '../../testing/records.ts';
import { widgetTransform } from '../preview/widget-transform.ts';
import { contentTransforms, shiftTransformOrigin, zoomTransform } from './overlay-transform.ts';

/**
 * The previewed state counts only for the selected widget, here "ok"; others are shown in their
 * default state.
 */
const context = {
  stylePreview: null,
  previewStyleState: 'pressed',
  selectedId: 'ok',
  imageSettingsMap: {},
};

test('an overlay is turned with its image, unless LVGL cannot turn it', () => {
  const image = aWidget('lv_img', { w: 60, h: 40, properties: { src: 'a.png', angle: 90 } });
  const turned = {
    transform: 'translate(1px, 0px) scale(1) rotate(90deg)',
    transformOrigin: '30px 20px',
  };
  expect(widgetTransform(image, context)).toEqual(turned);
  // The origin is the middle of the 60 by 40 image. A box that is 4 larger on every side has its
  // corner 4 further out, so the same point lies at 34 and 24.
  expect(shiftTransformOrigin(turned, 4).transformOrigin).toBe('34px 24px');

  const colorFormat = 'INDEXED_8BIT';
  const imageSettingsMap = { 'a.png': { ...defaultImageSettings, colorFormat } as const };
  expect(widgetTransform(image, { ...context, imageSettingsMap })).toEqual({});
});

test('an overlay follows the style in the state that its widget is shown in', () => {
  const change = (state: string, value: number) =>
    ({ property: 'translate_x', part: 'main', state, value }) as const;
  const styleChanges = [change('default', 5), change('pressed', 10)];
  const transformOf = (id: string) =>
    zoomTransform(widgetTransform(aWidget('lv_btn', { id, styleChanges }), context), 2).transform;
  // The pressed value 10 at scale 2 gives 20px, while the other widget keeps its default 5 and
  // gets 10px.
  expect(transformOf('ok')).toBe('translate(20px, 0px)');
  expect(transformOf('other')).toBe('translate(10px, 0px)');
});

test('what lies in a turned widget turns with it, about its top left corner', () => {
  const turned = (id: string, children: WidgetTree) =>
    aWidget('lv_obj', {
      id,
      x: 100,
      y: 50,
      styleChanges: [{ property: 'transform_angle', part: 'main', state: 'default', value: 300 }],
      children,
    });
  const tree = [turned('outer', [turned('inner', [aWidget('lv_btn')])])];
  const entries = buildRenderList(tree, {}, 480, 'v8.3.11');
  // The style value 300 is in tenths of a degree, hence 30deg. Moving to the corner and back makes
  // the turn happen about that corner, although the CSS origin is the stage's.
  const outer = ' translate(100px, 50px) rotate(30deg) translate(-100px, -50px)';
  // The inner corner is 100 + 18 + 100 across and 50 + 18 + 50 down, where 18 is the inset that
  // the render list adds for the outer widget's contents.
  const inner = ' translate(218px, 118px) rotate(30deg) translate(-218px, -118px)';
  // The button has no children and so no entry. The inherited transform must come first, as CSS
  // applies the inner one within it.
  expect([...contentTransforms(entries, context)]).toEqual([
    ['outer', outer],
    ['inner', outer + inner],
  ]);
});
