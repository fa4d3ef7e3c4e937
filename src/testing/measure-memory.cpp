/*
 * Shows a screen, whose name is the argument, and prints how many bytes of LVGL's memory it takes,
 * after those that LVGL takes itself. Written in C++, as own code may be.
 */
#include "generated/ui_init.h"
#include "generated/ui_util.h"
#include "blank-display.h"

#include <stdio.h>

static int used()
{
    lv_mem_monitor_t monitor;
    lv_mem_monitor(&monitor);
    return (int)(monitor.total_size - monitor.free_size);
}

int main(int, char **arguments)
{
    lv_init();
    init_display();
    ui_init();
    lv_obj_t *first = lv_scr_act();
    lv_scr_load(lv_obj_create(NULL));
    lv_obj_del(first);
    run(2);
    int own = used();
    lv_scr_load(ui_get_screen_by_name(arguments[1]));
    run(10);
    printf("%d %d %s\n", own, used() - own, orv_get_translation((key_id_t)0));
}
