import { findResourceDataMacro, virtualImages } from '../../model/macros/macro-lookup.ts';
import { variantMacroName } from '../../model/macros/resource-macro-names.ts';
import type { VariantMacro } from '../../model/macros/variant-macros.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import type { ImageSettingsMap } from '../../model/resources/image-settings.ts';
import { collectImageVariantUsage } from '../../model/resources/image-variant-usage.ts';

/** The address macros that images still need for the sizes in which the design shows them. */
export function missingVariantMacros(
  project: ProjectDocument,
  imageSettings: ImageSettingsMap,
): readonly VariantMacro[] {
  const images = virtualImages(imageSettings);
  // Most designs have none, and looking through all widgets after every edit takes its time.
  if (images.length === 0) return [];
  const usage = collectImageVariantUsage(project);
  return images.flatMap((ref) => {
    const { macro, variants = {} } = imageSettings[ref]?.storage ?? {};
    const base = macro?.trim() || findResourceDataMacro(project.macros ?? [], 'image', ref);
    if (!base) return [];
    return (usage.get(ref) ?? [])
      .filter(({ variant }) => !variants[variant]?.macro?.trim())
      .map(({ variant }) => ({ ref, variant, name: variantMacroName(base, variant) }));
  });
}
