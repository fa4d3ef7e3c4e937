import { findComponentById } from '../../../model/components/component-def.ts';
import { componentSymbol } from '../../../model/components/component-names.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { escapeCComment } from '../c/c-text.ts';
import { widgetFlags } from '../c/object-flags.ts';
import { emitStyleChanges } from '../styles/emit-style-changes.ts';
import { toPixels } from '../widgets/whole-numbers.ts';
import { emitComponentOverrides } from './component-overrides.ts';

/** Makes an instance of a component, with what it changes in the widgets inside. */
export function emitComponentInstance(
  instance: WidgetNode,
  build: BuildContext,
  parent: string,
): string[] {
  const { varName, x, y, w, h, componentId = '', styleChanges = [] } = instance;
  const component = findComponentById(build.project.components, componentId);
  if (!component) {
    const quoted = `"${escapeCComment(componentId)}"`;
    return [
      `/* TODO: component ${quoted} of instance ${varName} was not found, nothing generated */`,
    ];
  }
  const object = `scr->${varName}.obj`;
  const pixels = (value: number) => toPixels(value, build);
  const hasOwnSize = w !== component.w || h !== component.h;
  return [
    `${componentSymbol(component)}_create(${parent}, &scr->${varName});`,
    `lv_obj_set_pos(${object}, ${pixels(x)}, ${pixels(y)});`,
    ...(hasOwnSize ? [`lv_obj_set_size(${object}, ${pixels(w)}, ${pixels(h)});`] : []),
    ...emitComponentOverrides(instance, build),
    ...build.target.flags.set(object, widgetFlags(instance), true),
    ...emitStyleChanges(styleChanges, object, build, () => ({ width: w, height: h })),
  ];
}
