import { expect, test } from 'vitest';
import type { StyleChange, StyleValue } from '../../model/styles/style-change.ts';
import { aWidget } from '../../testing/records.ts';
import { stretchFillPatch, widgetImageSource } from './widget-image.ts';

const change = (property: string, value: StyleValue, state = 'default'): StyleChange => ({
  property,
  part: 'main',
  state,
  value,
});
const pressedImage = change('bg_img_src', 'hot.png', 'pressed');
const centred = change('bg_img_fill_mode', 'CENTER', 'pressed');
const stretched = change('bg_img_fill_mode', 'STRETCH', 'pressed');

test('an image widget fills its new size with its own image', () => {
  const image = aWidget('lv_img', { properties: { src: 'a.png', fill_mode: 'CENTER' } });
  const filled = { src: 'a.png', fill_mode: 'STRETCH' };
  expect(widgetImageSource(image)).toBe('a.png');
  expect(stretchFillPatch(image)).toEqual({ properties: filled });
  expect(stretchFillPatch({ ...image, properties: filled })).toBeUndefined();
  expect(widgetImageSource(aWidget('lv_img', { properties: { src: ' ' } }))).toBeUndefined();
});

test('any other widget has the image behind it, in the state that shows one', () => {
  const button = aWidget('lv_btn', { styleChanges: [pressedImage] });
  expect(widgetImageSource(button)).toBe('hot.png');
  expect(stretchFillPatch(button)).toEqual({ styleChanges: [pressedImage, stretched] });
  expect(stretchFillPatch({ ...button, styleChanges: [centred, pressedImage] })).toEqual({
    styleChanges: [stretched, pressedImage],
  });

  const own = change('bg_img_src', 'own.png');
  expect(widgetImageSource({ ...button, styleChanges: [pressedImage, own] })).toBe('own.png');
  expect(stretchFillPatch(aWidget('lv_btn'))).toBeUndefined();
});
