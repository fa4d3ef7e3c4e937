/*
 * Makes sample widgets of a type: first a new one, then one for each variant in the table at the
 * end. A sample is built up in layers, from what the palette would make, through what has to be
 * given for the type, to the fields of the variant. Beside the widget it carries what a comparison
 * needs: the view for the design canvas, C code that brings the running widget to the same view,
 * and the room that an opened list takes below. The helpers styled and pad keep the style changes
 * in the table short.
 */
import { defaultLvglVersion } from '../model/lvgl/versions.ts';
import type { StyleValue } from '../model/styles/style-change.ts';
import { newWidget } from '../model/widgets/new-widget.ts';
import type { WidgetType } from '../model/widgets/widget-catalogue.ts';
import type { WidgetNode } from '../model/widgets/widget-node.ts';

/** A widget to lay beside what LVGL draws of it. */
export interface WidgetSample {
  /**
   * Its id and variable name are made from the type and the number of the sample, not taken over
   * from the new widget, so samples of several types can stand on one screen without sharing a
   * name.
   */
  readonly widget: WidgetNode;
  /**
   * An empty object stands for the widget at rest, with no state, part or page picked out. Where a
   * view is given, code has to bring the device to the same sight, or the two pictures show
   * different things.
   */
  readonly view: SampleView;
  /** C code, with the names of LVGL 8, that brings the running widget, `it`, to what the view shows. */
  readonly code?: string;
  /** Room for a list that opens below the widget. */
  readonly roomBelow: number;
}

/** How the design canvas shows a widget. */
export interface SampleView {
  /**
   * A state such as 'pressed', which the sample of lv_list pairs with code that adds
   * LV_STATE_PRESSED to one of its children.
   */
  readonly state?: string;
  /**
   * A part that has to be brought to sight, such as 'list' or 'selected' of a dropdown; the code
   * of those samples opens it.
   */
  readonly part?: string;
  /**
   * Counted from 0, as LVGL counts tabs: the tabview sample with page 1 calls lv_tabview_set_act
   * with 1 and so shows its second tab.
   */
  readonly page?: number;
}

/** A new widget, and variants of it that are drawn in another way. */
export function widgetSamples(
  type: WidgetType,
  displayWidth: number,
  versionId = defaultLvglVersion.id,
): readonly WidgetSample[] {
  // The empty variant in front gives the new widget itself, so index 0 has no changes from the
  // table, and a type without variants still gets one sample. For lv_colorwheel, with two
  // variants, the names run from lv_colorwheel_0 to lv_colorwheel_2.
  return [{}, ...(variants[type] ?? [])].flatMap((variant, index) => {
    // Each variant starts from a widget of its own and not from the one before it, so what one
    // variant changes doesn't carry over to the next.
    const made = aNewWidget(type, displayWidth, versionId);
    // The type, width and version are the same in each round, so a type of which no widget can be
    // made ends up with an empty list. Callers that take the first sample have to allow for that.
    if (!made) return [];
    // Takes out what belongs to the sample. What is left are fields of the widget, which are
    // spread over it below; view, code and roomBelow would otherwise end up in the widget too.
    const { view = {}, code, roomBelow = 0, ...fields } = variant;
    const name = `${type}_${index}`;
    // Merged key by key, with the later one winning. The calendar variant turns the given
    // 2026-2-14 into 2024-9-30, while an lv_img variant that sets angle and zoom keeps the given
    // src 'flag.png', without which it would have no picture to turn.
    const properties = {
      ...made.properties,
      ...given[type]?.properties,
      ...fields.properties,
    };
    // The merged properties have to come last: given and the variant can each bring a properties
    // object of their own, which would replace the merged one whole. That is what happens to other
    // fields, so a variant with styleChanges or meterIndicators drops those of the new widget, and
    // the empty lists of the second meter variant clear them.
    const widget = { ...made, ...given[type], ...fields, id: name, varName: name, properties };
    // Code may be undefined here, for a widget that needs no help to look like its view.
    return [{ widget, view, code, roomBelow }];
  });
}

/** As the palette makes it. */
export function aNewWidget(
  type: string,
  displayWidth: number,
  versionId = defaultLvglVersion.id,
): WidgetNode | undefined {
  // No names are taken as far as this call knows, so two widgets made here may well get the same
  // one. Whoever puts several on a screen has to rename them, as widgetSamples does. The display
  // is 320 high whatever its width.
  return newWidget({
    type,
    versionId,
    x: 0,
    y: 0,
    documentName: 'screen',
    takenNames: new Set(),
    display: { width: displayWidth, height: 320 },
  });
}

/** What a new widget leaves open, or what changes from day to day. */
const given: Partial<Record<WidgetType, Partial<WidgetNode>>> = {
  lv_animimg: { animImgSrc: ['flag.png'] },
  lv_calendar: { properties: { year: 2026, month: 2, day: 14 } },
  lv_gif: { properties: { src: 'flag.gif' } },
  lv_img: { properties: { src: 'flag.png' } },
  lv_imgbtn: { properties: { src_released: 'flag.png' } },
};

/** A style by parts, such as `{ main: { pad_left: 4 } }`. */
export function styled(
  parts: Record<string, Record<string, StyleValue>>,
): Pick<WidgetNode, 'styleChanges'> {
  // Flattens parts and their properties to a list in the order in which they are written. The call
  // styled({ main: { pad_left: 4 } }) gives one change, with property 'pad_left', part 'main',
  // state 'default' and value 4. Other states can't be given here.
  const styleChanges = Object.entries(parts).flatMap(([part, values]) =>
    Object.entries(values).map(([property, value]) => ({
      property,
      part,
      state: 'default',
      value,
    })),
  );
  // Wrapped in an object, so that it can be spread among the fields of a widget. A second spread
  // would replace the list of the first, which is why a variant gives its parts in a single call,
  // as the slider does with main and knob.
  return { styleChanges };
}

/**
 * The same padding on the four sides, to be spread into a part. Gaps between rows and columns are
 * not included; the button matrix sets pad_row and pad_column itself.
 */
const pad = (width: number) => ({
  pad_left: width,
  pad_right: width,
  pad_top: width,
  pad_bottom: width,
});

/**
 * Fields of the widget and of its sample side by side, each of them optional, so that a row of the
 * table names no more than what differs. widgetSamples takes them apart again.
 */
type Variant = Partial<WidgetNode> & Partial<Omit<WidgetSample, 'widget'>>;

/**
 * Besides spaces it has a hyphen and a full stop with no space after it, places where two ways of
 * breaking lines can disagree. It is shared by labels, text areas, message boxes and others, so
 * another wording changes the samples of several types.
 */
const longText = 'A text that needs more than one line, with home-made words and Next.Sentence';

/**
 * The place in a list gives a sample its number, so a variant put in the middle renames those
 * after it; a new one at the end leaves the names alone. Some fields have to be changed together.
 * The code of the list sample reaches a child by its index, 1 for 'Plain button', so it depends on
 * the order of listItems. An opened dropdown needs roomBelow for its list: 300 for the one with
 * eleven options and wider line spacing, 110 for the one with the options of a new widget.
 */
const variants: Partial<Record<WidgetType, readonly Variant[]>> = {
  lv_animimg: [
    styled({ main: { ...pad(5), border_width: 4, radius: 12, img_opa: 128, bg_opa: 255 } }),
  ],
  lv_arc: [
    { properties: { value: 80, mode: 'REVERSE' } },
    { properties: { value: 20, mode: 'SYMMETRICAL', rotation: 90 } },
    { w: 120, h: 80, properties: { start_angle: 180, end_angle: 0, value: 100 } },
    {
      properties: { start_angle: 0, end_angle: 360 },
      ...styled({
        main: { ...pad(8), arc_width: 4, arc_color: '#4CAF50' },
        indicator: { ...pad(10), arc_rounded: false },
        knob: { ...pad(2), border_width: 2, border_color: '#F44336' },
      }),
    },
  ],
  lv_bar: [
    { w: 20, h: 100, properties: { value: 30 } },
    { properties: { mode: 'RANGE', start_value: 20, value: 70 } },
    { properties: { mode: 'SYMMETRICAL', min: -100, max: 100, value: -50 } },
    { properties: { value: 2 } },
    {
      h: 40,
      properties: { value: 80 },
      ...styled({
        main: { ...pad(6), radius: 6, border_width: 2, border_color: '#F44336' },
        indicator: { radius: 3, bg_grad_color: '#4CAF50', bg_grad_dir: 'HOR' },
      }),
    },
    { h: 30, ...styled({ indicator: { shadow_width: 15, shadow_color: '#F44336' } }) },
    {
      h: 40,
      properties: { value: 60 },
      ...styled({
        indicator: {
          bg_grad_color: '#4CAF50',
          bg_grad_dir: 'HOR',
          border_width: 4,
          border_side: 'BOTTOM',
          border_color: '#F44336',
        },
      }),
    },
  ],
  lv_chart: [
    {
      w: 200,
      h: 150,
      properties: { type: 'BAR', point_count: 6 },
      chartSeries: [
        { name: 'a', color: '#F44336', valuesText: '10,50,90,30,70,40' },
        { name: 'b', color: '#4CAF50', valuesText: '20,15,10,0,100' },
      ],
    },
    {
      w: 200,
      h: 150,
      properties: { type: 'SCATTER', zoom_x: 300 },
      chartSeries: [
        { name: 'a', color: '#F44336', valuesText: '10,50,90', xValuesText: '10,30,80' },
      ],
      chartCursors: [
        { color: '#2196F3', mode: 'point', pointId: 1, dir: 'hor' },
        { color: '#4CAF50', x: 140, y: 30 },
      ],
    },
    {
      w: 200,
      h: 150,
      properties: { div_line_count_h: 5, div_line_count_v: 0, zoom_x: 600, zoom_y: 400 },
      chartAxes: [{ axis: 'left', rangeMin: -20, rangeMax: 80, enableTick: false }],
      ...styled({
        main: { ...pad(0), line_color: '#4CAF50' },
        items: { line_width: 4 },
        indicator: { width: 12, height: 12, radius: 2, border_width: 2, border_color: '#000000' },
      }),
    },
  ],
  lv_meter: [
    styled({ main: { ...pad(4), border_width: 6, radius: 10, text_color: '#F44336' } }),
    { meterScales: [], meterIndicators: [], styleChanges: [] },
    {
      w: 180,
      h: 180,
      meterIndicators: [
        {
          kind: 'arc',
          scaleIndex: 0,
          startValue: 60,
          endValue: 100,
          width: 6,
          color: '#F44336',
          rMod: 0,
        },
        {
          kind: 'scale_lines',
          scaleIndex: 3,
          startValue: 0,
          endValue: 40,
          color: '#2196F3',
          secondaryColor: '#4CAF50',
          widthMod: 2,
          localGrad: true,
        },
        { kind: 'needle_line', scaleIndex: 0, value: 30, width: 5, color: '#000000', rMod: -30 },
      ],
    },
  ],
  lv_slider: [
    { w: 20, h: 100, properties: { value: 30 } },
    { properties: { mode: 'RANGE', left_value: 20, value: 70 } },
    { properties: { mode: 'SYMMETRICAL', min: -100, max: 100, value: -50 } },
    {
      h: 12,
      ...styled({
        main: { ...pad(3), bg_color: '#000000' },
        knob: { ...pad(6), bg_color: '#FFFFFF', border_width: 3, border_color: '#4CAF50' },
      }),
    },
  ],
  lv_spinbox: [
    { h: 60, ...styled({ button: { bg_color: '#4CAF50' }, cursor: { bg_color: '#F44336' } }) },
    { w: 160, properties: { value: -7, separator_position: 0 } },
    {
      w: 80,
      properties: { min: 0, max: 99999, value: 12345, digit_count: 5, show_buttons: false },
    },
    { h: 32, properties: { value: 1234, step: 100 } },
  ],
  lv_btn: [
    { w: 90, h: 70, properties: { text: 'Two words, or more' } },
    { w: 20, h: 16, properties: { text: 'x' } },
    { properties: { text: 'Cut at the end', text_mode: 'DOT' } },
    styled({ main: { text_align: 'RIGHT', font_size: 20, border_width: 3, radius: 0 } }),
    styled({ main: { bg_grad_color: '#F44336', bg_grad_dir: 'VER', shadow_width: 0 } }),
    styled({ main: { border_width: 5, border_side: 'LEFT', border_color: '#F44336' } }),
    styled({ main: { bg_img_src: 'flag.png', border_width: 3, border_opa: 128, radius: 15 } }),
    styled({ main: { bg_opa: 0, text_color: '#F44336', shadow_width: 20, shadow_ofs_y: 4 } }),
  ],
  lv_btnmatrix: [
    {
      w: 250,
      h: 150,
      btnMatrixMap: [['One', 'Two'], ['Three', 'Four', 'Five'], ['A long label']],
      ...styled({ main: { pad_row: 3, pad_column: 20, border_width: 5 } }),
    },
    {
      btnMatrixMap: [
        ['One', 'Two'],
        ['Three', '', 'Five'],
      ],
      ...styled({
        main: { ...pad(4), font_size: 16 },
        items: { bg_color: '#F44336', radius: 3, text_color: '#FFFFFF', border_width: 2 },
      }),
    },
  ],
  lv_calendar: [
    {
      w: 215,
      h: 200,
      properties: { year: 2024, month: 9, day: 30 },
      ...styled({ main: { bg_color: '#E8F5E9', border_width: 5, radius: 20, pad_left: 10 } }),
    },
  ],
  lv_canvas: [
    {
      w: 230,
      h: 200,
      properties: { bg_color: '#E8F5E9' },
      canvasShapes: [
        { id: '1', type: 'RECT', x: 10, y: 10, w: 60, h: 40, color: '#F44336', radius: 8 },
        { id: '2', type: 'ARC', x: 110, y: 50, color: '#2196F3', arcRadius: 30, arcWidth: 8 },
        {
          id: '3',
          type: 'TEXT',
          x: 10,
          y: 130,
          color: '#000000',
          text: longText,
          maxWidth: 80,
          fontSize: 14,
        },
        {
          id: '4',
          type: 'POLYGON',
          x: 0,
          y: 0,
          color: '#4CAF50',
          points: [
            { x: 170, y: 180 },
            { x: 220, y: 180 },
            { x: 195, y: 130 },
          ],
        },
        { id: '5', type: 'IMAGE', x: 160, y: 20, imageSrc: 'flag.png' },
      ],
    },
    ...(
      [
        ['Flow and pressure', 18],
        ['Größe und Gewicht', 20],
      ] as const
    ).map(([text, fontSize]) => ({
      w: 130,
      h: 90,
      canvasShapes: [
        {
          id: '1',
          type: 'TEXT' as const,
          x: 5,
          y: 5,
          color: '#000000',
          text,
          maxWidth: 115,
          fontSize,
        },
      ],
    })),
  ],
  lv_checkbox: [
    { w: 160, h: 80, properties: { text: 'Two\nlines' }, ...styled({ main: { font_size: 20 } }) },
    { w: 90, properties: { text: longText } },
  ],
  lv_colorwheel: [{ h: 180 }, { h: 120 }],
  lv_dropdown: [
    { properties: { selected: 1, dir: 'LEFT' } },
    {
      h: 60,
      properties: { selected: 7, symbol: '\uF015' },
      ...styled({ main: { border_width: 4, pad_left: 20 }, indicator: { text_color: '#F44336' } }),
    },
    {
      properties: { selected: 1, selected_highlight: true },
      view: { part: 'list' },
      code: 'lv_dropdown_open(it);',
      roomBelow: 110,
    },
    {
      w: 100,
      dropdownOptions: ['A wider option', 'Two', '3', '4', '5', '6', '7', '8', '9', '10', '11'],
      properties: { selected: 2, selected_highlight: true },
      view: { part: 'selected' },
      code: 'lv_dropdown_open(it);',
      roomBelow: 300,
      ...styled({
        list: { border_width: 5, text_line_space: 5 },
        selected: { bg_color: '#F44336' },
      }),
    },
  ],
  lv_imgbtn: [{ w: 64, h: 64, properties: { text: 'Two words' } }],
  lv_img: [
    { w: 60, h: 60, properties: { angle: 45, zoom: 200 } },
    { w: 60, h: 60, properties: { angle: 45, pivot_x: 20 } },
    { w: 10, h: 60, properties: { angle: 120, pivot_y: 20 } },
  ],
  lv_keyboard: [
    { w: 300, h: 150, properties: { mode: 'NUMBER' } },
    { w: 300, h: 120, properties: { mode: 'SPECIAL' } },
  ],
  lv_label: [
    ...[12, 16, 20, 24].map((font_size) => ({
      w: 190,
      h: 36,
      properties: { text: 'Hxgp 123 list' },
      ...styled({ main: { font_size } }),
    })),
    { w: 200, h: 90, properties: { text: longText } },
    {
      w: 200,
      h: 130,
      properties: { text: longText },
      ...styled({ main: { text_align: 'CENTER', text_line_space: 8, text_letter_space: 2 } }),
    },
    { w: 120, h: 24, properties: { text: longText, long_mode: 'DOT' } },
    { w: 120, h: 24, properties: { text: longText, long_mode: 'CLIP' } },
  ],
  lv_led: [
    {
      properties: { brightness: 150 },
      ...styled({ main: { bg_color: '#2196F3', border_width: 4, border_color: '#000000' } }),
    },
  ],
  lv_line: [
    {
      linePoints: [
        { x: 0, y: 0 },
        { x: 60, y: 40 },
        { x: 140, y: 10 },
      ],
      ...styled({ main: { line_width: 8, line_opa: 128 } }),
    },
  ],
  lv_list: [
    { w: 150, h: 120 },
    {
      w: 180,
      h: 220,
      listItems: [
        { type: 'text', text: 'Settings' },
        { type: 'button', text: 'Plain button' },
        { type: 'symbol', text: 'Longer than what fits in', symbol: '\uF015' },
      ],
      view: { state: 'pressed' },
      code: 'lv_obj_add_state(lv_obj_get_child(it, 1), LV_STATE_PRESSED);',
      ...styled({
        item_text: { text_color: '#F44336' },
        item_btn: { pad_top: 4, border_width: 3 },
      }),
    },
  ],
  lv_menu: [
    { w: 230, h: 200 },
    {
      w: 220,
      h: 200,
      menuItems: ['Network', 'Display settings', 'X'],
      properties: { title: 'A long title of it' },
      view: { page: 1 },
      code: `lv_obj_t *page = lv_obj_get_child(lv_obj_get_child(it, 1), 1);
             lv_event_send(lv_obj_get_child(lv_obj_get_child(page, 0), 1), LV_EVENT_CLICKED, NULL);`,
      ...styled({ main: { border_width: 4, pad_left: 10, bg_color: '#E8F5E9' } }),
    },
  ],
  lv_msgbox: [
    {
      w: 210,
      h: 160,
      msgboxButtons: ['OK', 'Cancel', 'Help'],
      properties: { text: longText, close_btn: false },
    },
    { h: 130, msgboxButtons: [], properties: { title: '', text: 'Message' } },
    { w: 190, h: 100 },
    {
      h: 160,
      properties: {
        title: 'A rather long title that does not fit',
        btn_width: 150,
        btn_height: 40,
      },
      ...styled({ title: { text_color: '#F44336' }, button: { bg_color: '#4CAF50', radius: 0 } }),
    },
  ],
  lv_obj: [
    { ...styled({ main: { radius: 20, border_width: 4, border_side: 'TOP|LEFT' } }) },
    {
      ...styled({ main: { shadow_width: 20, shadow_ofs_y: 5, outline_width: 3, outline_pad: 2 } }),
    },
  ],
  lv_qrcode: [
    { w: 90, h: 60, properties: { light_color: '#FFF59D' } },
    { w: 140, h: 140, ...styled({ main: { ...pad(8), bg_color: '#F44336', bg_opa: 255 } }) },
  ],
  lv_roller: [
    { properties: { mode: 'INFINITE', selected: 1, visible_row_count: 5 }, roomBelow: 60 },
    {
      w: 130,
      properties: { selected: 2, visible_row_count: 4 },
      roomBelow: 40,
      ...styled({
        main: { text_align: 'LEFT', border_width: 5 },
        selected: { bg_color: '#F44336' },
      }),
    },
    { properties: { selected: 1 }, ...styled({ selected: { font_size: 20 } }) },
  ],
  lv_span: [
    {
      w: 120,
      h: 80,
      spanItems: [
        { text: 'Hello ', color: '#F44336' },
        { text: 'big world, ', underline: true },
        { text: 'how are you', opa: 128, strikethrough: true, color: '#2196F3' },
      ],
    },
    {
      w: 150,
      h: 90,
      spanItems: [
        { text: 'Small ', fontSize: 12 },
        { text: 'Large', fontSize: 24 },
        { text: ' and text that goes on' },
      ],
    },
    { w: 150, h: 48, spanItems: [{ text: longText }] },
  ],
  lv_switch: [
    { w: 100, h: 30 },
    { w: 30, h: 70 },
    { w: 80, h: 40, ...styled({ main: { border_width: 4 } }) },
  ],
  lv_table: [
    {
      w: 200,
      h: 140,
      tableCells: [
        ['Name', 'Price'],
        ['Banana and more text than fits', '12'],
      ],
    },
    {
      w: 199,
      h: 101,
      tableCells: [
        ['a', 'b', 'c'],
        ['d', 'e', 'f'],
      ],
      ...styled({
        main: { border_width: 3, pad_left: 7, radius: 30 },
        items: { bg_color: '#E3F2FD', border_width: 2, text_align: 'CENTER' },
      }),
    },
  ],
  lv_tabview: [
    {
      w: 230,
      h: 150,
      properties: { dir: 'LEFT', tab_size: 70 },
      view: { page: 1 },
      code: 'lv_tabview_set_act(it, 1, LV_ANIM_OFF);',
    },
    {
      w: 220,
      h: 150,
      properties: { dir: 'BOTTOM', tab_size: 30 },
      ...styled({ main: { border_width: 4, pad_left: 10, radius: 15, font_size: 20 } }),
    },
    { w: 220, h: 150, properties: { dir: 'LEFT', tab_size: 30 } },
  ],
  lv_textarea: [
    { w: 160, h: 90, properties: { text: longText, wrap_mode: 'ON' } },
    { w: 160, properties: { text: '', placeholder: 'Your name' } },
    { w: 160, properties: { text: '', placeholder: longText } },
    { w: 160, properties: { text: 'secret', password_mode: 'ON', align: 'CENTER' } },
  ],
  lv_tileview: [
    {
      w: 150,
      h: 100,
      view: { page: 1 },
      code: 'lv_obj_set_tile_id(it, 0, 1, LV_ANIM_OFF);',
      ...styled({ main: { border_width: 4, pad_left: 10, text_color: '#F44336' } }),
    },
  ],
  lv_win: [
    {
      w: 230,
      h: 150,
      properties: { title: 'A long title of window', content: longText, header_height: 50 },
      winButtons: [
        { id: 'a', type: 'SYMBOL', symbol: '\uF00D', width: 40, height: 40 },
        { id: 'b', type: 'IMAGE', imageSrc: 'flag.png', width: 30, height: 30 },
      ],
    },
  ],
};
