/*
 * Builds a table that leads from a widget, or a piece of it written as widget@piece, to a part,
 * then a state, then the style properties set there. Most entries are put together by spreading
 * shared style sets and then naming single properties. Order matters in them: what is spread or
 * named later replaces an earlier value of the same property. The table is typed with satisfies,
 * so its exact keys stay known to the compiler, and the LVGL 9 theme relies on that when it
 * reaches into single entries to copy or drop them. A changed value therefore reaches LVGL 9 too,
 * unless that theme replaces it.
 */
import {
  border,
  button,
  card,
  circle,
  contentSize,
  darkGrey,
  editOutline,
  fill,
  gap,
  grey,
  grown,
  highlight,
  pad,
  paleGrey,
  primary,
  scrollbar,
  secondary,
  size,
  text,
  white,
} from './theme-style-sets.ts';
import type { ThemeStyles } from './theme-style-tables.ts';

/**
 * Two widgets share this object. lv_spinner is the object itself, while lv_arc spreads it into a
 * new one and adds a knob, so a knob added here would appear on the spinner as well. Track and
 * indicator have the same arc_width of 12 and should change together, or the indicator would no
 * longer cover the track exactly. LVGL makes the knob as large as the arc is wide plus its
 * padding, so with pad(5) it measures 12 + 5 + 5 = 22 px. The LVGL 9 theme adds an edited outline
 * to a copy of main for lv_arc, which leaves the spinner without one.
 */
const arc = {
  main: {
    default: {
      ...size(130, 130),
      arc_color: grey,
      arc_rounded: true,
      arc_width: 12,
      text_color: text,
    },
  },
  indicator: { default: { arc_color: primary, arc_rounded: true, arc_width: 12 } },
};

/**
 * lv_bar is this object itself, and lv_slider spreads it and adds a knob that grows while pressed,
 * so a change to the track or the indicator shows in both widgets. The height of 13 also decides
 * the slider's knob: LVGL draws it as a square on the shorter side of the slider, enlarged by the
 * padding, which gives 13 + 5 + 5 = 23 px. Both parts need the same circle radius, or the ends of
 * the indicator would not follow the rounded ends of the track. The edited outline belongs to main
 * and so comes to the slider along with it.
 */
const bar = {
  main: {
    default: { ...size(260, 13), ...fill(primary, 51), radius: circle, text_color: primary },
    edited: editOutline,
  },
  indicator: { default: { ...fill(primary), radius: circle, text_color: white } },
};

/** LVGL 8's default theme, light, on a small display. */
export const lvgl8ThemeSmall = {
  lv_animimg: { main: { default: { ...contentSize, text_color: text } } },
  lv_arc: {
    ...arc,
    knob: { default: { ...pad(5), ...fill(primary), radius: circle } },
  },
  lv_bar: bar,
  lv_btn: {
    main: {
      default: { ...button, ...contentSize, ...fill(primary), text_color: white },
      checked: highlight(secondary),
      pressed: grown,
    },
  },
  lv_btnmatrix: {
    main: {
      default: { ...card, ...pad(13), ...gap(8), ...size(260, 130), radius: 7 },
      edited: editOutline,
    },
    items: {
      default: { ...button, ...fill(grey) },
      checked: highlight(primary),
      edited: editOutline,
    },
  },
  lv_calendar: { main: { default: { ...card, ...size(195, 195), radius: 7 } } },
  'lv_calendar@btnmatrix': {
    main: {
      default: { ...pad(8), ...gap(4), ...size('100%', 130), text_color: text },
      edited: editOutline,
    },
    items: { default: { ...border(1, grey), bg_opa: 51 }, edited: editOutline },
  },
  lv_canvas: { main: { default: { ...contentSize, text_color: text } } },
  lv_chart: {
    main: {
      default: {
        ...pad(8),
        ...gap(8),
        ...size('100%', 260),
        ...border(2, grey),
        bg_opa: 255,
        line_color: grey,
        line_width: 1,
        radius: 7,
        text_color: text,
      },
    },
    indicator: { default: { ...size(7, 7), ...fill(primary), radius: circle } },
    items: { default: { ...size(7, 7), line_width: 2, pad_column: 2, radius: 2 } },
    scrollbar: { default: scrollbar },
    cursor: { default: { ...size(7, 7), line_width: 2, pad_column: 2, radius: 2 } },
    ticks: { default: { ...pad(2), line_color: text, line_width: 1, text_color: darkGrey } },
  },
  lv_checkbox: {
    main: { default: { ...gap(8), ...contentSize, text_color: text } },
    indicator: {
      default: { ...pad(2), ...border(2, primary), bg_opa: 255, radius: 3 },
      checked: highlight(primary),
      pressed: grown,
    },
  },
  lv_colorwheel: {
    main: {
      default: { ...pad(13), ...gap(13), ...size(260, 260), arc_width: 8, text_color: text },
    },
    knob: { default: { ...pad(13), ...gap(13), bg_opa: 255 } },
  },
  lv_dropdown: {
    main: {
      default: { ...card, ...pad(8), ...gap(8), ...size(130, 'content'), radius: 7 },
      edited: editOutline,
    },
  },
  'lv_dropdown@list': {
    main: {
      default: {
        ...card,
        ...pad(13),
        ...gap(8),
        ...size(130, 110),
        align: 'TOP_LEFT',
        clip_corner: true,
        max_height: 260,
        radius: 7,
        text_line_space: 16,
        y: 36,
      },
    },
    selected: { default: { bg_opa: 255 }, checked: highlight(primary) },
    scrollbar: { default: scrollbar },
  },
  lv_img: { main: { default: { ...contentSize, text_color: text } } },
  lv_imgbtn: { main: { default: { ...size(130, 130), text_color: text } } },
  lv_keyboard: {
    main: {
      default: {
        ...pad(2),
        ...gap(2),
        ...size('100%', '50%'),
        ...fill(paleGrey),
        align: 'BOTTOM_MID',
        text_color: text,
      },
      edited: editOutline,
    },
    items: {
      default: {
        ...pad(8, 13),
        ...gap(4),
        bg_opa: 255,
        radius: 3,
        shadow_color: darkGrey,
        shadow_ofs_y: 2,
        shadow_opa: 127,
      },
      checked: { ...fill(grey), text_color: text },
      edited: { ...fill(secondary, 51), text_color: secondary },
    },
  },
  lv_label: { main: { default: { ...contentSize, text_color: text } } },
  lv_led: {
    main: {
      default: {
        ...size(26, 26),
        bg_grad_color: darkGrey,
        bg_opa: 255,
        radius: circle,
        shadow_color: white,
        shadow_spread: 4,
        shadow_width: 12,
        text_color: text,
      },
    },
  },
  lv_line: {
    main: { default: { ...contentSize, line_color: text, line_width: 1, text_color: text } },
  },
  lv_list: {
    main: {
      default: {
        ...card,
        ...size(195, 260),
        clip_corner: true,
        pad_left: 13,
        pad_right: 13,
        radius: 7,
      },
    },
    scrollbar: { default: scrollbar },
  },
  'lv_list@btn': {
    main: {
      default: {
        ...pad(8),
        ...size('100%', 'content'),
        ...border(1, grey),
        bg_opa: 255,
        border_side: 'BOTTOM',
        pad_column: 8,
        text_color: text,
      },
      pressed: { transform_width: 13 },
    },
  },
  'lv_list@text': {
    main: {
      default: { ...size('100%', 'content'), ...fill(grey), text_color: text, transform_width: 13 },
    },
  },
  lv_menu: {
    main: { default: { ...card, ...size(195, 260), border_side: 'NONE', clip_corner: true } },
  },
  lv_meter: {
    main: { default: { ...card, ...pad(13), ...gap(8), ...size(130, 130), radius: circle } },
    indicator: { default: { ...size(12, 12), ...fill(text), radius: circle } },
  },
  lv_msgbox: {
    main: {
      default: {
        ...card,
        ...pad(13),
        ...gap(8),
        ...size(260, 'content'),
        max_width: '100%',
        radius: 7,
      },
    },
  },
  'lv_msgbox@btns': {
    main: {
      default: { ...pad(3), ...gap(8), ...size(172, 29), max_width: '100%', text_color: text },
    },
    items: {
      default: { ...button, ...fill(grey) },
      checked: highlight(primary),
      edited: { ...fill(secondary, 51), text_color: secondary },
    },
  },
  'lv_msgbox@content': { main: { default: { ...size('100%', 'content'), text_color: text } } },
  'lv_msgbox@title': { main: { default: { ...contentSize, text_color: text } } },
  lv_obj: {
    main: { default: { ...card, ...pad(13), ...gap(8), ...size(130, 130), radius: 7 } },
    scrollbar: { default: scrollbar },
  },
  lv_roller: {
    main: {
      default: {
        ...card,
        ...pad(13),
        ...gap(8),
        ...size('content', 130),
        radius: 7,
        text_align: 'CENTER',
        text_line_space: 16,
      },
      edited: editOutline,
    },
    selected: { default: { ...fill(primary), text_color: white } },
  },
  lv_slider: {
    ...bar,
    knob: { default: { ...pad(5), ...fill(primary), radius: circle }, pressed: grown },
  },
  lv_span: { main: { default: { ...contentSize, text_color: text } } },
  lv_spinbox: {
    main: {
      default: { ...card, ...pad(8), ...gap(8), ...size(130, 'content'), radius: 7 },
      edited: editOutline,
    },
    cursor: { default: { ...fill(primary), text_color: white } },
  },
  lv_spinner: arc,
  lv_switch: {
    main: { default: { ...size(52, 30), ...fill(grey), radius: circle, text_color: text } },
    indicator: { default: { radius: circle }, checked: highlight(primary) },
    knob: { default: { ...pad(-3), bg_opa: 255, radius: circle } },
  },
  lv_table: {
    main: { default: { ...card, ...contentSize }, edited: editOutline },
    items: {
      default: {
        ...pad(13),
        ...gap(13),
        ...border(1, grey),
        bg_opa: 255,
        border_side: 'TOP|BOTTOM',
      },
      edited: { bg_color: secondary, text_color: white },
    },
    scrollbar: { default: scrollbar },
  },
  lv_tabview: {
    main: { default: { ...size('100%', '100%'), ...fill(paleGrey), text_color: text } },
  },
  'lv_tabview@content': { main: { default: { ...size('100%', 130), text_color: text } } },
  'lv_tabview@tab_btns': {
    main: { default: { ...size('100%', 50), bg_opa: 255, text_color: text } },
    items: {
      checked: {
        ...fill(primary, 51),
        ...border(4, primary),
        border_side: 'BOTTOM',
        text_color: primary,
      },
      edited: editOutline,
    },
  },
  lv_textarea: {
    main: {
      default: { ...card, ...pad(8), ...gap(8), ...size(260, 130), radius: 7 },
      edited: editOutline,
    },
    scrollbar: { default: scrollbar },
    cursor: { focused: { ...border(2, text), border_side: 'LEFT', pad_left: -1 } },
  },
  lv_tileview: {
    main: { default: { ...gap(8), ...size('100%', '100%'), ...fill(paleGrey), text_color: text } },
    scrollbar: { default: scrollbar },
  },
  lv_win: {
    main: {
      default: { ...size(320, 240), border_post: true, clip_corner: true, text_color: text },
    },
  },
  'lv_win@content': {
    main: {
      default: {
        ...pad(13),
        ...gap(13),
        ...size('100%', 130),
        ...fill(paleGrey),
        text_color: text,
      },
    },
    scrollbar: { default: scrollbar },
  },
  'lv_win@header': {
    main: {
      default: { ...pad(2), ...gap(2), ...size('100%', 40), ...fill(grey), text_color: text },
    },
  },
} satisfies ThemeStyles;
