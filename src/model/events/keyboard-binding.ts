import { filterSame } from '../../base/lists.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';
import type { EventBinding } from './event-binding.ts';

const bindingIdPattern = /^keyboard-binding-(.+)-(focused|defocused)$/;

/** Binds a text area's events to a keyboard: shown while the text area has the focus. */
export function buildKeyboardBindingEvents(
  events: readonly EventBinding[],
  keyboard: WidgetNode,
  textarea: WidgetNode,
  bind: boolean,
): readonly EventBinding[] {
  const others = filterSame(events, (event) => boundKeyboardId(event) !== keyboard.id);
  return bind ? [...others, focusedEvent(keyboard, textarea), defocusedEvent(keyboard)] : others;
}

/** The keyboard that a generated binding event belongs to; absent for all other events. */
export function boundKeyboardId(event: EventBinding): string | undefined {
  return bindingIdPattern.exec(event.id)?.[1];
}

/** The binding event of a text area belongs to the keyboard that has taken the place of its own. */
export function followCopiedKeyboard(
  event: EventBinding,
  idMap: ReadonlyMap<string, string>,
): EventBinding {
  const [, keyboardId = '', change = ''] = bindingIdPattern.exec(event.id) ?? [];
  const copyId = idMap.get(keyboardId);
  if (!copyId) return event;
  const id = bindingId(copyId, change);
  // The ids of the generated actions begin with that of their event.
  const actions = event.actions.map((action) =>
    action.id.startsWith(event.id)
      ? { ...action, id: id + action.id.slice(event.id.length) }
      : action,
  );
  return { ...event, id, actions };
}

function focusedEvent(keyboard: WidgetNode, textarea: WidgetNode): EventBinding {
  const id = bindingId(keyboard.id, 'focused');
  return {
    id,
    code: 'LV_EVENT_FOCUSED',
    actions: [
      {
        id: `${id}-set-textarea`,
        type: 'custom-code',
        customCode: `lv_keyboard_set_textarea(scr->${keyboard.varName}, scr->${textarea.varName});`,
      },
      {
        id: `${id}-show`,
        type: 'widget-action',
        targetWidgetId: keyboard.id,
        targetWidgetVarName: keyboard.varName,
        widgetOperation: 'show',
      },
      {
        id: `${id}-foreground`,
        type: 'custom-code',
        customCode: `lv_obj_move_foreground(scr->${keyboard.varName});`,
      },
    ],
  };
}

function defocusedEvent(keyboard: WidgetNode): EventBinding {
  const id = bindingId(keyboard.id, 'defocused');
  return {
    id,
    code: 'LV_EVENT_DEFOCUSED',
    actions: [
      {
        id: `${id}-hide`,
        type: 'widget-action',
        targetWidgetId: keyboard.id,
        targetWidgetVarName: keyboard.varName,
        widgetOperation: 'hide',
      },
      {
        id: `${id}-background`,
        type: 'custom-code',
        customCode: `lv_obj_move_background(scr->${keyboard.varName});`,
      },
    ],
  };
}

function bindingId(keyboardId: string, change: string): string {
  return `keyboard-binding-${keyboardId}-${change}`;
}
