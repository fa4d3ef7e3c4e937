static lv_obj_t *preview_create_colorwheel(lv_obj_t *parent)
{
    return lv_colorwheel_create(parent, true);
}

static lv_obj_t *preview_create_spinner(lv_obj_t *parent)
{
    return lv_spinner_create(parent, 1000, 60);
}

static lv_obj_t *preview_create_tabview(lv_obj_t *parent)
{
    return lv_tabview_create(parent, LV_DIR_TOP, 50);
}

static lv_obj_t *preview_create_win(lv_obj_t *parent)
{
    return lv_win_create(parent, 40);
}

static lv_obj_t *preview_create_msgbox(lv_obj_t *parent)
{
    return lv_msgbox_create(parent, "", "", NULL, false);
}

