import { expect, test } from 'vitest';
import type { EventAction } from '../../../model/events/event-action.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { aButton, aLabel, lint, mainStyles } from '../../../testing/lint-widgets.ts';
import { aWidget } from '../../../testing/records.ts';
import type { LintRule } from './lint-finding.ts';

const aSmallLabel = (text: string, fields: Partial<WidgetNode> = {}) =>
  aLabel(text, { w: 60, h: 20, ...fields });

const aButtonThat = (...actions: readonly EventAction[]) =>
  aButton({
    id: 'ok',
    varName: 'ok',
    y: 60,
    events: [{ id: 'tap', code: 'LV_EVENT_CLICKED', actions }],
  });

function messages(rule: LintRule, widgets: readonly WidgetNode[], ofTimer?: EventAction) {
  const timer = { id: 't', varName: 'blink', periodMs: 500, autoStart: true };
  const timers = ofTimer && [{ ...timer, actions: [ofTimer] }];
  return lint(widgets, rule, { timers }).map(({ message }) => message);
}

const setText = (value: string): EventAction => ({
  id: value,
  type: 'set-style',
  targetWidgetId: 'lv_label',
  valueChanges: [{ property: 'text', value }],
});

test('texts that events and timers set are judged where they are shown', () => {
  const label = aSmallLabel('Idle');
  const widgets = [label, aButtonThat(setText('Heating up'), setText('Done'))];
  expect(messages('text-fit', widgets, setText('Please wait for it'))).toEqual([
    'lv_label (when timer blink sets "Please wait for it"): the text at 14px needs about 3 lines (51px high) but the widget is 60x20px. It is too long when ok LV_EVENT_CLICKED sets "Heating up" as well.',
  ]);
  expect(messages('glyph', [label, aButtonThat(setText('\u2604'))])).toEqual([
    expect.stringMatching(
      /^lv_label \(when ok LV_EVENT_CLICKED sets "\u2604"\): the font .*U\+2604/,
    ),
  ]);
  // Whoever chose the dots has seen the first text only.
  const dotted = aSmallLabel('', {
    properties: { text: 'Idle for a long time', long_mode: 'DOT' },
  });
  expect(messages('text-fit', [dotted, aButtonThat(setText('Done'))])).toEqual([]);
  expect(messages('text-fit', [dotted, aButtonThat(setText('Heating up'))])).toHaveLength(1);
});

test('what events show is judged as if it were shown', () => {
  const page = (id: string, fields: Partial<WidgetNode>) =>
    aWidget('lv_obj', { id, varName: id, x: 0, y: 0, w: 480, h: 272, ...fields });
  const white = mainStyles({ text_color: '#FFFFFF' });
  const text = aSmallLabel('Temperature', { id: 'text', varName: 'text', ...white });
  const dark = page('dark', mainStyles({ bg_color: '#101010' }));
  const hidden = page('later', { hidden: true, children: [text], ...mainStyles({ bg_opa: 0 }) });
  const show: EventAction = {
    id: 'show',
    type: 'set-style',
    targetWidgetId: 'later',
    generalChanges: [{ property: 'visible', value: 'show' }],
  };
  const hideDark: EventAction = { ...show, id: 'hide', targetWidgetId: 'dark' };
  expect(messages('text-fit', [hidden, aButtonThat()])).toEqual([]);
  expect(messages('text-fit', [hidden, aButtonThat(show)])).toEqual([
    expect.stringMatching(/^text: /),
  ]);

  expect(messages('contrast', [hidden, aButtonThat(show)])).toHaveLength(1);
  expect(messages('contrast', [dark, hidden, aButtonThat(show)])).toEqual([]);
  // Nobody knows which of the pages are hidden by then.
  expect(messages('contrast', [dark, hidden, aButtonThat(show, hideDark)])).toEqual([]);
});

test('all colours that an event changes are judged together', () => {
  const recolor = (targetWidgetId: string, styles: Parameters<typeof mainStyles>[0]) =>
    mainStyles(styles).styleChanges.map((change): EventAction => ({
      id: `${targetWidgetId} ${change.property}`,
      type: 'set-style',
      targetWidgetId,
      styleChanges: [change],
    }));
  const dark = mainStyles({ bg_color: '#101418' });
  const white = { text_color: '#FFFFFF' };
  const black = { text_color: '#000000' };
  const toWhite = recolor('card', { bg_color: '#FFFFFF' });
  const label = aSmallLabel('Hi', mainStyles(white));
  const card = (fields: Partial<WidgetNode>) =>
    aWidget('lv_obj', { id: 'card', x: 0, y: 0, w: 300, h: 50, ...fields });
  const message = 'lv_label after ok LV_EVENT_CLICKED: text #FFFFFF on #FFFFFF';
  const found = (widgets: readonly WidgetNode[]) =>
    messages('contrast', widgets).map((each) => each.replace(/ has contrast.*/, ''));

  const itself = aButtonThat(...recolor('ok', { bg_color: '#F0F0F0', ...black }));
  expect(found([{ ...itself, properties: { text: 'On' } }])).toEqual([]);

  // The card is the parent of the text, or only lies under it.
  for (const widgets of [[card({ ...dark, children: [label] })], [card(dark), label]]) {
    expect(found([...widgets, aButtonThat(...toWhite)])).toEqual([message]);
    const both = aButtonThat(...toWhite, ...recolor('lv_label', black));
    expect(found([...widgets, both])).toEqual([]);
  }

  // What else the event shows may lie under the text by then.
  const show: EventAction = { id: 'show', type: 'widget-action', targetWidgetId: 'card' };
  const onCard = [card({ ...dark, hidden: true }), aSmallLabel('Hi')];
  expect(found([...onCard, aButtonThat(...recolor('lv_label', white))])).toEqual([message]);
  expect(found([...onCard, aButtonThat(show, ...recolor('lv_label', white))])).toEqual([]);
});
