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
    types: ['lv_btnmatrix', 'lv_calendar', 'lv_keyboard'],
    versionId: 'v9.6.0',
    settings: /^items.*image/,
    reason: 'LVGL 9 draws an image that is larger than its item beyond it.',
  },
  {
    types: ['lv_btnmatrix', 'lv_calendar', 'lv_keyboard'],
    settings: /^items\/(pressed|focused)/,
    reason: 'The canvas shows all items in that state, of which the device touches one.',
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
