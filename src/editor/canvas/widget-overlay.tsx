import { memo } from 'react';
import { hasHiddenFlag } from '../../model/geometry/render-list.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import type { CssTransform } from '../preview/images/image-transform.ts';
import { shiftTransformOrigin } from './overlay-transform.ts';

export interface WidgetOverlayProps extends CssTransform {
  readonly widget: WidgetNode;
  /** As it is drawn. */
  readonly w: number;
  readonly h: number;
  readonly offsetX: number;
  readonly offsetY: number;
  /** How the widgets around it turn and zoom it, about the stage's corner. */
  readonly inherited: string | undefined;
}

/** How far an overlay reaches beyond its widget, so that thin lines can be hit as well. */
const overlayOutlineInset = 4;

/** What the pointer meets of a widget. */
export const WidgetOverlay = memo(function WidgetOverlay({
  widget,
  w,
  h,
  offsetX,
  offsetY,
  inherited,
  transform,
  transformOrigin,
}: WidgetOverlayProps) {
  const { id, x, y } = widget;
  return (
    <div
      className="placed-overlay"
      data-widget-offset={id}
      data-offset-x={offsetX}
      data-offset-y={offsetY}
      data-offset-pos=""
      style={{
        left: offsetX,
        top: offsetY,
        transform: inherited,
        transformOrigin: inherited && `${-offsetX}px ${-offsetY}px`,
      }}
    >
      <div
        className="widget-overlay"
        data-widget-overlay={id}
        data-instance={widget.componentId ? '' : undefined}
        data-starts-hidden={hasHiddenFlag(widget) || undefined}
        style={{
          left: x - overlayOutlineInset,
          top: y - overlayOutlineInset,
          width: w + 2 * overlayOutlineInset,
          height: h + 2 * overlayOutlineInset,
          ...shiftTransformOrigin({ transform, transformOrigin }, overlayOutlineInset),
        }}
      />
    </div>
  );
});
