/*
 * Decides what to show for a selected component instance: an error line with the raw id if its
 * component can't be found, the view of one inner widget, or the view of the whole instance.
 */
import { findComponentById } from '../../../model/components/component-def.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { findWidgetById } from '../../../model/widgets/widget-tree.ts';
import { useTexts } from '../../i18n/texts.ts';
import { useDesign } from '../../state/use-design.ts';
import { InstanceChildView } from './instance-child-view.tsx';
import { InstanceView } from './instance-view.tsx';
import './components.css';

/** A component instance as a whole, or one of the widgets inside it. */
export function ComponentInstancePanel({ instance }: { readonly instance: WidgetNode }) {
  const t = useTexts();
  const { id, componentId } = instance;
  const component = useDesign(({ kzProject }) =>
    findComponentById(kzProject?.components, componentId),
  );
  const selected = useDesign((state) => state.selectedInstanceChild);
  if (!component) {
    return (
      <p className="row-note error">
        {t('component.instance.title')}: {componentId}
      </p>
    );
  }
  // A child selection counts only if it belongs to this instance. An id that is no longer in the
  // component falls back to the whole instance.
  const inner =
    selected?.instanceId === id ? findWidgetById(component.widgets, selected.childId) : undefined;
  // The key remounts the view for another child, so no half-typed input carries over.
  return inner ? (
    <InstanceChildView key={`${id}:${inner.id}`} instance={instance} inner={inner} />
  ) : (
    <InstanceView instance={instance} component={component} />
  );
}
