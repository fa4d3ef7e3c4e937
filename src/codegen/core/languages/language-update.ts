import { readI18n } from '../../../model/texts/languages.ts';
import { hasLanguageVariants } from '../../../model/typographies/typography-lookup.ts';
import type { WidgetTree } from '../../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import type { BuildContext } from '../build-context.ts';
import { notBuilt } from '../not-built.ts';

/** What changes on a screen or in a component when the product switches its language. */
export interface LanguageUpdate {
  readonly lines: readonly string[];
  /** Image symbols that the lines use, each once. */
  readonly imageDeclares: readonly string[];
  /** The lines pick fonts by language. */
  readonly needsTypographyHeader: boolean;
}

export function emitLanguageUpdate(widgets: WidgetTree, { project }: BuildContext): LanguageUpdate {
  const hasKeys = [...walkWidgets(widgets)].some(({ textKeys = {}, listTextKeys = {} }) =>
    [...Object.values(textKeys), ...Object.values(listTextKeys).flat()].some((key) => key),
  );
  const hasImages = readI18n(project).languages.some(({ imageOverrides }) => imageOverrides);
  const hasFonts = project.typographies?.some(hasLanguageVariants);
  if (project.settings?.useMultiLanguage && (hasKeys || hasImages || hasFonts)) {
    return notBuilt('a change of language');
  }
  return { lines: [], imageDeclares: [], needsTypographyHeader: false };
}
