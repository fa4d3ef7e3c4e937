/*
 * Shows a panel's content in a window of its own, with a title button that asks the caller to dock
 * it again. Position and size are kept in state here rather than in the frame, so they outlast the
 * time in which `open` is false and nothing is rendered.
 */
import { PanelTopClose } from 'lucide-react';
import { type ReactNode, useState } from 'react';
import type { Point, Size } from '../../model/geometry/box.ts';
import { IconButton } from './icon-button.tsx';
import { WindowFrame } from './window-frame.tsx';
import type { WindowLimits } from './window-placement.ts';

export interface FloatingPanelWindowProps {
  readonly open: boolean;
  readonly title: ReactNode;
  readonly dockBackLabel: string;
  readonly onDockBack: () => void;
  readonly start: Point & Size;
  readonly limits: WindowLimits;
  readonly children: ReactNode;
}

/** A panel taken out of its docked place. It comes back where and as large as it last was. */
export function FloatingPanelWindow({
  open,
  dockBackLabel,
  onDockBack,
  start,
  ...frame
}: FloatingPanelWindowProps) {
  // `start` counts only when this component mounts; a later change of it moves nothing. Both
  // states must stay above the early return, as hooks have to run in every render.
  const [place, setPlace] = useState<Point>(start);
  const [size, setSize] = useState<Size>(start);
  if (!open) return null;
  return (
    <WindowFrame
      {...frame}
      className="panel"
      place={place}
      onMove={setPlace}
      size={size}
      onResize={setSize}
      titleButton={
        <IconButton label={dockBackLabel} onClick={onDockBack}>
          <PanelTopClose size={14} />
        </IconButton>
      }
    />
  );
}
