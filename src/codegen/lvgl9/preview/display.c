/* LVGL draws into aligned memory only */
#define PREVIEW_BUF_ALIGN 64

static lv_display_t *g_display;
static void *g_draw_memory;

static uint32_t preview_pixel(const uint8_t *px, lv_color_format_t color_format)
{
    if (color_format != LV_COLOR_FORMAT_RGB565) {
        return 0xFF000000 | (uint32_t)px[2] << 16 | (uint32_t)px[1] << 8 | px[0];
    }
    uint32_t color = (uint32_t)px[1] << 8 | px[0];
    uint32_t red = color >> 11;
    uint32_t green = (color >> 5) & 0x3F;
    uint32_t blue = color & 0x1F;
    return 0xFF000000 | (red << 3 | red >> 2) << 16 | (green << 2 | green >> 4) << 8 | (blue << 3 | blue >> 2);
}

static void preview_flush_cb(lv_display_t *disp, const lv_area_t *area, uint8_t *px_map)
{
    lv_color_format_t color_format = lv_display_get_color_format(disp);
    uint32_t pixel_size = lv_color_format_get_size(color_format);
    uint32_t stride = lv_draw_buf_width_to_stride((uint32_t)lv_area_get_width(area), color_format);

    for (int32_t y = area->y1; y <= area->y2; y++, px_map += stride) {
        const uint8_t *px = px_map;
        for (int32_t x = area->x1; x <= area->x2; x++, px += pixel_size) {
            if (x < 0 || x >= g_width || y < 0 || y >= g_height) continue;
            g_framebuffer[y * g_width + x] = preview_pixel(px, color_format);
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

static lv_indev_t *preview_indev_create(lv_indev_type_t type, lv_indev_read_cb_t read_cb)
{
    lv_indev_t *indev = lv_indev_create();
    lv_indev_set_type(indev, type);
    lv_indev_set_read_cb(indev, read_cb);
    lv_timer_t *read_timer = lv_indev_get_read_timer(indev);
    if (read_timer != NULL) lv_timer_set_period(read_timer, 5);
    return indev;
}

static int preview_is_focusable(lv_obj_t *obj)
{
    return lv_obj_is_clickable(obj) || lv_obj_is_click_focusable(obj);
}

static int preview_is_hidden(lv_obj_t *obj)
{
    return lv_obj_is_hidden(obj);
}

static void preview_group_objects(lv_obj_t *obj)
{
    if (preview_is_focusable(obj)) lv_group_add_obj(g_group, obj);
    for (uint32_t i = 0; i < lv_obj_get_child_count(obj); i++) {
        preview_group_objects(lv_obj_get_child(obj, (int32_t)i));
    }
}

static void preview_refresh_group(void)
{
    lv_obj_t *screen = lv_screen_active();
    if (screen == g_grouped_screen) return;
    lv_group_remove_all_objs(g_group);
    preview_group_objects(screen);
    g_grouped_screen = screen;
}

/* Behind LVGL's back: otherwise the theme takes the bands for a larger display, and its sizes change */
static void preview_set_resolution(int width, int height)
{
    g_display->hor_res = width;
    g_display->ver_res = height;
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
    lv_draw_rect(lv_event_get_layer(e), &ground, &lv_event_get_target_obj(e)->coords);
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
    lv_obj_set_overflow_visible(layer, true);
    lv_area_set_width(&layer->coords, g_screen_width);
    lv_area_set_height(&layer->coords, g_screen_height);
    lv_obj_update_layout(layer);
    lv_obj_set_pos(layer, g_margin_left, g_margin_top);
    lv_obj_update_layout(layer);
    lv_obj_remove_event_cb(layer, preview_reach_bands_cb);
    lv_obj_add_event_cb(layer, preview_reach_bands_cb, LV_EVENT_REFR_EXT_DRAW_SIZE, NULL);
    lv_obj_refresh_ext_draw_size(layer);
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
    preview_place_layer(screen);
    preview_place_layer(lv_display_get_layer_top(g_display));
    preview_place_layer(lv_display_get_layer_sys(g_display));
    lv_obj_remove_event_cb(screen, preview_draw_ground_cb);
    lv_obj_add_event_cb(screen, preview_draw_ground_cb, LV_EVENT_DRAW_MAIN_BEGIN, NULL);

    lv_obj_t *bands = lv_display_get_layer_bottom(g_display);
    lv_area_set_width(&bands->coords, g_width);
    lv_area_set_height(&bands->coords, g_height);
    lv_obj_set_style_bg_color(bands, lv_color_hex(g_backdrop), 0);
    lv_obj_set_style_bg_opa(bands, LV_OPA_COVER, 0);
    lv_obj_invalidate(bands);
}

static int preview_alloc_buffers(int width, int height, uint32_t **framebuffer, void **draw_memory)
{
    /* Enough for the largest colour format */
    uint32_t stride = lv_draw_buf_width_to_stride((uint32_t)width, LV_COLOR_FORMAT_XRGB8888);
    *framebuffer = calloc((size_t)width * (size_t)height, sizeof(uint32_t));
    *draw_memory = calloc(1, (size_t)stride * PREVIEW_DRAW_BUF_LINES + PREVIEW_BUF_ALIGN);
    if (*framebuffer != NULL && *draw_memory != NULL) return 1;
    free(*framebuffer);
    free(*draw_memory);
    return 0;
}

static void preview_use_buffers(uint32_t *framebuffer, void *draw_memory)
{
    uintptr_t start = ((uintptr_t)draw_memory + PREVIEW_BUF_ALIGN - 1) & ~(uintptr_t)(PREVIEW_BUF_ALIGN - 1);
    uint32_t stride = lv_draw_buf_width_to_stride((uint32_t)g_width, LV_COLOR_FORMAT_XRGB8888);
    preview_set_resolution(g_width, g_height);
    lv_display_set_buffers(g_display, (void *)start, NULL, stride * PREVIEW_DRAW_BUF_LINES,
                           LV_DISPLAY_RENDER_MODE_PARTIAL);
    free(g_framebuffer);
    free(g_draw_memory);
    g_framebuffer = framebuffer;
    g_draw_memory = draw_memory;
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
    void *draw_memory;
    if (!preview_alloc_buffers(g_screen_width + left + right, g_screen_height + top + bottom, &framebuffer,
                               &draw_memory)) {
        return 0;
    }
    preview_set_layout(left, top, right, bottom);
    preview_use_buffers(framebuffer, draw_memory);
    preview_frame_screen();
    return 1;
}

PREVIEW_API int preview_init(int w, int h, int left, int top, int right, int bottom, uint32_t backdrop)
{
    if (g_ready) return 1;
    if (w < 1 || h < 1 || left < 0 || top < 0 || right < 0 || bottom < 0) return 0;

    /* Before the buffers: without it their rows have no length */
    lv_init();
    ui_host_fs_mount();
    uint32_t *framebuffer;
    void *draw_memory;
    if (!preview_alloc_buffers(w + left + right, h + top + bottom, &framebuffer, &draw_memory)) return 0;
    g_screen_width = w;
    g_screen_height = h;
    g_backdrop = backdrop;
    g_seq = 0;
    g_framed = 0;
    preview_set_layout(left, top, right, bottom);

    /* The theme looks at this size, and must not see the bands */
    g_display = lv_display_create(w, h);
    lv_display_set_flush_cb(g_display, preview_flush_cb);
    preview_use_buffers(framebuffer, draw_memory);

    g_group = lv_group_create();
    lv_group_set_default(g_group);
    preview_indev_create(LV_INDEV_TYPE_POINTER, preview_pointer_read_cb);
    lv_indev_set_group(preview_indev_create(LV_INDEV_TYPE_KEYPAD, preview_keypad_read_cb), g_group);

    preview_set_resolution(w, h);
    preview_ui_init();
    preview_set_resolution(g_width, g_height);
    preview_frame_screen();
    preview_refresh_group();
    g_ready = 1;
    return 1;
}

PREVIEW_API void preview_deinit(void)
{
    if (!g_ready) return;
    g_ready = 0;
    preview_runtime_reset();
    lv_deinit();
    g_display = NULL;
    g_group = NULL;
    g_grouped_screen = NULL;
    free(g_framebuffer);
    free(g_draw_memory);
    g_framebuffer = NULL;
    g_draw_memory = NULL;
}

