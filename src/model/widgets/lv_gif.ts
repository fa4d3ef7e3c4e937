import { imageProp } from './shared-props.ts';
import type { WidgetDef } from './widget-def.ts';

export const gif = {
  type: 'lv_gif',
  displayName: 'Gif',
  category: 'Image',
  defaultSize: { w: 64, h: 64 },
  props: [imageProp('src', 'properties.image')],
} as const satisfies WidgetDef;
