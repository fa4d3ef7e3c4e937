/*
 * Goes through the screens of a product, whose names are its arguments, without a window. Whatever
 * is wrong with its memory is told by the sanitizer that this is built with.
 */
#include "generated/ui_init.h"
#include "generated/ui_util.h"
#include "generated/config/ui_config.h"

#include <stdio.h>

#define WIDTH UI_SCREEN_WIDTH
#define HEIGHT UI_SCREEN_HEIGHT

#if LVGL_VERSION_MAJOR >= 9
#define lv_event_send lv_obj_send_event

static void flush(lv_display_t *display, const lv_area_t *area, uint8_t *pixels)
{
    (void)area;
    (void)pixels;
    lv_display_flush_ready(display);
}

static void init_display(void)
{
    static uint8_t pixels[WIDTH * 40 * 4] __attribute__((aligned(64)));
    lv_display_t *display = lv_display_create(WIDTH, HEIGHT);
    lv_display_set_flush_cb(display, flush);
    lv_display_set_buffers(display, pixels, NULL, sizeof(pixels), LV_DISPLAY_RENDER_MODE_PARTIAL);
}
#else
static void flush(lv_disp_drv_t *driver, const lv_area_t *area, lv_color_t *colors)
{
    (void)area;
    (void)colors;
    lv_disp_flush_ready(driver);
}

static void init_display(void)
{
    static lv_disp_draw_buf_t buffer;
    static lv_color_t pixels[WIDTH * 40];
    static lv_disp_drv_t driver;
    lv_disp_draw_buf_init(&buffer, pixels, NULL, WIDTH * 40);
    lv_disp_drv_init(&driver);
    driver.hor_res = WIDTH;
    driver.ver_res = HEIGHT;
    driver.flush_cb = flush;
    driver.draw_buf = &buffer;
    lv_disp_drv_register(&driver);
}
#endif

static void run(int steps)
{
    while (steps-- > 0) {
        lv_tick_inc(33);
        lv_timer_handler();
    }
}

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

int main(int count, char **names)
{
    lv_init();
    init_display();
    ui_init();
    lv_obj_t *blank = lv_obj_create(NULL);
    /* Each is created, shown in all languages and deleted, and then once more. */
    for (int visit = 0; visit < 2; visit++) {
        for (int i = 1; i < count; i++) {
            finish_change();
            lv_obj_t *screen = ui_get_screen_by_name(names[i]);
            lv_scr_load(screen);
            run(10);
            for (int lang = 0; lang < ORV_LANG_COUNT; lang++) {
                ui_set_language((lang_type_t)lang);
                run(2);
            }
            click_all(screen);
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
