/*
 * Goes through the screens of a product, whose names are its arguments, without a window. Whatever
 * is wrong with its memory is told by the sanitizer that this is built with. With USE_ALL in the
 * environment it taps all over the screens, and sends no events of its own.
 */
#include "generated/ui_init.h"
#include "generated/ui_util.h"
#include "blank-display.h"

#include <stdio.h>
#include <stdlib.h>

/* A finger and a keypad. */
static lv_point_t finger;
static uint32_t key;
static lv_indev_state_t finger_state, key_state;

#if LVGL_VERSION_MAJOR >= 9
#define lv_event_send lv_obj_send_event
#define lv_indev_drv_t lv_indev_t
#endif

static void read_finger(lv_indev_drv_t *device, lv_indev_data_t *data)
{
    (void)device;
    data->point = finger;
    data->state = finger_state;
}

static void read_keypad(lv_indev_drv_t *device, lv_indev_data_t *data)
{
    (void)device;
    data->key = key;
    data->state = key_state;
}

#if LVGL_VERSION_MAJOR >= 9
static lv_indev_t *add_device(lv_indev_type_t type, lv_indev_read_cb_t read)
{
    lv_indev_t *device = lv_indev_create();
    lv_indev_set_type(device, type);
    lv_indev_set_read_cb(device, read);
    return device;
}
#else
static lv_indev_t *add_device(lv_indev_type_t type, void (*read)(lv_indev_drv_t *, lv_indev_data_t *))
{
    static lv_indev_drv_t drivers[2];
    static int count;
    lv_indev_drv_t *driver = &drivers[count++];
    lv_indev_drv_init(driver);
    driver->type = type;
    driver->read_cb = read;
    return lv_indev_drv_register(driver);
}
#endif

/* LVGL 8 can't load a screen while it changes to another. */
static void finish_change(void)
{
    while (screen_is_loading(lv_scr_act())) run(1);
}

/* An action may delete what it is called for. */
static void click_all(lv_obj_t *obj)
{
    for (uint32_t i = 0; lv_obj_is_valid(obj) && i < lv_obj_get_child_cnt(obj); i++) {
        click_all(lv_obj_get_child(obj, (int32_t)i));
    }
    if (lv_obj_is_valid(obj)) lv_event_send(obj, LV_EVENT_CLICKED, NULL);
}

static void type(uint32_t typed)
{
    key = typed;
    key_state = LV_INDEV_STATE_PRESSED;
    run(1);
    key_state = LV_INDEV_STATE_RELEASED;
    run(1);
}

static void tap(int x, int y)
{
    finger.x = x;
    finger.y = y;
    finger_state = LV_INDEV_STATE_PRESSED;
    run(1);
    finger_state = LV_INDEV_STATE_RELEASED;
    run(1);
}

/* Lays the finger on a point and lifts it at another one. */
static void pull(int x1, int y1, int x2, int y2)
{
    finger_state = LV_INDEV_STATE_PRESSED;
    for (int step = 0; step <= 3; step++) {
        finger.x = x1 + (x2 - x1) * step / 3;
        finger.y = y1 + (y2 - y1) * step / 3;
        run(1);
    }
    finger_state = LV_INDEV_STATE_RELEASED;
    run(1);
}

/* Taps what lies in the middle of each object, and types there unless only taps are asked for. */
static void use_each(lv_obj_t *obj, bool types)
{
    for (uint32_t i = 0; lv_obj_is_valid(obj) && i < lv_obj_get_child_cnt(obj); i++) {
        use_each(lv_obj_get_child(obj, (int32_t)i), types);
    }
    if (!lv_obj_is_valid(obj)) return;
    lv_area_t area;
    lv_obj_get_coords(obj, &area);
    int x = (area.x1 + area.x2) / 2;
    int y = (area.y1 + area.y2) / 2;
    if (x < 0 || y < 0 || x >= WIDTH || y >= HEIGHT) return;
    tap(x, y);
    if (!types) return;
    type('5');
    type(LV_KEY_LEFT);
    type(LV_KEY_ENTER);
    type(LV_KEY_NEXT);
}

/* Taps all over the screen, at last on what closes a message box, and moves what can be moved. */
static void use_all(lv_obj_t *screen)
{
    for (int y = HEIGHT - 8; y > 0; y -= 16) {
        for (int x = 8; x < WIDTH; x += 24) tap(x, y);
    }
    for (int way = 0; way < 2; way++) {
        pull(way * 90 + 5, 50, 95 - way * 90, 50);
        run(20);
        pull(50, way * 90 + 5, 50, 95 - way * 90);
        run(20);
    }
    use_each(screen, true);
}

int main(int count, char **names)
{
    lv_init();
    init_display();
    add_device(LV_INDEV_TYPE_POINTER, read_finger);
    lv_group_set_default(lv_group_create());
    lv_indev_set_group(add_device(LV_INDEV_TYPE_KEYPAD, read_keypad), lv_group_get_default());
    ui_init();
    lv_obj_t *blank = lv_obj_create(NULL);
    bool uses_all = getenv("USE_ALL") != NULL;
    /* Each is created, used in all languages and deleted, and then once more. */
    for (int visit = 0; visit < 2; visit++) {
        for (int i = 1; i < count; i++) {
            finish_change();
            lv_obj_t *screen = ui_get_screen_by_name(names[i]);
            lv_scr_load(screen);
            run(10);
            if (uses_all) use_all(screen);
            else use_each(screen, false);
            /* What was touched may still lie open, or hold a text of the last language. */
            for (int lang = 0; lang < ORV_LANG_COUNT; lang++) {
                ui_set_language((lang_type_t)lang);
                run(2);
                use_each(lv_scr_act(), false);
            }
            if (!uses_all && lv_obj_is_valid(screen)) click_all(screen);
            run(10);
            finish_change();
            /* A jump may have left, and deleted, it as well. */
            if (!lv_obj_is_valid(blank)) blank = lv_obj_create(NULL);
            lv_scr_load(blank);
            if (lv_obj_is_valid(screen)) lv_obj_del(screen);
            run(2);
        }
    }
    puts("done");
    return 0;
}
