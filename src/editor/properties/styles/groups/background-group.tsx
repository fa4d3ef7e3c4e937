/*
 * Edits the background of a style: its colour with an optional gradient, and its image. The image
 * row turns the stored styles into an ImageLook for the field and turns the field's answer back
 * into styles. A look that is being tried goes to preview, and only a commit goes to write.
 */
import { ImageFillButtons } from '../../../controls/images/image-fill-buttons.tsx';
import { ImageLookField } from '../../../controls/images/image-look-field.tsx';
import type { ImageLook } from '../../../controls/images/image-thumbnail.tsx';
import { PropertyRow } from '../../../controls/property-row.tsx';
import { useTexts } from '../../../i18n/texts.ts';
import { StyleColorRow } from '../style-color-row.tsx';
import { useStyleEditing } from '../style-editing.ts';
import { StyleRow } from '../style-row.tsx';
import type { StyleView } from '../style-view.ts';

export function BackgroundGroup() {
  const t = useTexts();
  const { view, write } = useStyleEditing();
  // The fill mode is offered only once the widget has an image of its own here; an inherited one
  // doesn't count.
  return (
    <>
      <StyleColorRow color="bg_color" opacity="bg_opa" hasGradient />
      <BackgroundImageRow />
      {view.own('bg_img_src') && (
        <PropertyRow label={t('properties.imageFillMode.label')}>
          <ImageFillButtons
            value={view.own('bg_img_fill_mode')}
            onChange={(mode) => write({ bg_img_fill_mode: mode })}
          />
        </PropertyRow>
      )}
    </>
  );
}

const lookKeys = ['bg_img_src', 'bg_img_opa', 'bg_img_recolor', 'bg_img_recolor_opa'] as const;
/**
 * A reset takes the fill mode along, since a commit stores it together with the image.
 */
const imageKeys = [...lookKeys, 'bg_img_fill_mode'];

/** The image belongs to this state alone, so nothing here is inherited. */
function BackgroundImageRow() {
  const t = useTexts();
  const { view, write, preview, endPreview } = useStyleEditing();
  // A commit keeps a fill mode that was already chosen and otherwise stores STRETCH. The preview
  // leaves the fill mode out.
  return (
    <StyleRow label={t('event.styleLabels.image')} properties={lookKeys} resets={imageKeys}>
      <ImageLookField
        value={imageLook(view)}
        onPreview={(tried) => preview(imageStyles(tried))}
        onPreviewEnd={endPreview}
        onCommit={(look) =>
          write({
            ...imageStyles(look),
            bg_img_fill_mode: view.own('bg_img_fill_mode') ?? 'STRETCH',
          })
        }
      />
    </StyleRow>
  );
}

/**
 * Unset styles read as an opaque image without a tint: opacity 255, and white at a recolour
 * opacity of 0.
 */
function imageLook(view: StyleView): ImageLook {
  return {
    image: String(view.own('bg_img_src') ?? ''),
    imageOpa: Number(view.own('bg_img_opa') ?? 255),
    recolor: String(view.own('bg_img_recolor') ?? '#FFFFFF'),
    recolorOpa: Number(view.own('bg_img_recolor_opa') ?? 0),
  };
}

/**
 * The reverse of imageLook. All four styles are set together, so defaults that were only shown are
 * stored as well on a commit.
 */
function imageStyles({ image, imageOpa, recolor, recolorOpa }: ImageLook) {
  return {
    bg_img_src: image,
    bg_img_opa: imageOpa,
    bg_img_recolor: recolor,
    bg_img_recolor_opa: recolorOpa,
  };
}
