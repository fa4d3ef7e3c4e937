/*
 * Compares what a device and the editor's canvas show of lists in which texts are empty. One
 * program for each LVGL version holds all the widgets and prints their texts, and drawWidget draws
 * the same widgets as markup. Only the words count, not their order or how often they appear.
 */
import { join } from 'node:path';
import { expect } from 'vitest';
import { lvglVersions } from '../model/lvgl/versions.ts';
import type { WidgetLists } from '../model/widgets/widget-lists.ts';
import { buildProgram } from '../testing/build-program.ts';
import { drawWidget } from '../testing/draw-widget.tsx';
import { aProject, aScreen, aWidget } from '../testing/records.ts';
import { sanitized, testWithSanitizer } from '../testing/run-sanitized.ts';

/** Every list of texts that a widget can have. */
const lists: Readonly<Record<string, (texts: readonly string[]) => WidgetLists>> = {
  // The texts form one row of buttons, whereas the table below gets a row for each text.
  lv_btnmatrix: (texts) => ({ btnMatrixMap: [texts] }),
  lv_dropdown: (dropdownOptions) => ({ dropdownOptions }),
  lv_list: (texts) => ({ listItems: texts.map((text) => ({ type: 'button', text })) }),
  lv_menu: (menuItems) => ({ menuItems }),
  lv_msgbox: (msgboxButtons) => ({ msgboxButtons }),
  lv_roller: (rollerOptions) => ({ rollerOptions }),
  lv_span: (texts) => ({ spanItems: texts.map((text) => ({ text })) }),
  lv_table: (texts) => ({ tableCells: texts.map((text) => [text]) }),
  // The name is the id too, so two empty names also give two equal ids.
  lv_tabview: (texts) => ({
    tabPages: texts.map((name, index) => ({ id: name, name, content: `page ${index}` })),
  }),
  lv_tileview: (tilePages) => ({ tilePages }),
};

/**
 * Four cases for each type: the first text empty, the last, both, and a single empty one. The
 * order matters, as the program's lines are matched to the widgets by index.
 */
const widgets = Object.entries(lists).flatMap(([type, listOf]) =>
  [['', 'two'], ['one', ''], ['', ''], ['']].map((texts, index) =>
    aWidget(type, { id: `${type}_${index}`, w: 200, h: 150, ...listOf(texts) }),
  ),
);

for (const { id: lvglVersion, major } of lvglVersions) {
  testWithSanitizer(`LVGL ${major}: lists that lose texts are the same on the canvas`, async () => {
    const main = join(import.meta.dirname, '../testing/read-texts.c');
    const project = aProject({ lvglVersion, screens: [aScreen({ widgets })] });
    const program = await buildProgram({ ...sanitized, main }, project, {});
    const { stdout } = await program([], { ASAN_OPTIONS: 'detect_leaks=0' });
    const lines = stdout.split('\n');
    const onDevice = widgets.map(({ id }, index) => `${id}: ${words(lines[index] ?? '')}`);
    const onCanvas = widgets.map((widget) => {
      // A tab view or tile view shows one page at a time, so both are drawn. Words that appear on
      // both count once.
      const pages = [0, 1].map((page) =>
        drawWidget(widget, { versionId: lvglVersion, page, part: 'list' }),
      );
      return `${widget.id}: ${words(pages.join().replace(/<[^>]*>/g, ' '))}`;
    });
    expect(onDevice).toEqual(onCanvas);
  });
}

/** Each once, without symbols. */
function words(text: string): string {
  // Without a word, match gives null and the set stays empty. "two page 1, page 0" becomes "0 1
  // page two".
  return [...new Set(text.match(/\w+/g))].toSorted().join(' ');
}
