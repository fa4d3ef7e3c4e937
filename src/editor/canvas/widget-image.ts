import type { StyleChange } from '../../model/styles/style-change.ts';
import { mergeStyleChanges } from '../../model/styles/style-rules.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';

const imageProps: ReadonlyMap<string, string> = new Map([
  ['lv_img', 'src'],
  ['lv_gif', 'src'],
  ['lv_imgbtn', 'src_released'],
]);

/** The image that a widget shows: its own, or the one behind it. */
export function widgetImageSource(widget: WidgetNode): string | undefined {
  const prop = imageProps.get(widget.type);
  const source = prop ? widget.properties[prop] : backgroundImageChange(widget)?.value;
  return typeof source === 'string' && source.trim() ? source : undefined;
}

/** What has to change for the image to fill its widget. */
export function stretchFillPatch(widget: WidgetNode): Partial<WidgetNode> | undefined {
  const { type, properties, styleChanges = [] } = widget;
  if (type === 'lv_img' || type === 'lv_imgbtn') {
    if (properties.fill_mode === 'STRETCH') return undefined;
    return { properties: { ...properties, fill_mode: 'STRETCH' } };
  }
  const image = backgroundImageChange(widget);
  if (!image) return undefined;
  const { part, state } = image;
  const stretch = { property: 'bg_img_fill_mode', part, state, value: 'STRETCH' };
  return { styleChanges: mergeStyleChanges(styleChanges, [stretch]) };
}

/** The widget's own look counts first, then that of any part or state. */
function backgroundImageChange({ styleChanges = [] }: WidgetNode): StyleChange | undefined {
  const images = styleChanges.filter(
    ({ property, value }) => property === 'bg_img_src' && typeof value === 'string',
  );
  return images.find(({ part, state }) => part === 'main' && state === 'default') ?? images[0];
}
