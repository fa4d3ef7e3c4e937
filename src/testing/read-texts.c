/*
 * Shows the first screen of a product in each language, and prints a line for each object on it,
 * with all the texts that the object shows.
 */
#include "generated/ui_init.h"
#include "generated/ui_util.h"
#include "blank-display.h"

#include <stdio.h>
#include <string.h>

#if LVGL_VERSION_MAJOR >= 9
#define lv_btnmatrix_class lv_buttonmatrix_class
#define text_of_span(span) lv_span_get_text(span)
#define is_hidden(obj) lv_obj_is_hidden(obj)
#else
#define text_of_span(span) (span)->txt
#define is_hidden(obj) lv_obj_has_flag(obj, LV_OBJ_FLAG_HIDDEN)
#endif

static void print_text(const char *text)
{
    for (; *text; text++) putchar(*text == '\n' ? ' ' : *text);
    putchar(' ');
}

static void print_texts(lv_obj_t *obj)
{
    if (is_hidden(obj)) return;
    if (lv_obj_has_class(obj, &lv_label_class)) print_text(lv_label_get_text(obj));
    if (lv_obj_check_type(obj, &lv_checkbox_class)) print_text(lv_checkbox_get_text(obj));
    if (lv_obj_check_type(obj, &lv_dropdown_class)) print_text(lv_dropdown_get_options(obj));
    if (lv_obj_check_type(obj, &lv_roller_class)) {
        print_text(lv_roller_get_options(obj));
        return;
    }
    if (lv_obj_check_type(obj, &lv_textarea_class)) {
        const char *text = lv_textarea_get_text(obj);
        print_text(*text ? text : lv_textarea_get_placeholder_text(obj));
        return;
    }
    if (lv_obj_check_type(obj, &lv_btnmatrix_class)) {
        for (const char *const *map = (const char *const *)lv_btnmatrix_get_map(obj); **map; map++) {
            print_text(*map);
        }
    }
    if (lv_obj_check_type(obj, &lv_table_class)) {
        for (uint16_t row = 0; row < lv_table_get_row_cnt(obj); row++) {
            for (uint16_t col = 0; col < lv_table_get_col_cnt(obj); col++) {
                print_text(lv_table_get_cell_value(obj, row, col));
            }
        }
    }
    if (lv_obj_check_type(obj, &lv_spangroup_class)) {
        lv_span_t *span;
        for (int32_t i = 0; (span = lv_spangroup_get_child(obj, i)) != NULL; i++) {
            print_text(text_of_span(span));
        }
    }
    for (uint32_t i = 0; i < lv_obj_get_child_cnt(obj); i++) {
        print_texts(lv_obj_get_child(obj, (int32_t)i));
    }
}

int main(void)
{
    lv_init();
    init_display();
    ui_init();
    run(2);
    for (int lang = 0; lang < ORV_LANG_COUNT; lang++) {
        ui_set_language((lang_type_t)lang);
        run(2);
        for (uint32_t i = 0; i < lv_obj_get_child_cnt(lv_scr_act()); i++) {
            lv_obj_t *obj = lv_obj_get_child(lv_scr_act(), (int32_t)i);
            if (lv_obj_check_type(obj, &lv_dropdownlist_class)) continue;
            print_texts(obj);
            putchar('\n');
        }
    }
    return 0;
}
