import { patchFields } from '../../../base/change-fields.ts';
import { clampValue } from '../../../base/clamp-value.ts';
import { canvasZoomMax, canvasZoomMin, canvasZoomStep } from '../canvas-zoom.ts';
import type { CanvasRenderer, CanvasState, DesignState } from '../design-state.ts';
import { withOutgoing } from '../outbox.ts';
import { withPreference } from '../preference-edits.ts';

export function setCanvasZoom(state: DesignState, percent: number): DesignState {
  return patchFields(state, { canvasZoom: clampValue(percent, canvasZoomMin, canvasZoomMax) });
}

export function zoomIn(state: DesignState): DesignState {
  return setCanvasZoom(state, state.canvasZoom + canvasZoomStep);
}

export function zoomOut(state: DesignState): DesignState {
  return setCanvasZoom(state, state.canvasZoom - canvasZoomStep);
}

export function zoomReset(state: DesignState): DesignState {
  return setCanvasZoom(state, 100);
}

export function toggleRulers(state: DesignState): DesignState {
  return withPreference(state, 'showRulers', !state.showRulers);
}

export function toggleWidgetOutlines(state: DesignState): DesignState {
  return withPreference(state, 'showWidgetOutlines', !state.showWidgetOutlines);
}

export function setCanvasRenderer(state: DesignState, renderer: CanvasRenderer): DesignState {
  const switched = withOutgoing(withPreference(state, 'canvasRenderer', renderer), {
    to: 'app-log',
    level: 'info',
    message: `canvas renderer switched to ${renderer}`,
  });
  return renderer === 'css' ? withOutgoing(switched, { to: 'live-preview', stop: true }) : switched;
}

export function setStylePreview(
  state: DesignState,
  stylePreview: CanvasState['stylePreview'],
): DesignState {
  return patchFields(state, { stylePreview });
}

export function setScreenStylePreview(
  state: DesignState,
  screenStylePreview: CanvasState['screenStylePreview'],
): DesignState {
  return patchFields(state, { screenStylePreview });
}

export function setPreviewStyleState(state: DesignState, previewStyleState: string): DesignState {
  return patchFields(state, { previewStyleState });
}

export function setPreviewStylePart(state: DesignState, previewStylePart: string): DesignState {
  return patchFields(state, { previewStylePart });
}
