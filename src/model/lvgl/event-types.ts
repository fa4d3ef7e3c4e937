/*
 * Lists the events that a binding can answer under LVGL 8 and LVGL 9, with a label key and a
 * category for each. The two lists hold short rows, which are expanded once, when the module
 * loads, into the catalog that is looked up by profile. A row without a label gets one derived
 * from its code, so the spelling of a code also decides which dictionary entry it needs.
 */
import type { LvglProfileId } from './versions.ts';

/** One event that a binding can answer. */
export interface EventTypeDef {
  /**
   * Also the source of the label key unless the row names one, so a changed code needs a matching
   * dictionary entry.
   */
  readonly code: string;
  /** Key of the label in the dictionaries. */
  readonly labelKey: string;
  /**
   * Set by hand in the row and not derived from the code: LV_EVENT_HIT_TEST stands among input
   * events, yet is 'advanced'.
   */
  readonly category: EventCategory;
}

/** Decides where an event is offered. */
export type EventCategory = 'input' | 'drawing' | 'special' | 'other' | 'screen' | 'advanced';

/** The label follows from the code unless one is named. */
type EventRow = readonly [code: string, category: EventCategory, label?: string];

// LVGL sends one event for gestures of any direction, and LVGL 9 one for any change of state.
// The codes GESTURE_*, CHECKED and UNCHECKED are for the generated code to tell apart.

const lvgl8Events: readonly EventRow[] = [
  ['LV_EVENT_ALL', 'advanced'],
  ['LV_EVENT_PRESSED', 'input'],
  ['LV_EVENT_PRESSING', 'input'],
  ['LV_EVENT_PRESS_LOST', 'input'],
  ['LV_EVENT_SHORT_CLICKED', 'input'],
  ['LV_EVENT_LONG_PRESSED', 'input'],
  ['LV_EVENT_LONG_PRESSED_REPEAT', 'input'],
  ['LV_EVENT_CLICKED', 'input'],
  ['LV_EVENT_RELEASED', 'input'],
  ['LV_EVENT_SCROLL_BEGIN', 'input'],
  ['LV_EVENT_SCROLL_END', 'input'],
  ['LV_EVENT_SCROLL', 'input'],
  ['LV_EVENT_GESTURE_LEFT', 'input'],
  ['LV_EVENT_GESTURE_RIGHT', 'input'],
  ['LV_EVENT_GESTURE_TOP', 'input'],
  ['LV_EVENT_GESTURE_BOTTOM', 'input'],
  ['LV_EVENT_KEY', 'input'],
  ['LV_EVENT_FOCUSED', 'input'],
  ['LV_EVENT_DEFOCUSED', 'input'],
  ['LV_EVENT_LEAVE', 'input'],
  ['LV_EVENT_HIT_TEST', 'advanced'],
  ['LV_EVENT_COVER_CHECK', 'drawing'],
  ['LV_EVENT_REFR_EXT_DRAW_SIZE', 'drawing'],
  ['LV_EVENT_DRAW_MAIN_BEGIN', 'drawing'],
  ['LV_EVENT_DRAW_MAIN', 'drawing'],
  ['LV_EVENT_DRAW_MAIN_END', 'drawing'],
  ['LV_EVENT_DRAW_POST_BEGIN', 'drawing'],
  ['LV_EVENT_DRAW_POST', 'drawing'],
  ['LV_EVENT_DRAW_POST_END', 'drawing'],
  ['LV_EVENT_DRAW_PART_BEGIN', 'drawing'],
  ['LV_EVENT_DRAW_PART_END', 'drawing'],
  ['LV_EVENT_VALUE_CHANGED', 'special'],
  ['LV_EVENT_INSERT', 'special'],
  ['LV_EVENT_REFRESH', 'special'],
  ['LV_EVENT_READY', 'special'],
  ['LV_EVENT_CANCEL', 'special'],
  ['LV_EVENT_DELETE', 'other'],
  ['LV_EVENT_CHILD_CHANGED', 'other'],
  ['LV_EVENT_CHILD_CREATED', 'other'],
  ['LV_EVENT_CHILD_DELETED', 'other'],
  ['LV_EVENT_SCREEN_UNLOAD_START', 'screen'],
  ['LV_EVENT_SCREEN_LOAD_START', 'screen'],
  ['LV_EVENT_SCREEN_LOADED', 'screen'],
  ['LV_EVENT_SCREEN_UNLOADED', 'screen'],
  ['LV_EVENT_SIZE_CHANGED', 'other'],
  ['LV_EVENT_STYLE_CHANGED', 'other'],
  ['LV_EVENT_LAYOUT_CHANGED', 'other'],
  ['LV_EVENT_GET_SELF_SIZE', 'advanced'],
];

/**
 * Kept as a full list of its own, because the versions differ in both directions: the DRAW_PART
 * codes are only in the list for 8, while the hover, rotary and multiple click codes are only
 * here. An event that both offer has to be edited in both lists. GESTURE_UP and GESTURE_DOWN name
 * their labels so that they share the dictionary entries of GESTURE_TOP and GESTURE_BOTTOM;
 * without that they would ask for gestureUp and gestureDown.
 */
const lvgl9Events: readonly EventRow[] = [
  ['LV_EVENT_ALL', 'advanced'],
  ['LV_EVENT_PRESSED', 'input'],
  ['LV_EVENT_PRESSING', 'input'],
  ['LV_EVENT_PRESS_LOST', 'input'],
  ['LV_EVENT_SHORT_CLICKED', 'input'],
  ['LV_EVENT_SINGLE_CLICKED', 'input'],
  ['LV_EVENT_DOUBLE_CLICKED', 'input'],
  ['LV_EVENT_TRIPLE_CLICKED', 'input'],
  ['LV_EVENT_LONG_PRESSED', 'input'],
  ['LV_EVENT_LONG_PRESSED_REPEAT', 'input'],
  ['LV_EVENT_CLICKED', 'input'],
  ['LV_EVENT_RELEASED', 'input'],
  ['LV_EVENT_SCROLL_BEGIN', 'input'],
  ['LV_EVENT_SCROLL_THROW_BEGIN', 'input'],
  ['LV_EVENT_SCROLL_END', 'input'],
  ['LV_EVENT_SCROLL', 'input'],
  ['LV_EVENT_GESTURE_LEFT', 'input'],
  ['LV_EVENT_GESTURE_RIGHT', 'input'],
  ['LV_EVENT_GESTURE_UP', 'input', 'gestureTop'],
  ['LV_EVENT_GESTURE_DOWN', 'input', 'gestureBottom'],
  ['LV_EVENT_KEY', 'input'],
  ['LV_EVENT_ROTARY', 'input'],
  ['LV_EVENT_FOCUSED', 'input'],
  ['LV_EVENT_DEFOCUSED', 'input'],
  ['LV_EVENT_LEAVE', 'input'],
  ['LV_EVENT_HIT_TEST', 'advanced'],
  ['LV_EVENT_INDEV_RESET', 'input'],
  ['LV_EVENT_HOVER_OVER', 'input'],
  ['LV_EVENT_HOVER_LEAVE', 'input'],
  ['LV_EVENT_COVER_CHECK', 'drawing'],
  ['LV_EVENT_REFR_EXT_DRAW_SIZE', 'drawing'],
  ['LV_EVENT_DRAW_MAIN_BEGIN', 'drawing'],
  ['LV_EVENT_DRAW_MAIN', 'drawing'],
  ['LV_EVENT_DRAW_MAIN_END', 'drawing'],
  ['LV_EVENT_DRAW_POST_BEGIN', 'drawing'],
  ['LV_EVENT_DRAW_POST', 'drawing'],
  ['LV_EVENT_DRAW_POST_END', 'drawing'],
  ['LV_EVENT_DRAW_TASK_ADDED', 'drawing'],
  ['LV_EVENT_VALUE_CHANGED', 'special'],
  ['LV_EVENT_INSERT', 'special'],
  ['LV_EVENT_REFRESH', 'special'],
  ['LV_EVENT_READY', 'special'],
  ['LV_EVENT_CANCEL', 'special'],
  ['LV_EVENT_STATE_CHANGED', 'special'],
  ['LV_EVENT_CHECKED', 'special'],
  ['LV_EVENT_UNCHECKED', 'special'],
  ['LV_EVENT_CREATE', 'other'],
  ['LV_EVENT_DELETE', 'other'],
  ['LV_EVENT_CHILD_CHANGED', 'other'],
  ['LV_EVENT_CHILD_CREATED', 'other'],
  ['LV_EVENT_CHILD_DELETED', 'other'],
  ['LV_EVENT_SCREEN_UNLOAD_START', 'screen'],
  ['LV_EVENT_SCREEN_LOAD_START', 'screen'],
  ['LV_EVENT_SCREEN_LOADED', 'screen'],
  ['LV_EVENT_SCREEN_UNLOADED', 'screen'],
  ['LV_EVENT_SIZE_CHANGED', 'other'],
  ['LV_EVENT_STYLE_CHANGED', 'other'],
  ['LV_EVENT_LAYOUT_CHANGED', 'other'],
  ['LV_EVENT_GET_SELF_SIZE', 'advanced'],
];

/**
 * The entries keep the order of the rows. The Record type makes a profile id without a list a
 * compile error. The mapping runs while the module loads, before the lines below it are reached,
 * so eventTypeDef and labelOf must stay hoisted function declarations; as const arrow functions
 * they would throw here.
 */
export const eventTypeCatalog: Readonly<Record<LvglProfileId, readonly EventTypeDef[]>> = {
  v8: lvgl8Events.map(eventTypeDef),
  v9: lvgl9Events.map(eventTypeDef),
};

/**
 * The default label is computed only when the row has no third element, and it can use `code`
 * because that is destructured first. Since map also passes an index, a second parameter added
 * here would receive it.
 */
function eventTypeDef([code, category, label = labelOf(code)]: EventRow): EventTypeDef {
  return { code, labelKey: `event.types.${label}`, category };
}

/**
 * Turns a code into camel case: LV_EVENT_LONG_PRESSED_REPEAT loses its prefix, becomes
 * long_pressed_repeat and then longPressedRepeat. Lowercasing has to come before the last step,
 * which would otherwise have its capitals undone.
 */
function labelOf(code: string): string {
  return code
    .replace('LV_EVENT_', '')
    .toLowerCase()
    .replace(/_(.)/g, (_, letter: string) => letter.toUpperCase());
}
