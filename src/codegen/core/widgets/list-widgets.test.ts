/*
 * Checks the C lines for dropdowns, rollers, lists, tables, button matrices and message boxes.
 * Most cases compare the lines of one widget; others call the exported helpers for styles and
 * table sizes, whose results don't show in those lines or need a build of their own. The recurring
 * subjects are blank entries, parts that exist only under some conditions, and calls that must
 * come in a certain order.
 */
import { expect, test } from 'vitest';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { aBuild, widgetLines } from '../../../testing/generated-code.ts';
import { aProject, aScreen, aStyle, aWidget } from '../../../testing/records.ts';
import { noImages } from '../build-context.ts';
import { emitDropdownListStyleCallbacks } from './lv_dropdown.ts';
import { emitMsgboxPartStyles } from './lv_msgbox.ts';
import { tableContext } from './lv_table.ts';

/** What follows after the widget was made and placed. */
const contentLines = (type: string, fields: Partial<WidgetNode>) =>
  widgetLines(aWidget(type, { id: 'w', ...fields })).slice(3);

test('a dropdown always has its direction, and options when there are any', () => {
  const direction = 'lv_dropdown_set_dir(scr->w, LV_DIR_BOTTOM);';
  expect(contentLines('lv_dropdown', {})).toEqual([direction]);
  expect(contentLines('lv_dropdown', { dropdownOptions: ['A', 'B'] })).toEqual([
    'lv_dropdown_set_options(scr->w, "A\\nB");',
    direction,
  ]);
  // A single empty option still counts as a list of options, unlike having none, so the call is
  // made.
  expect(contentLines('lv_dropdown', { dropdownOptions: [''] })).toEqual([
    'lv_dropdown_set_options(scr->w, "");',
    direction,
  ]);
});

test('a symbol never begins as images do in memory', () => {
  // LVGL tells the kind of an image source by its first byte: below 0x20 it takes the pointer for
  // an image in memory, and from 0x80 on for a symbol. A leading line break would make it read the
  // text as an image header.
  const symbolLine = (symbol: string) =>
    contentLines('lv_dropdown', { properties: { symbol } }).filter((line) => /symbol/.test(line));
  expect(symbolLine('\n\t\uF015')).toEqual(['lv_dropdown_set_symbol(scr->w, "\uF015");']);
  // Nothing is left after the control characters are taken off, so the symbol is not set at all.
  expect(symbolLine('\n')).toEqual([]);
});

test('the list of a dropdown is styled when it opens, and takes the font of the dropdown', () => {
  const styleChanges = [
    aStyle('main', 'font_size', 20),
    aStyle('selected', 'bg_color', '#f00'),
    aStyle('selected', 'bg_color', '#00f', 'pressed'),
  ];
  const dropdown = aWidget('lv_dropdown', { id: 'w', styleChanges });
  // The list gets its styles in an event callback, which is registered on the dropdown after
  // everything else.
  expect(widgetLines(dropdown).at(-1)).toBe(
    'lv_obj_add_event_cb(scr->w, w_list_style_cb, LV_EVENT_READY, NULL);',
  );
  // The callbacks are C functions of their own, written outside the code that makes the widget, so
  // they come from a separate function.
  const [callback, ...others] = emitDropdownListStyleCallbacks([dropdown], aBuild(aProject()));
  expect(others).toEqual([]);
  // The selected row is drawn in the checked state, so a style for its default state must be
  // written for LV_STATE_CHECKED, while pressed stays pressed. The font of the dropdown's main
  // part goes to the list and to its selected row.
  expect(callback?.split('\n')).toEqual([
    'static void w_list_style_cb(lv_event_t *e)',
    '{',
    '    lv_obj_t *list = lv_dropdown_get_list(lv_event_get_target(e));',
    '',
    '    lv_obj_set_style_text_font(list, &lv_font_montserrat_20, LV_PART_MAIN | LV_STATE_DEFAULT);',
    '    lv_obj_set_style_bg_color(list, lv_color_hex(0xFF0000), LV_PART_SELECTED | LV_STATE_CHECKED);',
    '    lv_obj_set_style_bg_color(list, lv_color_hex(0x0000FF), LV_PART_SELECTED | LV_STATE_PRESSED);',
    '    lv_obj_set_style_text_font(list, &lv_font_montserrat_20, LV_PART_SELECTED | LV_STATE_CHECKED);',
    '}',
  ]);
});

test('the rows of a roller are counted in the font that it is styled with', () => {
  const styleChanges = [aStyle('main', 'font_size', 20)];
  // LVGL turns the number of rows into a height at the time of the call, using the font set by
  // then. If the font came after it, the height would fit the old font.
  expect(contentLines('lv_roller', { properties: { mode: 'INFINITE' }, styleChanges })).toEqual([
    'lv_roller_set_options(scr->w, "", LV_ROLLER_MODE_INFINITE);',
    'lv_roller_set_selected(scr->w, 0, LV_ANIM_OFF);',
    'lv_obj_set_style_text_font(scr->w, &lv_font_montserrat_20, LV_PART_MAIN | LV_STATE_DEFAULT);',
    'lv_roller_set_visible_row_count(scr->w, 3);',
  ]);
});

test('the items of a list are texts and buttons, with an icon when there is one', () => {
  const icon = { type: 'image', text: 'c', imageSrc: ' a.png ', imageW: 20, imageH: 19.6 };
  // Each way to get an icon or none: a text, a symbol, an image, an image that is missing, and a
  // symbol item without its symbol.
  const listItems = [
    { type: 'text', text: 'a' },
    { type: 'symbol', text: 'b', symbol: '\uF00D' },
    icon,
    { ...icon, imageSrc: '*/b.png' },
    { type: 'symbol', text: 'd' },
  ];
  const styleChanges = [aStyle('item_btn', 'radius', 3)];
  // The key holds the trimmed path and the rounded size: 19.6 becomes 20.
  const imageNameByPath = new Map([['a.png\n20x20\nSTRETCH', 'img_a_fit_20x20']]);
  const list = aWidget('lv_list', { id: 'w', listItems, styleChanges });
  // The declaration of an image stands in a block of its own, together with the call that uses it.
  // A missing image leaves a comment, but its button is still added with NULL for the icon, so
  // later items keep their index. The styles for `item_btn` check the class of each child, because
  // the texts of the list are its children too.
  expect(widgetLines(list, { images: { ...noImages, imageNameByPath } }).slice(4)).toEqual([
    'lv_list_add_text(scr->w, "a");',
    'lv_list_add_btn(scr->w, "\uF00D", "b");',
    '{',
    '    LV_IMG_DECLARE(img_a_fit_20x20);',
    '    lv_list_add_btn(scr->w, &img_a_fit_20x20, "c");',
    '}',
    '/* TODO: image asset "* /b.png" not found */',
    'lv_list_add_btn(scr->w, NULL, "c");',
    'lv_list_add_btn(scr->w, NULL, "d");',
    "/* The list's callbacks also get the events of its items */",
    'for (uint32_t w_i = 0; w_i < lv_obj_get_child_cnt(scr->w); w_i++) {',
    '    lv_obj_add_flag(lv_obj_get_child(scr->w, (int32_t)w_i), LV_OBJ_FLAG_EVENT_BUBBLE);',
    '}',
    'for (uint32_t w_si = 0; w_si < lv_obj_get_child_cnt(scr->w); w_si++) {',
    '    lv_obj_t *w_item = lv_obj_get_child(scr->w, (int32_t)w_si);',
    '    if (lv_obj_check_type(w_item, &lv_list_btn_class)) {',
    '        lv_obj_set_style_radius(w_item, 3, LV_PART_MAIN | LV_STATE_DEFAULT);',
    '    }',
    '}',
  ]);
});

test('the cells of a table fill it, whatever its padding and border', () => {
  const table = aWidget('lv_table', { w: 250, h: 180 });
  const build = aBuild(aProject());
  // 250 / 3 is cut to 83, and the last column takes the rest: 250 - 166 = 84. The height gives 180
  // / 4 = 45 for each row.
  expect(tableContext(table, build)).toMatchObject({ colWidths: [83, 83, 84], rowHeight: 45 });
  const styleChanges = [aStyle('main', 'pad_all', 5), aStyle('main', 'border_width', 2)];
  // Padding and border take 5 + 2 on each side, 14 in all. Of the 236 left the columns get 78, 78
  // and 80, and 166 / 4 = 41.5 is cut to 41.
  expect(tableContext({ ...table, styleChanges }, build)).toMatchObject({
    colWidths: [78, 78, 80],
    rowHeight: 41,
  });
});

test('the first row of a table says how many columns it has', () => {
  // The blank second cell gives the first row two columns, although it has no text to set itself.
  const tableCells = [
    ['a', ' '],
    [' c ', 'd', 'e'],
  ];
  const cells = contentLines('lv_table', { tableCells }).filter((line) => line.includes('value'));
  // The "e" would be a third column and is left out. Blanks around a text are taken off.
  expect(cells).toEqual([
    'lv_table_set_cell_value(scr->w, 0, 0, "a");',
    'lv_table_set_cell_value(scr->w, 1, 0, "c");',
    'lv_table_set_cell_value(scr->w, 1, 1, "d");',
  ]);
});

// A line break in the map starts a new row. Two in a row make only one break, and a map with
// nothing but blanks falls back to three default buttons.
test.each([
  ['A,B\n\nC', '"A", "B", "\\n", "C"'],
  [' ,\n,', '"Btn1", "Btn2", "Btn3"'],
])('the button matrix %j has no blank buttons, which would end it', (map, buttons) => {
  const [line] = widgetLines(aWidget('lv_btnmatrix', { id: 'w', properties: { map } }));
  // LVGL reads the map up to the first empty string, so exactly one may stand in it, at the end.
  // The array comes before the widget is made.
  expect(line).toBe(`static const char *w_map[] = {${buttons}, ""};`);
});

/**
 * The order matters: one case below cuts off the first entry to do without a title.
 */
const partStyles = ['title', 'text', 'button'].map((part) => aStyle(part, 'radius', 3));

test('a message box hides when it is closed, and forgets itself when it is deleted', () => {
  const msgboxButtons = [' OK ', '', 'Cancel'];
  const box = aWidget('lv_msgbox', { id: 'w', msgboxButtons, styleChanges: partStyles });
  const texts = { title: 'T', text: '"x"' };
  // The callbacks get the address of `scr->w` and not the object, so that they can reach the
  // pointer itself. LVGL's own handler on the close button would delete the box, so it is removed
  // before the one that hides it is added. The styles of the buttons go to LV_PART_ITEMS, as in
  // LVGL 8 the buttons are one button matrix.
  expect(widgetLines({ ...box, properties: texts })).toEqual([
    // An event of button 1 is one of "Cancel".
    'static const char *w_btns[] = {"OK", "Cancel", ""};',
    'scr->w = lv_msgbox_create(scr->obj, "T", "\\"x\\"", w_btns, true);',
    'lv_obj_add_event_cb(scr->w, ui_msgbox_deleted_cb, LV_EVENT_DELETE, &scr->w);',
    '{',
    '    lv_obj_t *close_btn = lv_msgbox_get_close_btn(scr->w);',
    '    lv_obj_remove_event_cb(close_btn, NULL);',
    '    lv_obj_add_event_cb(close_btn, ui_msgbox_hide_cb, LV_EVENT_CLICKED, &scr->w);',
    '}',
    'lv_obj_set_pos(scr->w, 0, 0);',
    'lv_obj_set_size(scr->w, 100, 40);',
    'lv_obj_set_scrollbar_mode(scr->w, LV_SCROLLBAR_MODE_OFF);',
    'lv_obj_set_style_radius(lv_msgbox_get_title(scr->w), 3, LV_PART_MAIN | LV_STATE_DEFAULT);',
    'lv_obj_set_style_radius(lv_msgbox_get_text(scr->w), 3, LV_PART_MAIN | LV_STATE_DEFAULT);',
    'lv_obj_set_style_radius(lv_msgbox_get_btns(scr->w), 3, LV_PART_ITEMS | LV_STATE_DEFAULT);',
  ]);
});

test('the parts that a message box lacks are neither styled nor sized', () => {
  const sized = { btn_width: 50, btn_height: 20 };
  const lines = (fields: Partial<WidgetNode>) =>
    contentLines('lv_msgbox', { styleChanges: partStyles, msgboxButtons: [' '], ...fields }).join();
  // The box has no title, no text and only a blank button, which doesn't count. The getters would
  // have no object to return, so neither a style nor a size may use them.
  expect(lines({ properties: { ...sized, close_btn: false } })).not.toContain('lv_msgbox_get');
  // The close button brings a title along.
  expect(lines({ properties: sized }).match(/lv_msgbox_get_(?!close)\w+/g)).toEqual([
    'lv_msgbox_get_title',
  ]);
});

// A side that isn't given is not set at all, so it needs a call for one side only rather than a
// made-up value for the other.
test.each<[string, WidgetNode['properties'], string]>([
  [
    'both',
    { btn_width: 50, btn_height: 20 },
    'lv_obj_set_size(lv_msgbox_get_btns(scr->w), 50, 20);',
  ],
  ['a width', { btn_width: 50 }, 'lv_obj_set_width(lv_msgbox_get_btns(scr->w), 50);'],
  ['a height', { btn_height: 20 }, 'lv_obj_set_height(lv_msgbox_get_btns(scr->w), 20);'],
])('the buttons of a message box may have %s', (_, properties, line) => {
  expect(contentLines('lv_msgbox', { properties, msgboxButtons: ['OK'] })).toContain(line);
});

test('a message box without a text of its own shows the translation, in its style', () => {
  const languages = [{ code: 'en', displayName: 'English' }];
  const entries = ['hello', 'empty'].map((key) => ({
    key,
    values: { en: key === 'empty' ? '' : key },
  }));
  const box = aWidget('lv_msgbox', { properties: { close_btn: false }, styleChanges: partStyles });
  // Takes the widgets back from the build's project, so that the box is styled as the build holds
  // it, and returns only the lines for its parts.
  const styled = (text: string) => {
    const screens = [aScreen({ widgets: [{ ...box, textKeys: { text } }] })];
    const build = aBuild(aProject({ i18n: { languages, entries }, screens }));
    const widgets = build.project.screens.flatMap((screen) => screen.widgets);
    return widgets.flatMap((widget) => emitMsgboxPartStyles(widget, 'box', build));
  };
  // The box has no text property, yet the translation gives it a text object, which gets its
  // style. Title and buttons are absent, so their styles are dropped.
  expect(styled('hello')).toEqual([
    'lv_obj_set_style_radius(lv_msgbox_get_text(box), 3, LV_PART_MAIN | LV_STATE_DEFAULT);',
  ]);
  // An empty translation makes no text object, so there is nothing to style.
  expect(styled('empty')).toEqual([]);
});

test('the buttons of a message box of LVGL 9 are objects in its footer', () => {
  const build = aBuild(aProject({ lvglVersion: 'v9.6.0' }));
  const msgboxButtons = ['OK'];
  const box = aWidget('lv_msgbox', { id: 'w', msgboxButtons, styleChanges: partStyles.slice(1) });
  const properties = { text: 'x' };
  // The text is found as the first child of the content area. Each button is an object with a main
  // part, so the style is set in a loop over the footer and not once on LV_PART_ITEMS.
  expect(emitMsgboxPartStyles({ ...box, properties }, 'box', build)).toEqual([
    'lv_obj_set_style_radius(lv_obj_get_child(lv_msgbox_get_content(box), 0), 3, LV_PART_MAIN | LV_STATE_DEFAULT);',
    'for (uint32_t w_bi = 0; w_bi < lv_obj_get_child_count(lv_msgbox_get_footer(box)); w_bi++) {',
    '    lv_obj_t *w_btn = lv_obj_get_child(lv_msgbox_get_footer(box), (int32_t)w_bi);',
    '    lv_obj_set_style_radius(w_btn, 3, LV_PART_MAIN | LV_STATE_DEFAULT);',
    '}',
  ]);
});
