import { patchFields } from '../../../base/change-fields.ts';
import type { CodeJump, DesignState, Request } from '../design-state.ts';
import { selectWidget } from './selection.ts';

// One panel asks another to bring something into view.

export function focusTypography(state: DesignState, id: string): DesignState {
  return patchFields(state, {
    activeBottomTab: 'resource',
    bottomPanelCollapsed: false,
    leftPanelCollapsed: false,
    rightPanelCollapsed: false,
    focusTypographyRequest: { id, token: nextToken(state.focusTypographyRequest) },
  });
}

/** For what the user has to see there, such as why a build went no further. */
export function showLog(state: DesignState): DesignState {
  return patchFields(state, { activeBottomTab: 'log', bottomPanelCollapsed: false });
}

/** Shows the events of a widget, or of the edited screen. */
export function showEvents(state: DesignState, widgetId: string | null): DesignState {
  return patchFields(selectWidget(state, widgetId), {
    activeBottomTab: 'event',
    bottomPanelCollapsed: false,
  });
}

export function focusTranslationKey(state: DesignState, key: string): DesignState {
  return patchFields(state, {
    activeBottomTab: 'i18n',
    bottomPanelCollapsed: false,
    focusTranslationKeyRequest: { key, token: nextToken(state.focusTranslationKeyRequest) },
  });
}

/** Without a timer, only shows the list of all timers. */
export function focusTimer(state: DesignState, screenId?: string, timerId?: string): DesignState {
  const shown = patchFields(state, { activeBottomTab: 'timers', bottomPanelCollapsed: false });
  if (!screenId || !timerId) return shown;
  return {
    ...shown,
    selectedTimer: { screenId, timerId },
    timersFocusToken: state.timersFocusToken + 1,
  };
}

export function jumpToWidgetCode(
  state: DesignState,
  widgetId: string,
  kind: CodeJump['kind'],
  index = 0,
): DesignState {
  const immediate = state.activeCenterTab === 'code';
  const token = nextToken(state.codeJumpRequest);
  return {
    ...state,
    activeCenterTab: 'code',
    codeJumpRequest: { widgetId, kind, index, immediate, token },
  };
}

function nextToken(previous: Request<object> | null): number {
  return (previous?.token ?? 0) + 1;
}
