/*
 * Describes as plain data which widgets the native canvas offers, with their category, default
 * size and editable properties. The list is built once, when the module loads, by the small
 * helpers below it. That works because function declarations are hoisted; as const arrow functions
 * they would not exist yet, and loading would throw. In the default texts, options are separated
 * by line breaks, but the buttons of a map by commas.
 */
import type {
  NativePropDefinition,
  NativeWidgetDefinition,
} from '../../bridge/canvas-operations.ts';

/** The widget types of the native canvas. Their labels are Chinese in every language. */
export const nativeWidgetDefinitions: readonly NativeWidgetDefinition[] = [
  widget('lv_btn', 'Button', 'Button', 100, 40, [
    text('text', 'Button', '文本'),
    color('bg_color', '#4A90D9', '背景色'),
    int('radius', 8, '圆角', [0, 100]),
  ]),
  widget('lv_switch', 'Switch', 'Button', 50, 25, [checked()]),
  widget('lv_checkbox', 'Checkbox', 'Button', 100, 30, [
    text('text', 'Checkbox', '文本'),
    checked(),
  ]),
  widget('lv_imgbtn', 'ImageButton', 'Button', 64, 64, [
    text('src_released', '', '释放图片'),
    text('src_pressed', '', '按下图片'),
  ]),
  widget('lv_btnmatrix', 'ButtonMatrix', 'Button', 200, 80, [
    text('map', 'Btn1,Btn2,Btn3', '按钮映射'),
  ]),
  widget('lv_label', 'Label', 'Text', 80, 30, [text('text', 'Label', '文本')]),
  widget('lv_textarea', 'TextArea', 'Text', 150, 80, [text('text', 'Input...', '占位符')]),
  widget('lv_span', 'Span', 'Text', 150, 40, [text('text', 'Span text', '内容')]),
  widget('lv_dropdown', 'Dropdown', 'Text', 150, 40, [
    text('options', '选项1\n选项2\n选项3', '选项'),
    int('selected', 0, '选中项', [0, 100]),
  ]),
  widget('lv_msgbox', 'MsgBox', 'Text', 240, 130, [
    text('title', 'Title', '标题'),
    text('text', 'Message', '内容'),
  ]),
  widget('lv_table', 'Table', 'Table', 250, 180, [
    int('col_count', 3, '列数', [1, 20]),
    int('row_count', 4, '行数', [1, 50]),
  ]),
  widget('lv_list', 'List', 'Table', 180, 200),
  widget('lv_calendar', 'Calendar', 'Table', 240, 230, [
    int('year', 2024, '年', [2000, 2100]),
    int('month', 1, '月', [1, 12]),
    int('day', 1, '日', [1, 31]),
  ]),
  widget('lv_tabview', 'TabView', 'Table', 250, 200),
  widget('lv_tileview', 'TileView', 'Table', 250, 200),
  widget('lv_menu', 'Menu', 'Table', 220, 300),
  widget('lv_keyboard', 'Keyboard', 'Table', 320, 160, [
    mode('TEXT_LOWER', 'TEXT_UPPER', 'NUMBER', 'SPECIAL'),
  ]),
  widget('lv_chart', 'Chart', 'Table', 200, 150),
  widget('lv_img', 'Image', 'Image', 64, 64, [text('src', '', '图片路径')]),
  widget('lv_animimg', 'AnimImage', 'Image', 64, 64, [
    text('src', '', '图片路径'),
    int('duration', 1000, '帧制15ms', [16, 10000]),
    int('repeat_count', 0, '重复次数(0=无限)', [0, 100]),
  ]),
  widget('lv_canvas', 'Canvas', 'Image', 200, 150, [color('bg_color', '#FFFFFF', '背景色')]),
  widget('lv_line', 'Line', 'Shape', 100, 50),
  widget('lv_obj', 'Panel', 'Shape', 100, 100, [
    color('bg_color', '#FFFFFF', '背景色'),
    int('radius', 0, '圆角', [0, 100]),
  ]),
  widget('lv_colorwheel', 'Colorwheel', 'Shape', 150, 150, [mode('HUE', 'SATURATION', 'VALUE')]),
  widget('lv_win', 'Window', 'Shape', 250, 200, [text('title', 'Window', '标题')]),
  widget('lv_roller', 'Roller', 'Shape', 100, 120, [
    text('options', '选项1\n选项2\n选项3\n选项4\n选项5', '选项'),
    int('selected', 0, '选中项', [0, 100]),
    int('visible_row_count', 3, '可见行数', [1, 10]),
  ]),
  widget('lv_spinbox', 'Spinbox', 'Shape', 120, 40, [
    ...minMax(),
    int('value', 0, '当前值'),
    int('step', 1, '步面', [1, 100]),
  ]),
  widget('lv_arc', 'Arc', 'Shape', 100, 100, [
    int('value', 60, '当前值', [0, 100]),
    ...minMax(),
    int('start_angle', 135, '起始角度', [0, 360]),
    int('end_angle', 45, '结束角度', [0, 360]),
  ]),
  widget('lv_meter', 'Meter', 'Shape', 150, 150, [
    ...minMax(),
    int('value', 50, '当前值', [0, 100]),
  ]),
  widget('lv_led', 'LED', 'Shape', 40, 40, [
    color('color', '#FF0000', '颜色'),
    int('brightness', 255, '亮度', [0, 255]),
  ]),
  widget('lv_slider', 'Slider', 'Progress', 150, 20, [
    int('value', 50, '当前值', [0, 100]),
    ...minMax(),
  ]),
  widget('lv_bar', 'Bar', 'Progress', 150, 20, [int('value', 60, '当前值', [0, 100]), ...minMax()]),
  widget('lv_spinner', 'Spinner', 'Progress', 80, 80, [
    int('speed', 1000, '速度(ms)', [100, 5000]),
    int('arc_length', 60, '圈弧长度(度)', [10, 350]),
  ]),
];

/**
 * Leaving out the properties gives an empty list, not undefined, as for lv_line, so readers can
 * loop without a check. The sizes 50 and 25 of lv_switch become a defaultSize with w 50 and h 25.
 */
function widget(
  type: string,
  displayName: string,
  category: string,
  w: number,
  h: number,
  props: readonly NativePropDefinition[] = [],
): NativeWidgetDefinition {
  return { type, displayName, category, defaultSize: { w, h }, props };
}

/**
 * The default may span several lines, as the options of lv_roller do, or be empty, as the image
 * sources are.
 */
function text(key: string, defaultValue: string, label: string): NativePropDefinition {
  return { key, label, type: 'TEXT', defaultValue };
}

/**
 * The colour stays a string such as '#4A90D9' here. Nothing at this point turns it into the number
 * that the library's colour calls take.
 */
function color(key: string, defaultValue: string, label: string): NativePropDefinition {
  return { key, label, type: 'COLOR', defaultValue };
}

/**
 * The default isn't checked against the range, so whoever adds a property has to keep it inside.
 */
function int(
  key: string,
  defaultValue: number,
  label: string,
  range?: readonly [min: number, max: number],
): NativePropDefinition {
  // Without a range this is undefined, and spreading undefined adds nothing: the value of
  // lv_spinbox has no min or max key at all. The range [0, 100] of a radius adds min 0 and max
  // 100.
  const limits = range && { min: range[0], max: range[1] };
  return { key, label, type: 'INT', defaultValue, ...limits };
}

/**
 * These are two properties the user can edit, named min and max, not the limits of another
 * property. They come as an array to be spread, and the place of the spread decides their order:
 * before the value in lv_spinbox, after it in lv_slider.
 */
function minMax(): readonly NativePropDefinition[] {
  return [int('min', 0, '最小值'), int('max', 100, '最大值')];
}

/**
 * The key is fixed, so a widget can hold this property only once.
 */
function checked(): NativePropDefinition {
  return { key: 'checked', label: '选中', type: 'BOOL', defaultValue: false };
}

function mode(defaultValue: string, ...others: readonly string[]): NativePropDefinition {
  // The default is the first choice as well, so it can't be missing from the options. For
  // lv_colorwheel, HUE is the default and the options are HUE, SATURATION and VALUE.
  const options = [defaultValue, ...others];
  return { key: 'mode', label: '模式', type: 'ENUM', defaultValue, options };
}
