import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { escapeCComment } from '../c/c-text.ts';
import { propString } from './widget-props.ts';

export function gifContext(widget: WidgetNode, build: BuildContext) {
  const { w, h } = widget;
  const src = propString(widget, 'src') ?? '';
  const { name, width, height } = findGif(src.trim(), widget, build);
  const fields = { src: escapeCComment(src), srcGifName: name };
  if (!name || !(width > 0 && height > 0) || (width === w && height === h)) return fields;
  // A GIF of another size is played as it is and then scaled into the widget.
  const zoom = Math.min(Math.round((w * 256) / width), Math.round((h * 256) / height));
  return { ...fields, w: width, h: height, hasZoom: zoom !== 256, zoom: Math.max(1, zoom) };
}

/** Each entry is a C symbol with the size of the GIF, made for this widget's size if possible. */
function findGif(path: string, { w, h }: WidgetNode, { images }: BuildContext) {
  const key = `gif:${path}`;
  const { imageNameByPath } = images;
  const entry = imageNameByPath.get(`${key}@${w}x${h}`) ?? imageNameByPath.get(key) ?? '';
  const [name, width, height] = entry.split('|');
  return { name, width: Number(width), height: Number(height) };
}
