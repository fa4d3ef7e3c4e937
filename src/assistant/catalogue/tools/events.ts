/*
 * Declares the tool that binds actions to widget events, with nested schemas: a call holds events,
 * and each event holds the actions to run in order. One action schema covers five kinds of action,
 * so nearly all of its fields are optional and their texts say which kind uses them. Property
 * names and the usual values of a screen jump are read from the event model while the module
 * loads, so the texts the assistant sees stay in step with it. The nested objects are strict, so a
 * misspelled field is refused instead of ignored.
 */
import { z } from 'zod';
import { oneLine } from '../../../base/one-line.ts';
import { contentChangeProps, generalChangeProps } from '../../../model/events/change-props.ts';
import { screenAnimTypes, screenJumpSettings } from '../../../model/events/event-action.ts';
import { defineTool, destructive, editsDocument, propertyValue, reference } from '../tool-spec.ts';

// What happens when the user of the device touches a widget.

const milliseconds = (description: string) =>
  z.int().min(0).max(60_000).optional().describe(description);

/**
 * Turns a property table into text: entries with the keys a and b become "a, b". It asks for no
 * more than a readonly list of objects with a key, so the general and the content table both fit
 * even if their other fields differ.
 */
const keysOf = (props: readonly { readonly key: string }[]) =>
  props.map(({ key }) => key).join(', ');

/**
 * The settings that result when nothing is given, in other words the defaults. Quoting them below
 * from here, instead of typing the numbers into the texts, keeps the texts right when the model's
 * defaults change.
 */
const usualJump = screenJumpSettings({});

/** Which fields a type needs is for the tool to find out. */
const eventActionInput = z.strictObject({
  type: z
    .enum(['screen-jump', 'set-style', 'set-general', 'set-value', 'component-action'])
    .describe('Kind of action.'),
  target: reference(
    'Target widget id or varName on the active screen. Required for set-style, set-general, set-value and component-action (there: a custom component instance).',
  ).optional(),
  componentAction: reference(
    "component-action only: name of an action declared on the target instance's component (see component_list).",
  ).optional(),
  screen: reference(
    'Target screen id or name. Required for screen-jump; must not be the active screen.',
  ).optional(),
  property: reference(
    `set-style: a style property of widget_catalog (with part and state). set-general: ${keysOf(generalChangeProps)}. set-value: ${keysOf(contentChangeProps)}.`,
  ).optional(),
  value: propertyValue
    .optional()
    .describe(
      'Value for the property. For set-general: visible "show" or "hide", add_flag and clear_flag a comma list such as "clickable,scrollable", add_state and clear_state one state, width and height an integer, position "x,y".',
    ),
  part: reference('set-style only: style part, default "main".').optional(),
  state: reference('set-style only: style state, default "default".').optional(),
  animation: z
    .enum(screenAnimTypes)
    .optional()
    .describe(`screen-jump only, default "${usualJump.screenAnimType}".`),
  durationMs: milliseconds(`screen-jump only, default ${usualJump.screenAnimDurationMs}.`),
  delayMs: milliseconds(`screen-jump only, default ${usualJump.screenAnimDelayMs}.`),
  autoDelete: z
    .boolean()
    .optional()
    .describe(
      `screen-jump only: delete the old screen after the switch, default ${usualJump.screenAutoDelete}.`,
    ),
});

/**
 * An event is named by code or, on a component instance, by trigger. Both are optional here
 * because either may be the missing one; that exactly one is needed is a rule across two fields,
 * which the text of add states. actions needs at least one entry, so an event cannot be emptied by
 * adding it with no actions; removal goes through removeCodes and removeTriggers.
 */
const eventInput = z.strictObject({
  code: reference('Event code such as LV_EVENT_CLICKED.').optional(),
  trigger: reference('Component trigger name; component instances only.').optional(),
  actions: z.array(eventActionInput).min(1).describe('Run in order.'),
});

/**
 * Adding is not replacing: sending the same screen-jump for LV_EVENT_CLICKED twice leaves two
 * actions on that event. To change an action, the event is removed by its code or trigger and
 * added again with the complete list of actions. The annotations come after the spread and so
 * override those of editsDocument, marking the tool as destructive because it can remove bindings.
 */
export const widgetSetEvents = defineTool({
  ...editsDocument,
  name: 'widget_set_events',
  annotations: destructive,
  description: oneLine`
    Add or remove event bindings of a widget. code is an event code from widget_catalog; the actions
    run in order when it fires, one change per action. Supported actions: screen-jump (screen,
    optional animation, durationMs, delayMs, autoDelete), set-style (target, property, value,
    optional part and state), set-general (target, property, value), set-value (target, property,
    value; only for widget types that support it) and component-action (target: a custom component
    instance, componentAction: an action name from component_list; runs that action of that instance
    only). Values are fixed: what counts, or shows the value of a slider, is code of your own
    (custom_code_write). Hand-written code actions are NOT supported. Adding to an existing event
    code appends the actions. removeCodes deletes events by code, but an event that holds
    hand-written code is never removed. Events that can never fire for the widget (such as a click
    on a label without the "clickable" flag) are refused with the fix in the hint. On a component
    instance an event can be bound to a component trigger instead of a code: the code then comes
    from the trigger, and each instance keeps its own actions. Targets are looked up on the active
    screen. Everything is validated before anything changes. One undo step.`,
  input: {
    id: reference('Id or varName of the widget that owns the events.'),
    add: z
      .array(eventInput)
      .optional()
      .describe('Events to add; each gives exactly one of code and trigger.'),
    removeCodes: z
      .array(z.string().min(1))
      .optional()
      .describe('Event codes whose events are removed.'),
    removeTriggers: z
      .array(z.string().min(1))
      .optional()
      .describe('Trigger names whose bound events are removed; component instances only.'),
  },
});
