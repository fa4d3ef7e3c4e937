/*
 * Edits the background of a screen: its colour and gradient, its image, and how the image fills
 * the screen. Colours being tried out go to a preview in the design store, and only a commit
 * updates the screen. `gradientOf` and `backgroundFields` translate between the screen's flat
 * fields and the gradient object, so their defaults must agree.
 */
import { Image } from 'lucide-react';
import type { Screen } from '../../../model/project/screen.ts';
import { CollapsibleSection } from '../../controls/collapsible-section.tsx';
import { ColorField } from '../../controls/colors/color-field.tsx';
import type { ColorGradient } from '../../controls/colors/color-gradient.ts';
import { ImageFillButtons } from '../../controls/images/image-fill-buttons.tsx';
import { ImageLookField } from '../../controls/images/image-look-field.tsx';
import { PropertyRow } from '../../controls/property-row.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';

export function ScreenBackground({ screen }: { readonly screen: Screen }) {
  const t = useTexts();
  const { id, backgroundImageFillMode } = screen;
  // The row for the fill mode comes and goes with the image; the mode itself isn't cleared here.
  return (
    <CollapsibleSection title={t('properties.screenBackground')} icon={<Image size={12} />}>
      <BackgroundColorRow screen={screen} />
      <BackgroundImageRow screen={screen} />
      {screen.backgroundImage && (
        <PropertyRow label={t('properties.imageFillMode.label')}>
          <ImageFillButtons
            value={backgroundImageFillMode}
            onChange={(mode) => design.updateScreen(id, { backgroundImageFillMode: mode })}
          />
        </PropertyRow>
      )}
    </CollapsibleSection>
  );
}

/** The canvas shows each colour that is tried out. */
function BackgroundColorRow({ screen }: { readonly screen: Screen }) {
  const t = useTexts();
  // Defaults only replace undefined, so a stored opacity of 0 stays 0.
  const { id, background = '#FFFFFF', backgroundOpacity = 255 } = screen;
  // The preview must be cleared with null at the end, or the tried colour would remain set.
  // Preview and commit build their fields with the same function, so what is tried out is also
  // what gets stored.
  return (
    <PropertyRow label={t('event.styleLabels.color')}>
      <ColorField
        value={background}
        alpha={backgroundOpacity}
        gradient={gradientOf(screen)}
        onPreview={(...chosen) =>
          design.setScreenStylePreview({ screenId: id, ...backgroundFields(...chosen) })
        }
        onPreviewEnd={() => design.setScreenStylePreview(null)}
        onCommit={(...chosen) => design.updateScreen(id, backgroundFields(...chosen))}
      />
    </PropertyRow>
  );
}

function gradientOf(screen: Screen): Required<ColorGradient> {
  // `??` keeps a stop of 0, where `||` would turn a `gradStop` of 0 into 255.
  return {
    dir: (screen.backgroundGradDir ?? 'NONE') as ColorGradient['dir'],
    color: screen.backgroundGradColor ?? '#FFFFFF',
    mainStop: screen.backgroundGradMainStop ?? 0,
    gradStop: screen.backgroundGradStop ?? 255,
    dither: (screen.backgroundGradDither ?? 'NONE') as Required<ColorGradient>['dither'],
  };
}

/**
 * Gives each gradient field a value even without a gradient. The update is a partial one: if the
 * fields were left out, an old gradient could outlive its removal. Without `gradient`, the
 * direction becomes NONE and the stops 0 and 255.
 */
function backgroundFields(color: string, opacity: number, gradient?: ColorGradient) {
  return {
    background: color,
    backgroundOpacity: opacity,
    backgroundGradDir: gradient?.dir ?? 'NONE',
    backgroundGradColor: gradient?.color ?? '#FFFFFF',
    backgroundGradMainStop: gradient?.mainStop ?? 0,
    backgroundGradStop: gradient?.gradStop ?? 255,
    backgroundGradDither: gradient?.dither ?? 'NONE',
  } satisfies Partial<Screen>;
}

function BackgroundImageRow({ screen }: { readonly screen: Screen }) {
  const t = useTexts();
  // With nothing stored, the image starts at full opacity, 255, and its recolouring at 0, which
  // leaves its colours alone. A commit writes the four fields together, including those that only
  // had a default until then.
  return (
    <PropertyRow label={t('event.styleLabels.image')}>
      <ImageLookField
        value={{
          image: screen.backgroundImage ?? '',
          imageOpa: screen.backgroundImageOpacity ?? 255,
          recolor: screen.backgroundImageRecolor ?? '#FFFFFF',
          recolorOpa: screen.backgroundImageRecolorOpacity ?? 0,
        }}
        onCommit={({ image, imageOpa, recolor, recolorOpa }) =>
          design.updateScreen(screen.id, {
            backgroundImage: image,
            backgroundImageOpacity: imageOpa,
            backgroundImageRecolor: recolor,
            backgroundImageRecolorOpacity: recolorOpa,
          })
        }
      />
    </PropertyRow>
  );
}
