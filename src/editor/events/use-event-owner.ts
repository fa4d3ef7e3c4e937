import { useMemo } from 'react';
import type { ActionTargets } from '../../model/events/action-conversion.ts';
import { parseScreenOwnerId, screenAsWidget } from '../../model/events/event-owner.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { findWidgetById, walkWidgets } from '../../model/widgets/widget-tree.ts';
import type { DesignState } from '../state/design-state.ts';
import { useDesign } from '../state/use-design.ts';

/** What the panel shows the events of: the selected widget or else the edited screen. */
export function useEventOwner(): WidgetNode | undefined {
  const widget = useDesign(({ widgets, selectedId }) => findWidgetById(widgets, selectedId ?? ''));
  const screen = useEditedScreenAsWidget();
  return widget ?? screen;
}

/** A widget of the edited document or, in the form of one, any screen. */
export function useOwnerById(ownerId: string): WidgetNode | undefined {
  const widget = useDesign(({ widgets }) => findWidgetById(widgets, ownerId));
  const screenId = parseScreenOwnerId(ownerId);
  const screen = useDesign(({ kzProject }) => kzProject?.screens.find(({ id }) => id === screenId));
  return useMemo(() => widget ?? (screen && screenAsWidget(screen)), [widget, screen]);
}

/** Absent while a component is edited. */
export function useEditedScreenAsWidget(): WidgetNode | undefined {
  const screen = useDesign(editedScreen);
  return useMemo(() => screen && screenAsWidget(screen), [screen]);
}

const editedScreen = ({ kzProject, activeScreenId, activeComponentId }: DesignState) =>
  activeComponentId === null
    ? kzProject?.screens.find(({ id }) => id === activeScreenId)
    : undefined;

const noScreens: ActionTargets['screens'] = [];

/** A component doesn't know what it will stand beside, so its actions have no targets. */
export function useActionTargets(): ActionTargets {
  const tree = useDesign((state) => state.widgets);
  const screens = useDesign(({ kzProject }) => kzProject?.screens) ?? noScreens;
  const activeScreenId = useDesign((state) => state.activeScreenId);
  const isComponent = useDesign((state) => state.activeComponentId !== null);
  return useMemo(
    () => ({ widgets: isComponent ? [] : [...walkWidgets(tree)], screens, activeScreenId }),
    [tree, screens, activeScreenId, isComponent],
  );
}
