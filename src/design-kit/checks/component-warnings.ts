/*
 * Lists in short sentences what is wrong inside one component, for a client that has just worked
 * on it. Widgets that leave the component's frame come first, then the warnings that the linter
 * has for it. The list is cut after a few, with a last line that tells how many more there are.
 */
import type { ComponentDef } from '../../model/components/component-def.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import { designCheckRules } from './design-check.ts';
import { textContext } from './device/text-context.ts';
import { shownInLayout } from './layout/layout-widgets.ts';
import { findOutOfBounds } from './layout/out-of-bounds.ts';
import { lintDesign } from './lint/lint.ts';

const mostWarnings = 5;

/** What the instances of a component show badly, or cut off. */
export function componentWarnings(
  project: ProjectDocument,
  activeScreenId: string,
  component: ComponentDef,
): readonly string[] {
  const { id, name, w, h, widgets } = component;
  const shown = shownInLayout(widgets);
  const cutOff = findOutOfBounds(shown, undefined, { w, h }, textContext(project)).map(
    ({ widget: { varName }, isOutside }) =>
      isOutside
        ? `In component ${name}: ${varName} lies outside of the ${w}x${h} frame, and no instance shows it.`
        : `In component ${name}: ${varName} reaches out of the ${w}x${h} frame, which cuts it off.`,
  );
  // There is no limit here because the issues are filtered by component afterwards; a limit could
  // be used up by issues from elsewhere.
  const { issues } = lintDesign(project, activeScreenId, {
    rules: new Set(designCheckRules),
    openComponentId: id,
    maxIssues: Infinity,
  });
  const found = issues.filter((issue) => issue.component === name && issue.severity === 'warning');
  const warnings = [...cutOff, ...found.map(({ message }) => message)];
  // With 7 warnings the first 5 are listed and the last line speaks of 2 more. Being first, the
  // cut-off widgets are the last to be dropped.
  const further = warnings.length - mostWarnings;
  return [
    ...warnings.slice(0, mostWarnings),
    ...(further > 0 ? [`${further} more such problems: design_lint lists them.`] : []),
  ];
}
