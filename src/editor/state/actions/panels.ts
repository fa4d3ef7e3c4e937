import { patchFields } from '../../../base/change-fields.ts';
import { findComponentById } from '../../../model/components/component-def.ts';
import type {
  BottomTab,
  CenterTab,
  DesignState,
  LeftPanelTab,
  PanelState,
  RightTab,
} from '../design-state.ts';
import { closeComponent, openComponent } from './document-switching.ts';

export function setActiveCenterTab(state: DesignState, activeCenterTab: CenterTab): DesignState {
  return patchFields(state, { activeCenterTab });
}

export function setActiveBottomTab(state: DesignState, activeBottomTab: BottomTab): DesignState {
  return patchFields(state, { activeBottomTab });
}

export function setActiveRightTab(state: DesignState, activeRightTab: RightTab): DesignState {
  return patchFields(state, { activeRightTab });
}

/** The canvas follows: the component tab edits a component, the layer tab a screen. */
export function setLeftPanelTab(state: DesignState, leftPanelTab: LeftPanelTab): DesignState {
  if (leftPanelTab === 'palette') return patchFields(state, { leftPanelTab });
  const shown = patchFields(state, { leftPanelTab, activeCenterTab: 'canvas' });
  return leftPanelTab === 'layer' ? closeComponent(shown) : openLastComponent(shown);
}

function openLastComponent(state: DesignState): DesignState {
  const { kzProject, activeComponentId, lastComponentId } = state;
  const components = kzProject?.components ?? [];
  const component = findComponentById(components, lastComponentId ?? '') ?? components[0];
  return component && !activeComponentId ? openComponent(state, component.id) : state;
}

export const togglePalettePopOut = toggle('isPalettePoppedOut');
export const togglePropertiesPopOut = toggle('isPropertiesPoppedOut');
export const toggleWidgetTreePopOut = toggle('isWidgetTreePoppedOut');
export const toggleScreenPopOut = toggle('isScreenPoppedOut');
export const toggleLogPopOut = toggle('isLogPoppedOut');
export const toggleEventPopOut = toggle('isEventPoppedOut');
export const toggleResourcePopOut = toggle('isResourcePoppedOut');
export const toggleI18nPopOut = toggle('isI18nPoppedOut');
export const toggleMacroPopOut = toggle('isMacroPoppedOut');

export const toggleBottomPanelCollapse = toggle('bottomPanelCollapsed');
export const toggleLeftPanelCollapse = toggle('leftPanelCollapsed');
export const toggleRightPanelCollapse = toggle('rightPanelCollapsed');

type Flag = {
  [Name in keyof PanelState]: PanelState[Name] extends boolean ? Name : never;
}[keyof PanelState];

function toggle(flag: Flag): (state: DesignState) => DesignState {
  return (state) => ({ ...state, [flag]: !state[flag] });
}
