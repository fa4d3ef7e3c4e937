/*
 * Draws a GIF widget as one image layer inside its preview box, or as a placeholder with a
 * translated caption when the look yields no image for the widget's source.
 */
import { propsOf } from '../../../model/widgets/props-of.ts';
import { ImageLayer } from '../images/image-layer.tsx';
import { ImagePlaceholder } from '../images/image-placeholder.tsx';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps } from '../widget-look.ts';

export function GifPreview({ widget, look }: PreviewProps) {
  const image = look.image(propsOf(widget, 'lv_gif').src);
  if (!image) return <ImagePlaceholder look={look} text={look.context.t('canvas.previewImage')} />;
  return (
    <PreviewBox look={look}>
      <ImageLayer look={look} url={image.url} />
    </PreviewBox>
  );
}
