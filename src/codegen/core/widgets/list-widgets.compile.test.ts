/*
 * Has gcc compile the six widget types that hold lists, each in four variants on one screen, and
 * expects no message. It covers awkward texts, rows of unequal length and styles for parts that
 * not every type has.
 */
import { expect } from 'vitest';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { compilerMessages, testWithGcc } from '../../../testing/compile-c.ts';
import { aProject, aScreen, aStyle, aWidget } from '../../../testing/records.ts';

testWithGcc('all widgets with lists compile without a warning', () => {
  // Holds what could end a C string or comment too early: a quote, a comment end and a backslash.
  const text = 'a "b" */\\';
  const sizes = { btn_width: 50, btn_height: 20 };
  // One object serves all types, each with its own list field. The second table row is longer than
  // the first, and the button matrix has a blank button.
  const filled: Partial<WidgetNode> = {
    properties: { title: text, text, symbol: text, selected: 0, one_checked: true, ...sizes },
    dropdownOptions: [text],
    rollerOptions: [text],
    listItems: ['text', 'symbol', 'image'].map((type) => ({
      type,
      text,
      symbol: text,
      imageSrc: text,
    })),
    tableCells: [[text], [text, text]],
    btnMatrixMap: [[text, ''], [text]],
    msgboxButtons: [text],
  };
  const parts = 'main list selected scrollbar item_btn item_text title text button'.split(' ');
  const styleChanges = parts.map((part) => aStyle(part, 'radius', 3));
  // There is no such font, which leaves only comments.
  const missingFont = parts.map((part) => aStyle(part, 'text_font', text));
  // Empty, filled, filled with styles, and styled without content, where the loops and blocks
  // around the styles could be left with nothing to do.
  const variants = [{}, filled, { ...filled, styleChanges }, { styleChanges: missingFont }];
  const types = ['lv_dropdown', 'lv_roller', 'lv_list', 'lv_table', 'lv_btnmatrix', 'lv_msgbox'];
  const widgets = types.flatMap((type) =>
    variants.map((fields, index) => aWidget(type, { id: `${type}${index}`, ...fields })),
  );
  expect(compilerMessages(aProject({ screens: [aScreen({ widgets })] }))).toBe('');
});
