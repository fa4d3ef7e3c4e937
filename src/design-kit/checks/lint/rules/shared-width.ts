/*
 * Measures whether texts fit into the part of a widget's width that is left to them, such as one
 * button of a row or one column of a table. sharesFit sends a spin box to its own calculation and
 * other types through sharedTexts, whose functions describe rows, gaps and padding for
 * listedTextsFit to measure in each language. Both ways end in tooNarrow, which words the problem
 * and adds a new width as a fix where that helps and there is room. Types without an entry are not
 * checked.
 */
import { ownValue } from '../../../../base/own-value.ts';
import { themeMainNumber } from '../../../../model/lvgl/theme-styles.ts';
import { profileIdOf } from '../../../../model/lvgl/versions.ts';
import { styleNumber } from '../../../../model/styles/style-value.ts';
import { resolveWidgetTexts } from '../../../../model/texts/bound-texts.ts';
import { buttonRowsOrDefault } from '../../../../model/widgets/button-rows.ts';
import { clampDigitCount } from '../../../../model/widgets/lv_spinbox.ts';
import { tabPagesOf } from '../../../../model/widgets/lv_tabview.ts';
import { propsOf } from '../../../../model/widgets/props-of.ts';
import {
  shownButtonRows,
  shownCells,
  shownOptions,
} from '../../../../model/widgets/shown-entries.ts';
import type { WidgetType } from '../../../../model/widgets/widget-catalogue.ts';
import type { WidgetNode } from '../../../../model/widgets/widget-node.ts';
import { ceilToGrid } from '../../../metrics.ts';
import { widthInFont, wordsOf } from '../../../text/text-size.ts';
import { partFont } from '../../device/main-style.ts';
import { insetsOf, ownFont, partNumber } from '../../device/part-measures.ts';
import type { LintContext } from '../lint-context.ts';
import type { LintProblem } from '../lint-finding.ts';
import { placeFix } from './place-fix.ts';
import type { PlacedWidget, WidgetRule } from './rule.ts';

/** Whether a widget is wide enough for texts that have only a share of its width. */
export const sharesFit: WidgetRule = (placed, context) => {
  const { widget } = placed;
  if (widget.type === 'lv_spinbox') return spinboxFit(placed, context);
  const textsOf = ownValue(sharedTexts, widget.type);
  // Gives undefined for a type that has no entry.
  return textsOf && listedTextsFit(placed, textsOf, context);
};

/** The two buttons of a spin box take a third of it each, however long its number is. */
function spinboxFit(placed: PlacedWidget, context: LintContext): LintProblem | undefined {
  const { widget } = placed;
  const props = propsOf(widget, 'lv_spinbox');
  if (!props.show_buttons) return undefined;
  const digits = clampDigitCount(props.digit_count);
  // A separator at 0 or behind the last digit adds no point to the number.
  const hasPoint = props.separator_position > 0 && props.separator_position < digits;
  // A sample of the longest number, with zeros for digits and a sign if min is negative. Five
  // digits with a point and a negative min give "+00000.".
  const number = `${props.min < 0 ? '+' : ''}${'0'.repeat(digits)}${hasPoint ? '.' : ''}`;
  const { size, fontFile } = ownFont(widget, context);
  const needed = widthInFont(number, size, fontFile);
  const border = partNumber(widget, 'main', 'border_width', context);
  // The borders come off as well: 120 wide with a border of 2 leaves 120 - 2 * (40 + 2) = 36.
  const available = widget.w - 2 * (Math.floor(widget.w / 3) + border);
  if (needed <= available) return undefined;
  // The middle third has to hold the number and two borders. For 50px and a border of 2 that is 3
  // * 54 = 162, which leaves 162 - 2 * (54 + 2) = 50.
  return tooNarrow(placed, 3 * (needed + 2 * border), {
    message: `its number needs ${needed}px, but there are only ${available}px between its buttons.`,
    otherwise: 'lower digit_count, or set show_buttons to false',
    edge: context.limits.edge,
  });
}

type Rows = readonly (readonly string[])[];

/** Texts of a list, in rows. Those of one row stand beside each other and are equally wide. */
interface SharedTexts {
  readonly rows: Rows;
  /** What of the widget's width none of them can have. */
  readonly around: number;
  /** Between two of a row. */
  readonly gap?: number;
  /** What one needs besides its letters. */
  readonly padding?: number;
  /** What each of them stands on. */
  readonly place: string;
  /** The texts may break between their words. */
  readonly canWrap?: boolean;
  /** What gives them more room, when a wider widget doesn't. */
  readonly remedy?: string;
}

/**
 * Gets the widget with its texts resolved for one language, and may return undefined when there is
 * nothing to check.
 */
type TextsOf = (widget: WidgetNode, context: LintContext) => SharedTexts | undefined;

const sharedTexts: Readonly<Record<string, TextsOf | undefined>> = {
  // What is wider than its button isn't cut: it runs into the next one.
  lv_btnmatrix: (widget, context) => ({
    rows: buttonRowsOrDefault(shownButtonRows(widget)),
    around: aroundContent(widget, context),
    gap: themeMainNumber(widget.type, 'pad_column', context.themeDisplay),
    place: 'button',
  }),
  // One font size of each line is set aside as padding, for the arrow beside the text.
  lv_dropdown: (widget, context) => ({
    rows: inLines(shownOptions(widget)),
    around: aroundContent(widget, context),
    padding: ownFont(widget, context).size,
    place: 'line beside the arrow',
  }),
  lv_msgbox: messageButtons,
  lv_roller: (widget, context) => ({
    rows: inLines(shownOptions(widget)),
    around: 2 * partNumber(widget, 'main', 'border_width', context),
    place: 'line',
  }),
  // The left padding stands for both sides, with 2 when the widget sets none. Cells may wrap, so
  // it is the single words that must fit.
  lv_table: (widget) => ({
    rows: shownCells(widget),
    around: 0,
    padding: 2 * (styleNumber(widget.styleChanges, 'items', 'default', 'pad_left') ?? 2),
    place: 'column',
    canWrap: true,
  }),
  lv_tabview: (widget) => {
    const names = tabPagesOf(widget).map(({ name }) => name);
    const { dir, tab_size: tabSize } = propsOf(widget, 'lv_tabview');
    // Tabs at the left or right stand in a column as wide as tab_size. Taking the rest of the
    // width as around leaves exactly that, however wide the widget is, hence a remedy instead of a
    // new width. Tabs at the top or bottom share the full width in one row.
    const isColumn = dir === 'LEFT' || dir === 'RIGHT';
    return {
      rows: isColumn ? inLines(names) : [names],
      around: isColumn ? widget.w - tabSize : 0,
      place: 'tab',
      ...(isColumn && { remedy: 'Ask the user to enlarge its Tab Size in the properties panel' }),
    };
  },
} satisfies Partial<Record<WidgetType, TextsOf>>;

/** In pixels, whatever the width of the message and of the texts. */
const messageButtonWidth = 86;

/** In LVGL 9, each is as wide as its text. */
function messageButtons(box: WidgetNode, context: LintContext): SharedTexts | undefined {
  const { themeDisplay } = context;
  if (profileIdOf(themeDisplay.versionId) === 'v9') return undefined;
  // Blank entries are dropped before counting, so they add nothing to the default width below.
  const rows = [(box.msgboxButtons ?? []).filter((text) => text.trim())];
  const ofButtons = (property: string) => themeMainNumber('lv_msgbox@btns', property, themeDisplay);
  const count = rows.flat().length;
  const width = propsOf(box, 'lv_msgbox').btn_width ?? count * messageButtonWidth;
  // The buttons get their own width but no more than the content of the box. Two of them in a box
  // of 300 with insets of 20 have min(172, 280) = 172, so around starts at 300 - 172 = 128, to
  // which the paddings are added.
  const room = Math.min(width, box.w - aroundContent(box, context));
  return {
    rows,
    around: box.w - room + 2 * ofButtons('pad_left'),
    gap: ofButtons('pad_column'),
    place: 'button',
    remedy: 'Shorten it',
  };
}

/**
 * Gives each text a row of its own, so none has to share the width.
 */
const inLines = (texts: readonly string[]) => texts.map((text) => [text]);

function aroundContent(widget: WidgetNode, context: LintContext): number {
  const { left, right } = insetsOf(widget, context);
  return left + right;
}

function listedTextsFit(
  placed: PlacedWidget,
  textsOf: TextsOf,
  context: LintContext,
): LintProblem | undefined {
  const { widget } = placed;
  const { i18n, languages, fontOf, limits } = context;
  const textFont = partFont(widget, 'items');
  // Both the text and its font can differ by language, so each one is measured by itself.
  const tooLong = languages.flatMap((language) => {
    const { size, fontFile } = fontOf(textFont, language);
    const texts = textsOf(resolveWidgetTexts(widget, i18n, language), context);
    if (!texts) return [];
    const { rows, around, gap = 0, padding = 0, place, canWrap, remedy } = texts;
    return rows.flatMap((row) => {
      const taken = around + (row.length - 1) * gap;
      // With a width of 200, 20 around and gaps of 5, three buttons have floor((200 - 30) / 3) =
      // 56 each. An empty row divides by 0, but has no texts to compare with the result.
      const room = Math.max(0, Math.floor((widget.w - taken) / row.length) - padding);
      // A line break in a text starts a new line, so the parts are measured separately.
      return row
        .flatMap((text) => text.split('\n'))
        .flatMap((line) => (canWrap ? wordsOf(line) : line))
        .map((text) => ({ text, room, needed: widthInFont(text, size, fontFile) }))
        .filter(({ needed }) => needed > room)
        .map((each) => ({
          ...each,
          place,
          remedy,
          fitting: taken + row.length * (each.needed + padding),
        }));
    });
  });
  // One problem per widget, for the text that asks for the widest widget. The array is fresh, so
  // sorting it in place changes nothing elsewhere.
  const [worst] = tooLong.sort((a, b) => b.fitting - a.fitting);
  if (!worst) return undefined;
  return tooNarrow(placed, worst.fitting, {
    message: `"${worst.text}" needs ${worst.needed}px, but its ${worst.place} is only ${worst.room}px wide.`,
    otherwise: 'use a smaller typography',
    remedy: worst.remedy,
    edge: limits.edge,
  });
}

interface Complaint {
  readonly message: string;
  readonly otherwise: string;
  /**
   * When set, it takes the place of the advice to widen the widget, and no fix is offered.
   */
  readonly remedy?: string;
  /** How close to the edge of the display the widget may get. */
  readonly edge: number;
}

function tooNarrow(
  { widget, place }: PlacedWidget,
  neededWidth: number,
  { message, otherwise, remedy, edge }: Complaint,
): LintProblem {
  const w = ceilToGrid(neededWidth);
  // On a screen the widget must also keep its distance to the display's edge; inside a parent it
  // may reach the end.
  const end = place.room.w - (place.isScreen ? edge : 0);
  // x stays as it is, so the fix is left out when the new width would pass the end. The hint still
  // names that width.
  return {
    severity: 'warning',
    message: `${widget.varName}: ${message}`,
    hint: `${remedy ?? `Widen it to about ${w}px`}, or ${otherwise}.`,
    ...(!remedy && widget.x + w <= end && { fix: placeFix(widget, { w }) }),
  };
}
