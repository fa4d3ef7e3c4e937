#if LV_USE_SPINNER
static lv_obj_t *preview_create_spinner(lv_obj_t *parent)
{
    lv_obj_t *obj = lv_spinner_create(parent);
    lv_spinner_set_anim_params(obj, 1000, 60);
    return obj;
}
#endif

#if LV_USE_TABVIEW
static lv_obj_t *preview_create_tabview(lv_obj_t *parent)
{
    lv_obj_t *obj = lv_tabview_create(parent);
    lv_tabview_set_tab_bar_position(obj, LV_DIR_TOP);
    lv_tabview_set_tab_bar_size(obj, 50);
    return obj;
}
#endif

#if LV_USE_WIN
static lv_obj_t *preview_create_win(lv_obj_t *parent)
{
    lv_obj_t *obj = lv_win_create(parent);
    lv_obj_set_height(lv_win_get_header(obj), 40);
    return obj;
}
#endif

#if LV_USE_MSGBOX
static lv_obj_t *preview_create_msgbox(lv_obj_t *parent)
{
    lv_obj_t *obj = lv_msgbox_create(parent);
    lv_obj_set_align(obj, LV_ALIGN_TOP_LEFT);
    lv_msgbox_add_title(obj, "");
    lv_msgbox_add_text(obj, "");
    return obj;
}
#endif

#if LV_USE_ARCLABEL
static lv_obj_t *preview_create_arclabel(lv_obj_t *parent)
{
    lv_obj_t *obj = lv_arclabel_create(parent);
    lv_arclabel_set_radius(obj, 80);
    lv_arclabel_set_angle_start(obj, 180);
    lv_arclabel_set_angle_size(obj, 180);
    return obj;
}
#endif

