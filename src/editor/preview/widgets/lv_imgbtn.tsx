/*
 * Draws an image button: the image for the state that the user looks at, with the label centred
 * over it. Without an image, a placeholder shows the button's text, or a translated caption if
 * that is empty.
 */
import { propsOf } from '../../../model/widgets/props-of.ts';
import { ImageLayer } from '../images/image-layer.tsx';
import { ImagePlaceholder } from '../images/image-placeholder.tsx';
import { imagePath } from '../images/shown-images.ts';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps } from '../widget-look.ts';
import { ButtonLabel } from './button-label.tsx';

export function ImageButtonPreview({ widget, look }: PreviewProps) {
  const { state, t } = look.context;
  const { text, ...sources } = propsOf(widget, 'lv_imgbtn');
  const stateSource = sources[sourceProps.get(state) ?? 'src_released'];
  // The released image steps in when the state's source has no path. A path that yields no image
  // leads to the placeholder instead.
  const image = look.image(imagePath(stateSource) || sources.src_released);
  if (!image) {
    return (
      <ImagePlaceholder look={look} text={text || t('canvas.previewImageButton')} iconSize={20} />
    );
  }
  return (
    <PreviewBox look={look} style={{ textAlign: 'center' }}>
      <ImageLayer look={look} url={image.url} isWhole />
      <ButtonLabel look={look}>{text}</ButtonLabel>
    </PreviewBox>
  );
}

/** States with an image of their own. All others show the released one. */
const sourceProps: ReadonlyMap<string, 'src_pressed' | 'src_checked_released'> = new Map([
  ['pressed', 'src_pressed'],
  ['checked', 'src_checked_released'],
]);
