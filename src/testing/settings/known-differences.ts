import type { WidgetType } from '../../model/widgets/widget-catalogue.ts';
import type { ComparedSetting } from './compare-settings.ts';

interface KnownDifference {
  /** All when absent. */
  readonly types?: readonly WidgetType[];
  /** By their names. */
  readonly settings: RegExp;
  /** Both when absent. */
  readonly versionId?: string;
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
    types: ['lv_btn', 'lv_label'],
    versionId: 'v9.6.0',
    settings: /DOT/,
    reason: 'LVGL 9 breaks words before dots, where the canvas leaves them out.',
  },
  {
    types: ['lv_btn', 'lv_roller'],
    versionId: 'v8.3.11',
    settings: /^main\/(?!default).* large font/,
    reason: 'LVGL 8 leaves texts the size that they had before a state changed their font.',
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
    settings: /^items.*border above/,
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

export function isUnexplained({ sample, difference }: ComparedSetting, versionId: string): boolean {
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
