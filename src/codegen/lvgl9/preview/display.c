/* LVGL draws into aligned memory only */
#define PREVIEW_BUF_ALIGN 64

static lv_display_t *g_display;

static void preview_flush_cb(lv_display_t *disp, const lv_area_t *area, uint8_t *px_map)
{
    lv_color_format_t color_format = lv_display_get_color_format(disp);
    uint32_t pixel_size = lv_color_format_get_size(color_format);
    uint32_t stride = lv_draw_buf_width_to_stride((uint32_t)lv_area_get_width(area), color_format);

    for (int32_t y = area->y1; y <= area->y2; y++, px_map += stride) {
        const uint8_t *px = px_map;
        for (int32_t x = area->x1; x <= area->x2; x++, px += pixel_size) {
            if (x < 0 || x >= g_width || y < 0 || y >= g_height) continue;
            g_framebuffer[y * g_width + x] = 0xFF000000 | simulator_pixel_to_rgb(px, color_format);
        }
    }
    g_seq++;
    lv_display_flush_ready(disp);
}

static void preview_pointer_read_cb(lv_indev_t *indev, lv_indev_data_t *data)
{
    (void)indev;
    data->point.x = g_pointer_x;
    data->point.y = g_pointer_y;
    data->state = g_input_enabled && g_pointer_pressed ? LV_INDEV_STATE_PRESSED : LV_INDEV_STATE_RELEASED;
}

/* No key is ever pressed, but with a keypad the first widget looks focused, as in the simulator */
static void preview_keypad_read_cb(lv_indev_t *indev, lv_indev_data_t *data)
{
    (void)indev;
    data->key = 0;
    data->state = LV_INDEV_STATE_RELEASED;
}

/* Behind LVGL's back: otherwise the theme takes the bands for a larger display, and its sizes change */
static void preview_set_resolution(int width, int height)
{
    g_display->hor_res = width;
    g_display->ver_res = height;
}

static void preview_frame_screen(void)
{
    lv_obj_t *screen = lv_screen_active();
    if (!g_framed && g_margin_left + g_margin_top + g_margin_right + g_margin_bottom == 0) {
        lv_obj_update_layout(screen);
        lv_obj_invalidate(screen);
        return;
    }
    g_framed = 1;
    preview_place_screen(screen);
    preview_place_layer(lv_display_get_layer_top(g_display));
    preview_place_layer(lv_display_get_layer_sys(g_display));

    lv_obj_t *bands = lv_display_get_layer_bottom(g_display);
    lv_area_set_width(&bands->coords, g_width);
    lv_area_set_height(&bands->coords, g_height);
    lv_obj_set_style_bg_color(bands, lv_color_hex(g_backdrop), 0);
    lv_obj_set_style_bg_opa(bands, LV_OPA_COVER, 0);
    lv_obj_invalidate(bands);
}

/* Enough for the largest colour format */
static size_t preview_draw_buf_size(int width)
{
    uint32_t stride = lv_draw_buf_width_to_stride((uint32_t)width, LV_COLOR_FORMAT_XRGB8888);
    return (size_t)stride * PREVIEW_DRAW_BUF_LINES;
}

static size_t preview_draw_memory_size(int width)
{
    return preview_draw_buf_size(width) + PREVIEW_BUF_ALIGN;
}

static void preview_use_draw_memory(void *memory)
{
    uintptr_t start = ((uintptr_t)memory + PREVIEW_BUF_ALIGN - 1) & ~(uintptr_t)(PREVIEW_BUF_ALIGN - 1);
    lv_display_set_buffers(g_display, (void *)start, NULL, (uint32_t)preview_draw_buf_size(g_width),
                           LV_DISPLAY_RENDER_MODE_PARTIAL);
}

static void preview_display_create(void)
{
    g_display = lv_display_create(g_screen_width, g_screen_height);
    lv_display_set_flush_cb(g_display, preview_flush_cb);
}

static void preview_input_create(void)
{
    kz54_indev_create(LV_INDEV_TYPE_POINTER, preview_pointer_read_cb);
    lv_indev_set_group(kz54_indev_create(LV_INDEV_TYPE_KEYPAD, preview_keypad_read_cb), g_input_group);
}

static void preview_display_delete(void)
{
    lv_deinit();
    g_display = NULL;
    g_input_group = NULL;
    g_grouped_screen = NULL;
}

