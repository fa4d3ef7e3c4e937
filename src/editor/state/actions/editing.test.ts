import { expect, test } from 'vitest';
import { anEditor } from '../../../testing/an-editor.ts';
import { aWidget } from '../../../testing/records.ts';
import type { Outgoing } from '../outbox.ts';
import {
  clearWidgetEvents,
  toggleWidgetHidden,
  updateWidget,
  type WidgetPatch,
} from './editing.ts';

test('an edit that changes nothing leaves everything as it is', () => {
  const editor = anEditor({
    widgets: [aWidget('lv_label', { id: 'title', properties: { text: 'A' } })],
  });
  const { state } = editor;
  editor
    .run(updateWidget, 'title', { x: 0, hidden: undefined, properties: { text: 'A' } })
    .run(updateWidget, 'gone', { x: 5 })
    .run(clearWidgetEvents, 'title');
  expect(editor.state).toBe(state);
});

test.each<[string, WidgetPatch, WidgetPatch]>([
  ['lv_meter', { w: 120 }, { w: 120, h: 120 }],
  ['lv_meter', { w: 120, h: 90 }, { w: 120, h: 120 }],
  ['lv_barcode', { properties: { data: 'A', scale: 1 } }, { w: 66, h: 100 }],
  ['lv_btn', { w: 120, h: 90 }, { w: 120, h: 90 }],
])('a %s changed by %j gets the size %j', (type, patch, size) => {
  const editor = anEditor({ widgets: [aWidget(type, { id: 'it', w: 100, h: 100 })] });
  expect(editor.run(updateWidget, 'it', patch).widget('it')).toMatchObject(size);
});

test('the canvas gets the whole place or size, and every property that is set', () => {
  const slider = aWidget('lv_slider', { id: 'volume', x: 1, y: 2, w: 3, h: 4 });
  const sentFor = (patch: WidgetPatch) =>
    anEditor({ widgets: [slider] }).run(updateWidget, 'volume', patch).sent;
  const widgetId = 'volume';
  expect(sentFor({ x: 40 })).toEqual([
    { to: 'canvas', command: { type: 'SET_POSITION', widgetId, x: 40, y: 2 } },
  ]);
  expect(sentFor({ h: 80 })).toEqual([
    { to: 'canvas', command: { type: 'SET_SIZE', widgetId, width: 3, height: 80 } },
  ]);
  const properties = {
    max: '50',
    min: 0,
    value: 7,
    bg_color: '#4A90D9FF',
    shadow_width: 2,
    text_align: 'center',
  };
  expect(sentFor({ properties })).toEqual<Outgoing[]>(
    [
      { type: 'SET_BG_COLOR', widgetId, colorArgb: 0x4a90d9 } as const,
      { type: 'SET_VALUE', widgetId, value: 7 } as const,
      { type: 'SET_RANGE', widgetId, min: 0, max: 50 } as const,
      { type: 'SET_SHADOW', widgetId, width: 2, spread: 0, colorArgb: 0 } as const,
      { type: 'SET_TEXT_ALIGN', widgetId, align: 1 } as const,
    ].map((command) => ({ to: 'canvas-properties', command })),
  );
});

test('the resource panels look again when an edit may use other images or fonts', () => {
  const widgets = [aWidget('lv_img', { id: 'logo' }), aWidget('lv_btn', { id: 'ok' })];
  const raisedBy = (id: string, patch: WidgetPatch) =>
    anEditor({ widgets }).run(updateWidget, id, patch).state.resourceUsageVersion === 1;
  expect(raisedBy('logo', { w: 50 })).toBe(true);
  expect(raisedBy('ok', { w: 50 })).toBe(false);
  expect(raisedBy('ok', { styleChanges: [] })).toBe(true);
  expect(raisedBy('logo', { x: 50 })).toBe(false);
});

test('a widget can be hidden and its events deleted, each in one undo step', () => {
  const event = { id: 'e', code: 'LV_EVENT_CLICKED', actions: [] };
  const editor = anEditor({ widgets: [aWidget('lv_btn', { id: 'ok', events: [event] })] });
  editor.run(toggleWidgetHidden, 'ok').run(clearWidgetEvents, 'ok');
  expect(editor.widget('ok')).toMatchObject({ hidden: true, events: [] });
  expect(editor.undo().widget('ok')).toMatchObject({ hidden: true, events: [event] });
  expect(editor.undo().widget('ok').hidden).toBeFalsy();
});
