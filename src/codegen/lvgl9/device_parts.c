/* Decode one pixel to 0x00RRGGBB according to the display colour format */
static uint32_t simulator_pixel_to_rgb(const uint8_t *px, lv_color_format_t color_format)
{
    if (color_format != LV_COLOR_FORMAT_RGB565) {
        return (uint32_t)px[2] << 16 | (uint32_t)px[1] << 8 | px[0];
    }
    uint32_t color = (uint32_t)px[1] << 8 | px[0];
    uint32_t red = color >> 11;
    uint32_t green = (color >> 5) & 0x3F;
    uint32_t blue = color & 0x1F;
    return (red << 3 | red >> 2) << 16 | (green << 2 | green >> 4) << 8 | (blue << 3 | blue >> 2);
}

static lv_indev_t *kz54_indev_create(lv_indev_type_t type, lv_indev_read_cb_t read_cb)
{
    lv_indev_t *indev = lv_indev_create();
    lv_indev_set_type(indev, type);
    lv_indev_set_read_cb(indev, read_cb);
    lv_timer_t *read_timer = lv_indev_get_read_timer(indev);
    if (read_timer != NULL) lv_timer_set_period(read_timer, 5);
    return indev;
}

