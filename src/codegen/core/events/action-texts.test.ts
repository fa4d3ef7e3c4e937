import { expect, test } from 'vitest';
import type { EventAction } from '../../../model/events/event-action.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';
import { collectActionTexts } from './action-texts.ts';

test('a widget needs the characters that events and timers write into it', () => {
  const write = (value: string, targetWidgetId?: string): EventAction => ({
    id: value,
    type: 'set-style',
    targetWidgetId,
    valueChanges: [{ property: 'text', value }],
  });
  const actions = [write('ä'), write('ö', 'title'), write('', 'title')];
  const events = [{ id: 'e', code: 'LV_EVENT_CLICKED', actions }];
  const timer = { id: 't', varName: 't', periodMs: 1, autoStart: true };
  const screen = aScreen({
    widgets: [aWidget('lv_btn', { id: 'ok', events }), aWidget('lv_label', { id: 'title' })],
    timers: [{ ...timer, actions: [write('ü', 'title')] }],
  });
  const texts = collectActionTexts(aProject({ screens: [screen] }));
  expect(Object.fromEntries(texts)).toEqual({ title: ['ö', 'ü'], ok: ['ä'] });
});
