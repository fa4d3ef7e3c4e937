/*
 * Draws the background of a screen as stacked layers: colour or gradient at the bottom, then the
 * image, then a tint in the shape of the image. A style editor can replace the colours through
 * `look`, while the image and its tint are read from the screen itself.
 */
import type { CSSProperties } from 'react';
import type { Screen } from '../../model/project/screen.ts';
import { readColor } from '../../model/styles/read-color.ts';
import type { ScreenStylePreview } from '../state/design-state.ts';
import { backgroundImageCss, imageMaskCss } from './images/image-fill.ts';
import { imagePath } from './images/shown-images.ts';
import { usePreviewImage } from './images/use-preview-images.ts';
import { opaToUnit } from './styles/css-colors.ts';
import { styleValuesToCss } from './styles/style-css.ts';

/**
 * Without the id a whole Screen fits this type too, so `look` can default to the screen.
 */
type ScreenLook = Omit<ScreenStylePreview, 'screenId'>;

interface ScreenGroundProps {
  readonly screen: Screen;
  /** What a style editor tries out. */
  readonly look?: ScreenLook;
}

/** What lies behind the widgets of a screen. It fills the element around. */
export function ScreenGround({ screen, look = screen }: ScreenGroundProps) {
  return (
    <>
      <div style={{ ...filling, ...screenLookCss(look) }} />
      <GroundImage screen={screen} />
    </>
  );
}

export function screenLookCss(look: ScreenLook): CSSProperties {
  // Only the colours and the opacity have a fallback here. Direction and stops may be passed on
  // undefined.
  return styleValuesToCss({
    bg_color: look.background ?? '#FFFFFF',
    bg_opa: look.backgroundOpacity ?? 255,
    bg_grad_dir: look.backgroundGradDir,
    bg_grad_color: look.backgroundGradColor ?? '#FFFFFF',
    bg_main_stop: look.backgroundGradMainStop,
    bg_grad_stop: look.backgroundGradStop,
  });
}

function GroundImage({ screen }: { readonly screen: Screen }) {
  const { backgroundImageFillMode: mode = 'STRETCH' } = screen;
  const image = usePreviewImage(imagePath(screen.backgroundImage));
  // With no preview image at hand, the colour layer alone is seen.
  if (!image) return null;
  // The 0 matters: opaToUnit takes a missing opacity as 1, which would cover the image with a full
  // tint.
  const recolorOpacity = opaToUnit(screen.backgroundImageRecolorOpacity ?? 0);
  // The opacity sits on the wrapper, so image and tint fade together. If it is missing, they are
  // fully opaque.
  return (
    <div style={{ ...filling, opacity: opaToUnit(screen.backgroundImageOpacity) }}>
      <div style={{ ...filling, ...backgroundImageCss(image.url, mode) }} />
      {recolorOpacity > 0 && (
        <div
          style={{
            ...filling,
            ...imageMaskCss(image.url, mode),
            backgroundColor: readColor(screen.backgroundImageRecolor) ?? '#FFFFFF',
            opacity: recolorOpacity,
          }}
        />
      )}
    </div>
  );
}

/**
 * Needs a positioned element around it. The layers have no z-index here, so later ones in the
 * markup lie on top.
 */
const filling: CSSProperties = { position: 'absolute', inset: 0 };
