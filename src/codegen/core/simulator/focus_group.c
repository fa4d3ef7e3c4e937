/* ---- The keyboard works on the screen that is shown ---- */

static lv_group_t *g_input_group;
static lv_obj_t *g_grouped_screen;

static int kz54_is_focusable(lv_obj_t *obj)
{
    return lv_obj_has_flag(obj, LV_OBJ_FLAG_CLICKABLE) || lv_obj_has_flag(obj, LV_OBJ_FLAG_CLICK_FOCUSABLE);
}

static void kz54_group_objects(lv_obj_t *obj)
{
    if (kz54_is_focusable(obj)) lv_group_add_obj(g_input_group, obj);
    for (uint32_t i = 0; i < lv_obj_get_child_cnt(obj); i++) {
        kz54_group_objects(lv_obj_get_child(obj, (int32_t)i));
    }
}

static void simulator_refresh_input_group(void)
{
    lv_obj_t *screen = lv_scr_act();
    if (screen == g_grouped_screen) return;
    lv_group_remove_all_objs(g_input_group);
    kz54_group_objects(screen);
    g_grouped_screen = screen;
}

