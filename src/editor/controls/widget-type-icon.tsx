import type { ReactNode } from 'react';
import { componentInstanceType } from '../../model/widgets/widget-node.ts';
import { widgetDrawings } from './widget-drawings.tsx';

export interface WidgetTypeIconProps {
  /** The widget's type, also one that no catalogue knows. */
  readonly type: string;
  readonly size?: number;
}

export function WidgetTypeIcon({ type, size }: WidgetTypeIconProps) {
  const drawings: Readonly<Record<string, ReactNode>> = widgetDrawings;
  return (
    <PaletteIconFrame size={size}>
      {drawings[type] ?? <rect x="3" y="3" width="18" height="18" rx="3" />}
    </PaletteIconFrame>
  );
}

/** Stands for components and their instances. */
export function ComponentIcon({ size = 14 }: { readonly size?: number }) {
  return <WidgetTypeIcon type={componentInstanceType} size={size} />;
}

interface PaletteIconFrameProps {
  readonly size?: number;
  readonly children: ReactNode;
}

/** For a line drawing on a grid of 24 units. */
function PaletteIconFrame({ size = 20, children }: PaletteIconFrameProps) {
  return (
    <svg
      aria-hidden
      width={size}
      height={size}
      viewBox="0 0 24 24"
      fill="none"
      stroke="currentColor"
      strokeWidth={1.8}
      strokeLinecap="round"
      strokeLinejoin="round"
    >
      {children}
    </svg>
  );
}
