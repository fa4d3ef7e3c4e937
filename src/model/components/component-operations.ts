import { typesWithValue } from '../widgets/widget-catalogue.ts';

/** The widget types that the operations of a group apply to. */
export const componentActionTargetTypes = {
  disableable: ['lv_btn', 'lv_switch', 'lv_checkbox', 'lv_textarea'],
  checkable: ['lv_btn', 'lv_switch', 'lv_checkbox'],
  text: ['lv_label', 'lv_textarea', 'lv_checkbox'],
  value: typesWithValue,
  // LVGL gives the focus only within an input group, and those are made by the firmware.
  focus: [],
  dropdown: ['lv_dropdown'],
  animation: ['lv_animimg'],
} as const satisfies Record<string, readonly string[]>;

export type ComponentActionGroup = keyof typeof componentActionTargetTypes;

/** In the order in which they are offered. Without a group: for every widget. */
const operationGroups = {
  show: undefined,
  hide: undefined,
  'toggle-hidden': undefined,
  enable: 'disableable',
  disable: 'disableable',
  check: 'checkable',
  uncheck: 'checkable',
  'toggle-checked': 'checkable',
  'clear-text': 'text',
  'increment-value': 'value',
  'decrement-value': 'value',
  focus: 'focus',
  'clear-focus': 'focus',
  open: 'dropdown',
  close: 'dropdown',
  'start-animation': 'animation',
  'stop-animation': 'animation',
} as const satisfies Record<string, ComponentActionGroup | undefined>;

/** What a component can let the screen do with one of its widgets. */
export type ComponentActionOperation = keyof typeof operationGroups;

export const componentActionOperations = Object.keys(
  operationGroups,
) as readonly ComponentActionOperation[];

export function componentActionGroup(
  operation: ComponentActionOperation,
): ComponentActionGroup | undefined {
  return operationGroups[operation];
}

export function isComponentActionApplicable(
  operation: ComponentActionOperation,
  type: string,
): boolean {
  return targetTypes(operation)?.includes(type) ?? true;
}

export function componentActionsForType(type: string): ComponentActionOperation[] {
  return componentActionOperations.filter((operation) =>
    isComponentActionApplicable(operation, type),
  );
}

/** The types in words, for the assistant. */
export function componentActionTargetsText(operation: ComponentActionOperation): string {
  const types = targetTypes(operation);
  if (!types) return 'all widgets';
  return (
    types.join(', ') ||
    'none (focus depends on the firmware input groups, so its effect cannot be guaranteed)'
  );
}

function targetTypes(operation: ComponentActionOperation): readonly string[] | undefined {
  const group = componentActionGroup(operation);
  return group && componentActionTargetTypes[group];
}
