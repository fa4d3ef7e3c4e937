import type { ProjectDocument } from '../../../model/project/project-document.ts';
import type { StyleChange } from '../../../model/styles/style-change.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { designStyleLists, designWidgets } from '../project/design-contents.ts';
import { builtinFontSizes } from './font-references.ts';

/** The sizes of LVGL's own font that the generated code refers to. */
export function collectMontserratSizes(project: ProjectDocument): readonly number[] {
  const used = [
    ...designWidgets(project).flatMap(ownFontSizes),
    ...designStyleLists(project).flatMap(styledFontSizes),
    Number(/_(\d+)$/.exec(project.systemSettings?.ide.defaultFont ?? '')?.[1]),
  ];
  return builtinFontSizes.filter((size) => used.includes(size));
}

function ownFontSizes({ properties, spanItems = [], canvasShapes = [] }: WidgetNode) {
  const texts = canvasShapes.filter((shape) => shape.type === 'TEXT');
  return [properties.font_size, ...[...spanItems, ...texts].map(({ fontSize }) => fontSize)];
}

/** A size counts only where no font stands beside it. */
function styledFontSizes(changes: readonly StyleChange[]): number[] {
  const hasFont = ({ part, state }: StyleChange) =>
    changes.some(
      (other) => other.property === 'text_font' && other.part === part && other.state === state,
    );
  return changes
    .filter((change) => change.property === 'font_size' && !hasFont(change))
    .map(({ value }) => Number(value));
}
