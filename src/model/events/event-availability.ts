/*
 * Decides whether an event code can be bound to a widget type, and names the first obstacle if it
 * can't. The code passes through a chain of checks, from those that nothing on the widget can lift
 * to those that a flag lifts, and the first match ends it. The lists below are the data for these
 * checks, so a code or type that none of them mentions can be bound.
 */
import { gestureDirections } from '../object-ids/event-codes.ts';
import type { WidgetType } from '../widgets/widget-catalogue.ts';

/** Why an event can't be bound to a widget. The last three are lifted by a flag of the widget. */
export type EventObstacle =
  'screenOnly' | 'internal' | 'widgetType' | 'needCheckable' | 'needClickable' | 'needScrollable';

/** `widgetType` is "screen" for the events of a screen itself. Nothing: the event can be bound. */
export function eventAvailability(
  code: string,
  widgetType: string,
  flags: readonly string[] = [],
): EventObstacle | undefined {
  // All three conditions must hold for a flag to be missing, so a type outside `types` isn't asked
  // for it.
  const needs = (flag: string, codes: readonly string[], types: readonly string[]) =>
    codes.includes(code) && types.includes(widgetType) && !flags.includes(flag);

  // Settles these codes both ways: a screen gets its answer here and skips the later checks.
  if (screenOnlyEvents.includes(code)) return widgetType === 'screen' ? undefined : 'screenOnly';
  if (internalEvents.includes(code)) return 'internal';
  // A code without an entry gives undefined, not false, and passes. LV_EVENT_INSERT on lv_label
  // gives false and stops here.
  if (eventWidgetTypes[code]?.includes(widgetType) === false) return 'widgetType';
  if (needs('checkable', ['LV_EVENT_VALUE_CHANGED'], checkableTypes)) return 'needCheckable';
  if (needs('clickable', pressEvents, nonClickableTypes)) return 'needClickable';
  if (needs('scrollable', scrollEvents, nonScrollableTypes)) return 'needScrollable';
  return undefined;
}

/**
 * The gesture codes come from the keys of `gestureDirections`, so a code added there becomes a
 * screen event here too.
 */
const screenOnlyEvents: readonly string[] = [
  'LV_EVENT_SCREEN_UNLOAD_START',
  'LV_EVENT_SCREEN_LOAD_START',
  'LV_EVENT_SCREEN_LOADED',
  'LV_EVENT_SCREEN_UNLOADED',
  ...gestureDirections.keys(),
];

/** LVGL sends them while it draws and lays out. */
const internalEvents: readonly string[] = [
  'LV_EVENT_ALL',
  'LV_EVENT_HIT_TEST',
  'LV_EVENT_GET_SELF_SIZE',
  'LV_EVENT_COVER_CHECK',
  'LV_EVENT_REFR_EXT_DRAW_SIZE',
  'LV_EVENT_DRAW_MAIN_BEGIN',
  'LV_EVENT_DRAW_MAIN',
  'LV_EVENT_DRAW_MAIN_END',
  'LV_EVENT_DRAW_POST_BEGIN',
  'LV_EVENT_DRAW_POST',
  'LV_EVENT_DRAW_POST_END',
  'LV_EVENT_DRAW_PART_BEGIN',
  'LV_EVENT_DRAW_PART_END',
];

/** Events that only some types send. */
const eventWidgetTypes: Readonly<Record<string, readonly string[]>> = {
  LV_EVENT_VALUE_CHANGED: [
    'lv_obj',
    'lv_btn',
    'lv_switch',
    'lv_checkbox',
    'lv_imgbtn',
    'lv_arc',
    'lv_slider',
    'lv_btnmatrix',
    'lv_keyboard',
    'lv_msgbox',
    'lv_dropdown',
    'lv_roller',
    'lv_table',
    'lv_textarea',
    'lv_spinbox',
    'lv_calendar',
    'lv_chart',
    'lv_colorwheel',
    'lv_menu',
    'lv_tabview',
    'lv_tileview',
  ],
  LV_EVENT_INSERT: ['lv_textarea', 'lv_spinbox'],
  LV_EVENT_READY: ['lv_textarea', 'lv_spinbox', 'lv_dropdown', 'lv_keyboard', 'lv_gif'],
} satisfies Record<string, readonly WidgetType[]>;

/**
 * These types must stand under LV_EVENT_VALUE_CHANGED above as well, or the type check would
 * answer before the flag is asked for.
 */
const checkableTypes: readonly string[] = ['lv_obj', 'lv_btn', 'lv_imgbtn'] satisfies WidgetType[];

/**
 * Focus and hover count as presses here: LV_EVENT_FOCUSED on an lv_label without the flag gives
 * `needClickable`.
 */
const pressEvents: readonly string[] = [
  'LV_EVENT_PRESSED',
  'LV_EVENT_PRESSING',
  'LV_EVENT_PRESS_LOST',
  'LV_EVENT_SHORT_CLICKED',
  'LV_EVENT_SINGLE_CLICKED',
  'LV_EVENT_DOUBLE_CLICKED',
  'LV_EVENT_TRIPLE_CLICKED',
  'LV_EVENT_LONG_PRESSED',
  'LV_EVENT_LONG_PRESSED_REPEAT',
  'LV_EVENT_CLICKED',
  'LV_EVENT_RELEASED',
  'LV_EVENT_FOCUSED',
  'LV_EVENT_DEFOCUSED',
  'LV_EVENT_LEAVE',
  'LV_EVENT_HOVER_OVER',
  'LV_EVENT_HOVER_LEAVE',
];

/**
 * Types that must carry the `clickable` flag for the events above. An lv_btn isn't listed, so it
 * passes even when its flags are empty.
 */
const nonClickableTypes: readonly string[] = [
  'lv_label',
  'lv_img',
  'lv_gif',
  'lv_animimg',
  'lv_line',
  'lv_spinner',
  'lv_canvas',
  'lv_qrcode',
  'lv_arclabel',
  'lv_barcode',
] satisfies WidgetType[];

const scrollEvents: readonly string[] = [
  'LV_EVENT_SCROLL',
  'LV_EVENT_SCROLL_BEGIN',
  'LV_EVENT_SCROLL_END',
];

/**
 * Independent of the list for clicks: lv_btn stands only here, lv_canvas only there, and lv_label
 * in both.
 */
const nonScrollableTypes: readonly string[] = [
  'lv_btn',
  'lv_bar',
  'lv_slider',
  'lv_switch',
  'lv_roller',
  'lv_arc',
  'lv_label',
  'lv_img',
  'lv_gif',
  'lv_animimg',
  'lv_line',
  'lv_led',
  'lv_meter',
  'lv_spinner',
] satisfies WidgetType[];
