import { defaultMaxElements } from '../../../assistant/catalogue/tools/canvas.ts';
import { defaultMaxIssues } from '../../../assistant/catalogue/tools/checks.ts';
import { describeCanvas } from '../../../design-kit/checks/describe-canvas.ts';
import { lintDesign } from '../../../design-kit/checks/lint/lint.ts';
import { lintRuleIds } from '../../../design-kit/checks/lint/lint-finding.ts';
import { validationCheckIds } from '../../../design-kit/checks/validation/found-issue.ts';
import { validateProjectForTools } from '../../../design-kit/checks/validation/validate-project.ts';
import { requireProject } from '../finding.ts';
import { withoutHarmfulFixes } from '../harmful-fixes.ts';
import type { ReadHandler } from '../tool-handlers.ts';

export const projectValidate: ReadHandler<'project_validate'> = (
  state,
  { checks = validationCheckIds, screen, maxIssues = defaultMaxIssues },
) =>
  validateProjectForTools(requireProject(state), {
    checks: new Set(checks),
    screen,
    maxIssues,
  });

export const designLint: ReadHandler<'design_lint'> = (
  state,
  { rules = lintRuleIds, screen, maxIssues = defaultMaxIssues },
) => {
  const project = requireProject(state);
  const openComponentId = state.activeComponentId ?? undefined;
  const options = { rules: new Set(rules), screen, openComponentId, maxIssues };
  const report = lintDesign(project, state.activeScreenId, options);
  return { ...report, issues: withoutHarmfulFixes(report.issues, project) };
};

export const canvasDescribe: ReadHandler<'canvas_describe'> = (
  state,
  { screen, maxElements = defaultMaxElements },
) =>
  describeCanvas(requireProject(state), state.activeScreenId, {
    screen,
    openComponentId: state.activeComponentId ?? undefined,
    maxElements,
    language: state.previewLanguage,
  });
