import type { StyleChange } from '../../../../model/styles/style-change.ts';
import type { WidgetNode } from '../../../../model/widgets/widget-node.ts';
import { useCanvasFontCss } from '../../../preview/fonts/canvas-fonts.ts';
import { WidgetPreview } from '../../../preview/widget-preview.tsx';

export interface StylePresetPreviewProps {
  readonly widget: WidgetNode;
  readonly styleChanges: readonly StyleChange[];
  readonly width: number;
  readonly height: number;
}

/** The widget as it would look, reduced until it fits. */
export function StylePresetPreview({
  widget,
  styleChanges,
  width,
  height,
}: StylePresetPreviewProps) {
  const { w, h } = widget;
  const scale = Math.min(width / Math.max(1, w), height / Math.max(1, h), 1);
  // With an id of its own it doesn't follow what is being tried on the canvas.
  const id = `style-preset-preview-${widget.id}`;
  return (
    <span className="preset-preview" style={{ ...useCanvasFontCss(), height }} inert>
      <span style={{ width: w * scale, height: h * scale }}>
        <span style={{ width: w, height: h, transform: `scale(${scale})` }}>
          <WidgetPreview widget={{ ...widget, id, x: 0, y: 0, hidden: false, styleChanges }} />
        </span>
      </span>
    </span>
  );
}
