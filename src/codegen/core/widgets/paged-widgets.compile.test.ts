import { expect } from 'vitest';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { compilerMessages, testWithGcc } from '../../../testing/compile-c.ts';
import { aProject, aScreen, aStyle, aWidget } from '../../../testing/records.ts';

testWithGcc('all widgets with pages compile without a warning', () => {
  const text = 'a "b" */\\';
  const filled: Partial<WidgetNode> = {
    properties: { title: text, content: text },
    // The text on the first tab is a label as well.
    tabPages: ['a', 'a_label'].map((name) => ({ id: name, name, content: text })),
    tilePages: ['a', 'a_label'],
    menuItems: [text, text],
    winButtons: [{ id: '1', type: 'IMAGE', imageSrc: text, width: 1, height: 1 }],
  };
  const parts = ['main', 'scrollbar', 'title', 'buttonBox', 'items'];
  const styleChanges = parts.flatMap((part) => [
    aStyle(part, 'radius', 3),
    aStyle(part, 'text_color', '#f00'),
  ]);
  // There is no such font, which leaves only comments.
  const missingFont = parts.map((part) => aStyle(part, 'text_font', text));
  const variants = [{}, { ...filled, styleChanges }, { styleChanges: missingFont }];
  const types = ['lv_obj', 'lv_tabview', 'lv_tileview', 'lv_menu', 'lv_win'];
  const widgets = types.flatMap((type) =>
    variants.map((fields, index) => {
      const id = `${type}${index}`;
      const children = [0, 1, 9].map((parentSlot) =>
        aWidget('lv_switch', { id: `${id}_in${parentSlot}`, parentSlot }),
      );
      return aWidget(type, { id, children, ...fields });
    }),
  );
  // Its label is called like the one in the window.
  widgets.push(aWidget('lv_btn', { id: 'lv_win1_content', properties: { text } }));
  expect(compilerMessages(aProject({ screens: [aScreen({ widgets })] }))).toBe('');
});
