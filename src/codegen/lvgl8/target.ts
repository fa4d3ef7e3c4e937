/*
 * Tells the shared generator how C code for LVGL 8 is written. Its functions return statements or
 * expressions as text, which the generator places in the files of the product. The traits are
 * plain facts that shared code can ask for without knowing the LVGL version.
 */
import { renameStylePropV8 } from '../../model/lvgl/style-prop-names.ts';
import { ifElse } from '../core/c/c-lines.ts';
import type { LvglTarget } from '../core/lvgl-target.ts';
import { lvgl8Files } from './files.ts';
import { lvgl8MessageBox } from './message-box.ts';
import { lvgl8TemplateSet } from './templates.ts';

/**
 * An empty list gives no statement, as the C call would lack an argument. Two flags A and B with
 * isSet false give `lv_obj_clear_flag(obj, A | B);`.
 */
const setFlags = (object: string, flags: readonly string[], isSet: boolean): string[] =>
  flags.length > 0
    ? [`${isSet ? 'lv_obj_add_flag' : 'lv_obj_clear_flag'}(${object}, ${flags.join(' | ')});`]
    : [];

export const lvgl8Target: LvglTarget = {
  templates: lvgl8TemplateSet,
  files: lvgl8Files,
  // Names and texts stay as they are for this target.
  lv: (name) => name,
  lvText: (text) => text,
  styleProp: renameStylePropV8,
  flags: {
    set: setFlags,
    // Whether the object is hidden is known only at run time, so the generated C asks for the flag
    // and holds both branches.
    toggleHidden: (object) =>
      ifElse(
        `lv_obj_has_flag(${object}, LV_OBJ_FLAG_HIDDEN)`,
        setFlags(object, ['LV_OBJ_FLAG_HIDDEN'], false),
        setFlags(object, ['LV_OBJ_FLAG_HIDDEN'], true),
      ),
  },
  keyboard: {
    moveToFront: (keyboard) => `lv_obj_move_foreground(${keyboard});`,
    moveToBack: (keyboard) => `lv_obj_move_background(${keyboard});`,
    // The candidate panel moves to the parent of the keyboard. LV_EVENT_PREPROCESS makes the two
    // callbacks of the panel run before its own event handling; the one on the keyboard lacks it
    // and runs after the keyboard has dealt with the key. The panel's chosen callback gets the
    // keyboard as user data, the keyboard's callback the input method.
    placeCandidates: (inputMethod, keyboard) => [
      `lv_obj_set_parent(lv_ime_pinyin_get_cand_panel(${inputMethod}), lv_obj_get_parent(${keyboard}));`,
      `lv_obj_add_event_cb(lv_ime_pinyin_get_cand_panel(${inputMethod}), ui_one_checked_focused_cb, LV_EVENT_FOCUSED | LV_EVENT_PREPROCESS, NULL);`,
      `lv_obj_add_event_cb(lv_ime_pinyin_get_cand_panel(${inputMethod}), ui_pinyin_chosen_cb, LV_EVENT_VALUE_CHANGED | LV_EVENT_PREPROCESS, ${keyboard});`,
      `lv_obj_add_event_cb(${keyboard}, ui_pinyin_typed_cb, LV_EVENT_VALUE_CHANGED, ${inputMethod});`,
    ],
  },
  messageBox: lvgl8MessageBox,
  // One lv_color_t for each pixel makes the buffer follow the configured colour depth.
  canvasBuffer: (name, w, h) => [`lv_color_t ${name}[${w} * ${h}];`],
  // The decoder call must go with the files of rleDecoderFiles, which exist only for compressed
  // images; without them the firmware would not link.
  startCalls: ({ hasImageDecoder, hasVectorFonts }) => [
    'ui_manager_init(&ui_manager, true);',
    ...(hasVectorFonts ? ['ui_ttf_font_init(&ui_ttf_font);'] : []),
    ...(hasImageDecoder ? ['kz54_rle_decoder_init();'] : []),
  ],
  traits: {
    maxPixels: 2 ** 13 - 1,
    leavesTraces: true,
    hasShortArcValues: true,
    dividesByZoom: true,
    maxCallbacks: 50,
    tellsSpinboxValue: true,
    leaksXValues: true,
    seeksCheckedButton: true,
    overrunsPinyin: true,
    ownsMenuTitles: true,
    dotsByOldHeight: true,
    unpacksImages: false,
    optionIndexType: 'uint16_t',
    glyphCacheBytes: 4096,
    hasStartupLanguage: false,
    deprecatedWidgets: [],
  },
};
