import { createPortal } from 'react-dom';
import { ScreenThumbnail, type ScreenThumbnailProps } from './screen-thumbnail.tsx';

export interface ScreenHoverPreviewProps extends Pick<
  ScreenThumbnailProps,
  'screen' | 'widgets' | 'live' | 'canvasW' | 'canvasH'
> {
  readonly screenName: string;
  /** Where the screen's row lies in the window. */
  readonly anchorRect: DOMRect;
}

const maxSize = { w: 200, h: 130 };
const headerHeight = 24;
const gap = 8;

/** A larger picture of a screen, beside its row. */
export function ScreenHoverPreview({ screenName, anchorRect, ...screen }: ScreenHoverPreviewProps) {
  const { canvasW, canvasH } = screen;
  const scale = Math.min(maxSize.w / canvasW, maxSize.h / canvasH);
  const width = Math.round(canvasW * scale);
  const height = Math.round(canvasH * scale);
  const top = anchorRect.top + anchorRect.height / 2 - height / 2 - headerHeight;
  const lowest = window.innerHeight - headerHeight - height - gap;
  const right = anchorRect.right + gap;
  const hasRoomAtRight = right + width <= window.innerWidth;
  return createPortal(
    <div
      className="screen-hover-preview"
      style={{
        left: hasRoomAtRight ? right : anchorRect.left - gap - width,
        top: Math.max(gap, Math.min(top, lowest)),
        width,
      }}
    >
      <p className="cut">{screenName}</p>
      <ScreenThumbnail {...screen} width={width} eager />
    </div>,
    document.body,
  );
}
