import { contentInsets, mainStyleNumber, styleValue } from '../../../../model/lvgl/theme-layout.ts';
import { themeMainNumber } from '../../../../model/lvgl/theme-styles.ts';
import { resolveMatrixTexts } from '../../../../model/texts/widget-texts.ts';
import { clampDigitCount } from '../../../../model/widgets/lv_spinbox.ts';
import { propsOf } from '../../../../model/widgets/props-of.ts';
import { shownButtonRows } from '../../../../model/widgets/shown-entries.ts';
import { ceilToGrid } from '../../../metrics.ts';
import { widthInFont } from '../../../text/text-size.ts';
import type { LintProblem } from '../lint-finding.ts';
import { mainStyle } from '../../device/main-style.ts';
import { ownFont } from '../../device/part-measures.ts';
import { type LintContext, placeFix, type PlacedWidget, type WidgetRule } from './rule.ts';

/** Whether a widget that has buttons is wide enough for what stands on or between them. */
export const buttonTextsFit: WidgetRule = (placed, context) => {
  if (placed.widget.type === 'lv_spinbox') return spinboxFit(placed, context);
  return placed.widget.type === 'lv_btnmatrix' ? buttonMatrixFit(placed, context) : undefined;
};

/** The two buttons of a spin box take a third of it each, however long its number is. */
function spinboxFit(placed: PlacedWidget, context: LintContext): LintProblem | undefined {
  const { widget } = placed;
  const props = propsOf(widget, 'lv_spinbox');
  if (!props.show_buttons) return undefined;
  const digits = clampDigitCount(props.digit_count);
  const hasPoint = props.separator_position > 0 && props.separator_position < digits;
  const number = `${props.min < 0 ? '+' : ''}${'0'.repeat(digits)}${hasPoint ? '.' : ''}`;
  const { size, fontFile } = ownFont(widget, context);
  const needed = widthInFont(number, size, fontFile);
  const border =
    mainStyleNumber(widget.styleChanges, 'border_width') ??
    themeMainNumber(widget.type, 'border_width', context.themeDisplay);
  const available = widget.w - 2 * (Math.floor(widget.w / 3) + border);
  if (needed <= available) return undefined;
  return tooNarrow(placed, 3 * (needed + 2 * border), {
    message: `its number needs ${needed}px, but there are only ${available}px between its buttons.`,
    otherwise: 'lower digit_count, or set show_buttons to false',
  });
}

/** LVGL doesn't cut what is wider than its button: it runs into the next one. */
function buttonMatrixFit(placed: PlacedWidget, context: LintContext): LintProblem | undefined {
  const { widget } = placed;
  const { type, w, styleChanges } = widget;
  const { i18n, languages, fontOf, themeDisplay } = context;
  const { left, right } = contentInsets(widget, themeDisplay.resolution, themeDisplay.versionId);
  const gap = themeMainNumber(type, 'pad_column', themeDisplay);
  const textFont =
    styleValue(styleChanges, 'items', 'default', 'text_font') ?? mainStyle(widget, 'text_font');
  const rows = shownButtonRows(widget);
  const tooLong = languages.flatMap((language) => {
    const { size, fontFile } = fontOf(textFont, language);
    return resolveMatrixTexts(widget, 'btnMatrixMap', rows, i18n, language).flatMap((row) => {
      const taken = left + right + (row.length - 1) * gap;
      const room = Math.max(0, Math.floor((w - taken) / row.length));
      return row
        .map((text) => ({ text, room, needed: widthInFont(text, size, fontFile) }))
        .filter(({ needed }) => needed > room)
        .map((each) => ({ ...each, fitting: taken + row.length * each.needed }));
    });
  });
  const [worst] = tooLong.sort((a, b) => b.fitting - a.fitting);
  if (!worst) return undefined;
  return tooNarrow(placed, worst.fitting, {
    message: `"${worst.text}" needs ${worst.needed}px, but its button is only ${worst.room}px wide.`,
    otherwise: 'use a smaller typography',
  });
}

function tooNarrow(
  { widget, place }: PlacedWidget,
  neededWidth: number,
  { message, otherwise }: { readonly message: string; readonly otherwise: string },
): LintProblem {
  const w = ceilToGrid(neededWidth);
  return {
    severity: 'warning',
    message: `${widget.varName}: ${message}`,
    hint: `Widen it to about ${w}px, or ${otherwise}.`,
    ...(widget.x + w <= place.room.w && { fix: placeFix(widget, { w }) }),
  };
}
