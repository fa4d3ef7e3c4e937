import { findComponentById } from '../../../model/components/component-def.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import { countWidgets } from '../../../model/widgets/widget-tree.ts';
import { countBy, firstBySeverity } from '../reports.ts';
import { requireScreen } from '../require-screen.ts';
import { withoutRepeats } from './component-findings.ts';
import { lintContext } from './lint-context.ts';
import type { LintFinding, LintRule } from './lint-finding.ts';
import { lintComponent, lintScreen } from './lint-screen.ts';

export interface LintOptions {
  readonly rules: ReadonlySet<LintRule>;
  /** An id or a name; absent: all of them. */
  readonly screen?: string;
  /** A component that is being edited, and may not be on any screen yet. */
  readonly openComponentId?: string;
  readonly maxIssues: number;
}

export interface LintReport {
  /** There is no warning. */
  readonly ok: boolean;
  readonly scope: string;
  readonly display: { readonly width: number; readonly height: number };
  readonly checked: {
    readonly rules: readonly LintRule[];
    readonly screens: number;
    readonly widgets: number;
  };
  /** Over all findings, also those that were cut. */
  readonly summary: {
    readonly warnings: number;
    readonly infos: number;
    readonly total: number;
    readonly byRule: Readonly<Partial<Record<LintRule, number>>>;
  };
  /** Warnings first. */
  readonly issues: readonly LintFinding[];
  /** How many were cut. */
  readonly truncated?: number;
}

/** How good a design is for a small display: it may work and still be hard to read or to hit. */
export function lintDesign(
  project: ProjectDocument,
  activeScreenId: string,
  { rules, screen: wanted, openComponentId, maxIssues }: LintOptions,
): LintReport {
  const screen = wanted === undefined ? undefined : requireScreen(project.screens, wanted);
  const screens = screen ? [screen] : project.screens;
  const context = lintContext(project, activeScreenId);
  const open = findComponentById(project.components, openComponentId);
  const found = withoutRepeats([
    ...screens.flatMap((each) => lintScreen(each, project.screens, context, rules)),
    ...(open && !screen ? lintComponent(open, context, rules) : []),
  ]);
  const findings = found.map((finding) => {
    const isInReach = finding.component === undefined || finding.component === open?.name;
    // No tool finds the widget of a component that is closed.
    return isInReach ? finding : { ...finding, fix: undefined };
  });
  const { warning: warnings = 0, info: infos = 0 } = countBy(findings, 'severity');
  const { width, height } = project.display;
  return {
    ok: warnings === 0,
    scope: screen ? `screen ${screen.name}` : 'all screens',
    display: { width, height },
    checked: {
      rules: [...rules],
      screens: screens.length,
      widgets: screens.reduce((count, { widgets }) => count + countWidgets(widgets), 0),
    },
    summary: { warnings, infos, total: findings.length, byRule: countBy(findings, 'rule') },
    ...firstBySeverity(findings, maxIssues),
  };
}
