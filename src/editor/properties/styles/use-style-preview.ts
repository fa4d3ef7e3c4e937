import { useEffect } from 'react';
import { instanceWidgetKey } from '../../../model/components/component-instances.ts';
import type { DesignState } from '../../state/design-state.ts';
import { design, designStore } from '../../state/design-store.ts';
import { type StylePatch, type StylePlace, styleChangesOf } from './style-edits.ts';

/** Lets the canvas show the selected widget as the style editor does. */
export function useStylePreview({ part, state }: StylePlace) {
  useEffect(() => {
    design.setPreviewStylePart(part);
    design.setPreviewStyleState(state);
  }, [part, state]);
  useEffect(
    () => () => {
      design.setPreviewStylePart('main');
      design.setPreviewStyleState('default');
    },
    [],
  );
  return {
    preview(values: StylePatch) {
      const widgetId = styledWidgetId(designStore.getState());
      if (widgetId === null) return;
      design.setStylePreview({ widgetId, changes: styleChangesOf(values, { part, state }) });
    },
    endPreview: () => design.setStylePreview(null),
  };
}

/**
 * The id of the styled widget on the canvas, which knows each inner widget of an instance by a key
 * of its own.
 */
function styledWidgetId({ selectedId, selectedInstanceChild }: DesignState): string | null {
  if (!selectedInstanceChild) return selectedId;
  return instanceWidgetKey(selectedInstanceChild.instanceId, selectedInstanceChild.childId);
}
