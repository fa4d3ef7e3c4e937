import { imageFillModeProp, imageProp } from './shared-props.ts';
import type { WidgetDef } from './widget-def.ts';

export const image = {
  type: 'lv_img',
  displayName: 'Image',
  category: 'Image',
  defaultSize: { w: 64, h: 64 },
  props: [
    imageProp('src', 'properties.image'),
    { key: 'angle', label: 'properties.imgAngle', type: 'INT', defaultValue: 0, min: 0, max: 359 },
    { key: 'pivot_x', label: 'properties.imgPivot', type: 'INT', defaultValue: 0 },
    { key: 'pivot_y', label: 'properties.imgPivot', type: 'INT', defaultValue: 0 },
    { key: 'zoom', label: 'properties.imgZoom', type: 'INT', defaultValue: 256 },
    imageFillModeProp,
  ],
} as const satisfies WidgetDef;
