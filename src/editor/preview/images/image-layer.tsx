import type { CSSProperties } from 'react';
import { widgetFillMode } from '../../../model/resources/image-variants.ts';
import { opaToUnit } from '../styles/css-colors.ts';
import type { WidgetLook } from '../widget-look.ts';
import { backgroundImageCss, imageMaskCss } from './image-fill.ts';

/** An image that fills its widget, with the colour that the style puts over it. */
export function ImageLayer({ look, url }: { readonly look: WidgetLook; readonly url: string }) {
  const mode = widgetFillMode(look.widget);
  const recolor = look.color('img_recolor');
  const recolorOpacity = opaToUnit(look.value('img_recolor_opa'));
  return (
    <>
      <div style={{ ...filling, ...backgroundImageCss(url, mode) }} />
      {recolor && recolorOpacity > 0 && (
        <div
          style={{
            ...filling,
            ...imageMaskCss(url, mode),
            backgroundColor: recolor,
            opacity: recolorOpacity,
          }}
        />
      )}
    </>
  );
}

const filling: CSSProperties = { position: 'absolute', inset: 0 };
