import type { StyleChange } from '../styles/style-change.ts';
import { mergeStyleChanges } from '../styles/style-rules.ts';
import type { WidgetNode, WidgetTree } from '../widgets/widget-node.ts';
import type { ComponentDef } from './component-def.ts';

/** The plain object that an instance is made of, with the component's widgets in it. */
export function instanceRoot(
  instance: WidgetNode,
  component: ComponentDef,
  children: WidgetTree,
): WidgetNode {
  return {
    ...instance,
    type: 'lv_obj',
    ...rootLook(instance, component),
    children,
  };
}

type RootLook = Pick<WidgetNode, 'properties' | 'styleChanges'>;

/** How an instance looks. The records stay the same until that changes: new ones are drawn anew. */
function rootLook(
  { properties, styleChanges }: WidgetNode,
  { background, backgroundOpacity }: ComponentDef,
): RootLook {
  const madeOf = [styleChanges, background, backgroundOpacity];
  const known = rootLooks.get(properties);
  if (known?.madeOf.every((value, index) => value === madeOf[index])) return known.look;
  const rootStyle = componentRootStyleChanges({ background, backgroundOpacity });
  const look = {
    properties: { ...properties, scrollbar_mode: 'OFF' },
    styleChanges: mergeStyleChanges(rootStyle, styleChanges),
  };
  rootLooks.set(properties, { madeOf, look });
  return look;
}

const rootLooks = new WeakMap<
  WidgetNode['properties'],
  { readonly madeOf: readonly unknown[]; readonly look: RootLook }
>();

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
