import { expect, test } from 'vitest';
import type { EventAction } from '../../../model/events/event-action.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';
import type { LintRule } from '../lint/lint-finding.ts';
import { lintDesign } from '../lint/lint.ts';

const aLabel = (text: string, fields: Partial<WidgetNode> = {}) =>
  aWidget('lv_label', { x: 20, y: 20, w: 60, h: 20, properties: { text }, ...fields });

const aButton = (...actions: readonly EventAction[]) =>
  aWidget('lv_btn', {
    id: 'ok',
    varName: 'ok',
    x: 20,
    y: 60,
    events: [{ id: 'tap', code: 'LV_EVENT_CLICKED', actions }],
  });

function messages(rule: LintRule, widgets: readonly WidgetNode[], timers?: readonly EventAction[]) {
  const project = aProject({
    display: { width: 480, height: 272, colorDepth: 16 },
    screens: [aScreen({ widgets })],
    timers: timers && [
      { id: 't', varName: 'blink', periodMs: 500, autoStart: true, actions: timers },
    ],
  });
  const { issues } = lintDesign(project, 'screen', { rules: new Set([rule]), maxIssues: 9 });
  return issues.map(({ message }) => message);
}

const setText = (value: string): EventAction => ({
  id: value,
  type: 'set-style',
  targetWidgetId: 'lv_label',
  valueChanges: [{ property: 'text', value }],
});

test('texts that events and timers set are judged where they are shown', () => {
  const label = aLabel('Idle');
  const widgets = [label, aButton(setText('Heating up'), setText('Done'))];
  expect(messages('text-fit', widgets, [setText('Please wait for it')])).toEqual([
    'lv_label (when timer blink sets "Please wait for it"): the text at 14px needs about 3 lines (51px high) but the widget is 60x20px. It is too long when ok LV_EVENT_CLICKED sets "Heating up" as well.',
  ]);
  expect(messages('glyph', [label, aButton(setText('\u2604'))])).toEqual([
    expect.stringMatching(
      /^lv_label \(when ok LV_EVENT_CLICKED sets "\u2604"\): the font .*U\+2604/,
    ),
  ]);
  // Whoever chose the dots has seen the first text only.
  const dotted = aLabel('Idle for a long time', { properties: { text: '', long_mode: 'DOT' } });
  expect(messages('text-fit', [dotted, aButton(setText('Done'))])).toEqual([]);
  expect(messages('text-fit', [dotted, aButton(setText('Heating up'))])).toHaveLength(1);
});

test('what events show is judged as if it were shown', () => {
  const fill = (color: string) => [
    { property: 'bg_color', part: 'main', state: 'default', value: color },
  ];
  const white = { property: 'text_color', part: 'main', state: 'default', value: '#FFFFFF' };
  const page = (id: string, fields: Partial<WidgetNode> = {}) =>
    aWidget('lv_obj', { id, varName: id, x: 0, y: 0, w: 480, h: 272, ...fields });
  const text = aLabel('Temperature', { id: 'text', varName: 'text', styleChanges: [white] });
  const dark = page('dark', { styleChanges: fill('#101010') });
  const clear = [{ property: 'bg_opa', part: 'main', state: 'default', value: 0 }];
  const hidden = page('later', { hidden: true, children: [text], styleChanges: clear });
  const show: EventAction = {
    id: 'show',
    type: 'set-style',
    targetWidgetId: 'later',
    generalChanges: [{ property: 'visible', value: 'show' }],
  };
  const hideDark: EventAction = { ...show, id: 'hide', targetWidgetId: 'dark' };
  expect(messages('text-fit', [hidden, aButton()])).toEqual([]);
  expect(messages('text-fit', [hidden, aButton(show)])).toEqual([expect.stringMatching(/^text: /)]);

  expect(messages('contrast', [hidden, aButton(show)])).toHaveLength(1);
  expect(messages('contrast', [dark, hidden, aButton(show)])).toEqual([]);
  // Nobody knows which of the pages are hidden by then.
  expect(messages('contrast', [dark, hidden, aButton(show, hideDark)])).toEqual([]);
});
