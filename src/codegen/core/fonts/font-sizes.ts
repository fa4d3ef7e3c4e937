import type { ProjectDocument } from '../../../model/project/project-document.ts';
import type { StyleChange } from '../../../model/styles/style-change.ts';
import { builtinFontSizes, canvasTextSize } from '../../../model/typographies/builtin-font.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { designStyleLists, designWidgets } from '../project/design-contents.ts';

/** The sizes of LVGL's own font that the generated code refers to. */
export function collectMontserratSizes(project: ProjectDocument): readonly number[] {
  const used = [
    ...designWidgets(project).flatMap(ownFontSizes),
    ...designStyleLists(project).flatMap((changes) =>
      changes.filter((change) => isSizeAlone(change, changes)).map(({ value }) => Number(value)),
    ),
    Number(/_(\d+)$/.exec(project.systemSettings?.ide.defaultFont ?? '')?.[1]),
  ];
  return builtinFontSizes.filter((size) => used.includes(size));
}

/** The font sizes that a widget itself has, beside its styles. */
export function ownFontSizes({
  properties,
  spanItems = [],
  canvasShapes = [],
}: WidgetNode): readonly number[] {
  return [
    properties.font_size,
    ...spanItems.map(({ fontSize }) => fontSize),
    ...canvasShapes.map((shape) => shape.type === 'TEXT' && (shape.fontSize ?? canvasTextSize)),
  ].filter((size) => typeof size === 'number');
}

/** Whether a change of a list is a size, and no font stands beside it. */
export function isSizeAlone(
  { property, part, state }: StyleChange,
  changes: readonly StyleChange[],
): boolean {
  return (
    property === 'font_size' &&
    !changes.some(
      (other) => other.property === 'text_font' && other.part === part && other.state === state,
    )
  );
}
