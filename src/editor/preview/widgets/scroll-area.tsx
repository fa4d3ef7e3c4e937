import type { CSSProperties, ReactNode } from 'react';
import type { Size } from '../../../model/geometry/box.ts';
import { contentBox } from '../padded-boxes.ts';
import { PlacedScrollbars } from '../scrollbars.tsx';
import type { WidgetLook } from '../widget-look.ts';
import { scrollOverflow } from './scroll-overflow.ts';
import { useMeasured } from './use-measured.ts';

interface ScrollAreaProps {
  /** The look of the scrolling object. */
  readonly look: WidgetLook;
  readonly mode?: string;
  /** Whether the text keeps to the width of the area. */
  readonly isWrapped?: boolean;
  /** Scrolled as far as it goes. */
  readonly showsEnd?: boolean;
  readonly style: CSSProperties;
  readonly children: ReactNode;
}

/** An object inside a widget that one can scroll when its text needs more room. */
export function ScrollArea(props: ScrollAreaProps) {
  const { look, mode = 'AUTO', isWrapped = false, showsEnd = false, style, children } = props;
  const { ref, measured: size = { w: 0, h: 0 } } = useMeasured(sizeOf);
  const { x, y, w, h } = contentBox(look);
  const before = showsEnd ? Math.max(0, size.w - w) : 0;
  const above = showsEnd ? Math.max(0, size.h - h) : 0;
  const hidden = scrollOverflow(mode, size.w - w, size.h - h);
  return (
    <div style={{ ...style, overflow: 'hidden' }}>
      <div
        ref={ref}
        style={{
          position: 'absolute',
          left: x - before,
          top: y - above,
          width: isWrapped ? w : 'max-content',
        }}
      >
        {children}
      </div>
      <PlacedScrollbars
        x={0}
        y={0}
        look={look}
        hidden={showsEnd ? { left: hidden.right, top: hidden.bottom, right: 0, bottom: 0 } : hidden}
      />
    </div>
  );
}

function sizeOf({ offsetWidth, offsetHeight }: HTMLDivElement): Size {
  return { w: offsetWidth, h: offsetHeight };
}
