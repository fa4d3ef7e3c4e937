import { expect, test } from 'vitest';
import { anEditor } from '../../../testing/an-editor.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';
import {
  clearInstanceOverrideField,
  pushInstanceOverridesToComponent,
  resetInstanceOverrides,
  setInstanceOverride,
  setInstanceOverrideStyles,
} from './instance-overrides.ts';

const styleOf = (value: number) => ({ property: 'radius', part: 'main', state: 'default', value });

/** A component with two labels, and two instances of it. */
function editorWithInstances() {
  const labels = ['a', 'b'].map((id) =>
    aWidget('lv_label', { id, properties: { text: 'own' }, styleChanges: [styleOf(1)] }),
  );
  const widgets = ['first', 'second'].map((id) =>
    aWidget('ui_component', { id, componentId: 'card' }),
  );
  return anEditor({
    kzProject: aProject({
      screens: [aScreen({ widgets })],
      components: [{ id: 'card', name: 'Card', w: 100, h: 100, widgets: labels }],
    }),
    widgets,
  });
}

const overridesOf = (editor: ReturnType<typeof editorWithInstances>) =>
  editor.widget('first').componentOverrides;

test('an instance keeps only what differs from its component', () => {
  const editor = editorWithInstances();
  editor
    .run(setInstanceOverride, 'first', 'a', { properties: { text: 'new' } })
    .run(setInstanceOverrideStyles, 'first', 'a', [styleOf(5)]);
  const override = { properties: { text: 'new' }, styleChanges: [styleOf(5)] };
  expect(overridesOf(editor)).toEqual({ a: override });
  editor
    .run(setInstanceOverride, 'first', 'a', { properties: { text: 'own' } })
    .run(setInstanceOverrideStyles, 'first', 'a', [styleOf(1)]);
  expect(overridesOf(editor)).toBeUndefined();
});

test('typing into one field is one undo step, and what changes nothing is none', () => {
  const editor = editorWithInstances();
  for (const text of ['n', 'ne', 'new', 'new']) {
    editor.run(setInstanceOverride, 'first', 'a', { properties: { text } }, { mergeKey: 'text' });
  }
  editor.run(resetInstanceOverrides, 'second').run(resetInstanceOverrides, 'first', 'b');
  expect(overridesOf(editor.undo())).toBeUndefined();
  expect(editor.state.past).toEqual([]);
});

test('overrides are taken back one by one or together', () => {
  const editor = editorWithInstances()
    .run(setInstanceOverride, 'first', 'a', { properties: { text: 'new' }, x: 9 })
    .run(setInstanceOverride, 'first', 'b', { x: 9 })
    .run(clearInstanceOverrideField, 'first', 'a', { kind: 'property', key: 'text' });
  expect(overridesOf(editor)).toEqual({ a: { x: 9 }, b: { x: 9 } });
  expect(overridesOf(editor.run(resetInstanceOverrides, 'first', 'a'))).toEqual({ b: { x: 9 } });
  expect(overridesOf(editor.run(resetInstanceOverrides, 'first'))).toBeUndefined();
});

test('a text goes back to its translation in one undo step', () => {
  const override = { properties: { text: 'new' }, textKeys: { text: '' }, x: 9 };
  const first = aWidget('ui_component', { id: 'first', componentOverrides: { a: override } });
  const entries = [
    { kind: 'property', key: 'text' },
    { kind: 'textKey', key: 'text' },
  ] as const;
  const editor = anEditor({ widgets: [first] });
  editor.run(clearInstanceOverrideField, 'first', 'a', ...entries);
  expect(overridesOf(editor)).toEqual({ a: { x: 9 } });
  expect(overridesOf(editor.undo())).toEqual({ a: override });
});

test('what one instance changes can become the component’s own', () => {
  const editor = editorWithInstances()
    .run(setInstanceOverride, 'first', 'a', { properties: { text: 'new' } })
    .run(setInstanceOverride, 'first', 'b', { x: 9 })
    .run(pushInstanceOverridesToComponent, 'first', 'a');
  expect(overridesOf(editor)).toEqual({ b: { x: 9 } });
  const labels = editor.state.kzProject?.components?.[0]?.widgets;
  expect(labels?.map(({ properties, x }) => [properties.text, x])).toEqual([
    ['new', 0],
    ['own', 0],
  ]);
  expect(editor.state.past).toEqual([]);
});
