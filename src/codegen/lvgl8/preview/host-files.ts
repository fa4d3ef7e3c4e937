import { plainPreviewTypes, previewHostFiles } from '../../core/preview/preview-host-files.ts';
import creatorSource from './creators.c?raw';
import displaySource from './display.c?raw';

const plainTypes = ['lv_obj', ...plainPreviewTypes, 'lv_meter'];

export const lvgl8PreviewFiles = previewHostFiles({
  creatorSource,
  creators: [
    ...plainTypes.map((type) => ({ type, create: `${type}_create` })),
    { type: 'lv_span', create: 'lv_spangroup_create' },
    ...['colorwheel', 'spinner', 'tabview', 'win', 'msgbox'].map((name) => ({
      type: `lv_${name}`,
      create: `preview_create_${name}`,
    })),
  ],
  displaySource,
  arcValue: '(int16_t)value',
});
