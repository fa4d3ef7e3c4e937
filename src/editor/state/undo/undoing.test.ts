import { expect, onTestFinished, test } from 'vitest';
import { replaceClock } from '../../../base/clock.ts';
import { anEditor } from '../../../testing/an-editor.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';
import type { Answered } from '../action.ts';
import { updateComponent } from '../actions/components.ts';
import { switchScreen } from '../actions/document-switching.ts';
import { updateWidget } from '../actions/editing.ts';
import { moveWidget } from '../actions/moving.ts';
import { addWidget } from '../actions/new-widgets.ts';
import { updateScreen } from '../actions/screens.ts';
import { selectTimer } from '../actions/selection.ts';
import { renameTypography } from '../actions/typographies.ts';
import type { DesignState } from '../design-state.ts';
import { pushTimersHistory } from './history-snapshots.ts';
import { pushPlain } from './undo-history.ts';
import { runAsSingleHistoryStep } from './undoing.ts';

/** Edits the widget under one merge key, after each of the pauses. */
function editAfter(pausesMs: readonly number[]) {
  let now = 0;
  onTestFinished(replaceClock(() => now));
  const editor = anEditor({ widgets: [aWidget('lv_btn', { id: 'ok', x: 0 })] });
  pausesMs.forEach((pause, index) => {
    now += pause;
    editor.run(updateWidget, 'ok', { x: index + 1 }, { mergeKey: 'ok:geom:x' });
  });
  return editor;
}

test('a burst of edits under one key is one undo step, however long it lasts', () => {
  const editor = editAfter(Array.from({ length: 10 }, () => 300));
  expect(editor.state.past).toHaveLength(1);
  expect(editor.undo().widget('ok').x).toBe(0);
  expect(editor.redo().widget('ok').x).toBe(10);
});

test('a pause ends the burst, and so does any other edit', () => {
  expect(editAfter([0, 900]).state.past).toHaveLength(2);
  const editor = editAfter([0]).drag('ok', { by: 5 });
  editor.run(updateWidget, 'ok', { x: 9 }, { mergeKey: 'ok:geom:x' });
  expect(editor.state.past).toHaveLength(3);
});

test('the list of steps is cut by the next capped push only', () => {
  const editor = anEditor({ widgets: [aWidget('lv_btn', { id: 'ok' })] });
  for (let x = 1; x <= 150; x++) editor.run(moveWidget, 'ok', x, 0);
  expect(editor.state.past).toHaveLength(150);
  editor.run(updateWidget, 'ok', { x: 200 });
  expect(editor.state.past).toHaveLength(100);
});

test('without steps, undo and redo do nothing and say nothing', () => {
  const editor = anEditor();
  const { state } = editor;
  expect(editor.undo().redo().state).toBe(state);
});

test('undo brings back timers, and a timer that is gone by it is selected no more', () => {
  const timer = { id: 't', varName: 'tick', periodMs: 10, autoStart: true, actions: [] };
  const editor = anEditor().run(pushTimersHistory);
  const withTimer = aProject({ screens: [aScreen({ timers: [timer] })] });
  editor
    .run((state) => ({ ...state, kzProject: withTimer }))
    .run(selectTimer, { screenId: 'screen', timerId: 't' })
    .undo();
  expect(editor.state.kzProject?.screens).toEqual([aScreen()]);
  expect(editor.state.selectedTimer).toBeNull();
  expect(editor.redo().state.kzProject).toEqual(withTimer);
});

test('undo of a component brings back neither its name nor other components', () => {
  const card = { id: 'c', name: 'Card', w: 10, h: 10, widgets: [] };
  const triggers = [{ id: 't', name: 'tapped', widgetId: 'w', code: 'LV_EVENT_CLICKED' }];
  const other = { ...card, id: 'o', triggers };
  const editor = anEditor({ kzProject: aProject({ components: [card, other] }) });
  const components = [{ ...card, triggers, name: 'Former' }];
  editor.run(pushPlain, { components }).undo();
  expect(editor.state.kzProject?.components).toEqual([{ ...card, triggers }, other]);
  expect(editor.redo().state.kzProject?.components).toEqual([card, other]);
});

test('all that one operation does is undone in one step', () => {
  const editor = anEditor({ widgets: [aWidget('lv_btn', { id: 'ok', x: 0 })] }).drag('ok', {
    by: 1,
  });
  editor.run(runAsSingleHistoryStep, (state): Answered<string> => {
    const added = addWidget(addWidget(state, 'lv_btn', 0, 0), 'lv_label', 0, 0);
    return { state: moveWidget(added, 'ok', 50, 0), answer: 'done' };
  });
  expect(editor.widgets).toHaveLength(3);
  expect(editor.state.past).toHaveLength(2);
  expect(editor.undo().widgets).toEqual([aWidget('lv_btn', { id: 'ok', x: 1 })]);
});

test('an operation on screens and components is undone with what it did to their widgets', () => {
  const card = { id: 'card', name: 'Card', w: 10, h: 10, widgets: [] };
  const kzProject = aProject({ screens: [aScreen(), aScreen({ id: 'b' })], components: [card] });
  const editor = anEditor({ kzProject });
  editor.run(runAsSingleHistoryStep, (state) => {
    const dark = updateScreen(addWidget(state, 'lv_btn', 0, 0), 'b', { background: '#000000' });
    return { state: updateComponent(dark, 'card', { w: 90 }), answer: undefined };
  });
  expect(editor.state.past).toHaveLength(1);
  expect(editor.undo().state.kzProject).toEqual(kzProject);
});

test('an operation that loads another document keeps the steps of that document', () => {
  const screens = [aScreen(), aScreen({ id: 'other' })];
  const editor = anEditor({ kzProject: aProject({ screens }) });
  editor.run(runAsSingleHistoryStep, (state) => ({
    state: addWidget(switchScreen(state, 'other'), 'lv_btn', 0, 0),
    answer: undefined,
  }));
  expect(editor.undo().widgets).toEqual([]);
});

test('undo after an operation that renames a typography never brings the old name back', () => {
  const label = aWidget('lv_label', { id: 'label', styleChanges: fontOf('Title') });
  const editor = anEditor({
    kzProject: aProject({
      screens: [aScreen({ widgets: [label] })],
      typographies: [aTypography('Default'), aTypography('Title')],
    }),
    widgets: [label],
  });
  editor.run(runAsSingleHistoryStep, (state: DesignState) => ({
    state: moveWidget(renameTypography(state, 'Title', 'Heading'), 'label', 9, 9),
    answer: undefined,
  }));
  editor.undo();
  expect(editor.widget('label')).toEqual({ ...label, styleChanges: fontOf('Heading') });
  expect(editor.state.kzProject?.typographies?.[1]?.id).toBe('Heading');
});

function fontOf(typography: string) {
  return [{ property: 'text_font', part: 'main', state: 'default', value: `typo:${typography}` }];
}

function aTypography(id: string) {
  return { id, variants: [{ language: '', fontFile: 'a.ttf', size: 14 }] };
}
