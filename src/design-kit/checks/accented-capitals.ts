import { oncePerProject } from '../../model/project/once-per-project.ts';
import { readI18n } from '../../model/texts/languages.ts';
import { findI18nEntry } from '../../model/texts/translations.ts';
import { defaultTypographyId } from '../../model/typographies/default-typography.ts';
import { typographyIdOfRef } from '../../model/typographies/typography-ref.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../model/widgets/widget-tree.ts';
import { mainStyle } from './main-style.ts';

/**
 * The accented capitals that a design shows, by typography. They reach above all other letters, and
 * make every line of their font higher. The default font gets those of all texts.
 */
export const accentedCapitals = oncePerProject((project): ReadonlyMap<string, string> => {
  const i18n = readI18n(project);
  const textsOf = ({ properties, textKeys = {} }: WidgetNode) => [
    ...Object.values(properties).filter((value) => typeof value === 'string'),
    ...Object.values(textKeys).flatMap((key) =>
      Object.values(findI18nEntry(i18n, key)?.values ?? {}),
    ),
  ];
  const found = new Map<string, string>();
  for (const widget of project.screens.flatMap(({ widgets }) => [...walkWidgets(widgets)])) {
    const capitals = textsOf(widget)
      .join('')
      .match(/[À-ÝĀ-ŽЁЙẠ-Ỹ]/g);
    if (!capitals) continue;
    const typographyId = typographyIdOfRef(mainStyle(widget, 'text_font')) ?? defaultTypographyId;
    for (const id of new Set([typographyId, defaultTypographyId])) {
      found.set(id, [...new Set([...(found.get(id) ?? ''), ...capitals])].join(''));
    }
  }
  return found;
});
