import type { CSSProperties } from 'react';
import { widgetFillMode } from '../../../model/resources/image-variants.ts';
import { contentBox } from '../padded-boxes.ts';
import { opaToUnit } from '../styles/css-colors.ts';
import type { WidgetLook } from '../widget-look.ts';
import { backgroundImageCss, imageMaskCss } from './image-fill.ts';

interface ImageLayerProps {
  readonly look: WidgetLook;
  readonly url: string;
  /** The image has neither round corners nor the border and padding of its widget around it. */
  readonly isWhole?: boolean;
}

/** An image as large as its widget, with the colour that the style puts over it. */
export function ImageLayer({ look, url, isWhole = false }: ImageLayerProps) {
  const { w, h } = look.widget;
  const mode = widgetFillMode(look.widget);
  const recolor = look.color('img_recolor');
  const recolorOpacity = opaToUnit(look.value('img_recolor_opa'));
  const size = { width: w, height: h };
  return (
    <div
      style={{
        ...(isWhole ? look.placed({ x: 0, y: 0, w, h }) : imageRoomCss(look)),
        overflow: 'hidden',
        opacity: opaToUnit(look.value('img_opa')),
      }}
    >
      <div style={{ ...size, ...backgroundImageCss(url, mode) }} />
      {recolor && recolorOpacity > 0 && (
        <div
          style={{
            position: 'absolute',
            inset: 0,
            ...size,
            ...imageMaskCss(url, mode),
            backgroundColor: recolor,
            opacity: recolorOpacity,
          }}
        />
      )}
    </div>
  );
}

/** What a widget shows of its image. */
export function imageRoomCss(look: WidgetLook): CSSProperties {
  const { w, h } = look.widget;
  const room = look.traits.centersImages ? { x: 0, y: 0, w, h } : contentBox(look);
  return {
    ...look.placed(room),
    borderRadius: look.traits.centersImages ? look.number('radius') : undefined,
  };
}
