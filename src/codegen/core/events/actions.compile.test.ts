import { expect } from 'vitest';
import { componentActionOperations } from '../../../model/components/component-operations.ts';
import {
  type AnimationTrack,
  type EventAction,
  screenAnimTypes,
} from '../../../model/events/event-action.ts';
import type { EventBinding } from '../../../model/events/event-binding.ts';
import { buildKeyboardBindingEvents } from '../../../model/events/keyboard-binding.ts';
import { eventTypeCatalog } from '../../../model/lvgl/event-types.ts';
import type { TimerDef } from '../../../model/timers/timer-def.ts';
import { compilerMessages, testWithGcc } from '../../../testing/compile-c.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';

const track: AnimationTrack = {
  enabled: true,
  to: 100,
  easing: 'overshoot',
  repeatCount: 0,
  readyCbName: 'moved',
};
const animation = { move: track, zoom: track };

/** All that can be done to a widget, with contents that only some types take. */
function actionsOn(targetWidgetId: string): EventAction[] {
  const target = { id: targetWidgetId, targetWidgetId };
  return [
    ...componentActionOperations.map((widgetOperation) => ({
      ...target,
      type: 'widget-action' as const,
      widgetOperation,
    })),
    {
      ...target,
      type: 'set-style',
      valueChanges: [
        { property: 'text', value: 'Say "hi" */' },
        { property: 'value', value: 3 },
        { property: 'selected', value: 1 },
        { property: 'image', value: 'gone */.png' },
      ],
      generalChanges: [
        { property: 'visible', value: 'hide' },
        { property: 'clear_flag', value: 'clickable,scrollable' },
        { property: 'add_state', value: 'checked,disabled' },
        { property: 'position', value: '1,2' },
      ],
      styleChanges: [{ property: 'transform_angle', part: 'main', state: 'default', value: 450 }],
      animation,
    },
    { ...target, type: 'play-animation', animation },
  ];
}

const types = [
  'lv_arc',
  'lv_bar',
  'lv_btn',
  'lv_btnmatrix',
  'lv_checkbox',
  'lv_dropdown',
  'lv_label',
  'lv_list',
  'lv_msgbox',
  'lv_roller',
  'lv_slider',
  'lv_spinbox',
  'lv_switch',
  'lv_textarea',
];

const otherActions: EventAction[] = [
  { id: 'code', type: 'custom-code', customCode: 'int x = 1;\n(void)x;' },
  { id: 'fixed', type: 'switch-language', languageMode: 'fixed', languageCode: 'en' },
  { id: 'list', type: 'switch-language' },
  ...['own', 'shown', 'global'].flatMap((targetTimerId) =>
    (['start', 'stop'] as const).map((timerOperation) => ({
      id: timerOperation,
      type: 'timer-control' as const,
      targetTimerId,
      timerOperation,
    })),
  ),
  ...screenAnimTypes.map((screenAnimType) => ({
    id: screenAnimType,
    type: 'screen-jump' as const,
    targetScreenId: 'other',
    screenAnimType,
  })),
];

const call = (functionName: string): EventAction => ({
  id: 'c',
  type: 'call-function',
  functionName,
});

const timer = (id: string, fields: Partial<TimerDef> = {}): TimerDef => ({
  id,
  varName: id,
  periodMs: 100,
  autoStart: false,
  actions: [call('tick'), ...otherActions, ...actionsOn('lv_label')],
  ...fields,
});

testWithGcc('every action, event and timer compiles without a warning', () => {
  const actions = [call('answer'), ...otherActions, ...types.flatMap(actionsOn)];
  const codes = eventTypeCatalog.v8.map(({ code }) => code);
  const everyEvent: EventBinding[] = codes.map((code) => ({
    id: code,
    code,
    actions: code === 'LV_EVENT_CLICKED' ? actions : [{ id: 'a', type: 'switch-language' }],
  }));
  const item = {
    id: 'i',
    code: 'LV_EVENT_VALUE_CHANGED',
    buttonIndex: 1,
    actions: [call('chosen')],
  };
  const keyboard = aWidget('lv_keyboard');
  const input = aWidget('lv_textarea', { id: 'input' });
  const project = aProject({
    screens: [
      aScreen({
        name: 'Main',
        events: everyEvent,
        timers: [timer('own', { repeatCount: 1 }), timer('shown', { activeOnly: true })],
        widgets: [
          ...types.map((type) => aWidget(type, { events: [item] })),
          { ...input, events: buildKeyboardBindingEvents([], keyboard, input, true) },
          keyboard,
        ],
      }),
      aScreen({
        id: 'other',
        name: 'Other',
        widgets: [aWidget('lv_dropdown', { id: 'language', events: everyEvent })],
      }),
    ],
    timers: [timer('global'), timer('once', { repeatCount: 1, autoStart: true })],
  });
  expect(compilerMessages(project)).toBe('');
});

testWithGcc('a preview compiles although the event hook could not tell its objects apart', () => {
  const events = [{ id: 'e', code: 'LV_EVENT_CLICKED', actions: [] }];
  const widgets = ['ok', 'ui_ok'].map((id) => aWidget('lv_btn', { id, events }));
  const project = aProject({ screens: [aScreen({ widgets })] });
  expect(compilerMessages(project, { isPreview: true })).toBe('');
});
