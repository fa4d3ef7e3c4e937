import { design } from '../state/design-store.ts';
import { zoomByWheel, zoomPercent } from './canvas-view.ts';
import { liveCanvas } from './live-canvas.ts';

/** Follows the size of the canvas area, and zooms with Ctrl and the wheel, until it is called off. */
export function followArea(area: HTMLElement): () => void {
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
  const x = event.clientX - left - width / 2;
  const y = event.clientY - top - height / 2;
  const view = zoomByWheel(liveCanvas.getState().view, event.deltaY, x, y);
  liveCanvas.setState({ view });
  design.setCanvasZoom(zoomPercent(view));
}
