import { checkPlace } from '../check-place.ts';
import { requireComponent, requireScreenCanvas } from '../components.ts';
import { requireContainer } from '../finding.ts';
import { toolFailure } from '../tool-failure.ts';
import type { EditHandler } from '../tool-handlers.ts';
import { widgetsAddedSince } from './widget-edits.ts';

export const componentInstanceAdd: EditHandler<'component_instance_add'> = (
  draft,
  { component: ref, parentId, x, y },
) => {
  const before = draft.getState();
  checkPlace({ x, y });
  requireScreenCanvas(before);
  const component = requireComponent(before, ref);
  const parent =
    parentId === undefined ? undefined : requireContainer(before, parentId, 'ui_component');
  draft.design.addComponentInstance(component.id, x, y, parent?.id);
  const [instance] = widgetsAddedSince(before, draft.getState());
  if (!instance) throw toolFailure('internal', `The editor did not place ${component.name}.`);
  const { id, varName, w, h } = instance;
  return { id, varName, component: component.name, x: instance.x, y: instance.y, w, h };
};
