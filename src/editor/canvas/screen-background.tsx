import type { CSSProperties } from 'react';
import type { Screen } from '../../model/project/screen.ts';
import { backgroundImageCss, imageMaskCss } from '../preview/images/image-fill.ts';
import { imagePath } from '../preview/images/shown-images.ts';
import { usePreviewImage } from '../preview/images/use-preview-images.ts';
import { opaToUnit, readColor } from '../preview/styles/css-colors.ts';
import { styleValuesToCss } from '../preview/styles/style-css.ts';
import type { DesignState, ScreenStylePreview } from '../state/design-state.ts';
import { useDesign } from '../state/use-design.ts';

/** What lies behind the widgets of the edited screen. */
export function ScreenBackground() {
  const screen = useDesign(activeScreen);
  const tried = useDesign((state) => state.screenStylePreview);
  if (!screen) return null;
  return (
    <>
      <div
        className="stage-fill"
        style={screenBackgroundCss(tried?.screenId === screen.id ? tried : screen)}
      />
      <BackgroundImage screen={screen} />
    </>
  );
}

function activeScreen({ kzProject, activeScreenId }: DesignState): Screen | undefined {
  return kzProject?.screens.find(({ id }) => id === activeScreenId);
}

/** Of a screen, or of what a style editor tries out on it. */
export function screenBackgroundCss(look: Omit<ScreenStylePreview, 'screenId'>): CSSProperties {
  return styleValuesToCss({
    bg_color: look.background ?? '#FFFFFF',
    bg_opa: look.backgroundOpacity ?? 255,
    bg_grad_dir: look.backgroundGradDir,
    bg_grad_color: look.backgroundGradColor ?? '#FFFFFF',
    bg_main_stop: look.backgroundGradMainStop,
    bg_grad_stop: look.backgroundGradStop,
  });
}

function BackgroundImage({ screen }: { readonly screen: Screen }) {
  const { backgroundImageFillMode: mode = 'STRETCH' } = screen;
  const image = usePreviewImage(imagePath(screen.backgroundImage));
  if (!image) return null;
  const recolorOpacity = opaToUnit(screen.backgroundImageRecolorOpacity ?? 0);
  return (
    <div className="stage-fill" style={{ opacity: opaToUnit(screen.backgroundImageOpacity) }}>
      <div className="stage-fill" style={backgroundImageCss(image.url, mode)} />
      {recolorOpacity > 0 && (
        <div
          className="stage-fill"
          style={{
            ...imageMaskCss(image.url, mode),
            backgroundColor: readColor(screen.backgroundImageRecolor) ?? '#FFFFFF',
            opacity: recolorOpacity,
          }}
        />
      )}
    </div>
  );
}
