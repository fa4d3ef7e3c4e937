import { type PointerEvent, type ReactNode, useRef } from 'react';
import { followPress } from './follow-press.ts';
import './resizable-pane.css';

export interface ResizablePaneProps {
  /** The edge by which it is resized. */
  readonly sash: 'left' | 'right' | 'top';
  /** Pixels. It is less where the window has no room for it. */
  readonly size: number;
  readonly onResize: (size: number) => void;
  readonly onResizeEnd?: () => void;
  readonly children: ReactNode;
}

const growth = {
  left: (dx: number) => -dx,
  right: (dx: number) => dx,
  top: (_dx: number, dy: number) => -dy,
} as const;

/** Stands beside a pane that takes the rest of the room. */
export function ResizablePane({ sash, size, onResize, onResizeEnd, children }: ResizablePaneProps) {
  const pane = useRef<HTMLDivElement>(null);
  const drag = (press: PointerEvent) => {
    const box = pane.current?.getBoundingClientRect();
    if (press.button !== 0 || !box) return;
    const start = sash === 'top' ? box.height : box.width;
    followPress(press, press.currentTarget, {
      move: ({ dx, dy }) => onResize(start + growth[sash](dx, dy)),
    });
  };
  return (
    <div ref={pane} className="pane" style={{ flexBasis: size }}>
      {children}
      <div
        role="separator"
        aria-orientation={sash === 'top' ? 'horizontal' : 'vertical'}
        className={`sash ${sash}`}
        onPointerDown={drag}
        onLostPointerCapture={onResizeEnd}
      />
    </div>
  );
}
