static lv_disp_draw_buf_t g_draw_buf;
static lv_color_t *g_draw_pixels;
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

static int preview_is_focusable(lv_obj_t *obj)
{
    return lv_obj_has_flag_any(obj, LV_OBJ_FLAG_CLICKABLE | LV_OBJ_FLAG_CLICK_FOCUSABLE);
}

static int preview_is_hidden(lv_obj_t *obj)
{
    return lv_obj_has_flag(obj, LV_OBJ_FLAG_HIDDEN);
}

static void preview_group_objects(lv_obj_t *obj)
{
    if (preview_is_focusable(obj)) lv_group_add_obj(g_group, obj);
    for (uint32_t i = 0; i < lv_obj_get_child_cnt(obj); i++) {
        preview_group_objects(lv_obj_get_child(obj, (int32_t)i));
    }
}

static void preview_refresh_group(void)
{
    lv_obj_t *screen = lv_scr_act();
    if (screen == g_grouped_screen) return;
    lv_group_remove_all_objs(g_group);
    preview_group_objects(screen);
    g_grouped_screen = screen;
}

static void preview_set_resolution(int width, int height)
{
    g_disp_drv.hor_res = (lv_coord_t)width;
    g_disp_drv.ver_res = (lv_coord_t)height;
}

/* A screen gets the size that the display has at this moment, and its widgets are placed in that */
static lv_obj_t *preview_ensure_screen(int index)
{
    preview_set_resolution(g_screen_width, g_screen_height);
    lv_obj_t *screen = preview_screens[index].ensure();
    preview_set_resolution(g_width, g_height);
    return screen;
}

/* The display is white behind a translucent screen. Here it has the colour of the bands. */
static void preview_draw_ground_cb(lv_event_t *e)
{
    lv_draw_rect_dsc_t ground;
    lv_draw_rect_dsc_init(&ground);
    ground.bg_color = lv_color_white();
    lv_draw_rect(lv_event_get_draw_ctx(e), &ground, &lv_event_get_target(e)->coords);
}

/* Otherwise LVGL draws nothing anew that changes in the bands */
static void preview_reach_bands_cb(lv_event_t *e)
{
    int width = LV_MAX(g_margin_left, g_margin_right);
    int height = LV_MAX(g_margin_top, g_margin_bottom);
    lv_event_set_ext_draw_size(e, LV_MAX(width, height));
}

/* What is as large as the screen lies where the screen does. */
static void preview_place_layer(lv_obj_t *layer)
{
    lv_obj_add_flag(layer, LV_OBJ_FLAG_OVERFLOW_VISIBLE);
    layer->coords.x2 = (lv_coord_t)(layer->coords.x1 + g_screen_width - 1);
    layer->coords.y2 = (lv_coord_t)(layer->coords.y1 + g_screen_height - 1);
    lv_obj_update_layout(layer);
    lv_obj_set_pos(layer, (lv_coord_t)g_margin_left, (lv_coord_t)g_margin_top);
    lv_obj_update_layout(layer);
    lv_obj_remove_event_cb(layer, preview_reach_bands_cb);
    lv_obj_add_event_cb(layer, preview_reach_bands_cb, LV_EVENT_REFR_EXT_DRAW_SIZE, NULL);
    lv_obj_refresh_ext_draw_size(layer);
}

static void preview_frame_screen(void)
{
    if (!g_framed && g_margin_left + g_margin_top + g_margin_right + g_margin_bottom == 0) return;
    g_framed = 1;
    lv_obj_t *screen = lv_scr_act();
    preview_place_layer(screen);
    preview_place_layer(lv_layer_top());
    preview_place_layer(lv_layer_sys());
    lv_obj_remove_event_cb(screen, preview_draw_ground_cb);
    lv_obj_add_event_cb(screen, preview_draw_ground_cb, LV_EVENT_DRAW_MAIN_BEGIN, NULL);

    lv_disp_t *disp = lv_disp_get_default();
    lv_disp_set_bg_color(disp, lv_color_hex(g_backdrop));
    lv_area_t area = {0, 0, (lv_coord_t)(g_width - 1), (lv_coord_t)(g_height - 1)};
    _lv_inv_area(disp, &area);
}

static int preview_alloc_buffers(int width, int height, uint32_t **framebuffer, lv_color_t **draw_pixels)
{
    *framebuffer = calloc((size_t)width * (size_t)height, sizeof(uint32_t));
    *draw_pixels = calloc((size_t)width * PREVIEW_DRAW_BUF_LINES, sizeof(lv_color_t));
    if (*framebuffer != NULL && *draw_pixels != NULL) return 1;
    free(*framebuffer);
    free(*draw_pixels);
    return 0;
}

static void preview_use_buffers(uint32_t *framebuffer, lv_color_t *draw_pixels)
{
    g_framebuffer = framebuffer;
    g_draw_pixels = draw_pixels;
    lv_disp_draw_buf_init(&g_draw_buf, draw_pixels, NULL, (uint32_t)g_width * PREVIEW_DRAW_BUF_LINES);
}

static void preview_set_layout(int left, int top, int right, int bottom)
{
    g_margin_left = left;
    g_margin_top = top;
    g_margin_right = right;
    g_margin_bottom = bottom;
    g_width = g_screen_width + left + right;
    g_height = g_screen_height + top + bottom;
}

PREVIEW_API int preview_set_margin(int left, int top, int right, int bottom)
{
    if (!g_ready || left < 0 || top < 0 || right < 0 || bottom < 0) return 0;
    if (left == g_margin_left && top == g_margin_top && right == g_margin_right && bottom == g_margin_bottom) {
        return 1;
    }
    uint32_t *framebuffer;
    lv_color_t *draw_pixels;
    if (!preview_alloc_buffers(g_screen_width + left + right, g_screen_height + top + bottom, &framebuffer,
                               &draw_pixels)) {
        return 0;
    }
    free(g_framebuffer);
    free(g_draw_pixels);
    preview_set_layout(left, top, right, bottom);
    preview_use_buffers(framebuffer, draw_pixels);
    preview_set_resolution(g_width, g_height);
    preview_frame_screen();
    return 1;
}

PREVIEW_API int preview_init(int w, int h, int left, int top, int right, int bottom, uint32_t backdrop)
{
    if (g_ready) return 1;
    if (w < 1 || h < 1 || left < 0 || top < 0 || right < 0 || bottom < 0) return 0;
    uint32_t *framebuffer;
    lv_color_t *draw_pixels;
    if (!preview_alloc_buffers(w + left + right, h + top + bottom, &framebuffer, &draw_pixels)) return 0;
    g_screen_width = w;
    g_screen_height = h;
    g_backdrop = backdrop;
    g_seq = 0;
    preview_set_layout(left, top, right, bottom);

    lv_init();
    ui_host_fs_mount();

    preview_use_buffers(framebuffer, draw_pixels);
    lv_disp_drv_init(&g_disp_drv);
    /* The theme looks at this size, and must not see the bands */
    preview_set_resolution(w, h);
    g_disp_drv.flush_cb = preview_flush_cb;
    g_disp_drv.draw_buf = &g_draw_buf;
    /* With LV_COLOR_SCREEN_TRANSP it is transparent at first */
    lv_disp_set_bg_opa(lv_disp_drv_register(&g_disp_drv), LV_OPA_COVER);

    g_group = lv_group_create();
    lv_group_set_default(g_group);
    lv_indev_drv_init(&g_pointer_drv);
    g_pointer_drv.type = LV_INDEV_TYPE_POINTER;
    g_pointer_drv.read_cb = preview_pointer_read_cb;
    preview_indev_register(&g_pointer_drv);
    lv_indev_drv_init(&g_keypad_drv);
    g_keypad_drv.type = LV_INDEV_TYPE_KEYPAD;
    g_keypad_drv.read_cb = preview_keypad_read_cb;
    lv_indev_set_group(preview_indev_register(&g_keypad_drv), g_group);

    preview_ui_init();
    preview_set_resolution(g_width, g_height);
    preview_frame_screen();
    preview_refresh_group();
    g_ready = 1;
    return 1;
}

/* LVGL itself stays: each build is loaded as a new library */
PREVIEW_API void preview_deinit(void)
{
    if (!g_ready) return;
    g_ready = 0;
    preview_runtime_reset();
    free(g_framebuffer);
    free(g_draw_pixels);
    g_framebuffer = NULL;
    g_draw_pixels = NULL;
}

