/*
 * Supplies the state the editor starts with and, apart from it, the values that stand for having
 * no project. The starting state is built on top of the project part, so a field added to
 * noProject reaches both. The empty maps and lists in noProject are the same objects at each use,
 * so an update has to replace them and never write into them.
 */
import { emptyBatch } from '../../model/timers/timer-batch.ts';
import { noCodeTabs } from './code-tabs.ts';
import type { DesignState, Preferences } from './design-state.ts';
import { nothingSelected } from './selected-widgets.ts';
import { noHistory } from './undo/undo-history.ts';

/** What the state holds of a project while none is open. */
export const noProject = {
  kzProject: null,
  projectFilePath: null,
  projectOpened: false,
  isProjectDirty: false,
  saveError: null,
  projectRepairNotice: null,
  imageSettingsMap: {},
  imageSettingsLoaded: false,
  imageSettingsChangedSinceCodegen: false,
  codeTabs: noCodeTabs,
  actionDraft: null,
  translationDrafts: [],
  timerBatch: emptyBatch,
  pickerDrafts: [],
  focusTypographyRequest: null,
  focusTranslationKeyRequest: null,
  activeScreenId: '',
  activeComponentId: null,
  componentReturnScreenId: null,
  lastComponentId: null,
  activeSlots: {},
  ...nothingSelected,
  selectedTimer: null,
  ...noHistory,
} satisfies Partial<DesignState>;

export function initialDesignState(preferences: Preferences): DesignState {
  // The counters stand outside noProject, so spreading noProject over a running state doesn't set
  // them back to 0, where they could repeat a value already seen. The preferences come last: a key
  // they share with the defaults above wins, and moving them up would let the defaults overwrite
  // it.
  return {
    ...noProject,
    projectSwitchToken: 0,
    codegenGeneratedVersion: 0,
    resourceUsageVersion: 0,
    screenSwitchToken: 0,

    clipboard: null,
    screenClipboard: null,
    typographyClipboard: null,
    formerTypographies: {},
    logs: [],
    outbox: [],

    compileStage: null,
    isSimulationLocked: false,

    leftPanelTab: 'palette',
    activeCenterTab: 'canvas',
    activeBottomTab: 'log',
    activeRightTab: 'properties',
    isPalettePoppedOut: false,
    isPropertiesPoppedOut: false,
    isWidgetTreePoppedOut: false,
    isScreenPoppedOut: false,
    isLogPoppedOut: false,
    isEventPoppedOut: false,
    isResourcePoppedOut: false,
    isI18nPoppedOut: false,
    isMacroPoppedOut: false,
    bottomPanelCollapsed: false,
    leftPanelCollapsed: false,
    rightPanelCollapsed: false,
    timersFocusToken: 0,
    codeJumpRequest: null,

    canvasZoom: 100,
    stylePreview: null,
    screenStylePreview: null,
    previewStyleState: 'default',
    previewStylePart: 'main',
    ...preferences,
  };
}
