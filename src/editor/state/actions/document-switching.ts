import { patchFields } from '../../../base/change-fields.ts';
import { findComponentById } from '../../../model/components/component-def.ts';
import {
  componentScreenId,
  parseComponentScreenId,
} from '../../../model/components/component-documents.ts';
import { t } from '../../i18n/texts.ts';
import { logDroppedBindings, pruneProjectComponentBindings } from '../component-bindings.ts';
import type { DesignState } from '../design-state.ts';
import { withLoadedDocument } from '../loaded-document.ts';
import { withNewUsage } from '../project-edits.ts';
import { withSelectionOf } from '../selected-widgets.ts';
import { addLog } from './log.ts';
import { selectWidget } from './selection.ts';

/** Components have screen ids as well. */
export function switchScreen(state: DesignState, screenId: string): DesignState {
  const componentId = parseComponentScreenId(screenId);
  if (componentId !== undefined) return openComponent(state, componentId);
  const screen = state.kzProject?.screens.find(({ id }) => id === screenId);
  if (!screen) return state;
  if (screenId === state.activeScreenId) return patchFields(state, { activeCenterTab: 'canvas' });
  return showScreen(state, screenId, `${t('logs.switchScreen')} ${screen.name}`);
}

export function openComponent(state: DesignState, id: string): DesignState {
  const { kzProject, activeComponentId, activeScreenId, componentReturnScreenId } = state;
  if (id === activeComponentId) return patchFields(state, { activeCenterTab: 'canvas' });
  const component = findComponentById(kzProject?.components, id);
  if (!component) return state;
  const opened: DesignState = {
    ...withLoadedDocument(state, componentScreenId(id)),
    activeComponentId: id,
    componentReturnScreenId: activeComponentId === null ? activeScreenId : componentReturnScreenId,
    activeSlots: {},
    activeCenterTab: 'canvas',
  };
  return addLog(withNewUsage(opened), t('logs.component.opened', { name: component.name }));
}

/** Goes back to the screen that the component was opened from. */
export function closeComponent(state: DesignState): DesignState {
  const { kzProject, activeComponentId, componentReturnScreenId } = state;
  if (!kzProject || activeComponentId === null) return state;
  const { screens, components } = kzProject;
  const screen = screens.find(({ id }) => id === componentReturnScreenId) ?? screens[0];
  if (!screen) return state;
  const name = findComponentById(components, activeComponentId)?.name ?? '';
  const closed = showScreen(state, screen.id, t('logs.component.closed', { name }));
  return withNewUsage({ ...closed, activeSlots: {} });
}

/** Goes on with the screen or component of an earlier state, as if it had never been left. */
export function returnToDocument(state: DesignState, earlier: DesignState): DesignState {
  const { activeScreenId, activeComponentId, componentReturnScreenId, lastComponentId } = earlier;
  const { activeSlots, screenSwitchToken, activeCenterTab, past, future, historyMerge } = earlier;
  return {
    ...withSelectionOf(state, earlier),
    ...{ activeScreenId, activeComponentId, componentReturnScreenId, lastComponentId },
    ...{ activeSlots, screenSwitchToken, activeCenterTab, past, future, historyMerge },
  };
}

export function goToComponentInstance(
  state: DesignState,
  screenId: string,
  instanceId: string,
): DesignState {
  const shown = switchScreen(state, screenId);
  return shown.activeScreenId === screenId ? selectWidget(shown, instanceId) : shown;
}

function showScreen(state: DesignState, screenId: string, logText: string): DesignState {
  const { kzProject } = state;
  if (!kzProject) return state;
  // A component may have lost triggers and actions while it was edited.
  const { project, dropped } =
    state.activeComponentId === null
      ? { project: kzProject, dropped: undefined }
      : pruneProjectComponentBindings(kzProject);
  const screen = project.screens.find(({ id }) => id === screenId);
  if (!screen) return state;
  const shown: DesignState = {
    ...withLoadedDocument(state, screen.id),
    kzProject: project,
    activeComponentId: null,
    componentReturnScreenId: null,
    activeCenterTab: 'canvas',
  };
  const logged = addLog(shown, logText);
  return dropped ? logDroppedBindings(logged, dropped) : logged;
}
