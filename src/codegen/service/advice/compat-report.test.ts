/*
 * Checks the compatibility report against one large design that holds both gaps and near misses,
 * and against small ones for unknown styles and for custom code. The large design is reported once
 * as LVGL 9 and once as it stands, so the same widgets show what either version lacks. The
 * expected arrays also fix the order of issues and locations, which follows the order in which the
 * design is searched.
 */
import { expect, test } from 'vitest';
import type { TimerDef } from '../../../model/timers/timer-def.ts';
import { defaultChartAxes, newChartAxes } from '../../../model/widgets/chart-axes.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';
import { buildCompatReport } from './compat-report.ts';

/**
 * The events have no actions, so they can add nothing but gaps of their own code.
 */
const eventsOf = (...codes: string[]) => codes.map((code) => ({ id: code, code, actions: [] }));
/**
 * LVGL 9 lacks this property; the variants below replace its name to get styles that are kept or
 * unknown.
 */
const styleChange = { property: 'anim_speed', part: 'main', state: 'default', value: 1 };

/**
 * It passes an object first, which is the form that the report looks for.
 */
const customCode = 'lv_event_send(scr->dial, LV_EVENT_VALUE_CHANGED, NULL);';

/**
 * The charts plain and bare must stay out of the report: one has the axes of a new chart and a
 * zoom of 256, the other has its ticks turned off. The empty event code and LV_EVENT_GESTURE_TOP
 * must stay out, too.
 */
const design = aProject({
  components: [{ id: 'card', name: 'card', w: 9, h: 9, widgets: [aWidget('lv_meter')] }],
  screens: [
    aScreen({
      name: 'home',
      backgroundGradDither: 'ORDERED',
      events: eventsOf(
        '',
        'LV_EVENT_GESTURE',
        'LV_EVENT_GESTURE_TOP',
        'LV_EVENT_CLICKED',
        'LV_EVENT_DRAW_PART_BEGIN',
      ),
      widgets: [
        aWidget('lv_obj', {
          id: 'box',
          styleChanges: [styleChange, { ...styleChange, property: 'bg_img_src' }],
          children: ['m1', 'm2', 'm3', 'm4', 'm5', 'm6'].map((id) => aWidget('lv_meter', { id })),
        }),
        aWidget('lv_chart', {
          id: 'plain',
          properties: { zoom_x: 256 },
          chartAxes: newChartAxes,
        }),
        aWidget('lv_chart', {
          id: 'bare',
          chartAxes: defaultChartAxes.map((axis) => ({ ...axis, enableTick: false })),
        }),
        aWidget('lv_chart', { id: 'zoomed', properties: { zoom_x: 512 } }),
        aWidget('lv_chart', { id: 'ticks', chartAxes: [{ axis: 'left', majorLen: 8 }] }),
        aWidget('lv_keyboard', {
          id: 'pinyin',
          properties: { ime_pinyin: true, ime_pinyin_mode: 'K9' },
        }),
        aWidget('lv_canvas', {
          id: 'canvas',
          canvasShapes: [{ id: 's', type: 'POLYGON', x: 0, y: 0, points: [] }],
        }),
      ],
    }),
    aScreen({
      name: 'other',
      events: [
        {
          id: 'e',
          code: 'LV_EVENT_CLICKED',
          actions: [
            { id: 'a', type: 'set-style', styleChanges: [styleChange] },
            { id: 'b', type: 'custom-code', customCode },
          ],
        },
      ],
    }),
  ],
});

test('the report names what LVGL 9 lacks, and where the design has it', () => {
  // Six meters on the screen and one in the component make 7, but five locations are shown. The
  // dither of home, the style of box and the action in other make the 3 dropped styles. The K9
  // keyboard is no gap here.
  expect(buildCompatReport({ ...design, lvglVersion: 'v9.6.0' })).toEqual([
    {
      type: 'droppedStyle',
      items: 'bg_dither_mode, anim_speed',
      locations: 'home, home/box, other',
      count: 3,
    },
    {
      type: 'unsupportedEvent',
      items: 'LV_EVENT_DRAW_PART_BEGIN',
      locations: 'home',
      count: 1,
    },
    {
      type: 'unsupportedWidget',
      items: 'lv_meter',
      locations: 'home/m1, home/m2, home/m3, home/m4, home/m5',
      count: 7,
    },
    { type: 'chartTickZoom', items: '', locations: 'home/zoomed, home/ticks', count: 2 },
    { type: 'canvasPolygon', items: '', locations: 'home/canvas', count: 1 },
    { type: 'eventSend', items: '', locations: 'other', count: 1 },
  ]);
});

test('LVGL 8 has all of it, but types Pinyin with 26 keys only', () => {
  expect(buildCompatReport(design)).toEqual([
    { type: 'pinyinNineKeys', items: '', locations: 'home/pinyin', count: 1 },
  ]);
});

test('styles that no LVGL has are named, too', () => {
  // A property can exist and still lack a value: MIDDLE is reported together with its property,
  // while AUTO passes.
  const styleChanges = [
    { ...styleChange, property: 'glow' },
    { ...styleChange, property: 'text_align', value: 'MIDDLE' },
    { ...styleChange, property: 'text_align', value: 'AUTO' },
  ];
  const widgets = [aWidget('lv_label', { id: 'label', styleChanges })];
  expect(buildCompatReport(aProject({ screens: [aScreen({ name: 'home', widgets })] }))).toEqual([
    { type: 'droppedStyle', items: 'glow, text_align MIDDLE', locations: 'home/label', count: 1 },
  ]);
});

test('code in timers and in the files of the user can call what LVGL 9 has changed, too', () => {
  // The call stands on the second line, so the search has to reach past the first line of the
  // code.
  const content = 'void f(void) {\n  lv_event_send(ui->ok, LV_EVENT_CLICKED, NULL);\n}\n';
  const timer = (varName: string): TimerDef => ({
    id: varName,
    varName,
    periodMs: 1000,
    autoStart: true,
    actions: [{ id: 'a', type: 'custom-code', customCode: content }],
  });
  // The timer of the screen is expected before that of the project, although both hold the same
  // code.
  const project = aProject({
    screens: [aScreen({ timers: [timer('blink')] })],
    timers: [timer('poll')],
  });
  const files = [{ relativePath: 'custom/model.c', content }];
  expect(buildCompatReport({ ...project, lvglVersion: 'v9.6.0' }, files)).toEqual([
    { type: 'eventSend', items: '', locations: 'blink, poll, custom/model.c', count: 3 },
  ]);
  // The same code is right for LVGL 8, where lv_event_send takes the object.
  expect(buildCompatReport({ ...project, lvglVersion: 'v8.3.11' }, files)).toEqual([]);
});
