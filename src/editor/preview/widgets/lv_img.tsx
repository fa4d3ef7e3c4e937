import type { CSSProperties } from 'react';
import { defaultImageSettings } from '../../../model/resources/image-settings.ts';
import { ImageLayer } from '../images/image-layer.tsx';
import { ImagePlaceholder } from '../images/image-placeholder.tsx';
import { imagePath } from '../images/shown-images.ts';
import { PreviewBox } from '../preview-box.tsx';
import { opaToUnit } from '../styles/css-colors.ts';
import type { PreviewProps } from '../widget-look.ts';
import { numberProp } from '../widget-props.ts';

export function ImagePreview({ widget, look }: PreviewProps) {
  const image = look.image(widget.properties.src);
  const transform = transformCss({ widget, look });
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

/** LVGL can't turn or zoom an image that has a palette. */
function transformCss({ widget, look }: PreviewProps): CSSProperties {
  const settings = look.context.imageSettings.get(imagePath(widget.properties.src));
  const { colorFormat } = settings ?? defaultImageSettings;
  if (colorFormat.startsWith('INDEXED')) return {};
  const zoom = numberProp(widget, 'zoom', 256) / 256;
  const angle = numberProp(widget, 'angle', 0);
  const pivotX = widget.w / 2 + numberProp(widget, 'pivot_x', 0);
  const pivotY = widget.h / 2 + numberProp(widget, 'pivot_y', 0);
  return {
    transform: `scale(${zoom}) rotate(${angle}deg)`,
    transformOrigin: `${pivotX}px ${pivotY}px`,
  };
}
