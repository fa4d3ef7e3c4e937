// The colours, measures and groups of properties that the tables of LVGL's default theme repeat.

export const primary = '#2196f3';
export const secondary = '#f44336';
export const text = '#212121';
export const white = '#ffffff';
export const paleGrey = '#f5f5f5';
export const grey = '#e0e0e0';
export const darkGrey = '#9e9e9e';

/** The radius that makes a box as round as it can be. */
export const circle = 32767;

export const pad = (vertical: number, horizontal = vertical) => ({
  pad_top: vertical,
  pad_bottom: vertical,
  pad_left: horizontal,
  pad_right: horizontal,
});

export const gap = (between: number) => ({ pad_row: between, pad_column: between });

/** In px, as a percentage of the parent, or `content`. */
export const size = (width: number | string, height: number | string) => ({ width, height });

export const contentSize = size('content', 'content');

export const fill = (color: string, opacity = 255) => ({ bg_color: color, bg_opa: opacity });

/** How a state stands out. All of it counts, also what the part has by default. */
export const highlight = (color: string) => ({ ...fill(color), text_color: white });

export const border = (width: number, color: string) => ({
  border_width: width,
  border_color: color,
});

export const card = {
  ...border(2, grey),
  bg_opa: 255,
  border_post: true,
  line_color: darkGrey,
  line_width: 1,
  text_color: text,
};

export const scrollbar = { ...pad(6), ...fill(darkGrey, 102), radius: circle, width: 4 };

export const editOutline = { outline_color: secondary, outline_opa: 127, outline_width: 2 };

/** A button without its colours: not every one has the same. */
export const button = {
  ...pad(8, 13),
  ...gap(4),
  radius: 7,
  shadow_color: darkGrey,
  shadow_ofs_y: 2,
  shadow_opa: 127,
  shadow_width: 2,
};

/** How pressed buttons and knobs grow. */
export const grown = { transform_width: 2, transform_height: 2 };
