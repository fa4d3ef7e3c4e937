/*
 * Supplies the LVGL 8 expressions by which generated C reaches the text and the buttons of a
 * message box, and hands them to the shared emitters.
 */
import { emitStaticTextArray } from '../core/languages/button-texts.ts';
import { setLabel } from '../core/languages/text-setters.ts';
import type { MessageBoxCode } from '../core/lvgl-target.ts';
import { changesOfPart } from '../core/styles/changes-of-part.ts';
import { emitStyleChanges } from '../core/styles/emit-style-changes.ts';

/** The buttons are one button matrix. */
export const lvgl8MessageBox: MessageBoxCode = {
  text: (messageBox) => `lv_msgbox_get_text(${messageBox})`,
  setText: ({ object, text }) => setLabel(`lv_msgbox_get_text(${object})`, text),
  // Single buttons are not objects here, so changes for the `button` part are turned into changes
  // for the `items` part of the matrix.
  styleButtons: (widget, messageBox, build) =>
    emitStyleChanges(
      changesOfPart(widget, 'button', 'items'),
      `lv_msgbox_get_btns(${messageBox})`,
      build,
    ),
  alwaysHasHideCallback: true,
  setButtonTexts: (list, texts) => {
    const matrix = `lv_msgbox_get_btns(${list.object})`;
    return emitStaticTextArray(list, texts, { name: 'btns', matrix, isOptional: true });
  },
};
