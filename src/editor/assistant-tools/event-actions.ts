import type { ArgsOf } from '../../assistant/catalogue/catalogue.ts';
import { newId } from '../../base/ids.ts';
import { requireScreen } from '../../design-kit/checks/require-screen.ts';
import {
  changeableStates,
  generalChangeProps,
  getContentChangeProps,
  widgetFlagNames,
} from '../../model/events/change-props.ts';
import {
  type EventAction,
  type GeneralChange,
  screenJumpSettings,
  type ValueChange,
} from '../../model/events/event-action.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import type { PropValue, WidgetNode } from '../../model/widgets/widget-node.ts';
import type { DesignState } from '../state/design-state.ts';
import { componentOfInstance, requireDeclared } from './component-interface.ts';
import { requireProject, requireWidget } from './finding.ts';
import { checkStyle, checkStylePlace } from './styles.ts';
import { invalidArgument, toolFailure } from './tool-failure.ts';

export type AddedEvent = NonNullable<ArgsOf<'widget_set_events'>['add']>[number];
type ActionInput = AddedEvent['actions'][number];

/** What a client wants an event to do, as the design stores it. */
export function newEventAction(state: DesignState, input: ActionInput): EventAction {
  switch (input.type) {
    case 'screen-jump':
      return newScreenJump(state, input);
    case 'component-action':
      return newComponentAction(state, input);
    case 'set-style':
    case 'set-general':
    case 'set-value':
      return newChange(state, input);
  }
}

function newScreenJump(state: DesignState, input: ActionInput): EventAction {
  const { screens } = requireProject(state);
  const screen = requireScreen(screens, required(input, 'screen'));
  if (screen.id === state.activeScreenId) {
    const others = screens.filter((other) => other !== screen).map(({ name }) => name);
    throw invalidArgument(
      `Cannot jump to the screen the widget is on (${screen.name}).`,
      `Pick another screen: ${others.join(', ') || '(none)'}.`,
    );
  }
  return {
    id: newId(),
    type: 'screen-jump',
    targetScreenId: screen.id,
    ...screenJumpSettings({
      screenAnimType: input.animation,
      screenAnimDurationMs: input.durationMs,
      screenAnimDelayMs: input.delayMs,
      screenAutoDelete: input.autoDelete,
    }),
  };
}

function newComponentAction(state: DesignState, input: ActionInput): EventAction {
  const target = requireWidget(state, required(input, 'target'));
  const wanted = required(input, 'componentAction');
  const component = componentOfInstance(requireProject(state), target);
  if (!component) {
    throw invalidArgument(
      `${target.varName} (${target.type}) is not a custom component instance.`,
      'target must be an instance on the active screen (component_instance_add creates one; widget_tree marks them with "component").',
    );
  }
  const action = requireDeclared(component, 'action', wanted);
  return {
    type: 'component-action',
    ...aimedAt(state, target),
    componentActionId: action.id,
    componentActionName: action.name,
  };
}

function newChange(state: DesignState, input: ActionInput): EventAction {
  const project = requireProject(state);
  const target = requireWidget(state, required(input, 'target'));
  const property = required(input, 'property');
  const value = required(input, 'value');
  const change = {
    type: 'set-style',
    ...aimedAt(state, target),
    styleChanges: [],
    generalChanges: [],
  } as const;
  if (input.type === 'set-general') {
    return { ...change, generalChanges: [checkGeneralChange(property, value)] };
  }
  if (input.type === 'set-value') {
    return { ...change, valueChanges: [checkContentChange(project, target, property, value)] };
  }
  const place = checkStylePlace(project, target.type, input);
  return { ...change, styleChanges: [checkStyle(project, target.type, place, property, value)] };
}

const aimedAt = ({ activeScreenId }: DesignState, { id, varName }: WidgetNode) => ({
  id: newId(),
  targetWidgetId: id,
  targetWidgetVarName: varName,
  targetScreenId: activeScreenId,
});

function required<Field extends keyof ActionInput>(
  input: ActionInput,
  field: Field,
): NonNullable<ActionInput[Field]> {
  const value = input[field];
  if (value !== undefined) return value as NonNullable<ActionInput[Field]>;
  throw invalidArgument(
    `Action "${input.type}" requires "${field}".`,
    `See the widget_set_events description for the fields of ${input.type}.`,
  );
}

function checkGeneralChange(property: string, value: PropValue): GeneralChange {
  const prop = generalChangeProps.find(({ key }) => key === property);
  if (!prop) {
    const valid = generalChangeProps.map(({ key }) => key).join(', ');
    throw toolFailure(
      'invalid-property',
      `Unknown set-general property "${property}"`,
      `Valid properties: ${valid}.`,
    );
  }
  const { key, valueType } = prop;
  switch (valueType) {
    case 'VISIBLE_RADIO':
      return { property: key, value: checkChoice(key, value, ['show', 'hide']) };
    case 'STATE_SINGLE':
      return { property: key, value: checkChoice(key, value, changeableStates) };
    case 'FLAG_MULTI':
      return { property: key, value: checkFlags(key, value) };
    case 'INT':
      return { property: key, value: checkInteger(key, value) };
    case 'POSITION':
      return { property: key, value: checkPosition(value) };
  }
}

function checkChoice(property: string, value: PropValue, allowed: readonly string[]): string {
  const text = requireText(property, value, allowed);
  if (allowed.includes(text)) return text;
  throw invalidValue(property, value, `Allowed: ${allowed.join(', ')}.`);
}

function checkFlags(property: string, value: PropValue): string {
  const names = requireText(property, value, widgetFlagNames)
    .split(',')
    .map((name) => name.trim());
  if (names.every((name) => widgetFlagNames.some((flag) => flag === name))) return names.join(',');
  throw invalidValue(property, value, `Allowed: ${widgetFlagNames.join(', ')} (comma separated).`);
}

function requireText(property: string, value: PropValue, allowed: readonly string[]): string {
  if (typeof value === 'string') return value;
  throw invalidArgument(
    `${property} must be a string, got ${JSON.stringify(value)}.`,
    `Allowed: ${allowed.join(', ')}.`,
  );
}

function checkInteger(property: string, value: PropValue): number {
  if (typeof value === 'number' && Number.isInteger(value)) return value;
  throw invalidArgument(
    `${property} must be an integer, got ${JSON.stringify(value)}.`,
    'Give a whole number of pixels.',
  );
}

function checkPosition(value: PropValue): string {
  const [, x, y] = /^\s*(-?\d+)\s*,\s*(-?\d+)\s*$/.exec(String(value)) ?? [];
  if (x !== undefined && y !== undefined) return `${x},${y}`;
  throw invalidValue('position', value, 'Use "x,y" with whole numbers, e.g. "10,20".');
}

const invalidValue = (property: string, value: PropValue, hint: string) =>
  invalidArgument(`Invalid value for ${property}: ${JSON.stringify(value)}.`, hint);

function checkContentChange(
  { assets }: ProjectDocument,
  { varName, type }: WidgetNode,
  property: string,
  value: PropValue,
): ValueChange {
  const props = getContentChangeProps(type);
  const prop = props.find(({ key }) => key === property);
  if (!prop) {
    throw toolFailure(
      'invalid-property',
      `${varName} (${type}) does not support set-value "${property}"`,
      props.length > 0
        ? `Supported for ${type}: ${props.map(({ key }) => key).join(', ')}.`
        : `${type} has no settable content; use set-style or set-general.`,
    );
  }
  const { key, valueType } = prop;
  switch (valueType) {
    case 'TEXT':
      if (typeof value === 'string') return { property: key, value };
      throw invalidArgument(`${key} must be a string.`, 'Give the text to show.');
    case 'INT':
      return { property: key, value: checkInteger(key, value) };
    case 'INDEX':
      if (checkInteger(key, value) >= 0) return { property: key, value: Number(value) };
      throw invalidArgument(`${key} must be 0 or greater.`, 'It is a zero-based index.');
    case 'IMAGE':
      return { property: key, value: checkImage(assets.images, value) };
  }
}

function checkImage(images: readonly string[], value: PropValue): string {
  const image = images.find((path) => path === value);
  if (image !== undefined) return image;
  const available = images.slice(0, 20);
  throw toolFailure(
    'not-found',
    `Image not found in the project: ${JSON.stringify(value)}`,
    available.length > 0
      ? `Available images (resource_list): ${available.join(', ')}`
      : 'The project has no imported images; the user has to import them in the resource panel first.',
    { available },
  );
}
