import type { CSSProperties, ReactNode } from 'react';
import { findComponentById } from '../../model/components/component-def.ts';
import type { Box } from '../../model/geometry/box.ts';
import { frameViewShift } from '../../model/geometry/frame-view.ts';
import { screenLookCss } from '../preview/screen-ground.tsx';
import { useDesign } from '../state/use-design.ts';
import { useComponentFrame } from './use-component-frame.ts';

// How the stage tells what belongs to the edited component: inside its frame everything has its
// colours, outside it is pale and grey.

/** What the layers cover beyond each edge of the stage. */
const workAreaMargin = 3000;

const frameMaskOpacity = 0.35;

/** The component's own background. */
export function ComponentFrameBackground() {
  const { stored, preview } = useComponentFrame();
  const component = useDesign(({ kzProject, activeComponentId }) =>
    findComponentById(kzProject?.components, activeComponentId ?? undefined),
  );
  const { x: left, y: top, w: width, h: height } = preview ?? stored;
  const { background, backgroundOpacity = 0 } = component ?? {};
  return (
    <div className="frame-background" style={{ left, top, width, height }}>
      <div className="stage-fill" style={screenLookCss({ background, backgroundOpacity })} />
    </div>
  );
}

/** Fades the widgets outside the frame. They follow it while it is dragged. */
export function ComponentFrameWidgetLayer({ children }: { readonly children: ReactNode }) {
  const { hole, shift } = useFrameShift();
  return (
    <div className="work-area" style={{ ...shift, ...frameMaskStyle(hole) }}>
      <div style={{ transform: `translate(${workAreaMargin}px, ${workAreaMargin}px)` }}>
        {children}
      </div>
    </div>
  );
}

/**
 * Takes the colours from everything outside the frame. One element with a hole would need a mask as
 * large as itself, and on a fine display that is more memory than the browser has for the page.
 */
export function ComponentFrameMask() {
  const { hole, shift } = useFrameShift();
  const [left, top] = [hole.x + workAreaMargin, hole.y + workAreaMargin];
  const [right, bottom] = [left + hole.w, top + hole.h];
  return (
    <div className="work-area" style={shift}>
      <div className="greyed" style={{ top: 0, right: 0, left: 0, height: top }} />
      <div className="greyed" style={{ top, left: 0, width: left, height: hole.h }} />
      <div className="greyed" style={{ top, right: 0, left: right, height: hole.h }} />
      <div className="greyed" style={{ top: bottom, right: 0, bottom: 0, left: 0 }} />
    </div>
  );
}

function useFrameShift(): { readonly hole: Box; readonly shift: CSSProperties } {
  const { stored, preview } = useComponentFrame();
  const { hole, translation, isPreview } = frameViewShift(preview, stored);
  const shift = {
    inset: -workAreaMargin,
    transform: translation && `translate(${translation.dx}px, ${translation.dy}px)`,
    willChange: isPreview ? 'transform' : undefined,
  };
  return { hole, shift };
}

function frameMaskStyle({ x, y, w, h }: Box): CSSProperties {
  const opacities = [1, frameMaskOpacity];
  return {
    maskImage: opacities
      .map((opacity) => `linear-gradient(rgb(0 0 0 / ${opacity}) 0 0)`)
      .join(', '),
    maskSize: `${w}px ${h}px, auto`,
    maskPosition: `${x + workAreaMargin}px ${y + workAreaMargin}px, 0 0`,
    maskRepeat: 'no-repeat',
  };
}
