import {
  type Kind,
  listOf,
  mapOf,
  number,
  plainValue,
  record,
  text,
  type ValueOf,
  yesNo,
} from '../project/record-kinds.ts';
import { styleChange } from '../styles/style-change.ts';
import type { WidgetProperties } from '../widgets/widget-node.ts';

export const widgetProperties: Kind<WidgetProperties> = mapOf(plainValue);

/** What one instance changes in one inner widget. Absent fields leave the widget's own. */
export type InstanceOverride = ValueOf<typeof instanceOverride>;

export const instanceOverride = record({
  properties: widgetProperties,
  /** An empty key removes the inner widget's binding. */
  textKeys: mapOf(text),
  styleChanges: listOf(styleChange),
  hidden: yesNo,
  flags: listOf(text),
  x: number,
  y: number,
  w: number,
  h: number,
});

/** What one instance changes, by the inner widget's id. */
export type InstanceOverrides = Readonly<Record<string, InstanceOverride>>;
