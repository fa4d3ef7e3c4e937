import { ImageLayer } from '../images/image-layer.tsx';
import { ImagePlaceholder } from '../images/image-placeholder.tsx';
import { imagePath } from '../images/shown-images.ts';
import { PreviewBox } from '../preview-box.tsx';
import { justifyText, wrappedText } from '../text-css.ts';
import type { PreviewProps } from '../widget-look.ts';
import { textProp } from '../widget-props.ts';

export function ImageButtonPreview({ widget, look }: PreviewProps) {
  const { state, t } = look.context;
  const text = textProp(widget, 'text');
  const stateSource = imagePath(widget.properties[sourceProps.get(state) ?? '']);
  const image = look.image(stateSource || widget.properties.src_released);
  if (!image) {
    return (
      <ImagePlaceholder look={look} text={text || t('canvas.previewImageButton')} iconSize={20} />
    );
  }
  const justifyContent = justifyText(look.value('text_align'));
  return (
    <PreviewBox
      look={look}
      style={{ display: 'flex', alignItems: 'center', justifyContent, overflow: 'hidden' }}
    >
      <ImageLayer look={look} url={image.url} />
      <span style={{ ...wrappedText, position: 'relative', textShadow }}>{text}</span>
    </PreviewBox>
  );
}

/** The other states show the released image. */
const sourceProps: ReadonlyMap<string, string> = new Map([
  ['pressed', 'src_pressed'],
  ['checked', 'src_checked_released'],
]);

/** Keeps the text legible on a dark image. */
const textShadow = '0 1px 2px rgba(255,255,255,0.7)';
