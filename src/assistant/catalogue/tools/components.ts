/*
 * Declares the tools that manage custom components, from listing and creating to placing and
 * deleting them. Ids and names from component_list feed the other tools; component_open switches
 * the ordinary widget tools to the inside of a component until component_close saves it and
 * returns to the screen. Most tools share editsComponents, whose annotations replace those of
 * editsProject because they come after the spread. The text about allowed action operations is
 * computed from the component model while the module loads, so it follows the model without being
 * edited here.
 */
import { z } from 'zod';
import { groupBy } from '../../../base/lists.ts';
import { oneLine } from '../../../base/one-line.ts';
import {
  componentActionOperations,
  componentActionsForType,
  componentActionTargetsText,
  componentActionTargetTypes,
} from '../../../model/components/component-operations.ts';
import {
  defineTool,
  destructive,
  editsDocument,
  editsProject,
  readsDesign,
  reference,
} from '../tool-spec.ts';

// Custom components: groups of widgets that can be placed many times.

const editsComponents = { ...editsProject, annotations: destructive } as const;

/**
 * The one optional id decides the size of the answer: without it the tool gives an overview of all
 * components, with it a single component including its inner widget tree. Trigger and action
 * inputs refer to inner widgets, so their ids or varNames have to come from a call with an id.
 */
export const componentList = defineTool({
  ...readsDesign,
  name: 'component_list',
  description: oneLine`
    List the custom components (reusable widget groups), or describe one by id or name. Each has id,
    name, size (w, h), the number of instances placed on screens, its inner widgets as a tree (id,
    varName, type; only for a single component) and its interface: triggers {name, widget, event}
    that instances can bind events to, and actions {name, widget, operation} that events can call on
    an instance. Use these names in widget_set_events (trigger, componentAction) and the ids or
    names in component_update and component_instance_add. Make components with component_create.`,
  input: {
    id: reference(
      'Component id or name. Omit it to list all components without their inner widget trees.',
    ).optional(),
  },
});

/**
 * Only the length is checked here, because whether a name is still free depends on the other
 * components of the project. Zod schemas are immutable: the later .optional() and .describe()
 * calls return new schemas and leave this shared one as it is.
 */
const componentName = z.string().min(1).max(60);
/**
 * A rough range in whole pixels that holds for any project. The display size is not known when the
 * schema is built, so a width of 4000 passes here even for a 480 pixel display, where the text of
 * component_update gives the display size as the bound.
 */
const frameSide = z.int().min(10).max(4096);

/**
 * Whether widgets is given selects the way of working. Its array needs at least one entry, so an
 * empty list is refused instead of being taken for a request for an empty component; leaving the
 * field out is the only way to ask for that. widgetsIn repeats the key of that input field, so
 * rename both together. w, h and open belong to the empty form alone, which only their texts say,
 * since both forms share one flat input.
 */
export const componentCreate = defineTool({
  ...editsComponents,
  name: 'component_create',
  widgetsIn: 'widgets',
  description: oneLine`
    Create a custom component, in one of two ways. With widgets: turn existing widgets of the active
    screen into a component, like "Convert to component" in the editor. They must share one parent
    (children of a listed widget come along); lv_keyboard, lv_msgbox and other component instances
    are not allowed inside a component. The widgets are REMOVED from the screen and replaced in
    place by one instance, and the inner widgets get new ids. Refused, with the places, while
    actions or hand-written code reach across the border of the component. Not available while a
    component is open. Without widgets: make
    an EMPTY component of w x h pixels and, unless open is false, open it so that the widget tools
    (widget_add, widget_update, widget_set_style, widget_set_events, ops_apply, canvas_screenshot)
    edit its inner widgets, with x and y relative to the component, until component_close. The name
    is unique ignoring case. Place instances with component_instance_add. THIS CLEARS the user's
    whole undo history (the result reports the discarded step count) and cannot be undone.`,
  input: {
    widgets: z
      .array(z.string().min(1))
      .min(1)
      .max(100)
      .optional()
      .describe(
        'Ids or varNames of the widgets to move into the component, all with the same parent. Omit it to make an empty component.',
      ),
    name: componentName
      .optional()
      .describe('Component name (a C identifier); default the next free CustomContainerN.'),
    w: frameSide
      .optional()
      .describe('Empty component only: width, default half the display width.'),
    h: frameSide
      .optional()
      .describe('Empty component only: height, default half the display height.'),
    open: z
      .boolean()
      .optional()
      .describe('Empty component only: open it for editing at once; default true.'),
  },
});

/**
 * Shared by the tools that open and delete a component, so both accept an id or a name in the same
 * way.
 */
const listedComponent = reference('Component id or name (from component_list).');

/**
 * Has to be paired with component_close. In between, x and y mean positions inside the component
 * and the active screen is not what the widget tools edit, so a forgotten close sends later edits
 * to the wrong place.
 */
export const componentOpen = defineTool({
  ...editsComponents,
  name: 'component_open',
  opens: true,
  description: oneLine`
    Open a component for editing, like a double-click in the editor. Until component_close the
    canvas shows its inside, and the widget tools (widget_tree, widget_get, widget_add,
    widget_update, widget_delete, widget_reparent, widget_duplicate, widget_set_style,
    widget_set_events, ops_apply, pattern_insert, canvas_screenshot) work on its inner widgets, with
    x and y relative to the component. lv_keyboard, lv_msgbox and component instances cannot be
    added. The screen-level checks (design_autofix and the automatic designCheck) are not available
    while a component is open. Changes apply to every instance. Opening CLEARS the user's undo
    history (the result reports the discarded steps). Always call component_close afterwards;
    screen_set_active also leaves the component. Opening the component that is already open does
    nothing.`,
  input: { id: listedComponent },
});

/**
 * Needs no input because only one component can be open at a time. Deleting an inner widget takes
 * effect on the interface here: a trigger that pointed at it goes, and with it the events that
 * instances bound to that trigger.
 */
export const componentClose = defineTool({
  ...editsComponents,
  name: 'component_close',
  opens: true,
  description: oneLine`
    Leave component editing and return to the screen that was active before component_open. The
    inner widgets are saved into the component and all instances update. Triggers and actions that
    pointed at deleted inner widgets are removed, with the instance events bound to them and the
    calls to them; instance overrides that pointed at deleted inner widgets are dropped. CLEARS the
    user's undo history (the result reports the discarded step count). Does nothing when no
    component is open.`,
  input: {},
});

/**
 * mode is required and has no default, since the two modes treat existing instances in opposite
 * ways and neither can be undone. force matters only for "remove" with instances on screens;
 * "detach" keeps their widgets and does not need it.
 */
export const componentDelete = defineTool({
  ...editsComponents,
  name: 'component_delete',
  description: oneLine`
    Delete a component definition. Mode "detach" turns every instance into ordinary widgets;
    trigger-bound events and component-action calls that referred to those instances stay behind
    without effect (the result counts them in warnings). Mode "remove" deletes the instances too and
    is refused while instances exist unless force is true; events of other widgets that pointed at
    removed instances are cleaned up. THIS CANNOT BE UNDONE, and it clears the user's whole undo
    history (the result reports the discarded step count). Works while the component is open: it is
    closed first.`,
  input: {
    id: listedComponent,
    mode: z
      .enum(['detach', 'remove'])
      .describe('detach keeps the instances as plain widgets, remove deletes them.'),
    force: z
      .boolean()
      .optional()
      .describe('Required for mode "remove" when instances exist; only with the user\'s consent.'),
  },
});

/**
 * Shared by triggers and actions. Uniqueness within the component cannot be judged from one entry,
 * so the schema checks just a length of 1 to 40.
 */
const interfaceName = z.string().min(1).max(40);

/**
 * A strict object: an unknown or misspelled key is an error, while a plain zod object would drop
 * it silently. All three fields are required, because the list replaces the old one and an entry
 * cannot borrow missing parts from its predecessor.
 */
const componentTriggerInput = z.strictObject({
  name: interfaceName.describe(
    'Trigger name: a letter, then letters, digits or underscores; unique in the component ignoring case.',
  ),
  widget: reference('Inner widget (id or varName from component_list) whose event is the trigger.'),
  event: reference(
    'Event code of that widget, such as LV_EVENT_VALUE_CHANGED or LV_EVENT_CLICKED.',
  ),
});

/**
 * describeOperations runs right here, while the module loads, although it stands further down.
 * That works because function declarations are hoisted; as a const arrow function in the same
 * place it would throw a ReferenceError at this point.
 */
const componentActionInput = z.strictObject({
  name: interfaceName.describe('Action name, unique in the component ignoring case.'),
  widget: reference(
    'Inner widget (id or varName from component_list) that the action operates on.',
  ),
  operation: reference(
    `A parameterless operation with a guaranteed visible effect on the widget: ${describeOperations()}. Others are refused with the valid list in the hint.`,
  ),
});

/** With the widget types that each applies to. Those that apply to none are left out. */
function describeOperations(): string {
  // All widget types that are named as a target somewhere, in one flat list. A type may occur
  // several times, which does no harm because the next step collects into a set.
  const someTypes = Object.values(componentActionTargetTypes).flat();
  // Asks each type for its operations, so an operation counts as usable once at least one type
  // offers it. flatMap also passes the index and the array, so a second parameter added to
  // componentActionsForType would receive the index.
  const usable = new Set(someTypes.flatMap(componentActionsForType));
  // Filters the full list instead of spreading the set, so the text keeps the order of
  // componentActionOperations whatever order the types come in.
  const operations = componentActionOperations.filter((each) => usable.has(each));
  // The key is the finished target text, so operations with the same text share one entry and the
  // text is not repeated for each of them.
  const byTargets = groupBy(operations, componentActionTargetsText);
  // With operations a and b for targets T and operation c for targets U this gives "a, b (T); c
  // (U)". Commas separate operations and semicolons separate groups.
  return [...byTargets]
    .map(([targets, sharing]) => `${sharing.join(', ')} (${targets})`)
    .join('; ');
}

/**
 * For triggers and actions, a missing list and an empty one mean different things: leaving out
 * actions keeps them, [] removes them all, which is why neither array has a minimum. To add one
 * trigger to three existing ones, the call must send all four, the old ones under their old names,
 * because the name is what keeps bindings on instances valid. Renaming an entry therefore counts
 * as removing the old one and adding a new one.
 */
export const componentUpdate = defineTool({
  ...editsComponents,
  name: 'component_update',
  description: oneLine`
    Rename a component, resize its frame and/or declare its interface. w and h resize the frame and
    every instance follows, from 10 px up to the display size (or the current size when that is
    already larger). triggers are events that the component reports to the screen, each an event of
    an inner widget: on every instance bind a trigger to actions of its own with widget_set_events
    (trigger name instead of code). actions are parameterless operations on inner widgets that the
    screen calls on one instance through a component-action of widget_set_events. triggers and
    actions each REPLACE the whole old list when given: an empty list removes all, leaving one out
    keeps it. An entry with the name of an existing one keeps its identity, so bindings and calls
    stay valid; removed entries also remove the instance events bound to them and the calls to them
    on all screens (counted in droppedTriggerEvents and droppedActions). Event codes that never fire
    for the inner widget (such as a click on a label without the clickable flag) are refused with
    the fix in the hint. Everything is validated before anything changes. One undo step,
    except for the name, which stays; when bindings go, the undo history is cleared instead. Works while the component is open: inner widgets are read as
    they are then.`,
  input: {
    id: reference('Component id or name.'),
    name: componentName
      .optional()
      .describe('New component name (a C identifier, unique ignoring case).'),
    w: frameSide.optional().describe('New frame width.'),
    h: frameSide.optional().describe('New frame height.'),
    triggers: z
      .array(componentTriggerInput)
      .max(50)
      .optional()
      .describe('Complete trigger list, replacing the old one.'),
    actions: z
      .array(componentActionInput)
      .max(50)
      .optional()
      .describe('Complete action list, replacing the old one.'),
  },
});

/**
 * Spreads editsDocument instead of editsComponents, as it changes the active screen and not a
 * component definition. There is no width or height to pass, since the size comes from the
 * component. x and y are required whole numbers without a minimum, so an instance may start left
 * of or above the content area of its parent.
 */
export const componentInstanceAdd = defineTool({
  ...editsDocument,
  name: 'component_instance_add',
  description: oneLine`
    Place one instance of a component on the ACTIVE screen. The parent must be a container. The
    instance has the component's size and cannot be resized. Returns the instance id and varName:
    use them as target in widget_set_events, to bind a component trigger on the instance or to call
    one of its actions from another widget through component-action. Every instance is independent:
    its events do not affect other instances. Not available while the user edits a component. One
    undo step.`,
  input: {
    component: reference('Component id or name.'),
    parentId: reference('Parent container id or varName; default the screen.').optional(),
    x: z.int().describe('X relative to the parent content area.'),
    y: z.int().describe('Y relative to the parent content area.'),
  },
});
