/*
 * Works out the rows of the font storage table and the patches of a bulk change, without touching
 * the design itself. fontStorageRows takes the vector variants out of the styles and lets placeOf
 * decide location and issue for each. applyBulkFontStorage goes the other way, from rows and a
 * wanted storage to patches for the variants that would really change.
 */
import { fileNameOf } from '../../../base/file-name.ts';
import type { MacroDef } from '../../../model/macros/macro-def.ts';
import { findResourceDataMacro } from '../../../model/macros/macro-lookup.ts';
import { findStorageMedium, storageFullPath } from '../../../model/resources/storage-media.ts';
import type { StorageMedium } from '../../../model/resources/storage-medium.ts';
import { defaultFontFilePath } from '../../../model/resources/storage-paths.ts';
import { presetFontFileName } from '../../../model/typographies/preset-fonts.ts';
import type { Typography, TypographyVariant } from '../../../model/typographies/typography.ts';
import type { VariantRef } from '../../../model/typographies/typography-lookup.ts';
import {
  distinctVectorVariants,
  isVectorVariant,
} from '../../../model/typographies/vector-settings.ts';
import { applyVectorStorageEdit } from '../../../model/typographies/vector-storage-edits.ts';
import type { BulkStorage, StorageRow } from '../storage/storage-overview.tsx';
import { mediumLabel } from '../storage/storage-selects.tsx';

export interface FontStorageRow extends StorageRow {
  readonly typographyId: string;
  readonly variant: TypographyVariant;
  /** The name of the font file. */
  readonly fontLabel: string;
  /** Other styles store the same file in another way. */
  readonly isInconsistent: boolean;
}

/** One row for each vector font of each style. Bitmap fonts always lie in the program. */
export function fontStorageRows(
  typographies: readonly Typography[],
  media: readonly StorageMedium[],
  macros: readonly MacroDef[],
  languageName: (code: string) => string,
): readonly FontStorageRow[] {
  // Collected in full before any row is made, because each row is compared with all variants that
  // use the same font file.
  const vectors = typographies.flatMap(({ id, variants }) =>
    variants.filter(isVectorVariant).map((variant) => ({ typographyId: id, variant })),
  );
  return vectors.map(({ typographyId, variant }) => {
    const { language, fontFile } = variant;
    const fontLabel = presetFontFileName(fontFile) ?? fileNameOf(fontFile);
    // The variant itself is among these, so a font used once gives a list of one and can't be
    // inconsistent.
    const ofFont = vectors.map((entry) => entry.variant).filter((v) => v.fontFile === fontFile);
    // The zero character in the key keeps the two parts apart: without it, style "a" with language
    // "ben" and style "ab" with language "en" would both give "aben".
    return {
      key: `${typographyId}\0${language}`,
      typographyId,
      variant,
      fontLabel,
      names: [typographyId, languageName(language), fontLabel],
      isInconsistent: distinctVectorVariants(ofFont).length > 1,
      source: variant.vectorSource ?? 'direct',
      ...placeOf(variant, fontLabel, media, macros),
    };
  });
}

/**
 * The order of the checks matters: "virtual" ends in a macro and needs no medium, and any source
 * but "file" has no location at all.
 */
function placeOf(
  variant: TypographyVariant,
  fontLabel: string,
  media: readonly StorageMedium[],
  macros: readonly MacroDef[],
): Pick<StorageRow, 'medium' | 'location' | 'issue'> {
  const { fontFile, vectorSource, vectorMedia, vectorMacro } = variant;
  const path = variant.vectorPath?.trim() ?? '';
  if (vectorSource === 'virtual') {
    // A macro typed in the variant wins over the one found for the font. If neither exists, the
    // name is empty and the row gets an issue unless a macro of that name is defined.
    const macro = vectorMacro?.trim() || findResourceDataMacro(macros, 'font', fontFile) || '';
    const isDefined = macros.some(({ name }) => name === macro);
    return { medium: '', location: macro, issue: isDefined ? undefined : 'macroMissing' };
  }
  if (vectorSource !== 'file') return { medium: '', location: '' };
  // No medium chosen is not an issue, and the row shows the path or, without one, the file name. A
  // chosen medium that can't be found is one.
  if (!vectorMedia) return { medium: '', location: path || fontLabel };
  const medium = findStorageMedium(media, vectorMedia);
  if (!medium) return { medium: '', location: path, issue: 'mediumMissing' };
  const location = storageFullPath(medium, path || defaultFontFilePath(fontFile));
  return { medium: mediumLabel(medium), location };
}

interface VariantPatch extends VariantRef {
  readonly patch: Partial<TypographyVariant>;
}

/** What changes when the rows are all stored alike. Those that are already are left out. */
export function applyBulkFontStorage(
  rows: readonly FontStorageRow[],
  { source, media: wantedMedium }: BulkStorage,
  media: readonly StorageMedium[],
): readonly VariantPatch[] {
  return rows.flatMap(({ typographyId, variant, source: present }) => {
    // A row that already has the source starts with an empty patch, so its other settings aren't
    // touched by a needless source edit.
    let patch: Partial<TypographyVariant> =
      present === source ? {} : applyVectorStorageEdit(variant, { source }, media);
    // The medium is compared after the source edit, since that edit may itself have changed it.
    const next = { ...variant, ...patch };
    if (source === 'file' && (next.vectorMedia || undefined) !== wantedMedium) {
      // The second edit is worked out from next and laid over the first, so both end up in one
      // patch for the variant.
      patch = { ...patch, ...applyVectorStorageEdit(next, { media: wantedMedium }, media) };
    }
    const fields = Object.keys(patch) as (keyof TypographyVariant)[];
    // Empty and missing count as the same: a patch that sets vectorPath to an empty text where the
    // variant has none is no change, and the row is left out.
    const isChange = fields.some((f) => (patch[f] || undefined) !== (variant[f] || undefined));
    return isChange ? [{ id: typographyId, language: variant.language, patch }] : [];
  });
}
