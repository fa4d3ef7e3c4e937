import type { StyleChange } from '../styles/style-change.ts';
import type { WidgetNode, WidgetProperties } from '../widgets/widget-node.ts';
import type { ComponentActionOperation } from './component-operations.ts';

/** A part that screens use again and again; each use is an instance. */
export interface ComponentDef {
  readonly id: string;
  /** A C identifier, unique without regard to case. */
  readonly name: string;
  /** Every instance has this size. */
  readonly w: number;
  readonly h: number;
  /** Where the component's box lies on the editing canvas. */
  readonly frameX?: number;
  readonly frameY?: number;
  readonly widgets: readonly WidgetNode[];
  /** Events it exposes. An empty list is stored as absent, also for `actions`. */
  readonly triggers?: readonly ComponentTrigger[];
  /** Operations it exposes. */
  readonly actions?: readonly ComponentInterfaceAction[];
  readonly background?: string;
  readonly backgroundOpacity?: number;
}

export interface ComponentTrigger {
  readonly id: string;
  readonly name: string;
  readonly widgetId: string;
  /** An LVGL event code. */
  readonly code: string;
}

export interface ComponentInterfaceAction {
  readonly id: string;
  readonly name: string;
  readonly widgetId: string;
  readonly operation: ComponentActionOperation;
}

/** Absent when nothing has the id, also for an empty one. */
export function findComponentById(
  components: readonly ComponentDef[] | undefined,
  id: string | undefined,
): ComponentDef | undefined {
  return id ? components?.find((component) => component.id === id) : undefined;
}

/** What one instance changes, by the inner widget's id. */
export type InstanceOverrides = Readonly<Record<string, InstanceOverride>>;

/** What one instance changes in one inner widget. Absent fields leave the widget's own. */
export interface InstanceOverride {
  readonly properties?: WidgetProperties;
  /** An empty key removes the inner widget's binding. */
  readonly textKeys?: Readonly<Record<string, string>>;
  readonly styleChanges?: readonly StyleChange[];
  readonly hidden?: boolean;
  readonly flags?: readonly string[];
  readonly x?: number;
  readonly y?: number;
  readonly w?: number;
  readonly h?: number;
}
