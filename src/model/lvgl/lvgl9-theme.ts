/*
 * Derives the LVGL 9 theme tables from those of LVGL 8: entries are copied, some are dropped, and
 * those written out afterwards take the place of the copied ones. Such a replacement is whole, not
 * a deep merge, so an entry that changes one part has to spread the parts it wants to keep, as
 * lv_arc does to keep its knob and indicator. Nested style sets that are not replaced remain the
 * same objects as in the LVGL 8 tables, so neither theme may be modified in place.
 */
import { lvgl8ThemeOverrides } from './lvgl8-theme-overrides.ts';
import { lvgl8ThemeSmall as lvgl8 } from './lvgl8-theme-small.ts';
import {
  card,
  contentSize,
  editOutline,
  fill,
  gap,
  grey,
  pad,
  scrollbar,
  size,
  text,
  white,
} from './theme-style-sets.ts';
import type { ThemeStyles, ThemeStyleSet, ThemeStyleTables } from './theme-style-tables.ts';

/**
 * These keys are taken out of the small table and of both override tables, so that no override is
 * left for a widget the small theme lacks. The const assertion keeps them as literal names, which
 * lets the compiler reject a key that one of the three tables does not have.
 */
const lvgl8Only = ['lv_colorwheel', 'lv_meter', 'lv_list', 'lv_list@btn', 'lv_list@text'] as const;

/**
 * Only main is left, a row 50 px high over the full width; the look of LVGL 8's checked and edited
 * tabs sits in items and is not taken over. The same object serves both tab_bar and tab_btns.
 */
const tabRow = without(lvgl8['lv_tabview@tab_btns'], 'items');

/**
 * Shared by all three parts of lv_scale, so their lines and ticks match; main adds only a size and
 * a text colour.
 */
const scale = { arc_color: text, arc_width: 2, length: 5, line_color: text, line_width: 2 };

/** LVGL 9's default theme on a small display: what it styles otherwise than LVGL 8. */
export const lvgl9ThemeSmall: ThemeStyles = {
  ...without(lvgl8, ...lvgl8Only),
  lv_arc: {
    ...lvgl8.lv_arc,
    main: { ...lvgl8.lv_arc.main, edited: editOutline },
  },
  lv_calendar: { main: { ...lvgl8.lv_calendar.main, edited: editOutline } },
  'lv_calendar@btnmatrix': {
    ...lvgl8['lv_calendar@btnmatrix'],
    main: {
      default: { ...lvgl8['lv_calendar@btnmatrix'].main.default, text_align: 'CENTER' },
      edited: editOutline,
    },
  },
  lv_chart: without(lvgl8.lv_chart, 'ticks'),
  lv_checkbox: {
    ...lvgl8.lv_checkbox,
    indicator: {
      ...lvgl8.lv_checkbox.indicator,
      default: { ...lvgl8.lv_checkbox.indicator.default, text_color: white },
    },
  },
  'lv_dropdown@list': {
    ...lvgl8['lv_dropdown@list'],
    main: { default: without(lvgl8['lv_dropdown@list'].main.default, 'align') },
  },
  lv_imgbtn: { main: { default: { ...contentSize, text_color: text } } },
  lv_msgbox: {
    main: {
      default: {
        ...card,
        ...size(260, 'content'),
        align: 'CENTER',
        clip_corner: true,
        radius: 7,
      },
    },
  },
  'lv_msgbox@btns': msgboxRow(size('100%', 43)),
  'lv_msgbox@content': {
    ...msgboxRow(size('100%', 'content')),
    scrollbar: { default: scrollbar },
  },
  'lv_msgbox@footer': msgboxRow(size('100%', 43)),
  'lv_msgbox@header': msgboxRow({ ...size('100%', 43), ...fill(grey) }),
  lv_scale: {
    main: { default: { ...size(130, 130), ...scale, text_color: text } },
    indicator: { default: scale },
    items: { default: scale },
  },
  'lv_tabview@tab_bar': tabRow,
  'lv_tabview@tab_btns': tabRow,
  'lv_win@header': {
    main: { default: { ...lvgl8['lv_win@header'].main.default, height: 65 } },
  },
};

/** What larger displays change in it. */
export const lvgl9ThemeOverrides: ThemeStyleTables['overrides'] = {
  MEDIUM: {
    ...without(lvgl8ThemeOverrides.MEDIUM, ...lvgl8Only, 'lv_msgbox'),
    ...msgboxRowOverrides({ ...pad(10), ...gap(10) }),
  },
  LARGE: {
    ...without(lvgl8ThemeOverrides.LARGE, ...lvgl8Only),
    lv_msgbox: { main: { default: { radius: 10 } } },
    ...msgboxRowOverrides({ ...pad(11), ...gap(11) }),
  },
};

/** The header, the content and the two rows of buttons are padded alike. */
function msgboxRow(own: ThemeStyleSet) {
  // The row's own set comes after the common padding and gap and may replace them, while
  // text_color comes last and cannot be replaced by a row.
  return { main: { default: { ...pad(8), ...gap(8), ...own, text_color: text } } };
}

/**
 * Overrides only the padding and gap of the rows, without repeating their sizes or the header's
 * fill. The result has to be spread after the LVGL 8 overrides, because it replaces their
 * lv_msgbox@btns entry, which pads the items instead of main.
 */
function msgboxRowOverrides(padding: ThemeStyleSet): ThemeStyles {
  const row = { main: { default: padding } };
  return {
    'lv_msgbox@btns': row,
    'lv_msgbox@content': row,
    'lv_msgbox@footer': row,
    'lv_msgbox@header': row,
  };
}

/**
 * Being a function declaration, it is hoisted and can already be called by the constants above
 * while the module loads; as a const arrow function it would throw there. The result is Partial
 * because the type does not record which keys were removed.
 */
function without<T extends object>(entries: T, ...keys: readonly (keyof T)[]): Partial<T> {
  // The copy comes first because delete works in place, and the LVGL 8 tables passed in are still
  // used for LVGL 8 projects. It is shallow, so only top-level keys can be removed this way.
  const rest: Partial<T> = { ...entries };
  for (const key of keys) delete rest[key];
  return rest;
}
