/*
 * Checks the short report that an edit gets back: counts of warnings and infos, layout problems,
 * idle controls and the next step to take. The first test goes through these parts one by one. The
 * other two change something away from a widget and expect its findings to change, although the
 * widget stays the same object. They guard against results that are remembered for a widget
 * without regard to what else they depend on.
 */
import { expect, test } from 'vitest';
import type { EventAction } from '../../model/events/event-action.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import { defaultPresetFont } from '../../model/typographies/preset-fonts.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { aButton, aLabel, lintDisplay } from '../../testing/lint-widgets.ts';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import { computeDesignCheck, widgetCountWarning } from './design-check.ts';

test('after an edit the client is told what it left open', () => {
  // This one takes the open component as well, and hides the check for whole projects that the
  // later tests use.
  const check = (widgets: readonly WidgetNode[], activeComponentId: string | null = null) =>
    computeDesignCheck({
      kzProject: aProject({ display: lintDisplay, screens: [aScreen({ widgets })] }),
      activeScreenId: 'screen',
      activeComponentId,
    });
  // There is no report while a component is open.
  expect(check([], 'card')).toBeUndefined();
  expect(check([aLabel('Hi', { x: 21 })])).toEqual({
    screen: 'screen',
    warnings: 0,
    infos: 1,
  });
  // A button without events is no warning or info; it is listed apart, with advice on how to give
  // it something to do.
  const idle =
    'Give the idle buttons events with widget_set_events (screen-jump, set-value, set-general, set-style) before you finish.';
  expect(check([aButton()])).toEqual({
    screen: 'screen',
    warnings: 0,
    infos: 0,
    idleControls: ['lv_btn'],
    next: idle,
  });
  // The first two labels lie in the same place, hence an overlap of 100%. The third begins at x
  // 500, beyond the 480 px of the display. Both are counted under layout and leave the outer
  // warnings at 0.
  const stacked = [aLabel('Hi'), aLabel('Ho', { id: 'b' }), aLabel('Hu', { id: 'c', x: 500 })];
  expect(check(stacked)).toMatchObject({
    warnings: 0,
    layout: {
      errors: 1,
      warnings: 1,
      top: [
        expect.stringMatching(/^bounds: c \(lv_label\) is completely outside the 480x272 display/),
        expect.stringMatching(/^overlap: lv_label .* overlaps b .* by 100%/),
      ],
    },
    next: expect.stringContaining('project_validate'),
  });
  // Five buttons, each 1 px further right than the last, so they lie almost on top of each other.
  const crowded = Array.from({ length: 5 }, (_, id) =>
    aButton({ id: `b${id}`, x: 20 + id, h: 36 }),
  );
  const result = check(crowded);
  expect(result).toMatchObject({ warnings: 5, infos: 3 });
  // Of the 8 problems only 3 are spelled out. The advice then names the tools that repair them
  // before it comes to the idle buttons.
  expect(result?.top).toHaveLength(3);
  expect(result?.next).toMatch(/^Run design_autofix.* design_options .*Give the idle buttons/);
  // 100 widgets are still accepted without a word; the warning starts at 101.
  expect([widgetCountWarning(100), widgetCountWarning(101)]).toEqual([
    undefined,
    expect.stringContaining('101 widgets'),
  ]);
});

const check = (kzProject: ProjectDocument) =>
  computeDesignCheck({ kzProject, activeScreenId: 'screen', activeComponentId: null });

test('an edit elsewhere changes what is found below widgets that stay the same', () => {
  const label = aWidget('lv_label', {
    ...{ id: 'label', x: 8, y: 8, w: 92, h: 20, properties: { text: 'Temperature' } },
    styleChanges: [
      { property: 'text_font', part: 'main', state: 'default', value: 'typo:Body' },
      { property: 'text_color', part: 'main', state: 'default', value: '#101010' },
    ],
  });
  // The card is transparent, so the label's ground is that of the screen. That is how a new screen
  // background reaches the label's contrast.
  const clear = [{ property: 'bg_opa', part: 'main', state: 'default', value: 0 }];
  const card = aWidget('lv_obj', {
    ...{ id: 'card', x: 8, y: 8, w: 200, h: 100, styleChanges: clear, children: [label] },
  });
  const button = aWidget('lv_btn', { id: 'button', x: 220, y: 8, w: 80 });
  // The button writes a longer text into the label, which is 92 px wide. Only the button's events
  // tell of it; the label itself has no trace.
  const setText: EventAction = {
    id: 'action',
    type: 'set-style',
    targetWidgetId: 'label',
    valueChanges: [{ property: 'text', value: 'A text that has no room there' }],
  };
  const events = [{ id: 'event', code: 'LV_EVENT_CLICKED', actions: [setText] }];

  const first = aProject({ screens: [aScreen({ widgets: [card, button] })] });
  const variants = [{ language: '', fontFile: 'preset:unscii-8.ttf', size: 30 }];
  // Each edit spoils the label from elsewhere: its typography becomes 30 px high, the screen turns
  // nearly as dark as its text, or an event brings a text that is too long. The card and label
  // objects are the same in all of them.
  const edits: readonly ProjectDocument[] = [
    { ...first, typographies: [{ id: 'Body', variants }] },
    { ...first, screens: [aScreen({ widgets: [card, button], background: '#202020' })] },
    { ...first, screens: [aScreen({ widgets: [card, { ...button, events }] })] },
  ];
  // The clean project comes before each edit, so the steps also show that a warning goes away
  // again once the edit is undone.
  const steps = edits.flatMap((edited) => [first, edited]);
  const found = steps.map(check);
  // Nothing is known of a copy.
  expect(found).toEqual(steps.map((project) => check(structuredClone(project))));
  expect(found.map((each) => each?.warnings)).toEqual([0, 1, 0, 1, 0, 1]);
});

test('the first accented capital raises the lines of texts that stay the same', () => {
  const variants = [{ language: '', fontFile: defaultPresetFont, size: 24 }];
  const project = aProject({
    lvglVersion: 'v9.6.0',
    typographies: [{ id: 'Default', variants }],
  });
  // 28 px are enough for a line of this 24 px font as long as the font has no accented capitals.
  const label = aWidget('lv_label', { w: 200, h: 28, properties: { text: 'Setpoint' } });
  const card = aWidget('lv_obj', { id: 'card', x: 8, y: 8, w: 240, h: 120, children: [label] });
  // Only the text of another label changes. Both use the default font, whose lines become higher
  // for all once É is among its letters, and the label in the card no longer fits.
  const warningsBeside = (text: string) => {
    const other = aWidget('lv_label', { x: 8, y: 160, w: 200, h: 40, properties: { text } });
    return check({ ...project, screens: [aScreen({ widgets: [card, other] })] })?.warnings;
  };
  expect(['Ete', 'Été'].map(warningsBeside)).toEqual([0, 1]);
});
