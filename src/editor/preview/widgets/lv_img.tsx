import { propsOf } from '../../../model/widgets/props-of.ts';
import { ImageLayer } from '../images/image-layer.tsx';
import { ImagePlaceholder } from '../images/image-placeholder.tsx';
import { imageTransform, imageWindow } from '../images/image-transform.ts';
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
  const window = look.traits.cutsTurnedImages ? imageWindow(widget, settings) : undefined;
  const place = window && {
    left: widget.x + window.shift.x,
    top: widget.y + window.shift.y,
    clipPath: window.clipPath,
  };
  return (
    <PreviewBox look={look} style={{ ...transform, ...place }}>
      <ImageLayer
        look={look}
        url={image.url}
        isWhole={!window && transform.transform !== undefined}
      />
    </PreviewBox>
  );
}
