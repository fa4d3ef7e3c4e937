/* The player: which track is shown, and what moves while it plays. */
#include "./gui_app.h"
#include "../generated/ui_init.h"

static int track;
static bool is_paused;

static void show_position(void)
{
    home_t *ui = home_get(&ui_manager);
    int seconds = lv_slider_get_value(ui->position);
    int left = lv_slider_get_max_value(ui->position) - seconds;
    lv_label_set_text_fmt(ui->played, "%d:%02d", seconds / 60, seconds % 60);
    lv_label_set_text_fmt(ui->left, "-%d:%02d", left / 60, left % 60);
}

static void show_track(int index)
{
    static const int lengths[] = {238, 261, 167, 210};
    home_t *ui = home_get(&ui_manager);
    lv_obj_t *covers[] = {ui->lanterns_cover, ui->tide_cover, ui->ferry_cover, ui->orbit_cover};
    lv_obj_t *words[] = {ui->lanterns_words, ui->tide_words, ui->ferry_words, ui->orbit_words};
    const int count = sizeof(covers) / sizeof(covers[0]);
    lv_obj_add_flag(covers[track], LV_OBJ_FLAG_HIDDEN);
    lv_obj_add_flag(words[track], LV_OBJ_FLAG_HIDDEN);
    track = (index + count) % count;
    lv_obj_clear_flag(covers[track], LV_OBJ_FLAG_HIDDEN);
    lv_obj_clear_flag(words[track], LV_OBJ_FLAG_HIDDEN);
    lv_slider_set_range(ui->position, 0, lengths[track]);
    lv_slider_set_value(ui->position, 0, LV_ANIM_OFF);
    show_position();
}

/* Somebody moves the position. */
void player_seek(lv_event_t *e) { (void)e; show_position(); }
void player_next(lv_event_t *e) { (void)e; show_track(track + 1); }
void player_previous(lv_event_t *e) { (void)e; show_track(track - 1); }
void player_choose_lanterns(lv_event_t *e) { (void)e; show_track(0); }
void player_choose_tide(lv_event_t *e) { (void)e; show_track(1); }
void player_choose_ferry(lv_event_t *e) { (void)e; show_track(2); }
void player_choose_orbit(lv_event_t *e) { (void)e; show_track(3); }

void player_pause(lv_event_t *e)
{
    is_paused = !is_paused;
    lv_label_set_text(lv_obj_get_child(lv_event_get_target(e), 0), is_paused ? LV_SYMBOL_PLAY : LV_SYMBOL_PAUSE);
}

/* Somebody moves a band: the sound is none of the presets any more. */
void player_mix(lv_event_t *e)
{
    (void)e;
    sound_t *ui = sound_get(&ui_manager);
    lv_obj_clear_state(ui->flat, LV_STATE_CHECKED);
    lv_obj_clear_state(ui->voice, LV_STATE_CHECKED);
    lv_obj_clear_state(ui->bass, LV_STATE_CHECKED);
}

void player_tick(lv_timer_t *t)
{
    (void)t;
    if (is_paused) return;
    home_t *ui = home_get(&ui_manager);
    int seconds = lv_slider_get_value(ui->position) + 1;
    if (seconds > lv_slider_get_max_value(ui->position)) {
        show_track(track + 1);
        return;
    }
    lv_slider_set_value(ui->position, seconds, LV_ANIM_OFF);
    show_position();
}

/* Each bar of the spectrum falls slowly, and now and then a beat lifts it. */
void player_dance(lv_timer_t *t)
{
    (void)t;
    home_t *ui = home_get(&ui_manager);
    lv_chart_series_t *levels = lv_chart_get_series_next(ui->spectrum, NULL);
    lv_coord_t *level = lv_chart_get_y_array(ui->spectrum, levels);
    const int count = lv_chart_get_point_count(ui->spectrum);
    for (int i = 0; i < count; i++) {
        int beat = is_paused ? 0 : (int)lv_rand(0, 100 - 2 * i);
        level[i] = LV_MAX(beat, level[i] * 7 / 8);
        if (level[i] < 4) level[i] = 4;
    }
    lv_chart_refresh(ui->spectrum);
}
