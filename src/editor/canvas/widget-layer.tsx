import { memo, type ReactNode, useLayoutEffect, useRef } from 'react';
import type { Box } from '../../model/geometry/box.ts';
import { hasHiddenFlag } from '../../model/geometry/render-list.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { WidgetPreview } from '../preview/widget-preview.tsx';
import { useLiveCanvas } from './live-canvas.ts';
import { useCanvasScene } from './use-canvas-scene.ts';

/** The widgets as LVGL will draw them. */
export function WidgetLayer() {
  const { entries } = useCanvasScene();
  return (
    <LayerOfItsOwn>
      {entries.map(({ widget, offsetX, offsetY, clip }) => (
        <PlacedPreview
          key={widget.id}
          widget={widget}
          offsetX={offsetX}
          offsetY={offsetY}
          clipPath={clip && clipPathOf(clip, offsetX, offsetY)}
        />
      ))}
    </LayerOfItsOwn>
  );
}

/**
 * Drawn apart from the rest, or thousands of widgets would be painted anew with every click. The
 * browser keeps such a layer in the resolution that it was made with: after a zoom it has to make
 * another.
 */
function LayerOfItsOwn({ children }: { readonly children: ReactNode }) {
  const scale = useLiveCanvas((live) => live.view.scale);
  const layer = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    const setApart = (willChange: string) =>
      layer.current?.style.setProperty('will-change', willChange);
    setApart('auto');
    const making = setTimeout(setApart, zoomRestMs, 'opacity');
    return () => clearTimeout(making);
  }, [scale]);
  return (
    <div ref={layer} className="widget-layer">
      {children}
    </div>
  );
}

const zoomRestMs = 200;

interface PlacedPreviewProps {
  readonly widget: WidgetNode;
  readonly offsetX: number;
  readonly offsetY: number;
  readonly clipPath: string | undefined;
}

const PlacedPreview = memo(function PlacedPreview({
  widget,
  offsetX,
  offsetY,
  clipPath,
}: PlacedPreviewProps) {
  return (
    <div
      className="placed-preview"
      data-widget-offset={widget.id}
      data-offset-x={offsetX}
      data-offset-y={offsetY}
      style={{
        // A transform would make a thousand widgets a thousand drawing layers.
        left: offsetX,
        top: offsetY,
        clipPath,
        opacity: hasHiddenFlag(widget) ? 0.65 : undefined,
      }}
    >
      <div data-widget-preview={widget.id}>
        <WidgetPreview widget={widget} />
      </div>
    </div>
  );
});

function clipPathOf({ x, y, w, h }: Box, offsetX: number, offsetY: number): string {
  const [left, top] = [x - offsetX, y - offsetY];
  const [right, bottom] = [left + w, top + h];
  return `polygon(${left}px ${top}px, ${right}px ${top}px, ${right}px ${bottom}px, ${left}px ${bottom}px)`;
}
