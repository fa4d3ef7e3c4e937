import { oncePerRecord } from '../../base/once-per-record.ts';
import type { StyleChange } from '../styles/style-change.ts';
import { mergeStyleChanges } from '../styles/style-rules.ts';
import type { WidgetNode, WidgetTree } from '../widgets/widget-node.ts';
import type { ComponentDef } from './component-def.ts';
import { applyComponentOverrides } from './instance-overrides.ts';

/** What an instance shows: a plain object with the component's widgets, which keep their ids. */
export function instanceContents(instance: WidgetNode, component: ComponentDef): WidgetNode {
  const inner = applyComponentOverrides(component, instance.componentOverrides);
  return instanceRoot(instance, component, inner);
}

/** The plain object that an instance is made of, with these widgets in it. */
export function instanceRoot(
  instance: WidgetNode,
  component: ComponentDef,
  children: WidgetTree,
): WidgetNode {
  const { properties, styleChanges } = instance;
  const { background, backgroundOpacity } = component;
  return {
    ...instance,
    type: 'lv_obj',
    ...rootLook(properties, styleChanges, background, backgroundOpacity),
    children,
  };
}

/** How an instance looks. The records stay the same until that changes: new ones are drawn anew. */
const rootLook = oncePerRecord(
  (
    properties: WidgetNode['properties'],
    styleChanges: WidgetNode['styleChanges'],
    background: ComponentDef['background'],
    backgroundOpacity: ComponentDef['backgroundOpacity'],
  ): Pick<WidgetNode, 'properties' | 'styleChanges'> => ({
    properties: { ...properties, scrollbar_mode: 'OFF' },
    styleChanges: mergeStyleChanges(
      componentRootStyleChanges({ background, backgroundOpacity }),
      styleChanges,
    ),
  }),
);

/** A bare box: without these the theme would give it a border, round corners and padding. */
export function componentRootStyleChanges({
  background,
  backgroundOpacity = 0,
}: Pick<ComponentDef, 'background' | 'backgroundOpacity'>): StyleChange[] {
  const values = {
    ...(background && { bg_color: background }),
    bg_opa: backgroundOpacity,
    border_width: 0,
    radius: 0,
    pad_top: 0,
    pad_bottom: 0,
    pad_left: 0,
    pad_right: 0,
  };
  return Object.entries(values).map(([property, value]) => ({
    property,
    part: 'main',
    state: 'default',
    value,
  }));
}
