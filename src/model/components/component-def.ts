import {
  essential,
  listOf,
  number,
  oneOf,
  record,
  required,
  text,
  type ValueOf,
} from '../project/record-kinds.ts';
import { widgetTree } from '../widgets/widget-node.ts';
import { componentActionOperations } from './component-operations.ts';

export type ComponentTrigger = ValueOf<typeof componentTrigger>;

const componentTrigger = record({
  id: required(text, ''),
  name: required(text, ''),
  widgetId: required(text, ''),
  /** An LVGL event code. */
  code: required(text, ''),
});

export type ComponentInterfaceAction = ValueOf<typeof componentInterfaceAction>;

const componentInterfaceAction = record({
  id: required(text, ''),
  name: required(text, ''),
  widgetId: required(text, ''),
  operation: essential(oneOf(...componentActionOperations)),
});

/** A part that screens use again and again; each use is an instance. */
export type ComponentDef = ValueOf<typeof componentDef>;

export const componentDef = record({
  id: required(text, ''),
  /** A C identifier, unique without regard to case. */
  name: required(text, ''),
  /** Every instance has this size. */
  w: required(number, 100),
  h: required(number, 100),
  /** Where the component's box lies on the editing canvas. */
  frameX: number,
  frameY: number,
  widgets: required(widgetTree, []),
  /** Events it exposes. An empty list is stored as absent, also for `actions`. */
  triggers: listOf(componentTrigger),
  /** Operations it exposes. */
  actions: listOf(componentInterfaceAction),
  background: text,
  backgroundOpacity: number,
});

/** Absent when nothing has the id, also for an empty one. */
export function findComponentById(
  components: readonly ComponentDef[] | undefined,
  id: string | undefined,
): ComponentDef | undefined {
  return id ? components?.find((component) => component.id === id) : undefined;
}
