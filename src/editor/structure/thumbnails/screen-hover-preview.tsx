import { createPortal } from 'react-dom';
import { ScreenThumbnail, type ScreenThumbnailProps } from './screen-thumbnail.tsx';

export interface ScreenHoverPreviewProps extends Pick<
  ScreenThumbnailProps,
  'widgets' | 'live' | 'canvasW' | 'canvasH'
> {
  readonly screenName: string;
  /** Where the screen's row lies in the window. */
  readonly anchorRect: DOMRect;
}

const maxSize = { w: 200, h: 130 };
const headerHeight = 24;

/** A larger picture of a screen, beside its row. */
export function ScreenHoverPreview({ screenName, anchorRect, ...screen }: ScreenHoverPreviewProps) {
  const { canvasW, canvasH } = screen;
  const scale = Math.min(maxSize.w / canvasW, maxSize.h / canvasH);
  const width = Math.round(canvasW * scale);
  const height = Math.round(canvasH * scale);
  const top = anchorRect.top + anchorRect.height / 2 - height / 2 - headerHeight;
  return createPortal(
    <div
      className="screen-hover-preview"
      style={{ left: anchorRect.right + 8, top: Math.max(8, top), width }}
    >
      <p className="cut">{screenName}</p>
      <ScreenThumbnail {...screen} width={width} eager />
    </div>,
    document.body,
  );
}
