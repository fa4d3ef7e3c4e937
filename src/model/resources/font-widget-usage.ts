/*
 * Turns the font references of widgets into usage maps. A reference is either a typography, a
 * preset font or a font file, and the two collectors split them on that line.
 * collectFontWidgetUsage then joins both: it takes the direct users of a file and adds the users
 * of each typography whose variants name it.
 */
import { withDefaultTypography } from '../typographies/default-typography.ts';
import { isPresetFont } from '../typographies/preset-fonts.ts';
import { isTypographyRef, typographyIdOfRef } from '../typographies/typography-ref.ts';
import { widgetFontRefs } from './font-refs.ts';
import type { ResourceUsageEntry } from './resource-usage-entry.ts';
import { type CollectUsage, usageCollector } from './usage-map.ts';

/** By typography id. Only widgets that name a typography count, also for the Default one. */
export const collectTypographyUsage: CollectUsage = usageCollector((widget) =>
  [...widgetFontRefs(widget)].flatMap((ref) => typographyIdOfRef(ref) ?? []),
);

const collectDirectFontUsage = usageCollector((widget) =>
  [...widgetFontRefs(widget)].filter((ref) => !isPresetFont(ref) && !isTypographyRef(ref)),
);

/** By font file of the project: widgets that name it, or a typography in which it stands. */
export const collectFontWidgetUsage: CollectUsage = (project) => {
  // By font, then by widget id, so a widget that reaches a font in several ways keeps its first
  // entry only.
  const usage = new Map<string, Map<string, ResourceUsageEntry>>();
  const add = (font: string, entries: readonly ResourceUsageEntry[]) => {
    const users = usage.get(font) ?? new Map<string, ResourceUsageEntry>();
    usage.set(font, users);
    for (const entry of entries) {
      if (!users.has(entry.widgetId)) users.set(entry.widgetId, entry);
    }
  };
  for (const [font, entries] of collectDirectFontUsage(project)) add(font, entries);
  const typographyUsage = collectTypographyUsage(project);
  for (const { id, variants } of withDefaultTypography(project?.typographies)) {
    const entries = typographyUsage.get(id);
    // A typography that no widget names gives its files no users and no key.
    if (!entries) continue;
    for (const { fontFile } of variants) {
      // Variants that share a file pass the same entries again, which add skips.
      if (fontFile && !isPresetFont(fontFile)) add(fontFile, entries);
    }
  }
  return new Map([...usage].map(([font, users]) => [font, [...users.values()]]));
};
