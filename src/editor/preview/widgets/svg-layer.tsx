import type { ReactNode } from 'react';
import type { WidgetLook } from '../widget-look.ts';

interface SvgLayerProps {
  readonly look: WidgetLook;
  readonly children: ReactNode;
}

/** A drawing that counts from the widget's corner and may reach beyond the widget. */
export function SvgLayer({ look, children }: SvgLayerProps) {
  const { w, h } = look.widget;
  return (
    <svg
      viewBox={`0 0 ${w} ${h}`}
      style={{ ...look.placed({ x: 0, y: 0, w, h }), overflow: 'visible' }}
    >
      {children}
    </svg>
  );
}
