import type { ComponentDef } from '../../../model/components/component-def.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import { findAppliedTheme } from '../../applied-theme.ts';
import { type LayoutMetrics, layoutMetrics } from '../../metrics.ts';
import type { DesignTheme } from '../../themes.ts';
import { type TextContext, textContext } from '../device/text-context.ts';

/** What the rules know besides the widget. */
export interface LintContext extends TextContext {
  readonly width: number;
  readonly height: number;
  readonly metrics: LayoutMetrics;
  readonly limits: LintLimits;
  readonly theme?: DesignTheme;
  readonly components?: readonly ComponentDef[];
}

export function lintContext(project: ProjectDocument, activeScreenId: string): LintContext {
  const { width, height } = project.display;
  const metrics = layoutMetrics(width);
  return {
    ...textContext(project),
    width,
    height,
    metrics,
    limits: metrics.screenClass === 'compact' ? compactLimits : usualLimits,
    theme: findAppliedTheme(project, activeScreenId),
    components: project.components,
  };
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
