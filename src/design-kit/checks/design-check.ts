import type { ProjectDocument } from '../../model/project/project-document.ts';
import { withoutRepeats } from './lint/component-findings.ts';
import { lintContext } from './lint/lint-context.ts';
import { lintRuleIds } from './lint/lint-finding.ts';
import { lintScreen } from './lint/lint-screen.ts';
import { manyWidgets } from './lint/rules/screen-rules.ts';
import { countBy, sortBySeverity } from './reports.ts';
import { checkBoundsAndOverlap } from './validation/bounds.ts';

/** What an edit left open on the screen, in short, for the AI client that made it. */
export interface DesignCheck {
  /** The user may have gone to another one meanwhile. */
  readonly screen: string;
  readonly warnings: number;
  readonly infos: number;
  /** The first warnings. */
  readonly top?: readonly string[];
  /** Widgets outside of the display or their container, and those that cover each other. */
  readonly layout?: {
    readonly errors: number;
    readonly warnings: number;
    /** The first of them. */
    readonly top: readonly string[];
  };
  /** Some of the buttons without an event. */
  readonly idleControls?: readonly string[];
  readonly next?: string;
}

/** The part of the editor's state that is checked. */
export interface EditedDesign {
  readonly kzProject: ProjectDocument | null;
  readonly activeScreenId: string;
  readonly activeComponentId: string | null;
}

export const designCheckRules = lintRuleIds.filter(
  (rule) => rule !== 'type-scale' && rule !== 'widget-count' && rule !== 'dead-control',
);

const checkedRules = new Set([...designCheckRules, 'dead-control' as const]);

const mostShown = 3;

const baseAdvice =
  'Run design_autofix to repair what can be repaired exactly, then design_lint for the rest.';
const rebuildAdvice =
  'Still messy after that? Rebuild the screen from a safe layout: design_options with mode "ready" returns ready calls for this display.';
const layoutAdvice =
  'Move what "layout" names with widget_update; project_validate with the checks bounds and overlap lists all of it.';
const idleAdvice =
  'Give the idle buttons events with widget_set_events (screen-jump, set-value, set-general, set-style) before you finish.';

/** Absent while no screen is being edited. */
export function computeDesignCheck({
  kzProject,
  activeScreenId,
  activeComponentId,
}: EditedDesign): DesignCheck | undefined {
  const screen = kzProject?.screens.find(({ id }) => id === activeScreenId);
  if (!kzProject || !screen || activeComponentId) return undefined;
  const context = lintContext(kzProject, activeScreenId);
  const all = withoutRepeats(lintScreen(screen, kzProject.screens, context, checkedRules));

  const findings = all.filter(({ rule }) => rule !== 'dead-control');
  const { warning: warnings = 0, info: infos = 0 } = countBy(findings, 'severity');
  const top = sortBySeverity(findings)
    .slice(0, Math.min(mostShown, warnings))
    .map(({ rule, message }) => `${rule}: ${message}`);
  const layout = checkLayout({ ...kzProject, screens: [screen] });
  const idle = all.find(({ rule }) => rule === 'dead-control')?.details?.widgets;
  const next = [
    ...(warnings > 0 ? [baseAdvice] : []),
    ...(warnings >= 4 ? [rebuildAdvice] : []),
    ...(layout ? [layoutAdvice] : []),
    ...(idle ? [idleAdvice] : []),
  ];
  return {
    screen: screen.name,
    warnings,
    infos,
    ...(warnings > 0 && { top }),
    ...(layout && { layout }),
    ...(Array.isArray(idle) && { idleControls: idle.slice(0, 8) }),
    ...(next.length > 0 && { next: next.join(' ') }),
  };
}

function checkLayout(project: ProjectDocument): DesignCheck['layout'] {
  const issues = checkBoundsAndOverlap({ project }, true, true).filter(
    ({ severity }) => severity !== 'info',
  );
  if (issues.length === 0) return undefined;
  const { error: errors = 0, warning: warnings = 0 } = countBy(issues, 'severity');
  const top = sortBySeverity(issues)
    .slice(0, mostShown)
    .map(({ check, message }) => `${check}: ${message}`);
  return { errors, warnings, top };
}

/** Absent while the edited page is of a reasonable size. */
export function widgetCountWarning(count: number): string | undefined {
  return count > manyWidgets
    ? `The page now has ${count} widgets (over ${manyWidgets}). That slows the editor and uses device memory and refresh time; consider moving some of them to another screen (screen_create).`
    : undefined;
}
