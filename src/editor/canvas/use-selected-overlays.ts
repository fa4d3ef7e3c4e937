import { instanceWidgetKey } from '../../model/components/component-instances.ts';
import { useDesign } from '../state/use-design.ts';

/** What looks selected on the canvas: an inner widget stands for the instance that it belongs to. */
export function useSelectedOverlays(): ReadonlySet<string> {
  const selectedIds = useDesign((state) => state.selectedIds);
  const child = useDesign((state) => state.selectedInstanceChild);
  return new Set(child ? [instanceWidgetKey(child.instanceId, child.childId)] : selectedIds);
}
