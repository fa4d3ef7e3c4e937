import { parseInstanceWidgetKey } from '../../model/components/component-instances.ts';
import { design, designStore } from '../state/design-store.ts';

/** Selects a widget, or one inside a component instance, and shows its properties. */
export function selectOnCanvas(id: string, additive = false): void {
  const inner = parseInstanceWidgetKey(id);
  if (inner) design.selectInstanceChild(inner.instanceId, inner.childId);
  else design.selectWidget(id, { additive });
  design.setActiveRightTab('properties');
}

/** Selects the edited screen or component itself. */
export function selectDocument(): void {
  design.selectScreen(designStore.getState().activeScreenId);
}
