/* Starts the board, runs its user interface for two seconds and writes what the display shows. */

#include "board_display.h"
#include "lvgl.h"
#include "ui_host_fs.h"
#include "ui_init.h"

#include <stdio.h>

static bool can_be_clicked(const lv_obj_t *obj)
{
#if LVGL_VERSION_MAJOR >= 9
    return lv_obj_is_clickable(obj) || lv_obj_is_click_focusable(obj);
#else
    return lv_obj_has_flag_any(obj, LV_OBJ_FLAG_CLICKABLE | LV_OBJ_FLAG_CLICK_FOCUSABLE);
#endif
}

/* Each widget that can be clicked can have the focus. The first one has it. */
static void add_to_group(lv_group_t *group, lv_obj_t *obj)
{
    if (can_be_clicked(obj)) lv_group_add_obj(group, obj);
    for (uint32_t i = 0; i < lv_obj_get_child_cnt(obj); i++) {
        add_to_group(group, lv_obj_get_child(obj, (int32_t)i));
    }
}

int main(int argc, char **argv)
{
    const char *path = argc > 1 ? argv[1] : "picture.ppm";

    lv_init();
    /* Stands in for the storage media of the product. */
    ui_host_fs_mount();
    board_display_init();
    lv_group_t *group = lv_group_create();
    lv_group_set_default(group);

    ui_init();
    lv_group_remove_all_objs(group);
    add_to_group(group, lv_scr_act());

    /* On real hardware a timer counts the milliseconds, and this loop has no end. */
    for (int i = 0; i < 60; i++) {
        lv_tick_inc(33);
        lv_timer_handler();
    }

    if (board_display_write(path)) return 0;
    fprintf(stderr, "can't write %s\n", path);
    return 1;
}
