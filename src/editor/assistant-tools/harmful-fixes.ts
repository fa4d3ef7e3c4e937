import type { LintFinding, LintFix } from '../../design-kit/checks/lint/lint-finding.ts';
import { textContext } from '../../design-kit/checks/device/text-context.ts';
import type { Box } from '../../model/geometry/box.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import type { WidgetTree } from '../../model/widgets/widget-node.ts';
import { updateWidgetIn } from '../../model/widgets/widget-tree.ts';
import { geometryProblems } from './geometry-problems.ts';

/**
 * Clients pass a fix on as it is, and often all of them at once. None may make widgets cover each
 * other or reach out of their parent, also not together with those before it.
 */
export function withoutHarmfulFixes(
  findings: readonly LintFinding[],
  project: ProjectDocument,
): readonly LintFinding[] {
  const { screens, display } = project;
  const context = textContext(project);
  const room = { w: display.width, h: display.height };
  const examine = (widgets: WidgetTree) => ({
    widgets,
    problems: new Map(geometryProblems(widgets, room, context)),
  });
  const found = new Set(findings.map(({ screen }) => screen));
  const layouts = new Map(
    screens
      .filter(({ name }) => found.has(name))
      .map(({ name, widgets }) => [name, examine(widgets)]),
  );
  return findings.map((finding) => {
    const { fix, ...rest } = finding;
    const now = layouts.get(finding.screen);
    const widgets = fix && now && withPlaceOf(fix, now.widgets);
    if (!widgets || widgets === now.widgets) return finding;
    const next = examine(widgets);
    const harm = [...next.problems].find(([key]) => !now.problems.has(key));
    if (harm) return { ...rest, hint: `${rest.hint} There is no room for that yet: ${harm[1]}` };
    layouts.set(finding.screen, next);
    return finding;
  });
}

/** The same layout for a fix that moves nothing. */
function withPlaceOf({ args }: LintFix, layout: WidgetTree): WidgetTree {
  const { id, x, y, w, h } = args as { readonly id: string } & Partial<Box>;
  const place = Object.entries({ x, y, w, h }).filter(([, value]) => value !== undefined);
  if (place.length === 0) return layout;
  return updateWidgetIn(layout, id, (widget) => ({ ...widget, ...Object.fromEntries(place) }));
}
