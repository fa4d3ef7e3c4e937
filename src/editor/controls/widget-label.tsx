import { findComponentById } from '../../model/components/component-def.ts';
import { isComponentInstance } from '../../model/components/component-instances.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { useDesign } from '../state/use-design.ts';
import { useTypeName } from './use-type-name.ts';

/** What a widget is: its type, or the component that it stands for. */
export function WidgetLabel({ widget }: { readonly widget: WidgetNode }) {
  const { type, componentId } = widget;
  const typeName = useTypeName(type);
  const component = useDesign(({ kzProject }) =>
    findComponentById(kzProject?.components, componentId),
  );
  return isComponentInstance(widget) ? (component?.name ?? componentId) : typeName;
}
