/*
 * Checks that collecting and rewriting reach the same kinds of fields: properties, styles, events,
 * overrides and the item lists of single widget types. The first test gathers names from a whole
 * tree, the second rewrites one widget.
 */
import { expect, test } from 'vitest';
import { aWidget } from '../../testing/records.ts';
import { collectImageRefs, rewriteImageRefs } from './image-refs.ts';

test('images are found wherever widgets name them, once each and sorted', () => {
  const background = (value: string) => [
    { property: 'bg_img_src', part: 'main', state: 'default', value },
  ];
  // In an action both the style and the value of the "image" property count; the "text" value does
  // not.
  const action = {
    id: 'a',
    type: 'set-style' as const,
    styleChanges: background('by-event.png'),
    valueChanges: [
      { property: 'image' as const, value: 'new-source.png' },
      { property: 'text' as const, value: 'no image' },
    ],
  };
  // Several names must not turn up: the src of a label, the imageSrc of a list item of type
  // "text", and the empty frame. " logo.png " is trimmed and so falls together with the frame of
  // that name.
  const widgets = [
    aWidget('lv_img', { properties: { src: ' logo.png ' } }),
    aWidget('lv_label', { properties: { src: 'unused.png' }, styleChanges: background('bg.png') }),
    aWidget('lv_btn', { events: [{ id: 'e', code: 'LV_EVENT_CLICKED', actions: [action] }] }),
    aWidget('lv_obj', {
      children: [
        aWidget('lv_animimg', { animImgSrc: ['frame.png', 'logo.png', ''] }),
        aWidget('lv_list', {
          listItems: [
            { type: 'image', text: '', imageSrc: 'item.png' },
            { type: 'text', text: '', imageSrc: 'hidden.png' },
          ],
        }),
        aWidget('lv_meter', {
          meterIndicators: [{ kind: 'needle_img', scaleIndex: 0, imageSrc: 'needle.png' }],
        }),
        aWidget('lv_canvas', {
          canvasShapes: [{ id: 's', type: 'IMAGE', x: 0, y: 0, imageSrc: 'shape.png' }],
        }),
        aWidget('lv_win', {
          winButtons: [{ id: 'b', type: 'IMAGE', width: 9, height: 9, imageSrc: 'button.png' }],
        }),
      ],
    }),
  ];
  expect(collectImageRefs(widgets)).toEqual([
    'bg.png',
    'button.png',
    'by-event.png',
    'frame.png',
    'item.png',
    'logo.png',
    'needle.png',
    'new-source.png',
    'shape.png',
  ]);
});

test('an image that is dropped leaves no trace of itself, and one that is renamed goes everywhere', () => {
  const style = (value: string) => ({
    property: 'bg_img_src',
    part: 'main',
    state: 'default',
    value,
  });
  const widget = aWidget('lv_img', {
    properties: { src: ' gone.png ' },
    styleChanges: [style('gone.png'), style('old.png')],
    animImgSrc: ['gone.png', 'old.png', 'kept.png'],
    componentOverrides: { inner: { properties: { src: 'old.png', text: 'old.png' } } },
  });
  // Null drops an image and a string renames it. kept.png is not in the table, so the mapper gives
  // undefined and the name stays.
  const names: Readonly<Record<string, string | null>> = { 'gone.png': null, 'old.png': 'new.png' };
  // What a drop leaves depends on the field: the property becomes empty, while the style change
  // and the frame disappear. The text "old.png" stays, since text is not an image property.
  expect(rewriteImageRefs(widget, (ref) => names[ref])).toEqual({
    ...widget,
    properties: { src: '' },
    styleChanges: [style('new.png')],
    animImgSrc: ['new.png', 'kept.png'],
    componentOverrides: { inner: { properties: { src: 'new.png', text: 'old.png' } } },
  });
  // toBe asks for the same object, not an equal one: a widget in which nothing changes must not be
  // copied.
  expect(rewriteImageRefs(widget, () => undefined)).toBe(widget);
});
