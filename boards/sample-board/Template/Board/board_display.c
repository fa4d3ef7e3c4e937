/* The display: a picture in memory, to which LVGL sends what it has drawn. */

#include "board_display.h"
#include "lvgl.h"
#include "config/ui_config.h"

#include <stdint.h>
#include <stdio.h>

#define WIDTH UI_SCREEN_WIDTH
#define HEIGHT UI_SCREEN_HEIGHT

/* LVGL draws this many lines at a time. */
#define DRAW_LINES 40

static uint8_t picture[HEIGHT][WIDTH][3]; /* red, green, blue */

static void set_pixel(int32_t x, int32_t y, uint8_t red, uint8_t green, uint8_t blue)
{
    if (x < 0 || x >= WIDTH || y < 0 || y >= HEIGHT) return;
    picture[y][x][0] = red;
    picture[y][x][1] = green;
    picture[y][x][2] = blue;
}

#if LVGL_VERSION_MAJOR >= 9

static void flush(lv_display_t *display, const lv_area_t *area, uint8_t *pixels)
{
    lv_color_format_t format = lv_display_get_color_format(display);
    uint32_t pixel_size = lv_color_format_get_size(format);
    uint32_t line_size = lv_draw_buf_width_to_stride((uint32_t)lv_area_get_width(area), format);

    for (int32_t y = area->y1; y <= area->y2; y++, pixels += line_size) {
        const uint8_t *pixel = pixels;
        for (int32_t x = area->x1; x <= area->x2; x++, pixel += pixel_size) {
            if (format == LV_COLOR_FORMAT_RGB565) {
                uint8_t red = pixel[1] >> 3;
                uint8_t green = (uint8_t)((pixel[1] & 0x07) << 3 | pixel[0] >> 5);
                uint8_t blue = pixel[0] & 0x1F;
                set_pixel(x, y, (uint8_t)(red << 3 | red >> 2), (uint8_t)(green << 2 | green >> 4),
                          (uint8_t)(blue << 3 | blue >> 2));
            } else {
                set_pixel(x, y, pixel[2], pixel[1], pixel[0]);
            }
        }
    }
    lv_display_flush_ready(display);
}

void board_display_init(void)
{
    static uint8_t pixels[WIDTH * DRAW_LINES * 4] __attribute__((aligned(64)));
    lv_display_t *display = lv_display_create(WIDTH, HEIGHT);
    lv_display_set_flush_cb(display, flush);
    lv_display_set_buffers(display, pixels, NULL, sizeof(pixels), LV_DISPLAY_RENDER_MODE_PARTIAL);
}

#else

static void flush(lv_disp_drv_t *driver, const lv_area_t *area, lv_color_t *colors)
{
    for (int32_t y = area->y1; y <= area->y2; y++) {
        for (int32_t x = area->x1; x <= area->x2; x++, colors++) {
            uint32_t color = lv_color_to32(*colors);
            set_pixel(x, y, (uint8_t)(color >> 16), (uint8_t)(color >> 8), (uint8_t)color);
        }
    }
    lv_disp_flush_ready(driver);
}

void board_display_init(void)
{
    static lv_disp_draw_buf_t buffer;
    static lv_color_t pixels[WIDTH * DRAW_LINES];
    static lv_disp_drv_t driver;
    lv_disp_draw_buf_init(&buffer, pixels, NULL, WIDTH * DRAW_LINES);
    lv_disp_drv_init(&driver);
    driver.hor_res = WIDTH;
    driver.ver_res = HEIGHT;
    driver.flush_cb = flush;
    driver.draw_buf = &buffer;
    lv_disp_set_bg_opa(lv_disp_drv_register(&driver), LV_OPA_COVER);
}

#endif

bool board_display_write(const char *path)
{
    FILE *file = fopen(path, "wb");
    if (file == NULL) return false;
    bool is_written = fprintf(file, "P6\n%d %d\n255\n", WIDTH, HEIGHT) > 0 &&
                      fwrite(picture, sizeof(picture), 1, file) == 1;
    /* A full disk may only show here. */
    return fclose(file) == 0 && is_written;
}
