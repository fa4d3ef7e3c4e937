import { GripHorizontal } from 'lucide-react';
import type { ReactNode } from 'react';
import type { FrameHandle, ResizeHandle } from '../../model/geometry/component-frame.ts';
import { useTexts } from '../i18n/texts.ts';
import { activeDocumentName } from '../state/edited-document.ts';
import { useDesign } from '../state/use-design.ts';
import { markPlace } from './canvas-marks.tsx';
import { useComponentFrame } from './use-component-frame.ts';

/** The outline of the edited component, with what moves and resizes it. */
export function ComponentFrame({ isSelected }: { readonly isSelected: boolean }) {
  const t = useTexts();
  const name = useDesign(activeDocumentName);
  const { stored, preview } = useComponentFrame();
  const box = preview ?? stored;
  return (
    <div
      className="mark component-frame"
      data-selected={isSelected || undefined}
      style={markPlace(box)}
    >
      {frameEdges.map((edge) => (
        <i key={edge} className={`frame-edge ${edge}`} data-frame-handle={edge} />
      ))}
      {frameCorners.map((handle) => (
        <i key={handle} className={`canvas-handle ${handle}`} data-frame-handle={handle} />
      ))}
      <span
        className="canvas-tag below"
        data-frame-handle="move"
        title={t('component.frameGripHint')}
      >
        <GripHorizontal size={11} />
        {`${name}  ${box.w}×${box.h}`}
      </span>
    </div>
  );
}

const frameEdges: readonly ResizeHandle[] = ['n', 's', 'w', 'e'];
const frameCorners: readonly ResizeHandle[] = ['nw', 'n', 'ne', 'e', 'se', 's', 'sw', 'w'];

/** Lies exactly over the frame. */
export function ComponentFrameContent({ children }: { readonly children: ReactNode }) {
  const { stored, preview } = useComponentFrame();
  return (
    <div className="mark" style={markPlace(preview ?? stored)}>
      {children}
    </div>
  );
}

/** The pointer over a part of the frame. */
export const resizeCursors: Readonly<Record<FrameHandle, string>> = {
  n: 'ns-resize',
  s: 'ns-resize',
  e: 'ew-resize',
  w: 'ew-resize',
  nw: 'nwse-resize',
  se: 'nwse-resize',
  ne: 'nesw-resize',
  sw: 'nesw-resize',
  move: 'move',
};
