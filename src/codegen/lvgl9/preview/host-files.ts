import { liveNumberProps, lvgl9LiveNumberProps } from '../../../model/styles/live-styles.ts';
import { previewHostFiles } from '../../core/preview/preview-host-files.ts';
import deviceParts from '../device_parts.c?raw';
import { lvgl9Name } from '../names.ts';
import creatorSource from './creators.c?raw';
import displaySource from './display.c?raw';

export const lvgl9PreviewProps = [...liveNumberProps, ...lvgl9LiveNumberProps];

export const lvgl9PreviewFiles = previewHostFiles({
  privateHeaders: ['core/lv_obj_private.h', 'display/lv_display_private.h'],
  creatorSource,
  moduleOf,
  displaySource: deviceParts + displaySource,
  numberProps: lvgl9PreviewProps,
});

/** The switch of an `lv_btn` is `LV_USE_BUTTON`, after its name in LVGL 9. */
function moduleOf(type: string): string | undefined {
  if (type === 'lv_obj') return undefined;
  return lvgl9Name(`${type}_create`).replace(
    /^lv_(.*)_create$/,
    (_, name: string) => `LV_USE_${name.toUpperCase()}`,
  );
}
