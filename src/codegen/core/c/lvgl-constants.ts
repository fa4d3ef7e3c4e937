import type { LvglProfileId } from '../../../model/lvgl/versions.ts';
import type { BuildContext } from '../build-context.ts';

/** What says for which LVGL the code is. */
export type ForLvgl = Pick<BuildContext, 'version'>;

/** Whether this LVGL has the constant. Files may hold any word, also one of another version. */
export function isLvglConstant(name: string, { version }: ForLvgl): boolean {
  return lvglConstants[version.profileId].has(name);
}

/** The words that styles, states and flags are made of, by what stands before them. */
const inBoth = {
  LV_ALIGN_:
    'DEFAULT TOP_LEFT TOP_MID TOP_RIGHT BOTTOM_LEFT BOTTOM_MID BOTTOM_RIGHT LEFT_MID RIGHT_MID ' +
    'CENTER OUT_TOP_LEFT OUT_TOP_MID OUT_TOP_RIGHT OUT_BOTTOM_LEFT OUT_BOTTOM_MID ' +
    'OUT_BOTTOM_RIGHT OUT_LEFT_TOP OUT_LEFT_MID OUT_LEFT_BOTTOM OUT_RIGHT_TOP OUT_RIGHT_MID ' +
    'OUT_RIGHT_BOTTOM',
  LV_BASE_DIR_: 'LTR RTL AUTO NEUTRAL WEAK',
  LV_BLEND_MODE_: 'NORMAL ADDITIVE SUBTRACTIVE MULTIPLY',
  LV_BORDER_SIDE_: 'NONE BOTTOM TOP LEFT RIGHT FULL INTERNAL',
  LV_FLEX_ALIGN_: 'START END CENTER SPACE_EVENLY SPACE_AROUND SPACE_BETWEEN',
  LV_FLEX_FLOW_:
    'ROW COLUMN ROW_WRAP ROW_REVERSE ROW_WRAP_REVERSE COLUMN_WRAP COLUMN_REVERSE ' +
    'COLUMN_WRAP_REVERSE',
  // LVGL 9 has more, which need points besides.
  LV_GRAD_DIR_: 'NONE VER HOR',
  LV_GRID_ALIGN_: 'START CENTER END STRETCH SPACE_EVENLY SPACE_AROUND SPACE_BETWEEN',
  LV_LAYOUT_: 'FLEX GRID',
  LV_OBJ_FLAG_:
    'HIDDEN CLICKABLE CLICK_FOCUSABLE CHECKABLE SCROLLABLE SCROLL_ELASTIC SCROLL_MOMENTUM ' +
    'SCROLL_ONE SCROLL_CHAIN SCROLL_CHAIN_HOR SCROLL_CHAIN_VER SCROLL_ON_FOCUS ' +
    'SCROLL_WITH_ARROW SNAPPABLE PRESS_LOCK EVENT_BUBBLE GESTURE_BUBBLE ADV_HITTEST ' +
    'IGNORE_LAYOUT FLOATING OVERFLOW_VISIBLE FLEX_IN_NEW_TRACK USER_1 USER_2 USER_3 USER_4',
  LV_STATE_:
    'DEFAULT CHECKED FOCUSED FOCUS_KEY EDITED HOVERED PRESSED SCROLLED DISABLED ' +
    'USER_1 USER_2 USER_3 USER_4',
  LV_TEXT_ALIGN_: 'AUTO LEFT CENTER RIGHT',
  LV_TEXT_DECOR_: 'NONE UNDERLINE STRIKETHROUGH',
};

const onlyInLvgl8 = { LV_BLEND_MODE_: 'REPLACE', LV_DITHER_: 'NONE ORDERED ERR_DIFF' };

const onlyInLvgl9 = {
  LV_BLEND_MODE_: 'DIFFERENCE',
  LV_BLUR_QUALITY_: 'AUTO SPEED PRECISION',
  LV_LAYOUT_: 'NONE',
  LV_OBJ_FLAG_: 'SEND_DRAW_TASK_EVENTS EVENT_TRICKLE STATE_TRICKLE',
  LV_STATE_: 'ALT',
  LV_TEXT_LEADING_TRIM_: 'NONE CAPITAL LOWER CAPITAL_BASELINE LOWER_BASELINE',
};

export const lvglConstants: Readonly<Record<LvglProfileId, ReadonlySet<string>>> = {
  v8: new Set([inBoth, onlyInLvgl8].flatMap(names)),
  v9: new Set([inBoth, onlyInLvgl9].flatMap(names)),
};

function names(words: Readonly<Record<string, string>>): readonly string[] {
  return Object.entries(words).flatMap(([start, ends]) =>
    ends.split(' ').map((end) => start + end),
  );
}
