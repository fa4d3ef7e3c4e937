import type { ReactNode } from 'react';
import { BorderOnTop } from '../border-on-top.tsx';
import type { WidgetLook } from '../widget-look.ts';

interface StraightCutProps {
  readonly look: WidgetLook;
  /** How far beyond the edges one still sees something. */
  readonly margin?: number;
  readonly children: ReactNode;
}

/** Cuts what is drawn in a widget at its edges. Round corners cut nothing unless they are told to. */
export function StraightCut({ look, margin = 0, children }: StraightCutProps) {
  const { w, h } = look.widget;
  const edges = look.placed({ x: 0, y: 0, w, h });
  const radius = look.value('clip_corner') === true ? look.number('radius') : undefined;
  return (
    <>
      <div style={{ ...edges, overflow: 'clip', overflowClipMargin: margin, borderRadius: radius }}>
        {/* Begins inside the border, as the widget's own element does. */}
        <div style={{ position: 'absolute', left: -Number(edges.left), top: -Number(edges.top) }}>
          {children}
        </div>
      </div>
      <BorderOnTop look={look} style={edges} />
    </>
  );
}
