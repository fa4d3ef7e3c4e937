import type { ComponentPackage } from '../../../model/components/component-package.ts';
import { widgetFontRefs } from '../../../model/resources/font-refs.ts';
import { findTypography } from '../../../model/typographies/typography-lookup.ts';
import type { WidgetTree } from '../../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import { withFreeFileNames } from './free-file-names.ts';
import { findPath, type ImportContext } from './import-context.ts';
import type { ImportDecisions } from './import-plan.ts';
import type { PlannedTypography } from './plan-typographies.ts';
import { collectFontFiles } from './tree-contents.ts';

export interface PlannedFont {
  readonly path: string;
  /** 'missing': neither the project nor the package has it. */
  readonly action: 'reuse' | 'rename' | 'add' | 'missing';
  readonly targetPath: string;
  /** References to a missing font stay. */
  readonly keep: boolean;
  /** Widgets that name the file themselves, and typographies that come with it. */
  readonly useCount: number;
  /** The file of the package is the same as the project's. */
  readonly isSameFile?: boolean;
}

export function planFontImport(
  uses: {
    readonly widgets: WidgetTree;
    readonly fontRefs: readonly string[];
    readonly typographies: readonly PlannedTypography[];
  },
  content: ComponentPackage,
  context: ImportContext,
  { keepMissingFonts: keep = false }: ImportDecisions,
): readonly PlannedFont[] {
  const { paths, hashes } = context.fonts;
  const refsByWidget = [...walkWidgets(uses.widgets)].map((widget) => widgetFontRefs(widget));
  const added = uses.typographies
    .filter(({ action }) => action === 'add')
    .flatMap(({ id }) => findTypography(content.typographies, id) ?? []);
  const plans = collectFontFiles(uses.fontRefs, added).map((path): PlannedFont => {
    const users = [
      ...refsByWidget.filter((refs) => refs.has(path)),
      ...added.filter(({ variants }) => variants.some(({ fontFile }) => fontFile === path)),
    ];
    const own = findPath(paths, path);
    const isPackaged = context.packagedFonts.includes(path);
    const planned = { path, targetPath: path, keep, useCount: users.length };
    if (!own) return { ...planned, action: isPackaged ? 'add' : 'missing' };
    if (!isPackaged) return { ...planned, action: 'reuse', targetPath: own };
    const sha256 = content.manifest.dependencies.fonts.find((font) => font.path === path)?.sha256;
    return sha256 && sha256 === hashes.get(own)
      ? { ...planned, action: 'reuse', targetPath: own, isSameFile: true }
      : { ...planned, action: 'rename' };
  });
  return withFreeFileNames(plans, paths);
}
