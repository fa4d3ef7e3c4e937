import { propsOf } from '../../model/widgets/props-of.ts';
import { ifThen, setLabelIn } from '../core/languages/text-setters.ts';
import type { MessageBoxCode } from '../core/lvgl-target.ts';
import { changesOfPart } from '../core/styles/changes-of-part.ts';
import { emitStyleChanges } from '../core/styles/emit-style-changes.ts';
import { forEachChild } from '../core/widgets/child-loop.ts';

const contentOf = (messageBox: string) => `lv_msgbox_get_content(${messageBox})`;
const footerOf = (messageBox: string) => `lv_msgbox_get_footer(${messageBox})`;

/** The text is the first object of the content, and each button one of the footer. */
export const lvgl9MessageBox: MessageBoxCode = {
  text: (messageBox) => `lv_obj_get_child(${contentOf(messageBox)}, 0)`,
  setText: ({ object, widget, text, build }) =>
    propsOf(widget, 'lv_msgbox').text !== '' ? setLabelIn(contentOf(object), text, build) : [],
  styleButtons: (widget, messageBox, build) => {
    const button = `${widget.varName}_btn`;
    const lines = emitStyleChanges(changesOfPart(widget, 'button'), button, build);
    const counter = `${widget.varName}_bi`;
    const loop = { parent: footerOf(messageBox), counter, child: button };
    return lines.length > 0 ? forEachChild(loop, lines, build) : [];
  },
  alwaysHasHideCallback: false,
  setButtonTexts: ({ object }, texts) =>
    texts.flatMap((text, index) => {
      const footer = footerOf(object);
      const button = `lv_obj_get_child(${footer}, ${index})`;
      return ifThen(
        `${footer} && ${button} && lv_obj_get_child_count(${button}) > 0`,
        `lv_label_set_text(lv_obj_get_child(${button}, 0), ${text});`,
      );
    }),
};
