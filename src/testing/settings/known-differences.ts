/*
 * Decides whether a measured difference between canvas and device needs attention, or is small or
 * already accounted for. The table lists the accepted differences, each narrowed by widget type,
 * version and the name of the setting, and isUnexplained looks for an entry that fits in all three
 * respects. The patterns work on the names that the samples carry, such as "main/pressed large
 * font", so renaming settings or states can make entries stop matching, and their differences are
 * then reported again. The order of the entries doesn't matter, because one match is enough.
 */
import type { WidgetType } from '../../model/widgets/widget-catalogue.ts';
import type { ComparedSetting } from './compare-settings.ts';

/**
 * An entry applies where all its conditions hold together. A pattern without anchors matches
 * anywhere in the name, as /DOT/ does, while /^main\/(?!default)/ takes the main part in each
 * state except the default one. The patterns must not get the g flag: test would then remember its
 * position between calls and could miss a name that it matched before. An empty list of types is
 * not the same as an absent one, as it would match no widget at all.
 */
interface KnownDifference {
  /** All when absent. */
  readonly types?: readonly WidgetType[];
  /** By their names. */
  readonly settings: RegExp;
  /** Both when absent. */
  readonly versionId?: string;
  /**
   * Plays no part in the matching, so several entries may give the same reason, for instance where
   * one effect needs different patterns for different widgets or versions.
   */
  readonly reason: string;
}

/** Where the canvas shows something else than the device, and why. */
const knownDifferences: readonly KnownDifference[] = [
  { settings: /^(flag )?hidden$/, reason: 'The canvas shows hidden widgets faintly.' },
  { types: ['lv_spinner'], settings: /./, reason: 'It turns, and stands still on the canvas.' },
  {
    types: ['lv_btn', 'lv_label'],
    settings: /SCROLL/,
    reason: 'Texts that scroll stand still on the canvas.',
  },
  {
    types: ['lv_list'],
    settings: /^long texts/,
    reason: 'Texts that scroll stand still on the canvas.',
  },
  {
    types: ['lv_btn', 'lv_label'],
    versionId: 'v9.6.0',
    settings: /DOT/,
    reason: 'LVGL 9 breaks words before dots, where the canvas leaves them out.',
  },
  {
    types: ['lv_btn', 'lv_imgbtn', 'lv_roller'],
    versionId: 'v8.3.11',
    settings: /^main\/(?!default).* large font/,
    reason: 'LVGL 8 leaves texts the size that they had before a state changed their font.',
  },
  {
    types: ['lv_textarea'],
    versionId: 'v8.3.11',
    settings: /^main\/(pressed|edited) large font/,
    reason: 'LVGL 8 leaves texts the size that they had before a state changed their font.',
  },
  {
    types: ['lv_list'],
    versionId: 'v8.3.11',
    settings: /^item_btn\/(pressed|focused) large font/,
    reason: 'LVGL 8 leaves texts the size that they had before a state changed their font.',
  },
  {
    types: ['lv_spinbox'],
    versionId: 'v8.3.11',
    settings: /^main\/(?!default).* large font/,
    reason: 'LVGL 8 leaves the cursor where it stood before a state changed the font.',
  },
  {
    types: ['lv_list', 'lv_roller', 'lv_spinbox', 'lv_textarea'],
    versionId: 'v9.6.0',
    settings: /^(main\/edited|item_btn\/pressed) large font/,
    reason:
      'LVGL 9 leaves texts the size that they had where the state has an outline, or makes the widget grow.',
  },
  {
    types: ['lv_btn'],
    versionId: 'v9.6.0',
    settings: /^main\/pressed large font/,
    reason: 'LVGL 9 leaves texts the size that they had where the state makes the widget grow.',
  },
  {
    types: ['lv_textarea'],
    versionId: 'v9.6.0',
    settings: /^main\/(pressed|focused|disabled) large font/,
    reason: 'LVGL 9 doesn’t scroll to the end of a text that a state makes longer.',
  },
  {
    types: ['lv_list', 'lv_obj', 'lv_roller'],
    settings: /^main\/default thin translucent border/,
    reason:
      'On the canvas, a border that one can see through lies below what the widget holds. Drawn once more above it, it would get darker.',
  },
  {
    types: ['lv_obj'],
    settings: /^main\/(pressed|focused|disabled) border/,
    reason:
      'On the canvas, what lies in a widget stays where it is while one looks at another state.',
  },
  {
    types: ['lv_spinbox'],
    versionId: 'v9.6.0',
    settings: /^low/,
    reason: 'LVGL 9 scrolls a number for which the spin box is too low by two pixels more.',
  },
  {
    types: ['lv_win'],
    versionId: 'v9.6.0',
    settings: /^narrow/,
    reason: 'LVGL 9 moves buttons by a pixel beside a title with more lines than it has room for.',
  },
  {
    types: ['lv_scale'],
    versionId: 'v9.6.0',
    settings: /^main\/default (image tiled|image recoloured|thin translucent border)/,
    reason:
      'LVGL 9 doesn’t cut the tiles of an image at the edges of a scale, and they reach into the next pictures.',
  },
  {
    versionId: 'v9.6.0',
    settings: /^(items|selected|cursor|title|text|button)\b.*image/,
    reason: 'LVGL 9 draws an image that is larger than its part beyond it.',
  },
  {
    types: ['lv_chart'],
    versionId: 'v9.6.0',
    settings: /^indicator.*image/,
    reason: 'LVGL 9 draws an image that is larger than its part beyond it.',
  },
  {
    types: ['lv_btnmatrix', 'lv_calendar', 'lv_keyboard', 'lv_table'],
    settings: /^items\/(pressed|focused)/,
    reason: 'The canvas shows all items in that state, of which the device touches one.',
  },
  {
    types: ['lv_spinbox'],
    settings: /^button\/(?!default)/,
    reason: 'The canvas shows both buttons in that state, of which the device touches one.',
  },
  {
    types: ['lv_dropdown'],
    settings: /^selected\/pressed/,
    reason:
      'The canvas shows the selected option in that state, and nobody presses it on the device.',
  },
  {
    types: ['lv_dropdown'],
    settings: /^selected\/(default|pressed) large font/,
    reason: 'LVGL breaks the selected option where a smaller font would end.',
  },
  {
    settings: /^scrollbar.* border/,
    reason: 'LVGL draws a border that is thicker than the scrollbar beyond it.',
  },
  {
    types: ['lv_btnmatrix', 'lv_keyboard'],
    versionId: 'v8.3.11',
    settings: /^items.*image/,
    reason: 'LVGL 8 doesn’t round the images of keys.',
  },
  {
    types: ['lv_switch'],
    versionId: 'v8.3.11',
    settings: /disabled image/,
    reason: 'LVGL 8 greys out a switch without the images of its parts.',
  },
  {
    types: ['lv_menu'],
    settings: /^buttonBox.*image/,
    reason: 'The image is made for buttons with one line of text.',
  },
  {
    types: ['lv_table'],
    settings: /^items.*(border above|shadow upwards|large shadow)/,
    reason: 'LVGL draws a screen in pieces, and leaves out what a row has in the piece above.',
  },
  {
    types: ['lv_label'],
    versionId: 'v8.3.11',
    settings: /large font/,
    reason:
      'LVGL draws a screen in pieces, and leaves out a text in one that begins below its label.',
  },
  {
    types: ['lv_img'],
    versionId: 'v9.6.0',
    settings: /^(angle=90|zoom=400)$/,
    reason: 'LVGL 9 leaves out the last pixels of an image that it turns or enlarges.',
  },
  {
    types: ['lv_arc', 'lv_label'],
    versionId: 'v9.6.0',
    settings: /^main.* image tiled/,
    reason: 'LVGL 9 tiles on into the room that it keeps for knobs and letters beside the widget.',
  },
  {
    types: ['lv_dropdown'],
    settings: /^list\/(?!default).* (border|large font)$/,
    reason: 'An open list keeps the height that it had before its state changed.',
  },
  {
    types: ['lv_calendar'],
    versionId: 'v9.6.0',
    settings: /^main\/(?!default).* border$/,
    reason: 'The days keep the width that they had before a state changed the border.',
  },
  {
    types: ['lv_calendar'],
    settings: /^items\/checked (image|shadow)/,
    reason: 'On the device, the names and the days of other months are checked for the comparison.',
  },
  {
    types: ['lv_bar'],
    versionId: 'v8.3.11',
    settings: /^indicator.* border right/,
    reason: 'LVGL 8 draws no border on one side where the end of a bar is round.',
  },
];

/** What differs by more, in percent of the widget, is seen at once. */
const limit = 2;

/**
 * True when a difference exceeds the limit and no entry covers it. Exactly 2 percent still passes.
 * For example, an lv_btn that differs by 5 percent in "main/pressed large font" on v8.3.11 is
 * explained by the entry for texts that keep their size, but the same difference in "main/default
 * large font" is not, since that pattern excludes the default state. An entry excuses a difference
 * of any size, so a pattern that is too wide also hides new differences in the settings it happens
 * to match.
 */
export function isUnexplained({ sample, difference }: ComparedSetting, versionId: string): boolean {
  // The limit is checked first, so the table is searched only for differences that are large
  // enough. An absent list of types gives undefined, which becomes true, and an absent version is
  // replaced by the one asked for, which then equals itself. Versions are compared as whole
  // strings: an entry for v9.6.0 says nothing about another release of LVGL 9, which would need
  // entries of its own.
  return (
    difference > limit &&
    !knownDifferences.some(
      (known) =>
        (known.types?.some((type) => type === sample.widget.type) ?? true) &&
        (known.versionId ?? versionId) === versionId &&
        known.settings.test(sample.name),
    )
  );
}
