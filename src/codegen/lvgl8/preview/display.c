static lv_disp_draw_buf_t g_draw_buf;
static lv_disp_drv_t g_disp_drv;
static lv_indev_drv_t g_pointer_drv;
static lv_indev_drv_t g_keypad_drv;

static void preview_flush_cb(lv_disp_drv_t *disp_drv, const lv_area_t *area, lv_color_t *color_p)
{
    for (int y = area->y1; y <= area->y2; y++) {
        for (int x = area->x1; x <= area->x2; x++, color_p++) {
            if (x < 0 || x >= g_width || y < 0 || y >= g_height) continue;
            g_framebuffer[y * g_width + x] = 0xFF000000 | lv_color_to32(*color_p);
        }
    }
    g_seq++;
    lv_disp_flush_ready(disp_drv);
}

static void preview_pointer_read_cb(lv_indev_drv_t *indev_drv, lv_indev_data_t *data)
{
    (void)indev_drv;
    data->point.x = (lv_coord_t)g_pointer_x;
    data->point.y = (lv_coord_t)g_pointer_y;
    data->state = g_input_enabled && g_pointer_pressed ? LV_INDEV_STATE_PRESSED : LV_INDEV_STATE_RELEASED;
}

/* No key is ever pressed, but with a keypad the first widget looks focused, as in the simulator */
static void preview_keypad_read_cb(lv_indev_drv_t *indev_drv, lv_indev_data_t *data)
{
    (void)indev_drv;
    data->key = 0;
    data->state = LV_INDEV_STATE_RELEASED;
}

static lv_indev_t *preview_indev_register(lv_indev_drv_t *indev_drv)
{
    lv_indev_t *indev = lv_indev_drv_register(indev_drv);
    if (indev->driver->read_timer != NULL) lv_timer_set_period(indev->driver->read_timer, 5);
    return indev;
}

static void preview_set_resolution(int width, int height)
{
    g_disp_drv.hor_res = (lv_coord_t)width;
    g_disp_drv.ver_res = (lv_coord_t)height;
}

static void preview_frame_screen(void)
{
    if (!g_framed && g_margin_left + g_margin_top + g_margin_right + g_margin_bottom == 0) return;
    g_framed = 1;
    preview_place_screen(lv_scr_act());
    preview_place_layer(lv_layer_top());
    preview_place_layer(lv_layer_sys());

    lv_disp_t *disp = lv_disp_get_default();
    lv_disp_set_bg_color(disp, lv_color_hex(g_backdrop));
    lv_area_t area = {0, 0, (lv_coord_t)(g_width - 1), (lv_coord_t)(g_height - 1)};
    _lv_inv_area(disp, &area);
}

static size_t preview_draw_memory_size(int width)
{
    return (size_t)width * PREVIEW_DRAW_BUF_LINES * sizeof(lv_color_t);
}

static void preview_use_draw_memory(void *memory)
{
    lv_disp_draw_buf_init(&g_draw_buf, memory, NULL, (uint32_t)g_width * PREVIEW_DRAW_BUF_LINES);
}

static void preview_display_create(void)
{
    lv_disp_drv_init(&g_disp_drv);
    preview_set_resolution(g_screen_width, g_screen_height);
    g_disp_drv.flush_cb = preview_flush_cb;
    g_disp_drv.draw_buf = &g_draw_buf;
    /* With LV_COLOR_SCREEN_TRANSP it is transparent at first */
    lv_disp_set_bg_opa(lv_disp_drv_register(&g_disp_drv), LV_OPA_COVER);
}

static void preview_input_create(void)
{
    lv_indev_drv_init(&g_pointer_drv);
    g_pointer_drv.type = LV_INDEV_TYPE_POINTER;
    g_pointer_drv.read_cb = preview_pointer_read_cb;
    preview_indev_register(&g_pointer_drv);
    lv_indev_drv_init(&g_keypad_drv);
    g_keypad_drv.type = LV_INDEV_TYPE_KEYPAD;
    g_keypad_drv.read_cb = preview_keypad_read_cb;
    lv_indev_set_group(preview_indev_register(&g_keypad_drv), g_input_group);
}

/* LVGL itself stays: each build is loaded as a new library */
static void preview_display_delete(void)
{
}

