/*
 * Pins down how instances of a component are drawn, detached, removed and listed for code
 * generation. The tests share one card with a single label and one instance that moves this label
 * to x 7, so a 7 in an expected value shows that the override got through. Variants are made by
 * spreading these records, and `toBe` marks the places where the very same object has to come
 * back, not merely an equal one.
 */
import { expect, test } from 'vitest';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import { collectTreeVarNames } from '../widgets/widget-tree.ts';
import { clipComponentWidgets } from './component-contents.ts';
import type { ComponentDef } from './component-def.ts';
import { listCodegenScreens } from './component-documents.ts';
import { createInstanceWidget, dropMissingInstances } from './component-instances.ts';
import { removeOrDetachInstances } from './detached-widgets.ts';
import { expandComponentInstances } from './expanded-instances.ts';
import { componentRootStyleChanges } from './instance-root.ts';

/**
 * Has an event so that the drawing test can tell that the drawn copy loses it.
 */
const title = aWidget('lv_label', { id: 'title', events: [{ id: 'e', code: '', actions: [] }] });
const card: ComponentDef = {
  id: 'card',
  name: 'Card',
  w: 200,
  h: 100,
  background: '#FFFFFF',
  widgets: [title],
};
/**
 * Overrides are keyed by the id of the inner widget, here that of the label.
 */
const instance = {
  ...createInstanceWidget(card, { id: 'i1', x: 10, y: 20, varName: 'card' }),
  componentOverrides: { title: { x: 7 } },
};

const ownColor = { property: 'bg_color', part: 'main', state: 'default', value: '#FF0000' };

test('an instance is drawn as a box with the widgets of its component', () => {
  const box = aWidget('lv_obj', { children: [{ ...instance, styleChanges: [ownColor] }] });
  const [drawn, same] = expandComponentInstances([box, title], [card]);
  // A widget that holds no instance comes back as the same object.
  expect(same).toBe(title);
  // The instance's own colour takes the place of the component's first style change, and the
  // others follow. The child's id joins the instance's id and its own, so the children of two
  // instances differ.
  expect(drawn?.children).toEqual([
    {
      ...instance,
      type: 'lv_obj',
      properties: { scrollbar_mode: 'OFF' },
      styleChanges: [ownColor, ...componentRootStyleChanges(card).slice(1)],
      children: [{ ...title, id: 'i1::title', x: 7, events: undefined }],
    },
  ]);
});

test('the box of an instance keeps its look while the instance moves or its component changes', () => {
  const [before] = expandComponentInstances([instance], [card]);
  // Neither the new position nor the component's new name may lead to new style and property
  // objects, although both inputs are copies.
  const [moved] = expandComponentInstances([{ ...instance, x: 11 }], [{ ...card, name: 'Other' }]);
  expect(moved?.styleChanges).toBe(before?.styleChanges);
  expect(moved?.properties).toBe(before?.properties);
  const [red] = expandComponentInstances([instance], [{ ...card, background: '#FF0000' }]);
  expect(red?.styleChanges).not.toEqual(before?.styleChanges);
});

test('an instance of a missing component is drawn empty, and a nested one ends there', () => {
  const missing = { ...instance, componentId: 'gone' };
  const [empty] = expandComponentInstances([missing], [card]);
  expect(empty).toEqual({ ...missing, type: 'lv_obj', properties: { scrollbar_mode: 'OFF' } });

  // The component holds an instance of itself. Expansion stops at the inner one, which keeps its
  // type and has no children.
  const endless = { ...card, widgets: [instance] };
  const [drawn] = expandComponentInstances([instance], [endless]);
  expect(drawn?.children).toMatchObject([{ id: 'i1::i1', type: 'ui_component', children: [] }]);
});

test('a detached instance leaves plain widgets with free names under its own id', () => {
  // Occupies the name that the label would get, so the label has to become `card_title1`.
  const taken = aWidget('lv_label', { varName: 'card_title' });
  const [detached, rest] = removeOrDetachInstances([instance, taken], card, 'detach');
  expect(rest).toBe(taken);
  expect(detached).toMatchObject({ id: 'i1', type: 'lv_obj', varName: 'card', x: 10, w: 200 });
  expect(detached?.componentId).toBeUndefined();
  expect(detached?.children).toMatchObject([{ varName: 'card_title1', type: 'lv_label', x: 7 }]);
  expect(detached?.children[0]?.id).not.toBe('title');
});

test('two detached instances share no name', () => {
  // Both labels would be called `card_title`; a name given within the first instance counts as
  // taken for the second.
  const second = { ...instance, id: 'i2', varName: 'card' };
  const tree = removeOrDetachInstances([instance, second], card, 'detach');
  expect(collectTreeVarNames(tree)).toEqual(new Set(['card', 'card_title', 'card_title1']));
});

test('instances go with their component, at every depth', () => {
  const box = aWidget('lv_obj', { children: [instance, title] });
  expect(removeOrDetachInstances([box], card, 'remove')).toEqual([{ ...box, children: [title] }]);
  expect(dropMissingInstances([box], [])).toEqual({
    widgets: [{ ...box, children: [title] }],
    removedCount: 1,
  });
  expect(dropMissingInstances([box], [card])).toEqual({ widgets: [box], removedCount: 0 });
});

test('code is generated for screens, components and instances with values of their own', () => {
  // An empty record of overrides counts as none, so this instance adds no entry of its own.
  const plain = { ...instance, id: 'i2', componentOverrides: {} };
  const screen = aScreen({ id: 'main', widgets: [instance, plain] });
  // Screens come first, then components, then instances. The last name joins the symbol
  // `ui_comp_card` and the variable name `card`.
  expect(listCodegenScreens(aProject({ screens: [screen], components: [card] }))).toEqual([
    screen,
    { id: 'component:card', name: 'ui_comp_card', widgets: [title] },
    { id: 'main:i1', name: 'ui_comp_card_card', widgets: [{ ...title, x: 7 }] },
  ]);
});

test('code is generated without the widgets outside the frame', () => {
  // Begins at x 250, beyond the card's width of 200.
  const outside = aWidget('lv_obj', { x: 250 });
  const project = aProject({ components: [card, { ...card, widgets: [title, outside] }] });
  expect(clipComponentWidgets(project).components).toEqual([card, card]);
  expect(clipComponentWidgets(aProject({ components: [card] })).components?.[0]).toBe(card);
});
