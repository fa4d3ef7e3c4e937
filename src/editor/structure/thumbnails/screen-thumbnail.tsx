import {
  type CSSProperties,
  memo,
  type RefObject,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { useShallow } from 'zustand/shallow';
import type { Screen } from '../../../model/project/screen.ts';
import type { WidgetTree } from '../../../model/widgets/widget-node.ts';
import { useTexts } from '../../i18n/texts.ts';
import { ScreenGround } from '../../preview/screen-ground.tsx';
import { useDesign } from '../../state/use-design.ts';
import type { ScreenPicture } from './render-screen.tsx';
import { getScreenThumbnail, pictureSources } from './screen-pictures.ts';
import './thumbnails.css';

export interface ScreenThumbnailProps {
  /** Gives the background. */
  readonly screen: Screen;
  readonly widgets: WidgetTree;
  /** The size of the display. */
  readonly canvasW: number;
  readonly canvasH: number;
  /** Pixels. As wide as the place it stands in without one. */
  readonly width?: number;
  /** The screen is being edited: several edits in a row are drawn once. */
  readonly live?: boolean;
  /** Doesn't wait until it is scrolled into view. */
  readonly eager?: boolean;
}

/** A small picture of a screen. */
export const ScreenThumbnail = memo(function ScreenThumbnail({
  screen,
  canvasW,
  canvasH,
  width,
  eager = false,
  ...content
}: ScreenThumbnailProps) {
  const t = useTexts();
  const box = useRef<HTMLDivElement>(null);
  const widgetLayer = useRef<HTMLDivElement>(null);
  const isInView = useIsInView(box) || eager;
  const picture = useScreenPicture({ ...content, canvasW, canvasH }, isInView);
  // Not known before the first picture: the widgets of the edited screen are those on the canvas.
  const isEmpty = picture?.isEmpty === true;
  useLayoutEffect(() => {
    if (picture) widgetLayer.current?.replaceChildren(picture.node.cloneNode(true));
  }, [picture]);
  const size = { '--w': canvasW, '--h': canvasH, width };
  return (
    <div ref={box} className="screen-thumbnail" style={size as CSSProperties}>
      <div aria-hidden className="screen-thumbnail-layer">
        {isInView && !isEmpty && (
          <div className="screen-ground">
            <ScreenGround screen={screen} />
          </div>
        )}
        <div ref={widgetLayer} />
      </div>
      {isEmpty && <span>{t('layer.emptyScreen')}</span>}
    </div>
  );
});

/** Screens that are scrolled away or stand in a hidden panel cost nothing. */
function useIsInView(box: RefObject<HTMLElement | null>): boolean {
  const [isInView, setIsInView] = useState(false);
  useEffect(() => {
    if (!box.current) return;
    const observer = new IntersectionObserver((entries) =>
      setIsInView(entries.at(-1)?.isIntersecting === true),
    );
    observer.observe(box.current);
    return () => observer.disconnect();
  }, [box]);
  return isInView;
}

/** So long after the last of several edits in a row. */
const editPauseMs = 500;
const maxIdleWaitMs = 2000;

type PicturedScreen = Pick<ScreenThumbnailProps, 'widgets' | 'canvasW' | 'canvasH' | 'live'>;

/** The latest picture. An older one stays until the new one is there. */
function useScreenPicture(
  { widgets, canvasW, canvasH, live }: PicturedScreen,
  isWanted: boolean,
): ScreenPicture | undefined {
  const [picture, setPicture] = useState<ScreenPicture>();
  const activeSlots = useDesign((state) => (live ? state.activeSlots : undefined));
  const sources = useDesign(useShallow(pictureSources));
  const pauseMs = useEffectEvent(() => (live && picture ? editPauseMs : 0));
  useEffect(() => {
    if (!isWanted) return;
    let isLatest = true;
    const request = async () => {
      if (!isLatest) return;
      const next = await getScreenThumbnail(widgets, { w: canvasW, h: canvasH }, () => isLatest);
      if (isLatest && next) setPicture(next);
    };
    const pause = setTimeout(
      () => requestIdleCallback(request, { timeout: maxIdleWaitMs }),
      pauseMs(),
    );
    return () => {
      isLatest = false;
      clearTimeout(pause);
    };
  }, [isWanted, widgets, activeSlots, sources, canvasW, canvasH]);
  return picture;
}
