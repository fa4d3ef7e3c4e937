/*
 * Lints a small design with a single rule, so a test sees the issues of that rule alone, and
 * offers labels, buttons and styles to build the design from.
 */
import { lintDesign } from '../design-kit/checks/lint/lint.ts';
import { type LintRule } from '../design-kit/checks/lint/lint-finding.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import type { StyleValue } from '../model/styles/style-change.ts';
import type { WidgetNode } from '../model/widgets/widget-node.ts';
import { aProject, aScreen, aWidget } from './records.ts';

export const lintDisplay = { width: 480, height: 272, colorDepth: 16 };

/** What a rule finds on a first screen with these widgets. */
export function lint(
  widgets: readonly WidgetNode[],
  rule: LintRule,
  project?: Partial<ProjectDocument>,
) {
  // The widgets replace those of the first screen; further screens stay as they are.
  const [first = aScreen(), ...others] = project?.screens ?? [];
  const screens = [{ ...first, widgets }, ...others];
  // The screens come after the project's fields, which still hold the old list. The display comes
  // before them and can be replaced.
  const design = aProject({ display: lintDisplay, ...project, screens });
  // The id is fixed, so a first screen that a test passes in needs the id "screen" to be linted.
  return lintDesign(design, 'screen', { rules: new Set([rule]), maxIssues: 100 }).issues;
}

/** Styles of the main part. */
export const mainStyles = (styles: Readonly<Record<string, StyleValue>>) => ({
  styleChanges: Object.entries(styles).map(([property, value]) => ({
    property,
    part: 'main',
    state: 'default',
    value,
  })),
});

export const aLabel = (text: string, fields: Partial<WidgetNode> = {}) =>
  aWidget('lv_label', { x: 20, y: 20, properties: { text }, ...fields });

export const aButton = (fields: Partial<WidgetNode> = {}) =>
  aWidget('lv_btn', { x: 20, y: 40, ...fields });
