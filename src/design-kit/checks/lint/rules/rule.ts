import type { Size } from '../../../../model/geometry/box.ts';
import type { WidgetNode } from '../../../../model/widgets/widget-node.ts';
import type { ShownText } from '../../device/shown-texts.ts';
import type { Ground } from '../../layout/ground-of.ts';
import type { LintContext } from '../lint-context.ts';
import type { LintProblem, LintRule, ProblemOf } from '../lint-finding.ts';

export interface PlacedWidget extends Ground {
  readonly widget: WidgetNode;
  readonly place: WidgetPlace;
  /** Which of "xywh" are right beside its siblings, and would not be on the grid. */
  readonly keysInStep?: string;
}

/** What the children of a widget, or the widgets of a screen, have around them. */
export interface WidgetPlace {
  readonly isScreen: boolean;
  readonly room: Size;
  /** The colour behind them. Absent: it can't be told. */
  readonly color?: string;
  /** Nothing but a transparent screen lies there. */
  readonly isBare: boolean;
  /** The colour of texts that set none themselves. */
  readonly textColor?: string;
  /** Whether LVGL has chosen both colours. */
  readonly isUsual?: boolean;
}

export interface PlacedText extends PlacedWidget {
  /** As the languages of the product show it. */
  readonly versions: readonly [ShownText, ...ShownText[]];
}

export type WidgetRule = (placed: PlacedWidget, context: LintContext) => LintProblem | undefined;
export type TextRule<Rule extends LintRule = LintRule> = (
  placed: PlacedText,
  context: LintContext,
) => ProblemOf<Rule> | undefined;
