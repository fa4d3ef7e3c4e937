import { oncePerRecord } from '../../../base/once-per-record.ts';
import { oncePerProject } from '../../../model/project/once-per-project.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import { readI18n } from '../../../model/texts/languages.ts';
import { findI18nEntry } from '../../../model/texts/translations.ts';
import { listFieldTexts, textListFields } from '../../../model/texts/widget-texts.ts';
import { defaultTypographyId } from '../../../model/typographies/default-typography.ts';
import { typographyIdOfRef } from '../../../model/typographies/typography-ref.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { mainStyle } from './main-style.ts';

/**
 * The accented capitals that a design shows, by typography. They reach above all other letters, and
 * make every line of their font higher. The default font gets those of all texts.
 */
export const accentedCapitals = oncePerProject(({ screens, i18n }): ReadonlyMap<string, string> => {
  const found = new Map<string, string>();
  const widgets = screens.flatMap((screen) => screen.widgets);
  for (const { typographyId, capitals } of widgets.flatMap((widget) => capitalsIn(widget, i18n))) {
    for (const id of new Set([typographyId, defaultTypographyId])) {
      found.set(id, [...new Set([...(found.get(id) ?? ''), ...capitals])].join(''));
    }
  }
  return found;
});

interface Capitals {
  readonly typographyId: string;
  readonly capitals: readonly string[];
}

/** Of a widget and all below it. Checks follow every edit, and an edit leaves most widgets as they were. */
const capitalsIn = oncePerRecord(
  (widget: WidgetNode, i18n: ProjectDocument['i18n']): readonly Capitals[] => {
    const { properties, textKeys = {}, listTextKeys = {}, children } = widget;
    const texts = [
      ...Object.values(properties).filter((value) => typeof value === 'string'),
      ...textListFields.flatMap((field) => listFieldTexts(widget, field)),
      ...[textKeys, listTextKeys]
        .flatMap(Object.values)
        .flat()
        .flatMap((key) => Object.values(findI18nEntry(readI18n({ i18n }), key)?.values ?? {})),
    ];
    const capitals = texts.join('').match(/[À-ÝĀ-ŽЁЙẠ-Ỹ]/g);
    const typographyId = typographyIdOfRef(mainStyle(widget, 'text_font')) ?? defaultTypographyId;
    return [
      ...(capitals ? [{ typographyId, capitals }] : []),
      ...children.flatMap((child) => capitalsIn(child, i18n)),
    ];
  },
);
