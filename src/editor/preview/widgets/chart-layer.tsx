import type { ReactNode } from 'react';
import type { Size } from '../../../model/geometry/box.ts';

interface ChartLayerProps {
  readonly size: Size;
  readonly children: ReactNode;
}

/** A drawing as large as the chart, which cuts off what reaches beyond: once is enough. */
export function ChartLayer({ size: { w, h }, children }: ChartLayerProps) {
  return (
    <svg width={w} height={h} style={{ position: 'absolute', overflow: 'visible' }}>
      {children}
    </svg>
  );
}
