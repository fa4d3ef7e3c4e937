import { textContext } from '../../design-kit/checks/device/text-context.ts';
import type { LintFinding } from '../../design-kit/checks/lint/lint-finding.ts';
import { componentScreenId } from '../../model/components/component-documents.ts';
import type { Box, Size } from '../../model/geometry/box.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import type { WidgetTree } from '../../model/widgets/widget-node.ts';
import { updateWidgetIn } from '../../model/widgets/widget-tree.ts';
import { geometryProblemsOf } from './geometry-problems.ts';

/**
 * Clients pass a fix on as it is, and often all of them at once. None may make widgets cover each
 * other or reach out of their parent, or take back what those before it have repaired.
 */
export function withoutHarmfulFixes(
  findings: readonly LintFinding[],
  project: ProjectDocument,
): readonly LintFinding[] {
  const { screens, components = [], display } = project;
  const context = textContext(project);
  const wholeDisplay = { w: display.width, h: display.height };
  const layouts = new Map<string, Layout>([
    ...screens.map(({ name, widgets }) => [name, { widgets, room: wholeDisplay }] as const),
    ...components.map(
      ({ name, widgets, w, h }) => [componentScreenId(name), { widgets, room: { w, h } }] as const,
    ),
  ]);
  const repaired = new Map<string, Partial<Box>>();
  return findings.map((finding) => {
    const { fix, ...rest } = finding;
    const { screen, component } = finding;
    const documentName = component === undefined ? screen : componentScreenId(component);
    const layout = layouts.get(documentName);
    if (!fix || !layout) return finding;
    const { id, x, y, w, h } = fix.args as Partial<Box> & { readonly id: string };
    const place = inAgreement({ x, y, w, h }, repaired.get(id));
    if (Object.keys(place).length === 0) return finding;

    const { widgets, room } = layout;
    const next = updateWidgetIn(widgets, id, (widget) => ({ ...widget, ...place }));
    const known = new Set(geometryProblemsOf(id, widgets, room, context).map(([key]) => key));
    const harm = geometryProblemsOf(id, next, room, context).find(([key]) => !known.has(key));
    if (harm) return { ...rest, hint: `${rest.hint} There is no room for that yet: ${harm[1]}` };
    layouts.set(documentName, { widgets: next, room });
    repaired.set(id, { ...repaired.get(id), ...place });
    return { ...finding, fix: { ...fix, args: { ...fix.args, ...place } } };
  });
}

interface Layout {
  readonly widgets: WidgetTree;
  readonly room: Size;
}

/**
 * What an earlier fix has moved stays there, and what it has enlarged stays as large. A fix that is
 * used alone needs the place for that size as well.
 */
function inAgreement(place: Partial<Box>, earlier: Partial<Box> = {}): Partial<Box> {
  const { w, h } = place;
  const x = place.x ?? (w === undefined ? w : earlier.x);
  const y = place.y ?? (h === undefined ? h : earlier.y);
  const entries = Object.entries({ x, y, w, h }) as [keyof Box, number | undefined][];
  return Object.fromEntries(
    entries.flatMap(([key, value]) => {
      if (value === undefined) return [];
      const before = earlier[key] ?? value;
      return [[key, key === 'w' || key === 'h' ? Math.max(before, value) : before]];
    }),
  );
}
