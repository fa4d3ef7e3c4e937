import { boundKeyboardId } from '../../../model/events/keyboard-binding.ts';
import { profileCapabilities } from '../../../model/lvgl/profiles.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode, WidgetTree } from '../../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import type { BuildContext } from '../build-context.ts';
import { indent } from '../c/c-lines.ts';
import { toPixels } from '../widgets/whole-numbers.ts';

/** Ties keyboards to the text areas they write into, once all widgets exist. */
export function emitKeyboardBindings(widgets: WidgetTree, build: BuildContext): string[] {
  const all = [...walkWidgets(widgets)];
  return all
    .filter(({ type }) => type === 'lv_keyboard')
    .flatMap((keyboard) => {
      const props = propsOf(keyboard, 'lv_keyboard');
      const textArea = all.find(
        ({ type, varName }) => type === 'lv_textarea' && varName === props.target_textarea,
      );
      return [
        ...(textArea ? emitBinding(keyboard, textArea, build) : []),
        ...(props.ime_pinyin ? emitPinyinIme(keyboard, build) : []),
      ];
    });
}

/** Whether a text area of the same screen gets what is typed on a keyboard. */
export function writesInto(keyboard: WidgetNode, { type, varName, events = [] }: WidgetNode) {
  const isTarget = propsOf(keyboard, 'lv_keyboard').target_textarea === varName;
  return (
    type === 'lv_textarea' &&
    (isTarget || events.some((event) => boundKeyboardId(event) === keyboard.id))
  );
}

/** The keyboard starts hidden behind its siblings: the text area shows it when it is focused. */
function emitBinding(
  keyboard: WidgetNode,
  textArea: WidgetNode,
  { target }: BuildContext,
): string[] {
  const object = `scr->${keyboard.varName}`;
  return [
    `lv_keyboard_set_textarea(${object}, scr->${textArea.varName});`,
    ...target.flags.set(object, ['LV_OBJ_FLAG_HIDDEN'], true),
    target.keyboard.moveToBack(object),
  ];
}

function emitPinyinIme(keyboard: WidgetNode, build: BuildContext): string[] {
  const { target, version } = build;
  const object = `scr->${keyboard.varName}`;
  const ime = `${keyboard.varName}_ime`;
  const hasNineKeys =
    propsOf(keyboard, 'lv_keyboard').ime_pinyin_mode === 'K9' &&
    profileCapabilities(version.id).pinyinNineKeys;
  return [
    '{',
    ...indent([
      `lv_obj_t * ${ime} = lv_ime_pinyin_create(scr->obj);`,
      ...target.keyboard.placeCandidates(ime, object),
      // LVGL makes them as wide as the screen, and too low for larger fonts.
      `lv_obj_set_size(lv_ime_pinyin_get_cand_panel(${ime}), ${toPixels(keyboard.w, build)}, lv_font_get_line_height(lv_obj_get_style_text_font(${object}, LV_PART_ITEMS)) + 24);`,
      `lv_ime_pinyin_set_keyboard(${ime}, ${object});`,
      `lv_ime_pinyin_set_mode(${ime}, LV_IME_PINYIN_MODE_${hasNineKeys ? 'K9' : 'K26'});`,
      `lv_obj_set_style_text_font(${ime}, lv_obj_get_style_text_font(${object}, LV_PART_ITEMS), 0);`,
    ]),
    '}',
  ];
}
