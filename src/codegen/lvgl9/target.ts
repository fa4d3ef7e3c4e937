import { renameStylePropV9 } from '../../model/lvgl/style-prop-names.ts';
import type { LvglTarget } from '../core/lvgl-target.ts';
import { lvgl9Files } from './files.ts';
import { lvgl9MessageBox } from './message-box.ts';
import { lvgl9Name, setFlag, toLvgl9 } from './names.ts';
import { lvgl9TemplateSet } from './templates.ts';

export const lvgl9Target: LvglTarget = {
  templates: lvgl9TemplateSet,
  files: lvgl9Files,
  lv: lvgl9Name,
  lvText: toLvgl9,
  styleProp: renameStylePropV9,
  flags: {
    set: (object, flags, isSet) =>
      flags
        .map((flag) => flag.replace('LV_OBJ_FLAG_', '').toLowerCase())
        .map((flag) => `${setFlag(object, flag, isSet)};`),
    toggleHidden: (object) => [`lv_obj_set_hidden(${object}, !lv_obj_is_hidden(${object}));`],
  },
  keyboard: {
    moveToFront: (keyboard) =>
      `lv_obj_move_to_index(${keyboard}, ` +
      `(int32_t)lv_obj_get_child_count(lv_obj_get_parent(${keyboard})) - 1);`,
    moveToBack: (keyboard) => `lv_obj_move_to_index(${keyboard}, 0);`,
    placeCandidates: () => [],
  },
  messageBox: lvgl9MessageBox,
  canvasBuffer: (name, w, h) => [
    `lv_draw_buf_t ${name};`,
    `LV_ATTRIBUTE_MEM_ALIGN uint8_t ${name}_data[LV_DRAW_BUF_SIZE(${w}, ${h}, LV_COLOR_FORMAT_NATIVE)];`,
  ],
  startCalls: ({ hasVectorFonts }) => [
    ...(hasVectorFonts ? ['ui_ttf_font_init(&ui_ttf_font);'] : []),
    'orv_font_list_init();',
    'ui_manager_init(&ui_manager, true);',
  ],
  traits: {
    maxPixels: 2 ** 29 - 1,
    leavesTraces: false,
    hasShortArcValues: false,
    dividesByZoom: false,
    maxCallbacks: Infinity,
    tellsSpinboxValue: false,
    leaksXValues: false,
    seeksCheckedButton: false,
    overrunsPinyin: false,
    ownsMenuTitles: false,
    dotsByOldHeight: false,
    unpacksImages: true,
    optionIndexType: 'uint32_t',
    hasStartupLanguage: true,
    deprecatedWidgets: ['lv_list', 'lv_menu', 'lv_win'],
  },
};
