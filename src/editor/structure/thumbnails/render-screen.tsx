import { startTransition } from 'react';
import { createRoot } from 'react-dom/client';
import type { Size } from '../../../model/geometry/box.ts';
import type { ActiveSlots } from '../../../model/geometry/paged-containers.ts';
import type { WidgetTree } from '../../../model/widgets/widget-node.ts';
import { useCanvasFontCss } from '../../preview/fonts/canvas-fonts.ts';
import { isPreviewLoading } from '../../preview/is-preview-loading.ts';
import { TreePreview } from '../../preview/tree-preview.tsx';
import { ShowsTrials } from '../../preview/use-widget-look.ts';
import './thumbnails.css';

/** A screen as it looked at one moment, at the size of the display. */
export interface ScreenPicture {
  /** To be copied: several places show it. */
  readonly node: HTMLElement;
  /** There is nothing on the screen. */
  readonly isEmpty: boolean;
}

/** Draws a screen out of sight, and fails when one of its widgets can't be drawn. */
export async function renderScreen(
  widgets: WidgetTree,
  activeSlots: ActiveSlots,
  { w, h }: Size,
  showsTrials = false,
): Promise<ScreenPicture> {
  const stage = document.createElement('div');
  stage.className = 'thumbnail-stage';
  stage.inert = true;
  Object.assign(stage.style, { width: `${w}px`, height: `${h}px` });
  document.body.append(stage);
  let fail: (error: unknown) => void = () => {};
  const failure = new Promise<never>((_, reject) => {
    fail = reject;
  });
  const root = createRoot(stage, { onUncaughtError: fail });
  const rest = whenAtRest(stage);
  try {
    startTransition(() =>
      root.render(<ScreenWidgets {...{ widgets, activeSlots, showsTrials }} />),
    );
    await Promise.race([rest, failure]);
    const node = document.createElement('div');
    node.append(...[...stage.childNodes].map((child) => child.cloneNode(true)));
    return { node, isEmpty: widgets.length === 0 };
  } finally {
    root.unmount();
    stage.remove();
  }
}

/** Fonts and images arrive one after the other. After such a pause all are there. */
const settleMs = 250;
/** An animation never comes to rest. */
const maxRenderMs = 5000;

function whenAtRest(stage: HTMLElement): Promise<void> {
  return new Promise((resolve) => {
    let settling: ReturnType<typeof setTimeout> | undefined;
    let ending: ReturnType<typeof setTimeout> | undefined;
    const finish = () => {
      observer.disconnect();
      clearTimeout(settling);
      clearTimeout(ending);
      resolve();
    };
    const waitOn = () => {
      ending ??= setTimeout(finish, maxRenderMs);
      clearTimeout(settling);
      settling = setTimeout(() => (isPreviewLoading() ? waitOn() : finish()), settleMs);
    };
    const observer = new MutationObserver(waitOn);
    observer.observe(stage, {
      attributes: true,
      characterData: true,
      childList: true,
      subtree: true,
    });
  });
}

interface ScreenWidgetsProps {
  readonly widgets: WidgetTree;
  readonly activeSlots: ActiveSlots;
  readonly showsTrials: boolean;
}

function ScreenWidgets({ widgets, activeSlots, showsTrials }: ScreenWidgetsProps) {
  return (
    <div style={useCanvasFontCss()}>
      <ShowsTrials value={showsTrials}>
        <TreePreview widgets={widgets} activeSlots={activeSlots} />
      </ShowsTrials>
    </div>
  );
}
