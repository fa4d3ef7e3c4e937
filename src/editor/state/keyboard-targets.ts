import type { EventBinding } from '../../model/events/event-binding.ts';
import {
  boundKeyboardId,
  buildKeyboardBindingEvents,
} from '../../model/events/keyboard-binding.ts';
import type { WidgetNode, WidgetTree } from '../../model/widgets/widget-node.ts';
import { mapWidgetTree } from '../../model/widgets/widget-tree.ts';
import { isSameValue } from './same-value.ts';

// A keyboard lists the ids of its text areas and names the first one. Each text area has two
// events for it, whose generated code names both widgets. The ids decide; the rest follows here.

export function renewKeyboardBindings(tree: WidgetTree): WidgetTree {
  const { keyboards, textareas } = findPartners(tree);
  if (keyboards.length + textareas.length === 0) return tree;
  return mapWidgetTree(tree, (widget) =>
    isKeyboard(widget)
      ? renewTargets(widget, textareas)
      : isTextarea(widget)
        ? renewEvents(widget, keyboards)
        : widget,
  );
}

/** Older projects name a keyboard's only text area and have no list. */
export function withTargetIds(tree: WidgetTree): WidgetTree {
  const { keyboards, textareas } = findPartners(tree);
  if (keyboards.every(({ keyboardTargetIds }) => keyboardTargetIds)) return tree;
  return mapWidgetTree(tree, (widget) => {
    if (!isKeyboard(widget) || widget.keyboardTargetIds) return widget;
    const target = textareas.find(({ varName }) => varName === widget.properties.target_textarea);
    return target ? { ...widget, keyboardTargetIds: [target.id] } : widget;
  });
}

export function isKeyboard({ type }: WidgetNode): boolean {
  return type === 'lv_keyboard';
}

export function isTextarea({ type }: WidgetNode): boolean {
  return type === 'lv_textarea';
}

interface Partners {
  readonly keyboards: WidgetNode[];
  readonly textareas: WidgetNode[];
}

/** Runs with most edits of a large tree, so it gathers both in one plain loop. */
function findPartners(
  tree: WidgetTree,
  partners: Partners = { keyboards: [], textareas: [] },
): Partners {
  for (const widget of tree) {
    if (isKeyboard(widget)) partners.keyboards.push(widget);
    if (isTextarea(widget)) partners.textareas.push(widget);
    findPartners(widget.children, partners);
  }
  return partners;
}

function renewTargets(keyboard: WidgetNode, textareas: readonly WidgetNode[]): WidgetNode {
  const { keyboardTargetIds: listed, properties } = keyboard;
  const isBound = ({ events = [] }: WidgetNode) =>
    events.some((event) => boundKeyboardId(event) === keyboard.id);
  const bound = textareas.filter(isBound).map(({ id }) => id);
  if (!listed && bound.length === 0) return keyboard;

  const targets = [...new Set([...(listed ?? []), ...bound])].flatMap(
    (id) => textareas.find((textarea) => textarea.id === id) ?? [],
  );
  const keyboardTargetIds = targets.map(({ id }) => id);
  const target_textarea = targets[0]?.varName ?? '';
  const isSame =
    isSameValue(keyboardTargetIds, listed) && properties.target_textarea === target_textarea;
  return isSame
    ? keyboard
    : { ...keyboard, keyboardTargetIds, properties: { ...properties, target_textarea } };
}

function renewEvents(textarea: WidgetNode, keyboards: readonly WidgetNode[]): WidgetNode {
  const { events = [] } = textarea;
  const renewed = events.flatMap((event) => renewEvent(event, textarea, keyboards));
  return isSameValue(renewed, events) ? textarea : { ...textarea, events: renewed };
}

/**
 * An event that binds a text area to a keyboard, made anew. Nothing when the keyboard is gone.
 * Actions that the user has added stay in it.
 */
function renewEvent(
  event: EventBinding,
  textarea: WidgetNode,
  keyboards: readonly WidgetNode[],
): EventBinding | readonly EventBinding[] {
  const keyboardId = boundKeyboardId(event);
  if (keyboardId === undefined) return event;
  const keyboard = keyboards.find(({ id }) => id === keyboardId);
  if (!keyboard) return [];
  const generated = buildKeyboardBindingEvents([], keyboard, textarea, true);
  const { actions = [] } = generated.find(({ id }) => id === event.id) ?? {};
  const added = event.actions.filter(({ id }) => !id.startsWith('keyboard-binding-'));
  return { ...event, actions: [...actions, ...added] };
}
