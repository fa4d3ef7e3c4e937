import { firstNames } from '../../../base/first-names.ts';
import { newId } from '../../../base/ids.ts';
import type { ComponentDef, ComponentTrigger } from '../../../model/components/component-def.ts';
import { type EventAction, targetWidgetIdOf } from '../../../model/events/event-action.ts';
import type { EventBinding } from '../../../model/events/event-binding.ts';
import { eventHandlerName } from '../../../model/events/handler-names.ts';
import { boundKeyboardId } from '../../../model/events/keyboard-binding.ts';
import type { WidgetType } from '../../../model/widgets/widget-catalogue.ts';
import type { WidgetNode, WidgetTree } from '../../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import type { DesignState } from '../../state/design-state.ts';
import { editedTree } from '../../state/edited-document.ts';
import { componentOfInstance, findByName, requireDeclared } from '../component-interface.ts';
import { type AddedEvent, newEventAction } from '../event-actions.ts';
import { requireProject, requireWidget } from '../finding.ts';
import { invalidArgument, toolFailure } from '../tool-failure.ts';
import type { EditHandler } from '../tool-handlers.ts';
import { offeredEvents } from './widget-catalog.ts';

export const widgetSetEvents: EditHandler<'widget_set_events'> = (
  draft,
  { id: ref, add = [], removeCodes = [], removeTriggers = [] },
) => {
  if (add.length + removeCodes.length + removeTriggers.length === 0) {
    throw invalidArgument('Nothing to change.', 'Give add, removeCodes and/or removeTriggers.');
  }
  const state = draft.getState();
  const edit = new EventEdit(state, requireWidget(state, ref));
  for (const code of removeCodes) edit.removeCode(code);
  const removedTriggers = removeTriggers.map((name) => edit.removeTrigger(name));
  const added = add.map((entry) => edit.add(entry));
  const { widget, events } = edit;
  draft.design.updateWidget(widget.id, { events });
  const warning = lostSettingsWarning(add, editedTree(state));
  return {
    id: widget.id,
    varName: widget.varName,
    added,
    removed: removeCodes,
    ...(removedTriggers.length > 0 && { removedTriggers }),
    events: events.map(({ code, triggerId, actions }) => ({
      code,
      ...(triggerId && { trigger: true }),
      actionCount: actions.length,
    })),
    ...(warning && { warnings: [warning] }),
  };
};

/** Who opens another screen for a moment hardly wants to lose the settings of this one. */
function lostSettingsWarning(add: readonly AddedEvent[], tree: WidgetTree): string | undefined {
  const deletes = add.some(({ actions }) =>
    actions.some(({ type, autoDelete }) => type === 'screen-jump' && autoDelete === undefined),
  );
  const set = [...walkWidgets(tree)].filter(({ type }) => typesThatAreSet.includes(type));
  if (!deletes || set.length === 0) return undefined;
  const names = set.map(({ varName }) => varName);
  return `The screen-jump deletes this screen, with what the user has set on it (${firstNames(names, 5)}). Give it autoDelete false to keep that, or true if it is meant.`;
}

const typesThatAreSet: readonly string[] = [
  'lv_switch',
  'lv_checkbox',
  'lv_slider',
  'lv_dropdown',
  'lv_roller',
  'lv_spinbox',
  'lv_textarea',
] satisfies WidgetType[];

/** Bound to an event of the widget as a whole by the user or a client, not by a keyboard. */
const isPlain = (event: EventBinding) =>
  !event.triggerId && event.buttonIndex === undefined && boundKeyboardId(event) === undefined;

class EventEdit {
  readonly #state: DesignState;
  readonly widget: WidgetNode;
  events: readonly EventBinding[];

  constructor(state: DesignState, widget: WidgetNode) {
    this.#state = state;
    this.widget = widget;
    this.events = widget.events ?? [];
  }

  removeCode(code: string): void {
    const { varName } = this.widget;
    const plain = this.events.filter(isPlain);
    const removed = plain.filter((event) => event.code === code);
    if (removed.length === 0) {
      const codes = plain.map((event) => event.code).join(', ');
      throw invalidArgument(
        `${varName} has no event ${code}.`,
        `Existing events: ${codes || '(none)'}.`,
      );
    }
    this.#remove(removed, code);
  }

  /** Gives the trigger's name as its component has it. */
  removeTrigger(name: string): string {
    const { varName, type } = this.widget;
    const component = this.#component();
    if (!component) {
      throw invalidArgument(
        `${varName} (${type}) is not a custom component instance, so it has no trigger events.`,
        'removeTriggers only applies to component instances.',
      );
    }
    const { triggers = [] } = component;
    const trigger = findByName(triggers, name);
    const bound = this.events.filter(({ triggerId }) => trigger && triggerId === trigger.id);
    if (!trigger || bound.length === 0) {
      const names = triggers
        .filter(({ id }) => this.events.some(({ triggerId }) => triggerId === id))
        .map((each) => each.name);
      throw invalidArgument(
        `${varName} has no event bound to trigger "${name}".`,
        `Bound triggers: ${names.join(', ') || '(none)'}.`,
      );
    }
    this.#remove(bound, `trigger ${trigger.name}`);
    return trigger.name;
  }

  #remove(removed: readonly EventBinding[], what: string): void {
    const isHandWritten = removed.some(({ actions }) =>
      actions.some(({ type }) => type === 'custom-code'),
    );
    if (isHandWritten) {
      throw toolFailure(
        'precondition-failed',
        `The ${what} event of ${this.widget.varName} contains hand-written code and is not removed.`,
        'Ask the user to remove it in the editor event panel.',
      );
    }
    this.events = this.events.filter((event) => !removed.includes(event));
  }

  add({ code, trigger: triggerName, actions: inputs }: AddedEvent) {
    if ((code === undefined) === (triggerName === undefined)) {
      throw invalidArgument(
        'Each event needs exactly one of "code" and "trigger".',
        'Use code for a normal event (e.g. LV_EVENT_CLICKED) or trigger for a component trigger name.',
      );
    }
    const trigger = triggerName === undefined ? undefined : this.#requireTrigger(triggerName);
    const eventCode = trigger?.code ?? this.#requireOffered(code ?? '');
    const event = this.events.find((each) =>
      trigger ? each.triggerId === trigger.id : isPlain(each) && each.code === eventCode,
    );
    const added = inputs.map((input) => newEventAction(this.#state, input));
    const actions = added.reduce(withAction, event?.actions ?? []);
    if (actions.filter(({ type }) => type === 'screen-jump').length > 1) {
      const argument = trigger ? 'removeTriggers' : 'removeCodes';
      throw invalidArgument(
        'An event can contain only one screen-jump.',
        `Remove the existing event with ${argument} or give one screen-jump.`,
      );
    }
    this.events = event
      ? this.events.map((each) => (each === event ? { ...event, actions } : each))
      : [...this.events, this.#newEvent(eventCode, trigger, actions)];
    return {
      code: eventCode,
      ...(trigger && { trigger: trigger.name }),
      actionCount: added.length,
      appended: event !== undefined,
    };
  }

  #newEvent(
    code: string,
    trigger: ComponentTrigger | undefined,
    actions: readonly EventAction[],
  ): EventBinding {
    return {
      id: newId(),
      code,
      ...(trigger && { triggerId: trigger.id }),
      handlerName: eventHandlerName(this.widget, { code }),
      actions,
    };
  }

  #requireTrigger(wanted: string): ComponentTrigger {
    const { varName, type } = this.widget;
    const component = this.#component();
    if (!component) {
      throw invalidArgument(
        `${varName} (${type}) is not a custom component instance, so "trigger" cannot be used.`,
        'Use code for normal widgets. Instances are marked with "component" in widget_tree.',
      );
    }
    return requireDeclared(component, 'trigger', wanted);
  }

  /** An event that the widget can send as it is. */
  #requireOffered(code: string): string {
    const { varName, type, flags = [] } = this.widget;
    const offered = offeredEvents(type, this.#state.kzProject?.lvglVersion);
    const event = offered.find((each) => each.code === code);
    if (!event) {
      const available = offered.map((each) => each.code);
      throw invalidArgument(
        `${code} is not an event ${type} can fire or the editor offers.`,
        `Valid events for ${type} (widget_catalog): ${available.join(', ')}.`,
        { available },
      );
    }
    const { flag } = event;
    if (!flag || flags.includes(flag)) return code;
    throw toolFailure(
      'precondition-failed',
      `${code} never fires on ${varName} unless it has the "${flag}" flag.`,
      `Call widget_update with flags including "${flag}" first (the complete flag list replaces the old one).`,
      { requiredFlag: flag },
    );
  }

  #component(): ComponentDef | undefined {
    return componentOfInstance(requireProject(this.#state), this.widget);
  }
}

/** What changes the same widget stands together, as in the event panel. */
function withAction(actions: readonly EventAction[], action: EventAction): readonly EventAction[] {
  const target = targetKey(action);
  const last = target ? actions.findLastIndex((other) => targetKey(other) === target) : -1;
  return last < 0 ? [...actions, action] : actions.toSpliced(last + 1, 0, action);
}

function targetKey(action: EventAction): string | undefined {
  if (action.type === 'component-action') return undefined;
  const widgetId = targetWidgetIdOf(action);
  if (widgetId) return `widget:${widgetId}`;
  return action.type === 'screen-jump' ? `screen:${action.targetScreenId}` : undefined;
}
