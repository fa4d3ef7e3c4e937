import type { Box, Size } from '../../../../model/geometry/box.ts';
import type { ProjectDocument } from '../../../../model/project/project-document.ts';
import type { Screen } from '../../../../model/project/screen.ts';
import type { WidgetNode } from '../../../../model/widgets/widget-node.ts';
import { findAppliedTheme } from '../../../applied-theme.ts';
import { type LayoutMetrics, layoutMetrics } from '../../../metrics.ts';
import type { DesignTheme } from '../../../themes.ts';
import { accentedCapitals } from '../../device/accented-capitals.ts';
import type { Ground } from '../../device/ground-of.ts';
import type { ShownText } from '../../device/shown-texts.ts';
import { type TextContext, textContext } from '../../device/text-context.ts';
import type { LintFix, LintProblem } from '../lint-finding.ts';

export interface PlacedWidget extends Ground {
  readonly widget: WidgetNode;
  readonly place: WidgetPlace;
  /** The axes along which its gaps are even, and would not be on the grid. */
  readonly evenAlong?: string;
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
}

export interface PlacedText extends PlacedWidget {
  /** As the languages of the product show it. */
  readonly versions: readonly [ShownText, ...ShownText[]];
}

export type WidgetRule = (placed: PlacedWidget, context: LintContext) => LintProblem | undefined;
export type TextRule = (placed: PlacedText, context: LintContext) => LintProblem | undefined;

/** What the rules know besides the widget. */
export interface LintContext extends TextContext {
  readonly screens: readonly Screen[];
  readonly width: number;
  readonly height: number;
  readonly metrics: LayoutMetrics;
  readonly limits: LintLimits;
  readonly theme?: DesignTheme;
  /** By typography. */
  readonly accentedCapitals: ReadonlyMap<string, string>;
}

/** Another place or size for the widget. */
export function placeFix(widget: WidgetNode, place: Partial<Box>): LintFix {
  const changes = Object.entries(place).filter(
    ([key, value]) => widget[key as keyof Box] !== value,
  );
  return { tool: 'widget_update', args: { id: widget.id, ...Object.fromEntries(changes) } };
}

/** Whether it stands in the middle of a row, where it stays when it gets higher. */
export function isInMiddle({ widget: { y, h }, place }: PlacedWidget): boolean {
  return !place.isScreen && 2 * y + h === place.room.h;
}

export function placeOfHeight(placed: PlacedWidget, h: number): Pick<Box, 'y' | 'h'> {
  const { widget, place } = placed;
  return { h, y: isInMiddle(placed) ? Math.floor((place.room.h - h) / 2) : widget.y };
}

interface LintLimits {
  /** The least distance to the edge of the display. */
  readonly edge: number;
  /** The least side of what a finger has to hit, and the least gap between two of them. */
  readonly touch: number;
  readonly gap: number;
}

export const compactLimits: LintLimits = { edge: 4, touch: 32, gap: 4 };
export const usualLimits: LintLimits = { edge: 8, touch: 40, gap: 8 };

export function lintContext(project: ProjectDocument, activeScreenId: string): LintContext {
  const { width, height } = project.display;
  const metrics = layoutMetrics(width);
  return {
    ...textContext(project),
    screens: project.screens,
    width,
    height,
    metrics,
    limits: metrics.screenClass === 'compact' ? compactLimits : usualLimits,
    theme: findAppliedTheme(project, activeScreenId),
    accentedCapitals: accentedCapitals(project),
  };
}
