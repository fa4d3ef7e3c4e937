import { liveNumberProps, lvgl9LiveNumberProps } from '../../../model/styles/live-styles.ts';
import { plainPreviewTypes, previewHostFiles } from '../../core/preview/preview-host-files.ts';
import { lvgl9Name } from '../names.ts';
import creatorSource from './creators.c?raw';
import displaySource from './display.c?raw';

/** By LVGL 8's names, under which projects keep them. Each has a switch in LVGL's configuration. */
const plainTypes = [...plainPreviewTypes, 'lv_scale', 'lv_qrcode', 'lv_gif', 'lv_barcode'];

export const lvgl9PreviewProps = [...liveNumberProps, ...lvgl9LiveNumberProps];

export const lvgl9PreviewFiles = previewHostFiles({
  privateHeaders: ['core/lv_obj_private.h', 'display/lv_display_private.h'],
  creatorSource,
  creators: [
    { type: 'lv_obj', create: 'lv_obj_create' },
    ...plainTypes.map((type) => {
      const create = lvgl9Name(`${type}_create`);
      return { type, create, module: moduleOf(create) };
    }),
    { type: 'lv_span', create: 'lv_spangroup_create', module: 'LV_USE_SPAN' },
    ...['spinner', 'tabview', 'win', 'msgbox', 'arclabel'].map((name) => ({
      type: `lv_${name}`,
      create: `preview_create_${name}`,
      module: `LV_USE_${name.toUpperCase()}`,
    })),
  ],
  displaySource,
  arcValue: 'value',
  numberProps: lvgl9PreviewProps,
});

/** The switch of `lv_button_create` is `LV_USE_BUTTON`. */
function moduleOf(create: string): string {
  return create.replace(/^lv_(.*)_create$/, (_, name: string) => `LV_USE_${name.toUpperCase()}`);
}
