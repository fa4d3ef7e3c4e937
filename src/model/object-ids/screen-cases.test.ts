/*
 * Checks the text of the case blocks for one sample project, under LVGL 9 and LVGL 8. The project
 * has a widget for each way in which an event can need explaining, a screen timer and a global
 * timer. `textOf` assigns the IDs, builds the blocks and joins their lines, so that the tests can
 * compare plain text.
 */
import { expect, test } from 'vitest';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import type { EventBinding } from '../events/event-binding.ts';
import { assignUiIds } from './assign-ui-ids.ts';
import { buildGlobalTimerCases, buildScreenCases } from './screen-cases.ts';

const on = (code: string, buttonIndex?: number): EventBinding => ({
  id: code,
  code,
  buttonIndex,
  actions: [],
});
const timer = { periodMs: 1, autoStart: true, actions: [] };

/**
 * `ask` has an event of a sub-item, `area` two events that end up under one code, `power` an event
 * for a state, and `mine` an event of the component instance itself, without a trigger.
 */
const project = aProject({
  screens: [
    aScreen({
      name: 'Main',
      timers: [{ ...timer, id: 't', varName: 'blink' }],
      widgets: [
        aWidget('lv_msgbox', { id: 'ask', events: [on('LV_EVENT_VALUE_CHANGED', 1)] }),
        aWidget('lv_obj', {
          id: 'area',
          events: [on('LV_EVENT_GESTURE_LEFT'), on('LV_EVENT_GESTURE_TOP'), on('LV_EVENT_KEY')],
        }),
        aWidget('lv_switch', { id: 'power', events: [on('LV_EVENT_CHECKED')] }),
        aWidget('ui_component', { id: 'mine', componentId: 'card', events: [on('LV_EVENT_KEY')] }),
      ],
    }),
  ],
  timers: [{ ...timer, id: 'g', varName: 'clock' }],
});

const textOf = (lvglVersion: string) => {
  const ids = assignUiIds(project);
  // The version is set only here, after the IDs are assigned, so a difference between two results
  // comes from the building of the cases.
  const design = { ...project, lvglVersion };
  const blocks = [...buildScreenCases(design, 'Main', ids), ...buildGlobalTimerCases(ids)];
  return blocks.flatMap(({ lines }) => lines).join('\n');
};

test('the cases of a screen say what arrives, and how to tell it apart', () => {
  // The backslash keeps the line break after the backtick out of the expected text. An empty
  // branch, as for `LV_EVENT_KEY`, means that the code alone says what happened. The two gestures
  // share one branch with a comment for each.
  expect(textOf('v9.6.0')).toBe(`\
    case ID_Main:  /* the screen itself; the return value is ignored */
        if (code == LV_EVENT_SCREEN_LOADED) {
        } else if (code == LV_EVENT_DELETE) {
            /* handles are still valid here; the screen struct is cleared after this returns, do not keep them */
        }
        break;
    case ID_Main_ask:  /* ui->ask */
        if (code == LV_EVENT_CLICKED) {
            /* configured as LV_EVENT_VALUE_CHANGED in the designer, registered as LV_EVENT_CLICKED */
            /* sub-item 1: lv_obj_get_parent(lv_event_get_target_obj(e)) == lv_msgbox_get_footer(obj) && lv_obj_get_index(lv_event_get_target_obj(e)) == 1 */
        }
        break;
    case ID_Main_area:  /* ui->area */
        if (code == LV_EVENT_GESTURE) {
            /* gesture left: lv_indev_get_gesture_dir(lv_indev_active()) == LV_DIR_LEFT */
            /* gesture top: lv_indev_get_gesture_dir(lv_indev_active()) == LV_DIR_TOP */
        } else if (code == LV_EVENT_KEY) {
        }
        break;
    case ID_Main_power:  /* ui->power */
        if (code == LV_EVENT_STATE_CHANGED) {
            /* checked: lv_obj_has_state(obj, LV_STATE_CHECKED) && !(lv_event_get_prev_state(e) & LV_STATE_CHECKED) */
        }
        break;
    case ID_Main_mine:  /* component instance: ui->mine.obj */
        if (code == LV_EVENT_KEY) {
        }
        break;
    case ID_Main_blink:  /* timer: ui->timers.blink; t is the timer handle */
        break;
    case ID_GLOBAL_clock:  /* timer; t is the timer handle */
        break;`);
});

test('LVGL 8 has other functions for the same', () => {
  // Here the event is registered under the code it was configured with, so the line "configured
  // as" is absent and only the sub-item is explained.
  expect(textOf('v8.3.11')).toContain(`\
        if (code == LV_EVENT_VALUE_CHANGED) {
            /* sub-item 1: lv_msgbox_get_btns(obj) && lv_msgbox_get_active_btn(obj) == 1 */
        }`);
});
