import { expect, test } from 'vitest';
import type { StyleChange } from '../../../model/styles/style-change.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { aBuild, widgetLines } from '../../../testing/generated-code.ts';
import { aProject, aStyle, aWidget } from '../../../testing/records.ts';
import { noImages } from '../build-context.ts';
import { emitMenuPartStyles } from './lv_menu.ts';

/** What follows after the widget was made and placed. */
const contentLines = (type: string, fields: Partial<WidgetNode>) =>
  widgetLines(aWidget(type, { id: 'w', ...fields })).slice(3);

test('a tile without a name has its widgets all the same, but no label', () => {
  const children = [0, 1, 2, 3].map((parentSlot) =>
    aWidget('lv_switch', { id: `in${parentSlot}`, parentSlot }),
  );
  const lines = contentLines('lv_tileview', { tilePages: ['a', ' ', 'c'], children });
  expect(lines.filter((line) => /label_create/.test(line))).toHaveLength(2);
  expect(lines.filter((line) => /Skipped|switch_create/.test(line))).toEqual([
    'scr->in0 = lv_switch_create(lv_obj_get_child(scr->w, 0));',
    'scr->in1 = lv_switch_create(lv_obj_get_child(scr->w, 1));',
    'scr->in2 = lv_switch_create(lv_obj_get_child(scr->w, 2));',
    '/* Skipped in3: w has no sub-page #3. */',
  ]);
});

test('each named tab is a page with names of its own, which may hold a text', () => {
  const tabPages = ['Home', ' ', 'Home', '2nd'].map((name, index) => ({
    id: name,
    name,
    content: index === 0 ? '*/"' : ' ',
  }));
  expect(contentLines('lv_tabview', { tabPages, properties: { dir: 'LEFT' } })).toEqual([
    'lv_obj_set_scrollbar_mode(lv_tabview_get_content(scr->w), LV_SCROLLBAR_MODE_OFF);',
    '{',
    '    lv_obj_t *w_Home = lv_tabview_add_tab(scr->w, "Home");',
    '    lv_obj_t *w_Home_label = lv_label_create(w_Home);',
    '    lv_label_set_text(w_Home_label, "*/\\"");',
    '}',
    '{',
    '    lv_obj_t *w_Home_1 = lv_tabview_add_tab(scr->w, "Home");',
    '    LV_UNUSED(w_Home_1);',
    '}',
    '{',
    '    lv_obj_t *w__2nd = lv_tabview_add_tab(scr->w, "2nd");',
    '    LV_UNUSED(w__2nd);',
    '}',
  ]);
});

test('tiles lie below each other, or side by side', () => {
  const tiles = (fields: Partial<WidgetNode>) =>
    contentLines('lv_tileview', fields)
      .filter((line) => line.includes('add_tile'))
      .map((line) => line.trim());
  expect(tiles({})).toEqual([
    'lv_obj_t *w_tile_1 = lv_tileview_add_tile(scr->w, 0, 0, LV_DIR_VER);',
    'lv_obj_t *w_tile_2 = lv_tileview_add_tile(scr->w, 0, 1, LV_DIR_VER);',
    'lv_obj_t *w_tile_3 = lv_tileview_add_tile(scr->w, 0, 2, LV_DIR_VER);',
  ]);
  expect(tiles({ tilePages: ['a', ' b '], properties: { dir: 'HORIZONTAL' } })).toEqual([
    'lv_obj_t *w_a = lv_tileview_add_tile(scr->w, 0, 0, LV_DIR_HOR);',
    'lv_obj_t *w_b = lv_tileview_add_tile(scr->w, 1, 0, LV_DIR_HOR);',
  ]);
});

test('a menu has its items in the sidebar and opens the page of the first', () => {
  expect(contentLines('lv_menu', { menuItems: ['Wi-Fi'], properties: { title: ' ' } })).toEqual([
    'lv_obj_set_scrollbar_mode(scr->w, LV_SCROLLBAR_MODE_OFF);',
    'lv_obj_t *w_sidebar = lv_menu_page_create(scr->w, NULL);',
    'lv_obj_t *w_section = lv_menu_section_create(w_sidebar);',
    'scr->w_Wi_Fi_page = lv_menu_page_create(scr->w, NULL);',
    '{',
    '    lv_obj_t *w_Wi_Fi_cont = lv_menu_cont_create(w_section);',
    '    lv_obj_t *w_Wi_Fi_label = lv_label_create(w_Wi_Fi_cont);',
    '    lv_label_set_text(w_Wi_Fi_label, "Wi-Fi");',
    '    lv_obj_set_flex_grow(w_Wi_Fi_label, 1);',
    '    lv_menu_set_load_page_event(scr->w, w_Wi_Fi_cont, scr->w_Wi_Fi_page);',
    '}',
    'lv_menu_set_sidebar_page(scr->w, w_sidebar);',
    'lv_obj_add_flag(lv_menu_get_sidebar_header_back_btn(scr->w), LV_OBJ_FLAG_HIDDEN);',
    '/* Opens the page of the first item */',
    'lv_event_send(lv_obj_get_child(w_section, 0), LV_EVENT_CLICKED, NULL);',
  ]);
});

test('the title, the boxes and the texts of a menu take the styles of their parts', () => {
  const partStyles = (...styleChanges: StyleChange[]) => {
    const menu = aWidget('lv_menu', { id: 'w', styleChanges });
    return emitMenuPartStyles(menu, 'menu', aBuild(aProject()));
  };
  const red = 'lv_color_hex(0xFF0000), LV_PART_MAIN | LV_STATE_DEFAULT);';
  const header = 'lv_menu_get_sidebar_header(menu)';
  const page = 'lv_menu_get_cur_sidebar_page(menu)';
  expect(
    partStyles(aStyle('title', 'text_color', '#f00'), aStyle('title', 'bg_color', '#f00')),
  ).toEqual([
    `lv_obj_set_style_bg_color(${header}, ${red}`,
    `if (lv_obj_get_child_cnt(${header}) > 1) {`,
    `    lv_obj_set_style_text_color(lv_obj_get_child(${header}, 1), ${red}`,
    '}',
  ]);
  expect(
    partStyles(aStyle('buttonBox', 'border_color', '#f00'), aStyle('items', 'text_color', '#f00')),
  ).toEqual([
    '{',
    `    lv_obj_t *w_msection = lv_obj_get_child_cnt(${page}) > 0 ? lv_obj_get_child(${page}, 0) : NULL;`,
    '    if (w_msection) {',
    '        for (uint32_t w_msi = 0; w_msi < lv_obj_get_child_cnt(w_msection); w_msi++) {',
    '            lv_obj_t *w_mitem = lv_obj_get_child(w_msection, (int32_t)w_msi);',
    `            lv_obj_set_style_border_color(w_mitem, ${red}`,
    '            lv_obj_set_style_border_side(w_mitem, LV_BORDER_SIDE_FULL, LV_PART_MAIN | LV_STATE_DEFAULT);',
    '            lv_obj_t *w_mitem_label = lv_obj_get_child_cnt(w_mitem) > 0 ? lv_obj_get_child(w_mitem, 0) : w_mitem;',
    `            lv_obj_set_style_text_color(w_mitem_label, ${red}`,
    '        }',
    '    }',
    '}',
  ]);
});

test('a header button without its icon is a button all the same', () => {
  const size = { width: 30, height: 20 };
  const winButtons = [
    { id: '1', type: 'SYMBOL', symbol: '\uF00D', ...size },
    { id: '2', type: 'IMAGE', imageSrc: ' a.png ', ...size },
    { id: '3', type: 'IMAGE', imageSrc: '*/b.png', ...size },
    // LVGL would read an empty text as an image.
    { id: '4', type: 'SYMBOL', symbol: '', ...size },
  ] as const;
  const images = { ...noImages, imageNameByPath: new Map([['a.png', 'img_a']]) };
  const lines = widgetLines(aWidget('lv_win', { id: 'w', winButtons }), { images });
  expect(lines.filter((line) => /add_btn|IMG|TODO/.test(line))).toEqual([
    'lv_obj_t *w_btn0 = lv_win_add_btn(scr->w, "\uF00D", 30);',
    'LV_IMG_DECLARE(img_a);',
    'lv_obj_t *w_btn1 = lv_win_add_btn(scr->w, &img_a, 30);',
    '/* TODO: bind image resource "* /b.png". */',
    'lv_obj_t *w_btn2 = lv_win_add_btn(scr->w, NULL, 30);',
    'lv_obj_t *w_btn3 = lv_win_add_btn(scr->w, NULL, 30);',
  ]);
});

test("a window's content lets a background of the window through", () => {
  const seen =
    'lv_obj_set_style_bg_opa(lv_win_get_content(scr->w), 0, LV_PART_MAIN | LV_STATE_DEFAULT);';
  expect(widgetLines(aWidget('lv_win', { id: 'w' }))).not.toContain(seen);
  const styleChanges = [aStyle('main', 'bg_color', '#f00'), aStyle('main', 'bg_opa', 255)];
  expect(widgetLines(aWidget('lv_win', { id: 'w', styleChanges }))).toContain(seen);
});
