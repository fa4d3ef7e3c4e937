import { propsOf } from '../../../model/widgets/props-of.ts';
import { imageRoomCss } from '../images/image-layer.tsx';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps } from '../widget-look.ts';
import { CanvasDrawing } from './canvas-drawing.tsx';

/** The drawing is an image as large as the widget. */
export function CanvasPreview({ widget, look }: PreviewProps) {
  const { w, h, canvasShapes = [] } = widget;
  return (
    <PreviewBox look={look}>
      <div style={{ ...imageRoomCss(look), overflow: 'hidden' }}>
        <div
          style={{
            position: 'relative',
            width: w,
            height: h,
            // The buffer of a canvas has no transparency, so LVGL leaves `bg_opa` out.
            backgroundColor: propsOf(widget, 'lv_canvas').bg_color,
          }}
        >
          {canvasShapes.map((shape, index) => (
            <CanvasDrawing key={index} look={look} shape={shape} />
          ))}
        </div>
      </div>
    </PreviewBox>
  );
}
