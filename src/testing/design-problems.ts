/*
 * Gathers the messages of the linter, the validator and the layout check for each screen of a
 * project, and adds a check of its own for texts that outgrow their widgets. One text context,
 * made from the whole project, serves the layout check on all screens. Findings of severity info
 * are dropped before the rest is reduced to messages. The cut texts are added after that filter,
 * so they are reported in any case.
 */
import { mainStyle } from '../design-kit/checks/device/main-style.ts';
import { textContext } from '../design-kit/checks/device/text-context.ts';
import { flattenWidgets } from '../design-kit/checks/layout/flat-widgets.ts';
import { layoutFindings } from '../design-kit/checks/layout/layout-findings.ts';
import { lintDesign } from '../design-kit/checks/lint/lint.ts';
import { lintRuleIds } from '../design-kit/checks/lint/lint-finding.ts';
import { validationCheckIds } from '../design-kit/checks/validation/found-issue.ts';
import { validateProjectForTools } from '../design-kit/checks/validation/validate-project.ts';
import { widthInFont } from '../design-kit/text/text-size.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { resolveTextFontSpec } from '../model/typographies/font-spec.ts';
import type { WidgetTree } from '../model/widgets/widget-node.ts';
import { walkWidgets } from '../model/widgets/widget-tree.ts';

/** What a careful designer would mend on the screens of a project. */
export function designProblems(project: ProjectDocument): readonly string[] {
  const { width: w, height: h } = project.display;
  const context = textContext(project);
  return project.screens.flatMap(({ id, widgets }) => {
    // Shared by the linter and the validator, so both look at the same screen under the same
    // limit.
    const all = { screen: id, maxIssues: 100 };
    return [
      ...lintDesign(project, id, { ...all, rules: new Set(lintRuleIds) }).issues,
      ...validateProjectForTools(project, {
        ...all,
        checks: new Set(validationCheckIds),
      }).issues,
      ...layoutFindings(flattenWidgets(widgets, context), { w, h }, context),
    ]
      .filter(({ severity }) => severity !== 'info')
      .map(({ message }) => message)
      .concat(cutTexts(widgets, project));
  });
}

/** Texts that are wider than their widgets, and don't end in dots. */
function cutTexts(widgets: WidgetTree, project: ProjectDocument): readonly string[] {
  return [...walkWidgets(widgets)].flatMap((widget) => {
    const { text, long_mode: longMode } = widget.properties;
    // Also narrows the property to a string for the measuring below.
    if (typeof text !== 'string' || longMode === 'DOT') return [];
    const { size, fontFile } = resolveTextFontSpec(mainStyle(widget, 'text_font'), project);
    // Measured in the font and size that the widget's main style resolves to within this project.
    const needed = widthInFont(text, size, fontFile);
    // A text of 120px in a widget 100 wide is reported; one of exactly 100px still fits.
    return needed > widget.w ? [`"${text}" needs ${needed}px and has ${widget.w}px`] : [];
  });
}
