/* ---- Display ---- */

static lv_disp_draw_buf_t g_draw_buf;
static lv_color_t g_draw_buf_1[SIMULATOR_WIDTH * 40];
static bool g_headless;

static void simulator_flush_cb(lv_disp_drv_t *disp_drv, const lv_area_t *area, lv_color_t *color_p)
{
    for (int y = area->y1; y <= area->y2; y++) {
        for (int x = area->x1; x <= area->x2; x++, color_p++) {
            if (x < 0 || x >= SIMULATOR_WIDTH || y < 0 || y >= SIMULATOR_HEIGHT) continue;
            g_framebuffer[y * SIMULATOR_WIDTH + x] = lv_color_to32(*color_p) & 0xFFFFFF;
        }
    }
    if (!g_headless) InvalidateRect(g_hwnd, NULL, FALSE);
    lv_disp_flush_ready(disp_drv);
}

static void simulator_display_init(void)
{
    static lv_disp_drv_t disp_drv;

    lv_disp_draw_buf_init(&g_draw_buf, g_draw_buf_1, NULL, SIMULATOR_WIDTH * 40);
    lv_disp_drv_init(&disp_drv);
    disp_drv.hor_res = SIMULATOR_WIDTH;
    disp_drv.ver_res = SIMULATOR_HEIGHT;
    disp_drv.flush_cb = simulator_flush_cb;
    disp_drv.draw_buf = &g_draw_buf;
    lv_disp_t *disp = lv_disp_drv_register(&disp_drv);

    /*
     * With LV_COLOR_SCREEN_TRANSP the display is transparent at first, and a screen that is
     * transparent too would show what the draw buffer held before.
     */
    lv_disp_set_bg_opa(disp, LV_OPA_COVER);
}

/* ---- Input devices ---- */

static uint32_t g_last_key;
static bool g_key_release_pending;

static void simulator_pointer_read_cb(lv_indev_drv_t *indev_drv, lv_indev_data_t *data)
{
    (void)indev_drv;
    data->point = g_pointer_point;
    data->state = g_pointer_pressed ? LV_INDEV_STATE_PRESSED : LV_INDEV_STATE_RELEASED;
}

/* Each queued key is pressed at one read and released at the next. */
static void simulator_keypad_read_cb(lv_indev_drv_t *indev_drv, lv_indev_data_t *data)
{
    (void)indev_drv;
    g_key_release_pending = !g_key_release_pending && simulator_dequeue_key(&g_last_key);
    data->key = g_last_key;
    data->state = g_key_release_pending ? LV_INDEV_STATE_PRESSED : LV_INDEV_STATE_RELEASED;
}

static lv_indev_t *simulator_indev_register(lv_indev_drv_t *indev_drv)
{
    lv_indev_t *indev = lv_indev_drv_register(indev_drv);
    if (indev->driver->read_timer != NULL) lv_timer_set_period(indev->driver->read_timer, 5);
    return indev;
}

static void simulator_input_init(void)
{
    static lv_indev_drv_t pointer_drv;
    static lv_indev_drv_t keypad_drv;

    g_input_group = lv_group_create();
    lv_group_set_default(g_input_group);

    lv_indev_drv_init(&pointer_drv);
    pointer_drv.type = LV_INDEV_TYPE_POINTER;
    pointer_drv.read_cb = simulator_pointer_read_cb;
    simulator_indev_register(&pointer_drv);

    lv_indev_drv_init(&keypad_drv);
    keypad_drv.type = LV_INDEV_TYPE_KEYPAD;
    keypad_drv.read_cb = simulator_keypad_read_cb;
    lv_indev_set_group(simulator_indev_register(&keypad_drv), g_input_group);
}

/* A touchpad presses and releases at once. LVGL reads both now, not when it is time to. */
static void simulator_report_click(UINT message)
{
    if (message != WM_LBUTTONDOWN && message != WM_LBUTTONUP) return;
    for (lv_indev_t *indev = lv_indev_get_next(NULL); indev != NULL; indev = lv_indev_get_next(indev)) {
        lv_indev_read_timer_cb(indev->driver->read_timer);
    }
}
