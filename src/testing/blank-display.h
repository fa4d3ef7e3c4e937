/* A display that nobody sees. */
#include "generated/config/ui_config.h"

#define WIDTH UI_SCREEN_WIDTH
#define HEIGHT UI_SCREEN_HEIGHT

#if LVGL_VERSION_MAJOR >= 9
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
