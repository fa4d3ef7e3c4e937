/*
 * Builds screens from a table of nested parts whose places and sizes are shares, so that the same
 * table fits any display. Each key of `quarters` becomes a screen, and its parts fill the four
 * quarters from left to right and top to bottom. `composed` turns a part and all that it holds
 * into widgets with pixel sizes, and `inQuarters` then moves only the outermost ones to their
 * quarter, as children are placed relative to their parent.
 */
import type { Screen } from '../model/project/screen.ts';
import { mergeStyleChanges } from '../model/styles/style-rules.ts';
import type { WidgetType } from '../model/widgets/widget-catalogue.ts';
import type { WidgetNode } from '../model/widgets/widget-node.ts';
import { aScreen, aWidget } from './records.ts';
import { aNewWidget, styled } from './widget-samples.ts';

/** Screens in which widgets lie in others, for a display of any size. */
export function composedScreens(width: number, height: number): readonly Screen[] {
  return Object.entries(quarters).map(([name, widgets]) =>
    aScreen({ id: name, name, widgets: inQuarters(name, widgets, width, height) }),
  );
}

/** A widget whose sizes are shares of its quarter of the display. */
type Part = Partial<Omit<WidgetNode, 'children' | 'type'>> & {
  readonly type: WidgetType;
  readonly holds?: readonly Part[];
};

const button: Part = { type: 'lv_btn', x: 0, y: 0, w: 0.5, h: 0.2 };
/**
 * Reaches past its parent on the right and below: 0.3 + 0.9 is 1.2 of a quarter, while an
 * outermost part takes up 0.92 by default.
 */
const cutOff: Part = { type: 'lv_btn', x: 0.3, y: 0.4, w: 0.9, h: 0.9 };
/**
 * Half of it lies to the left of its parent's origin, from -0.1 to 0.1.
 */
const above: Part = { type: 'lv_switch', x: -0.1, y: 0.25, w: 0.2, h: 0.15 };
const inside = [button, cutOff, above];

/**
 * Breaks lines at spaces, at a hyphen and between Chinese characters and their punctuation.
 */
const longText =
  'A text that needs more than one line, with home-made words, and 中文文本，也会在这里（换行）显示。完成！';

/**
 * No more than four parts for each screen: a fifth would get row 2 and lie below the display.
 */
const quarters: Readonly<Record<string, readonly Part[]>> = {
  pages: [
    {
      type: 'lv_tabview',
      properties: { tab_size: 30 },
      ...styled({ main: { text_color: '#E91E63', text_letter_space: 2 } }),
      holds: [...inside, { type: 'lv_label', x: 0.5, y: 0, w: 0.3, h: 0.2 }],
    },
    { type: 'lv_tabview', properties: { tab_size: 60, dir: 'RIGHT' }, holds: inside },
    { type: 'lv_tileview', holds: inside },
    { type: 'lv_menu', holds: inside },
  ],
  boxes: [
    { type: 'lv_win', properties: { header_height: 30 }, holds: inside },
    { type: 'lv_list', holds: inside },
    {
      type: 'lv_obj',
      properties: { scrollbar_mode: 'AUTO' },
      holds: [button, { type: 'lv_obj', x: 0.2, y: 0.3, w: 1, h: 0.4, holds: inside }],
    },
    {
      type: 'lv_obj',
      flags: ['overflow_visible'],
      ...styled({ main: { pad_left: 3, pad_top: 40, border_width: 5 } }),
      holds: [{ ...cutOff, x: 0.6, h: 0.2 }],
    },
  ],
  messages: [
    { type: 'lv_msgbox', holds: [{ ...button, x: 0.3 }] },
    { type: 'lv_msgbox', properties: { close_btn: false }, holds: [{ ...button, x: 0.3 }] },
    {
      type: 'lv_msgbox',
      properties: { close_btn: false, title: '' },
      holds: [{ ...button, x: 0.3 }],
    },
    { type: 'lv_msgbox', msgboxButtons: [], holds: inside },
  ],
  turned: [
    {
      type: 'lv_obj',
      ...styled({
        main: { transform_angle: 100, transform_zoom: 200, opa: 128, bg_color: '#FFEB3B' },
      }),
      holds: inside,
    },
    { ...button, x: 0.5, y: 0.1, ...styled({ main: { transform_angle: 300 } }) },
    {
      type: 'lv_obj',
      ...styled({ main: { transform_angle: 3500, transform_pivot_x: 60, transform_pivot_y: 40 } }),
      holds: [button, { type: 'lv_label', x: 0, y: 0.3, w: 0.7, h: 0.2 }],
    },
    { type: 'lv_obj', ...styled({ main: { opa: 100 } }), holds: inside },
  ],
  looks: [
    {
      type: 'lv_obj',
      ...styled({ main: { bg_color: '#2196F3', bg_grad_color: '#E91E63', bg_grad_dir: 'VER' } }),
      holds: inside,
    },
    {
      type: 'lv_obj',
      ...styled({ main: { shadow_width: 20, shadow_ofs_y: 6, shadow_color: '#3F51B5' } }),
      holds: [{ ...button, ...styled({ main: { shadow_width: 30, shadow_color: '#F44336' } }) }],
    },
    { type: 'lv_obj', ...styled({ main: { radius: 40, clip_corner: true } }), holds: [cutOff] },
    {
      type: 'lv_obj',
      ...styled({ main: { bg_color: '#212121', bg_grad_color: '#9E9E9E', bg_grad_dir: 'HOR' } }),
      holds: [{ type: 'lv_arc', x: 0, y: 0, w: 0.6, h: 0.6 }],
    },
  ],
  texts: [
    {
      type: 'lv_obj',
      holds: [{ type: 'lv_label', x: 0, y: 0, w: 0.7, h: 0.3, properties: { text: longText } }],
    },
    {
      type: 'lv_obj',
      holds: [{ ...button, w: 0.8, h: 0.3, properties: { text: longText } }],
    },
    { type: 'lv_label', properties: { text: longText, long_mode: 'DOT' } },
    { type: 'lv_textarea', properties: { text: longText, wrap_mode: 'ON' } },
  ],
};

function inQuarters(
  name: string,
  parts: readonly Part[],
  width: number,
  height: number,
): readonly WidgetNode[] {
  // Shares at every depth refer to this quarter, not to the parent. On a display of 800 x 480 it
  // is 400 x 240, and `button` is 200 x 48 wherever it lies.
  const [w, h] = [width / 2, height / 2];
  return parts.map((part, index) => {
    // The index gives column and row: 3 is column 1 and row 1, which is 400, 240 on that display.
    const [x, y] = [w * (index % 2), h * Math.floor(index / 2)];
    // The defaults leave a margin around the part and come first, so that a part can set its own
    // place or size. On 800 x 480 they give 16, 10 and 368 x 221.
    const made = composed({ x: 0.04, y: 0.04, w: 0.92, h: 0.92, ...part }, `${name}_${index}`);
    return { ...made, x: made.x + Math.round(x), y: made.y + Math.round(y) };
  });

  // Calls itself for what a part holds and extends the id by the index, as in `pages_0` and
  // `pages_0_1`. As screens have different names, ids and variable names stay unique across them.
  function composed({ type, holds = [], ...part }: Part, id: string): WidgetNode {
    // The second is for types that `aNewWidget` gives nothing for.
    const made = aNewWidget(type, width) ?? aWidget(type);
    // The order matters: a part's fields replace those of the new widget, but properties and
    // styles are merged, so that setting one keeps the others. Place and size come last, since the
    // part has them as shares. One that is left out becomes 0, not the new widget's own.
    return {
      ...made,
      ...part,
      id,
      varName: id,
      properties: { ...made.properties, ...part.properties },
      styleChanges: mergeStyleChanges(made.styleChanges ?? [], part.styleChanges),
      x: Math.round((part.x ?? 0) * w),
      y: Math.round((part.y ?? 0) * h),
      w: Math.round((part.w ?? 0) * w),
      h: Math.round((part.h ?? 0) * h),
      children: holds.map((child, index) => composed(child, `${id}_${index}`)),
    };
  }
}
