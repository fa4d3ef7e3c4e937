import { designStore } from '../state/design-store.ts';
import { displaySize, documentFrame } from '../state/edited-document.ts';
import { viewCentredOn } from './canvas-view.ts';
import { liveCanvas } from './live-canvas.ts';

/** Brings the screen or component back into the middle, from wherever it was panned. */
export function centreDesign(): void {
  const state = designStore.getState();
  const view = viewCentredOn(documentFrame(state), displaySize(state), state.canvasZoom / 100);
  liveCanvas.setState({ view });
}
