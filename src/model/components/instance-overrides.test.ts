/*
 * Checks the life of an instance's overrides: applying them to inner widgets, reducing an edit to
 * its differences, keeping translations in step with texts, addressing single values and pruning
 * what no longer fits. Most tests share one label as the component's own widget, and its values
 * decide what counts as a difference. Several expectations use toBe instead of toEqual, because
 * returning the same object for unchanged input is part of what is tested.
 */
import { expect, test } from 'vitest';
import { aWidget } from '../../testing/records.ts';
import type { StyleChange } from '../styles/style-change.ts';
import type { ComponentDef } from './component-def.ts';
import type { InstanceOverride } from './instance-override.ts';
import {
  applyComponentOverride,
  applyComponentOverrides,
  compactOverride,
  countComponentOverrides,
} from './instance-overrides.ts';
import {
  diffInstanceOverride,
  hasOverrideEntry,
  removeOverrideEntry,
  syncOverrideTextKeys,
} from './override-edits.ts';
import { pruneAllInstanceOverrides } from './prune-overrides.ts';

const color = (value: string): StyleChange => ({
  property: 'text_color',
  part: 'main',
  state: 'default',
  value,
});
/**
 * The text, the width, the translation key, the colour and the flag are the values that the
 * overrides below are compared with.
 */
const title = aWidget('lv_label', {
  id: 'title',
  properties: { text: 'Title', width: 5 },
  textKeys: { text: 'key_title' },
  styleChanges: [color('#000000')],
  flags: ['clickable'],
});

test('an instance shows its own values and the rest of the component', () => {
  // The empty key unbinds the translation, so the result has no text key left, and the undefined
  // field must not hide or show anything.
  const override = {
    properties: { text: 'Kitchen' },
    textKeys: { text: '' },
    styleChanges: [color('#FF0000')],
    hidden: undefined,
    x: 7,
  };
  expect(applyComponentOverride(title, override)).toEqual({
    ...title,
    properties: { text: 'Kitchen', width: 5 },
    textKeys: {},
    styleChanges: [color('#FF0000')],
    x: 7,
  });
  // An override that changes nothing returns the widget itself, not an equal copy.
  expect(applyComponentOverride(title, {})).toBe(title);
});

test('widgets outside the frame are in no instance', () => {
  // Lies far outside the 200 wide frame, yet stays, because its parent is inside: only the
  // top-level widgets are measured against the frame. Its override shows that nested widgets are
  // reached too.
  const inner = aWidget('lv_label', { id: 'inner', x: 500 });
  const component: ComponentDef = {
    id: 'card',
    name: 'card',
    w: 200,
    h: 100,
    widgets: [
      aWidget('lv_obj', { id: 'edge', x: 199, children: [inner] }),
      aWidget('lv_obj', { id: 'right', x: 200 }),
      aWidget('lv_obj', { id: 'above', y: -40, h: 40 }),
    ],
  };
  // Only the first widget is left. It starts at 199, the last column inside, while the second
  // starts at 200, and the third ends at -40 + 40 = 0, just above the frame.
  const shown = applyComponentOverrides(component, { inner: { hidden: true } });
  expect(shown).toEqual([{ ...component.widgets[0], children: [{ ...inner, hidden: true }] }]);
});

test.each<[string, InstanceOverride, InstanceOverride | undefined]>([
  ['its own text', { properties: { text: 'Title' } }, undefined],
  ['another text', { properties: { text: 'Hall' } }, { properties: { text: 'Hall' } }],
  ['a property that instances cannot change', { properties: { width: 9 } }, undefined],
  ['no translation', { textKeys: { text: '' } }, { textKeys: { text: '' } }],
  ['its own translation', { textKeys: { text: 'key_title' } }, undefined],
  ['its own colour', { styleChanges: [color('#000000')] }, undefined],
  ['another colour', { styleChanges: [color('#FFFFFF')] }, { styleChanges: [color('#FFFFFF')] }],
  ['to be shown, as it is', { hidden: false }, undefined],
  ['no flags', { flags: [] }, { flags: [] }],
  ['its own place', { x: 0, y: 3 }, { y: 3 }],
])('an inner widget that is given %s', (_given, patch, expected) => {
  // There is no earlier override here, so the result comes from the patch alone. In the last row x
  // equals the label's own 0 and is dropped, while y differs and is kept.
  expect(diffInstanceOverride(title, undefined, patch)).toEqual(expected);
});

test('an edit back to the value of the component leaves the other overrides', () => {
  const override = {
    properties: { text: 'Hall' },
    styleChanges: [color('#FFFFFF')],
    hidden: true,
    w: 50,
  };
  // The colour and the width of 100 are the label's own values and undefined clears the field, so
  // three overrides go. The text is not in the patch and stays.
  const patch = { styleChanges: [color('#000000')], hidden: undefined, w: 100 };
  expect(diffInstanceOverride(title, override, patch)).toEqual({ properties: { text: 'Hall' } });
});

test('an edited text gives up its translation, and the text of the component brings it back', () => {
  const edited = { properties: { text: 'Hall' } };
  expect(syncOverrideTextKeys(title, edited)).toEqual({ ...edited, textKeys: { text: '' } });
  expect(syncOverrideTextKeys(title, { properties: { text: 'Title' } }).textKeys).toEqual({
    text: 'key_title',
  });
  // A key that the patch sets itself wins over the automatic unbinding, so the patch comes back
  // untouched.
  const bound = { ...edited, textKeys: { text: 'key_hall' } };
  expect(syncOverrideTextKeys(title, bound)).toBe(bound);
  // The component has only the translation here. The emptied text equals its own empty text, but
  // must still unbind the key, or the translation would show again.
  const untyped = { ...title, properties: { text: '' } };
  const emptied = { properties: { text: '' } };
  expect(syncOverrideTextKeys(untyped, emptied)).toEqual({ ...emptied, textKeys: { text: '' } });
});

test('each value of an override can be found, counted and taken out', () => {
  const override: InstanceOverride = {
    properties: { text: 'Hall' },
    textKeys: { text: '' },
    styleChanges: [color('#FFFFFF')],
    hidden: false,
    flags: [],
    x: 0,
  };
  const entries = [
    { kind: 'property', key: 'text' },
    { kind: 'textKey', key: 'text' },
    { kind: 'style', property: 'text_color', part: 'main', state: 'default' },
    { kind: 'hidden' },
    { kind: 'flags' },
    { kind: 'geometry', key: 'x' },
  ] as const;
  // Six values in the first override, where false, an empty list and zero count as set, and one in
  // the second.
  expect(countComponentOverrides({ title: override, other: { x: 1 } })).toBe(7);
  // Shrinks by one entry in each round, so the last removal must leave undefined and not an empty
  // object.
  let rest: InstanceOverride | undefined = override;
  for (const entry of entries) {
    expect(hasOverrideEntry(rest, entry)).toBe(true);
    rest = rest && removeOverrideEntry(rest, entry);
    expect(hasOverrideEntry(rest, entry)).toBe(false);
  }
  expect(rest).toBeUndefined();
  expect(compactOverride(override)).toBe(override);
});

test('overrides that no longer fit their component are dropped', () => {
  const components: ComponentDef[] = [{ id: 'card', name: 'card', w: 9, h: 9, widgets: [title] }];
  const instance = aWidget('ui_component', {
    componentId: 'card',
    componentOverrides: {
      title: { properties: { text: 'Hall', width: 9 } },
      gone: { hidden: true },
    },
  });
  const tree = [aWidget('lv_obj', { children: [instance] })];
  const { widgets, changed } = pruneAllInstanceOverrides(tree, components);
  expect(changed).toBe(true);
  expect(widgets[0]?.children[0]?.componentOverrides).toEqual({
    title: { properties: { text: 'Hall' } },
  });
  // A second run finds nothing more to drop and must hand back the same tree, which is how callers
  // can tell that nothing changed.
  expect(pruneAllInstanceOverrides(widgets, components)).toEqual({ widgets, changed: false });
  expect(pruneAllInstanceOverrides(widgets, components).widgets).toBe(widgets);

  // When the only entry loses its only property, the whole record becomes undefined.
  const onlyGone = { ...instance, componentOverrides: { title: { properties: { width: 9 } } } };
  expect(pruneAllInstanceOverrides([onlyGone], components).widgets).toEqual([
    { ...instance, componentOverrides: undefined },
  ]);
});
