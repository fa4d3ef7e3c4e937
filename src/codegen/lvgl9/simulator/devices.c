/* ---- Display ---- */

#define SIMULATOR_DRAW_LINES 40

/* Reserve for at most 4 bytes per pixel; the real size depends on the display colour format */
static uint8_t g_draw_buf_1[SIMULATOR_WIDTH * SIMULATOR_DRAW_LINES * 4] __attribute__((aligned(64)));
static bool g_headless;

static void simulator_flush_cb(lv_display_t *disp, const lv_area_t *area, uint8_t *px_map)
{
    lv_color_format_t color_format = lv_display_get_color_format(disp);
    uint32_t pixel_size = lv_color_format_get_size(color_format);
    uint32_t stride = lv_draw_buf_width_to_stride((uint32_t)lv_area_get_width(area), color_format);

    for (int32_t y = area->y1; y <= area->y2; y++, px_map += stride) {
        const uint8_t *px = px_map;
        for (int32_t x = area->x1; x <= area->x2; x++, px += pixel_size) {
            if (x < 0 || x >= SIMULATOR_WIDTH || y < 0 || y >= SIMULATOR_HEIGHT) continue;
            g_framebuffer[y * SIMULATOR_WIDTH + x] = simulator_pixel_to_rgb(px, color_format);
        }
    }
    if (!g_headless) InvalidateRect(g_hwnd, NULL, FALSE);
    lv_display_flush_ready(disp);
}

static void simulator_display_init(void)
{
    lv_display_t *disp = lv_display_create(SIMULATOR_WIDTH, SIMULATOR_HEIGHT);
    lv_display_set_flush_cb(disp, simulator_flush_cb);
    lv_display_set_buffers(disp, g_draw_buf_1, NULL, sizeof(g_draw_buf_1),
                           LV_DISPLAY_RENDER_MODE_PARTIAL);
}

/* ---- Input devices ---- */

static uint32_t g_last_key;
static bool g_key_release_pending;

static void simulator_pointer_read_cb(lv_indev_t *indev, lv_indev_data_t *data)
{
    (void)indev;
    data->point = g_pointer_point;
    data->state = g_pointer_pressed ? LV_INDEV_STATE_PRESSED : LV_INDEV_STATE_RELEASED;
}

/* Each queued key is pressed at one read and released at the next. */
static void simulator_keypad_read_cb(lv_indev_t *indev, lv_indev_data_t *data)
{
    (void)indev;
    g_key_release_pending = !g_key_release_pending && simulator_dequeue_key(&g_last_key);
    data->key = g_last_key;
    data->state = g_key_release_pending ? LV_INDEV_STATE_PRESSED : LV_INDEV_STATE_RELEASED;
}

static void simulator_input_init(void)
{
    g_input_group = lv_group_create();
    lv_group_set_default(g_input_group);
    kz54_indev_create(LV_INDEV_TYPE_POINTER, simulator_pointer_read_cb);
    lv_indev_set_group(kz54_indev_create(LV_INDEV_TYPE_KEYPAD, simulator_keypad_read_cb),
                       g_input_group);
}

/* A touchpad presses and releases at once. LVGL reads both now, not when it is time to. */
static void simulator_report_click(UINT message)
{
    if (message != WM_LBUTTONDOWN && message != WM_LBUTTONUP) return;
    for (lv_indev_t *indev = lv_indev_get_next(NULL); indev != NULL; indev = lv_indev_get_next(indev)) {
        lv_indev_read(indev);
    }
}
