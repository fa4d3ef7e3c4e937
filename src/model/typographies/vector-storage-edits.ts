import type { StorageMedium } from '../resources/storage-medium.ts';
import type { TypographyVariant } from './typography.ts';

/** One change of where a vector font lies. Nothing stands for a custom path or the tool's macro. */
export type VectorStorageEdit =
  | { readonly source: 'direct' | 'file' | 'virtual' }
  | { readonly media: string | undefined }
  | { readonly path: string }
  | { readonly macro: string | undefined };

type VectorStorage = Partial<
  Pick<TypographyVariant, 'vectorSource' | 'vectorMedia' | 'vectorPath' | 'vectorMacro'>
>;

/** The fields of the variant that follow from the change. */
export function applyVectorStorageEdit(
  variant: VectorStorage,
  edit: VectorStorageEdit,
  media: readonly StorageMedium[] = [],
): VectorStorage {
  if ('path' in edit) return { vectorPath: edit.path || undefined };
  if ('macro' in edit) return { vectorMacro: edit.macro };
  if ('media' in edit) {
    // A path on one medium is good on another. As a full path it would lead nowhere.
    const keepsPath = edit.media && variant.vectorMedia;
    return { vectorMedia: edit.media, vectorPath: keepsPath ? variant.vectorPath : undefined };
  }
  const { vectorPath, vectorMacro } = variant;
  const firstMedium = vectorPath ? undefined : media[0]?.id;
  return {
    vectorSource: edit.source === 'direct' ? undefined : edit.source,
    vectorPath: edit.source === 'file' ? vectorPath : undefined,
    vectorMedia: edit.source === 'file' ? (variant.vectorMedia ?? firstMedium) : undefined,
    vectorMacro: edit.source === 'virtual' ? vectorMacro : undefined,
  };
}
