/*
 * Draws an image widget with the transform that its image settings ask for. The source serves
 * twice: it finds the picture, and its path finds the settings. Placeholder and picture share the
 * same transform.
 */
import { propsOf } from '../../../model/widgets/props-of.ts';
import { ImageLayer } from '../images/image-layer.tsx';
import { ImagePlaceholder } from '../images/image-placeholder.tsx';
import { imageShift, imageTransform } from '../images/image-transform.ts';
import { imagePath } from '../images/shown-images.ts';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps } from '../widget-look.ts';

export function ImagePreview({ widget, look }: PreviewProps) {
  const { src } = propsOf(widget, 'lv_img');
  const image = look.image(src);
  const settings = look.context.imageSettings.get(imagePath(src));
  const transform = imageTransform(widget, settings);
  if (!image) {
    return (
      <ImagePlaceholder
        look={look}
        text={look.context.t('canvas.previewImage')}
        style={transform}
      />
    );
  }
  const { movesTurnedImages } = look.traits;
  // Only looks that move turned images shift the box. Otherwise the shift is zero, and the box
  // stays at the widget's own x and y.
  const shift = movesTurnedImages ? imageShift(widget, settings) : { x: 0, y: 0 };
  const place = { left: widget.x + shift.x, top: widget.y + shift.y };
  return (
    <PreviewBox look={look} style={{ ...transform, ...place }}>
      <ImageLayer
        look={look}
        url={image.url}
        isWhole={!movesTurnedImages && transform.transform !== undefined}
      />
    </PreviewBox>
  );
}
