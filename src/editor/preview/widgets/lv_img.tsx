import { propsOf } from '../../../model/widgets/props-of.ts';
import { ImageLayer } from '../images/image-layer.tsx';
import { ImagePlaceholder } from '../images/image-placeholder.tsx';
import { imageTransform } from '../images/image-transform.ts';
import { imagePath } from '../images/shown-images.ts';
import { PreviewBox } from '../preview-box.tsx';
import { opaToUnit } from '../styles/css-colors.ts';
import type { PreviewProps } from '../widget-look.ts';

export function ImagePreview({ widget, look }: PreviewProps) {
  const { src } = propsOf(widget, 'lv_img');
  const image = look.image(src);
  const transform = imageTransform(widget, look.context.imageSettings.get(imagePath(src)));
  if (!image) {
    return (
      <ImagePlaceholder
        look={look}
        text={look.context.t('canvas.previewImage')}
        style={transform}
      />
    );
  }
  return (
    <PreviewBox look={look} style={{ ...transform, opacity: opaToUnit(look.value('img_opa')) }}>
      <ImageLayer look={look} url={image.url} />
    </PreviewBox>
  );
}
