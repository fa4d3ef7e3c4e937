import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { escapeCComment } from '../c/c-text.ts';
import { gifKey, gifSizeKey, parseGifVariant } from '../images/gif-names.ts';

export function gifContext(widget: WidgetNode, build: BuildContext) {
  const { w, h } = widget;
  const { src } = propsOf(widget, 'lv_gif');
  const { name, width, height } = findGif(src.trim(), widget, build);
  const fields = { src: escapeCComment(src), srcGifName: name, hasZoom: false };
  if (!name || !(width > 0 && height > 0) || (width === w && height === h)) return fields;
  // A GIF of another size is played as it is and then scaled into the widget.
  const zoom = Math.min(Math.round((w * 256) / width), Math.round((h * 256) / height));
  return { ...fields, w: width, h: height, hasZoom: zoom !== 256, zoom: Math.max(1, zoom) };
}

/** Made for this widget's size if possible. */
function findGif(path: string, { w, h }: WidgetNode, { images }: BuildContext) {
  const { imageNameByPath } = images;
  const ownSize = imageNameByPath.get(gifSizeKey(path, { width: w, height: h }));
  return parseGifVariant(ownSize ?? imageNameByPath.get(gifKey(path)) ?? '');
}
