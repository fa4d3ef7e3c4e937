/*
 * Holds the table of style properties by group: how each value is edited, its options and its
 * limits. The order of the table is the order in which groups are offered, and the type of the
 * group keys is derived from it, so lists elsewhere are checked against it by the compiler. A
 * second index finds a single property by its key and also covers properties that stand in no
 * group. Changing a group here therefore affects both the editor's choice of groups and lookups by
 * key.
 */
import { lvgl9StyleProps, unofferedStyleProps } from './unoffered-style-props.ts';

/** A style property that the editors know. */
export interface StylePropDef {
  /**
   * The same name that a StyleChange has as its property, such as "bg_img_src". A key may stand in
   * more than one group: max_height is in listSize and in sizePosition.
   */
  readonly key: string;
  /**
   * In the table below, ENUM always comes with options and the other types never do.
   */
  readonly valueType: StyleValueType;
  /**
   * The names as they are stored, without any LVGL prefix. With multiSelect a value can be
   * "TOP|LEFT", which isBorderSide splits again.
   */
  readonly options?: readonly string[];
  /** Holds several options, joined by "|"; none is stored as NONE. */
  readonly multiSelect?: boolean;
  /** Shown, but can't be edited. */
  readonly unsupported?: boolean;
  /**
   * Either limit can stand alone: anim_time has a minimum but no maximum. Where both are absent,
   * as for pad_top, the table sets no limit.
   */
  readonly min?: number;
  readonly max?: number;
  /**
   * Among the groups below only transform_zoom has one: 256, with a minimum of 1.
   */
  readonly defaultValue?: number;
}

/** What a gradient is stored as, beside the bg_color that it starts from. */
export const gradientStyleKeys = [
  'bg_grad_dir',
  'bg_grad_color',
  'bg_main_stop',
  'bg_grad_stop',
  'bg_dither_mode',
] as const;

/**
 * TEXT covers image sources such as bg_img_src, and also the properties that are shown but can't
 * be edited, such as transition.
 */
export type StyleValueType = 'COLOR' | 'OPA' | 'INT' | 'BOOL' | 'ENUM' | 'TEXT' | 'FONT';

export interface StyleGroup {
  /**
   * A plain string here, since the exact keys are only known from the table, which is itself
   * checked against this interface. StyleGroupKey is the narrow type to use for lists of groups.
   */
  readonly groupKey: string;
  /** P0 comes first in the style editor, P1 follows where it makes sense, P2 is never offered. */
  readonly tier: 'P0' | 'P1' | 'P2';
  readonly properties: readonly StylePropDef[];
}

// LVGL 8 writes past its memory where a line has less than no width, and where an outline makes a
// circle of more than 921 pixels. The memory for a shadow grows with the square of its width.
const lineWidth = { min: 0, max: 1000 } as const;
/**
 * For the width of shadows and outlines, which are drawn around the widget.
 */
const aroundWidth = { min: 0, max: 250 } as const;
/**
 * For shadow_spread and outline_pad. Unlike a width, these may be negative.
 */
const aroundDistance = { min: -250, max: 250 } as const;

/**
 * Moving a group changes where the editor shows it, whatever the order in the lists of keys. The
 * tier alone doesn't make a group appear: getStyleGroups returns only groups that its lists name,
 * and "general", though P0, is in none of them. Here "as const" keeps the group keys as literal
 * types, and "satisfies" checks the entries without widening them.
 */
const groups = [
  {
    groupKey: 'background',
    tier: 'P0',
    properties: [
      { key: 'bg_color', valueType: 'COLOR' },
      { key: 'bg_opa', valueType: 'OPA' },
      { key: 'bg_grad_color', valueType: 'COLOR' },
      { key: 'bg_grad_dir', valueType: 'ENUM', options: ['NONE', 'VER', 'HOR'] },
      { key: 'bg_img_src', valueType: 'TEXT' },
      { key: 'bg_img_opa', valueType: 'OPA' },
      { key: 'bg_img_recolor', valueType: 'COLOR' },
      { key: 'bg_img_recolor_opa', valueType: 'OPA' },
    ],
  },
  {
    groupKey: 'border',
    tier: 'P0',
    properties: [
      { key: 'border_color', valueType: 'COLOR' },
      { key: 'border_opa', valueType: 'OPA' },
      { key: 'border_width', valueType: 'INT', ...lineWidth },
      {
        key: 'border_side',
        valueType: 'ENUM',
        options: ['FULL', 'TOP', 'BOTTOM', 'LEFT', 'RIGHT'],
        multiSelect: true,
      },
    ],
  },
  {
    groupKey: 'text',
    tier: 'P0',
    properties: [
      { key: 'text_color', valueType: 'COLOR' },
      { key: 'text_opa', valueType: 'OPA' },
      { key: 'text_font', valueType: 'FONT' },
      { key: 'font_size', valueType: 'INT' },
      { key: 'text_align', valueType: 'ENUM', options: ['LEFT', 'CENTER', 'RIGHT'] },
    ],
  },
  {
    groupKey: 'shadow',
    tier: 'P0',
    properties: [
      { key: 'shadow_width', valueType: 'INT', ...aroundWidth },
      { key: 'shadow_ofs_x', valueType: 'INT' },
      { key: 'shadow_ofs_y', valueType: 'INT' },
      { key: 'shadow_spread', valueType: 'INT', ...aroundDistance },
      { key: 'shadow_color', valueType: 'COLOR' },
      { key: 'shadow_opa', valueType: 'OPA' },
    ],
  },
  {
    groupKey: 'general',
    tier: 'P0',
    properties: [
      { key: 'radius', valueType: 'INT', min: 0, max: 32767 },
      { key: 'opa', valueType: 'OPA' },
    ],
  },
  {
    groupKey: 'padding',
    tier: 'P0',
    properties: [
      { key: 'pad_top', valueType: 'INT' },
      { key: 'pad_bottom', valueType: 'INT' },
      { key: 'pad_left', valueType: 'INT' },
      { key: 'pad_right', valueType: 'INT' },
    ],
  },
  { groupKey: 'listSize', tier: 'P1', properties: [{ key: 'max_height', valueType: 'INT' }] },
  {
    groupKey: 'letterSpace',
    tier: 'P0',
    properties: [
      { key: 'text_letter_space', valueType: 'INT' },
      { key: 'text_line_space', valueType: 'INT' },
    ],
  },
  {
    groupKey: 'line',
    tier: 'P0',
    properties: [
      { key: 'line_width', valueType: 'INT', ...lineWidth },
      { key: 'line_rounded', valueType: 'BOOL' },
      { key: 'line_color', valueType: 'COLOR' },
      { key: 'line_opa', valueType: 'OPA' },
    ],
  },
  {
    groupKey: 'image',
    tier: 'P0',
    properties: [
      { key: 'img_opa', valueType: 'OPA' },
      { key: 'img_recolor', valueType: 'COLOR' },
      { key: 'img_recolor_opa', valueType: 'OPA' },
    ],
  },
  {
    groupKey: 'arc',
    tier: 'P1',
    properties: [
      { key: 'arc_width', valueType: 'INT', ...lineWidth },
      { key: 'arc_rounded', valueType: 'BOOL' },
      { key: 'arc_color', valueType: 'COLOR' },
      { key: 'arc_opa', valueType: 'OPA' },
      { key: 'arc_img_src', valueType: 'TEXT' },
    ],
  },
  {
    groupKey: 'lineExtra',
    tier: 'P1',
    properties: [
      { key: 'line_dash_width', valueType: 'INT' },
      { key: 'line_dash_gap', valueType: 'INT' },
    ],
  },
  { groupKey: 'tickLength', tier: 'P1', properties: [{ key: 'length', valueType: 'INT' }] },
  {
    groupKey: 'paddingExtra',
    tier: 'P1',
    properties: [
      { key: 'pad_row', valueType: 'INT' },
      { key: 'pad_column', valueType: 'INT' },
    ],
  },
  {
    groupKey: 'backgroundExtra',
    tier: 'P1',
    properties: [
      { key: 'bg_main_stop', valueType: 'INT' },
      { key: 'bg_grad_stop', valueType: 'INT' },
      { key: 'bg_grad', valueType: 'TEXT', unsupported: true },
      { key: 'bg_dither_mode', valueType: 'ENUM', options: ['NONE', 'ORDERED', 'ERR_DIFF'] },
      { key: 'bg_img_tiled', valueType: 'BOOL' },
    ],
  },
  { groupKey: 'borderExtra', tier: 'P1', properties: [{ key: 'border_post', valueType: 'BOOL' }] },
  {
    groupKey: 'outline',
    tier: 'P1',
    properties: [
      { key: 'outline_width', valueType: 'INT', ...aroundWidth },
      { key: 'outline_color', valueType: 'COLOR' },
      { key: 'outline_opa', valueType: 'OPA' },
      { key: 'outline_pad', valueType: 'INT', ...aroundDistance },
    ],
  },
  {
    groupKey: 'textExtra',
    tier: 'P1',
    properties: [
      { key: 'text_decor', valueType: 'ENUM', options: ['NONE', 'UNDERLINE', 'STRIKETHROUGH'] },
    ],
  },
  { groupKey: 'clip', tier: 'P1', properties: [{ key: 'clip_corner', valueType: 'BOOL' }] },
  {
    groupKey: 'transform',
    tier: 'P2',
    properties: [
      { key: 'transform_width', valueType: 'INT' },
      { key: 'transform_height', valueType: 'INT' },
      { key: 'translate_x', valueType: 'INT' },
      { key: 'translate_y', valueType: 'INT' },
      { key: 'transform_zoom', valueType: 'INT', min: 1, defaultValue: 256 },
      { key: 'transform_angle', valueType: 'INT' },
      { key: 'transform_pivot_x', valueType: 'INT' },
      { key: 'transform_pivot_y', valueType: 'INT' },
    ],
  },
  {
    groupKey: 'sizePosition',
    tier: 'P2',
    properties: [
      { key: 'width', valueType: 'INT' },
      { key: 'min_width', valueType: 'INT' },
      { key: 'max_width', valueType: 'INT' },
      { key: 'height', valueType: 'INT' },
      { key: 'min_height', valueType: 'INT' },
      { key: 'max_height', valueType: 'INT' },
      { key: 'x', valueType: 'INT' },
      { key: 'y', valueType: 'INT' },
      {
        key: 'align',
        valueType: 'ENUM',
        options: [
          'TOP_LEFT',
          'TOP_MID',
          'TOP_RIGHT',
          'BOTTOM_LEFT',
          'BOTTOM_MID',
          'BOTTOM_RIGHT',
          'LEFT_MID',
          'RIGHT_MID',
          'CENTER',
        ],
      },
    ],
  },
  {
    groupKey: 'misc',
    tier: 'P2',
    properties: [
      { key: 'opa_layered', valueType: 'OPA' },
      { key: 'color_filter_dsc', valueType: 'TEXT', unsupported: true },
      { key: 'color_filter_opa', valueType: 'OPA' },
      { key: 'anim', valueType: 'TEXT', unsupported: true },
      { key: 'anim_time', valueType: 'INT', min: 0 },
      { key: 'anim_speed', valueType: 'INT' },
      { key: 'transition', valueType: 'TEXT', unsupported: true },
      {
        key: 'blend_mode',
        valueType: 'ENUM',
        options: ['NORMAL', 'ADDITIVE', 'SUBTRACTIVE', 'MULTIPLY'],
      },
      { key: 'layout', valueType: 'TEXT', unsupported: true },
      { key: 'base_dir', valueType: 'ENUM', options: ['LTR', 'RTL', 'AUTO'] },
    ],
  },
] as const satisfies readonly StyleGroup[];

/**
 * A union of the literal keys above. Renaming or removing a group makes the compiler point out
 * each typed list that still names it.
 */
export type StyleGroupKey = (typeof groups)[number]['groupKey'];

/** In the order of the style editor. */
export const styleGroupTable: readonly StyleGroup[] = groups;

/** Also of a property that the editor doesn't offer. */
export function findStylePropDef(key: string): StylePropDef | undefined {
  // Gives undefined for an unknown key. The index is a const further down, so a call made before
  // this module has finished loading would throw.
  return defsByKey.get(key);
}

/**
 * A later definition of the same key replaces an earlier one: those for LVGL 9 win over the
 * unoffered ones, and both win over the groups. Within the groups, max_height comes from
 * sizePosition rather than listSize, which makes no difference as long as the two are alike.
 * Giving just one of them a limit would make the lookup and the group disagree.
 */
const defsByKey = new Map(
  [
    ...styleGroupTable.flatMap((group) => group.properties),
    ...unofferedStyleProps,
    ...lvgl9StyleProps,
  ].map((def) => [def.key, def]),
);
