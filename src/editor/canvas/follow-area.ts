import { design, designStore } from '../state/design-store.ts';
import { displaySize } from '../state/edited-document.ts';
import { zoomByWheel, zoomPercent } from './canvas-view.ts';
import { liveCanvas } from './live-canvas.ts';

/** Follows the size of the canvas area, and zooms with Ctrl and the wheel, until it is called off. */
export function followArea(area: HTMLElement | null): (() => void) | undefined {
  if (!area) return undefined;
  const observer = new ResizeObserver(() =>
    liveCanvas.setState({ area: { w: area.clientWidth, h: area.clientHeight } }),
  );
  observer.observe(area);
  // React listens to the wheel in a way that can't keep the browser from zooming the page.
  area.addEventListener('wheel', zoomAtPointer, { passive: false });
  return () => {
    observer.disconnect();
    area.removeEventListener('wheel', zoomAtPointer);
  };
}

function zoomAtPointer(event: WheelEvent): void {
  if (!event.ctrlKey) return;
  event.preventDefault();
  const { left, top, width, height } = (event.currentTarget as Element).getBoundingClientRect();
  // From where the stage begins, which is a whole pixel.
  const pointer = {
    x: event.clientX - left - Math.floor(width / 2),
    y: event.clientY - top - Math.floor(height / 2),
  };
  const display = displaySize(designStore.getState());
  const view = zoomByWheel(liveCanvas.getState().view, display, event.deltaY, pointer);
  liveCanvas.setState({ view });
  design.setCanvasZoom(zoomPercent(view));
}
