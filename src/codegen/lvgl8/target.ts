import type { LvglTarget } from '../core/lvgl-target.ts';
import { lvgl8Files } from './files.ts';
import { lvgl8TemplateSet } from './templates.ts';

export const lvgl8Target: LvglTarget = {
  major: 8,
  templates: lvgl8TemplateSet,
  files: lvgl8Files,
  lv: (name) => name,
  styleProp: (property) => property,
  flagLines: (object, flags, isSet) => {
    const setFlags = isSet ? 'lv_obj_add_flag' : 'lv_obj_clear_flag';
    return flags.length > 0 ? [`${setFlags}(${object}, ${flags.join(' | ')});`] : [];
  },
  moveToBack: (object) => `lv_obj_move_background(${object});`,
};
