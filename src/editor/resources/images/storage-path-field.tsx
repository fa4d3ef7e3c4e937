/*
 * Lets the user type where an image is stored, and hands the path on only if it is valid.
 * StoragePathField works out the default path and, for a known medium, how the full path is built.
 * PathInput does the editing: on commit, a blank or valid text goes to onCommit, and another one
 * is remembered as refused and marked.
 */
import { useState } from 'react';
import {
  defaultImageFilePath,
  mediumFileName,
  resolveImageFileFormat,
} from '../../../model/resources/image-file-formats.ts';
import type { ImageStorage } from '../../../model/resources/image-settings.ts';
import type { ImageStorageEdit } from '../../../model/resources/image-storage-edits.ts';
import { findStorageMedium, storageFullPath } from '../../../model/resources/storage-media.ts';
import { isValidStoragePath } from '../../../model/resources/storage-paths.ts';
import { Input } from '../../controls/text-fields.tsx';
import { useCommitOnBlur } from '../../controls/use-commit-on-blur.ts';
import { useTexts } from '../../i18n/texts.ts';
import { useStorageMedia } from '../storage/storage-selects.tsx';

export interface StoragePathFieldProps {
  /** The path of the image. */
  readonly path: string;
  readonly storage: ImageStorage;
  readonly edit: (edit: ImageStorageEdit) => void;
}

export function StoragePathField({ path, storage, edit }: StoragePathFieldProps) {
  // Undefined without a medium or for one that isn't in the list, and then no final path is shown.
  const medium = findStorageMedium(useStorageMedia(), storage.media);
  const format = resolveImageFileFormat(path, storage.fileFormat);
  // Goes by the stored medium and not by the one found, so a medium missing from the list still
  // gets the file name as default.
  const defaultPath = (storage.media ? mediumFileName : defaultImageFilePath)(path, format);
  return (
    <PathInput
      key={path}
      value={storage.path ?? ''}
      placeholder={defaultPath}
      finalPathOf={medium && ((text) => storageFullPath(medium, text.trim() || defaultPath))}
      onCommit={(text) => edit({ path: text })}
    />
  );
}

export interface PathInputProps {
  readonly value: string;
  readonly placeholder: string;
  /** Where the typed path leads, if that isn't plain to see. */
  readonly finalPathOf?: (path: string) => string;
  readonly onCommit: (path: string) => void;
}

/** A path that names no file stays in the field, marked, and is not saved. */
export function PathInput({ value, placeholder, finalPathOf, onCommit }: PathInputProps) {
  const t = useTexts();
  const [refused, setRefused] = useState<string>();
  const editing = useCommitOnBlur(value, (text) => {
    // Blank is valid, as it stands for the default path. The check trims the text, but onCommit
    // gets it as typed.
    const isValid = text.trim() === '' || isValidStoragePath(text.trim());
    setRefused(isValid ? undefined : text);
    if (isValid) onCommit(text);
  });
  // If "abc" was refused, the mark goes once the field reads "abcd", and comes back if it reads
  // "abc" again.
  const isInvalid = refused !== undefined && editing.value === refused;
  return (
    <>
      <Input
        {...editing}
        className="mono"
        aria-label={t('resource.image.settings.storagePath')}
        placeholder={placeholder}
        aria-invalid={isInvalid}
      />
      {isInvalid && (
        <small role="alert" className="error">
          {t('resource.image.settings.storagePathInvalid')}
        </small>
      )}
      {finalPathOf && !isInvalid && (
        <small className="cut muted" title={t('resource.image.settings.storageFinalPath')}>
          {finalPathOf(editing.value)}
        </small>
      )}
    </>
  );
}
