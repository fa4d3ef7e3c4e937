/*
 * Shows and edits where an image's pixels are stored, with the controls that the chosen source
 * needs: medium, format and path for a file, an address macro for a virtual image. Each change is
 * a small edit that useStorageEdit applies to the present storage and then saves, so the controls
 * don't build a storage object themselves. An image used in sizes has no single place, so its path
 * and address controls are hidden. The parts taking just a path and a storage serve the storage
 * overview as well.
 */
import { Info } from 'lucide-react';
import { resolveLvglVersion } from '../../../model/lvgl/versions.ts';
import {
  findResourceDataMacro,
  groupVirtualImagesByMacro,
} from '../../../model/macros/macro-lookup.ts';
import { imageAttributeMacro } from '../../../model/macros/resource-macro-names.ts';
import {
  imageFileFormatOptions,
  resolveImageFileFormat,
} from '../../../model/resources/image-file-formats.ts';
import { type ImageStorage, isGifPath } from '../../../model/resources/image-settings.ts';
import {
  applyImageStorageEdit,
  type ImageStorageEdit,
} from '../../../model/resources/image-storage-edits.ts';
import { useTexts } from '../../i18n/texts.ts';
import { saveImageStorage } from '../../state/image-settings-changes.ts';
import { useDesign } from '../../state/use-design.ts';
import { LazySelect } from '../lazy-select.tsx';
import {
  AddressMacroSelect,
  MediumSelect,
  SourceSelect,
  useStorageMedia,
} from '../storage/storage-selects.tsx';
import { imageVariantUsage } from '../use-usage.ts';
import { ImageVariantsButton } from './image-variants-button.tsx';
import { StoragePathField } from './storage-path-field.tsx';

export interface ImageStorageProps {
  /** Below assets/images. */
  readonly path: string;
  /** None: compiled into the program. */
  readonly storage: ImageStorage | undefined;
}

/** Where the pixels of an image lie in the product, with all that belongs to it. */
export function ImageStorageCell({ path, storage }: ImageStorageProps) {
  const t = useTexts();
  const isGif = isGifPath(path);
  const edit = useStorageEdit(path, storage);
  // Hides the single path or address below; the medium and format of a file stay editable, since
  // they are not tied to one variant's place.
  const isUsedInSizes = useDesign((state) => imageVariantUsage(state).has(path));
  return (
    <div className="image-storage">
      <span className="image-storage-source">
        <SourceSelect
          label={t('resource.image.settings.colStorage')}
          value={storage?.source ?? 'direct'}
          disabled={isGif}
          title={isGif ? t('resource.image.settings.storageGifDisabledHint') : undefined}
          onChange={(source) => edit({ source })}
        />
        {!isGif && <SourceHint path={path} source={storage?.source ?? 'direct'} />}
      </span>
      {storage?.source === 'file' && (
        <ImageFileRows path={path} storage={storage} hasPath={!isUsedInSizes} edit={edit} />
      )}
      {storage?.source === 'virtual' && !isUsedInSizes && (
        <ImageMacroSelect path={path} storage={storage} />
      )}
      <ImageVariantsButton path={path} storage={storage} />
    </div>
  );
}

/** Saves what follows from one change of an image's storage. */
export function useStorageEdit(path: string, storage: ImageStorage | undefined) {
  // The edit is computed with the storage media at hand, which is why this has to be a hook.
  const media = useStorageMedia();
  // The edit is applied to the storage of the render that made this function, so it has to be
  // taken anew on each render. Callers don't wait for the save.
  return (edit: ImageStorageEdit) =>
    void saveImageStorage([{ path, storage: applyImageStorageEdit(storage, path, edit, media) }]);
}

/** What the firmware has to do for it. */
function SourceHint({ path, source }: { path: string; source: 'direct' | ImageStorage['source'] }) {
  const t = useTexts();
  // Read before the early return below, since hooks must run in the same order on each render.
  const isV9 = useDesign(({ kzProject }) => resolveLvglVersion(kzProject?.lvglVersion).major === 9);
  // Only direct and virtual images have a hint text; a file is explained by its own rows.
  if (source === 'file') return null;
  // The macro name depends on the LVGL major version as well as on the path, and is filled into
  // the hint.
  const macro = imageAttributeMacro(path, isV9);
  const hint = t(`resource.image.settings.storageSourceHint.${source}`, { macro });
  return (
    <span className="storage-hint" title={hint} aria-label={hint} role="note">
      <Info size={14} />
    </span>
  );
}

interface ImageFileRowsProps {
  readonly path: string;
  readonly storage: ImageStorage;
  /**
   * False for an image used in sizes, which leaves out the path field.
   */
  readonly hasPath: boolean;
  readonly edit: (edit: ImageStorageEdit) => void;
}

function ImageFileRows({ path, storage, hasPath, edit }: ImageFileRowsProps) {
  const t = useTexts();
  const media = useStorageMedia();
  // Without any medium the note comes on top, but the selects still show, so the stored medium and
  // format remain visible.
  return (
    <>
      {media.length === 0 && (
        <small className="muted">{t('resource.image.settings.storageNoMedium')}</small>
      )}
      <span className="image-storage-file">
        <MediumSelect
          label={t('resource.image.settings.storageMedium')}
          value={storage.media}
          onChange={(id) => edit({ media: id })}
        />
        <FileFormatSelect path={path} storage={storage} edit={edit} />
      </span>
      {hasPath && <StoragePathField path={path} storage={storage} edit={edit} />}
    </>
  );
}

/**
 * The format is resolved against the path, so a storage that names none still has a value to show.
 * Options are bare extensions and get their dot only in the label.
 */
export function FileFormatSelect({ path, storage, edit }: Omit<ImageFileRowsProps, 'hasPath'>) {
  const t = useTexts();
  return (
    <LazySelect
      aria-label={t('resource.image.settings.storageFormat')}
      value={resolveImageFileFormat(path, storage.fileFormat)}
      options={imageFileFormatOptions(path).map((value) => ({ value, label: `.${value}` }))}
      onChange={(fileFormat) => edit({ fileFormat })}
    />
  );
}

/** The address of an image, with a warning when others lie there as well. */
export function ImageMacroSelect({ path, storage }: { path: string; storage: ImageStorage }) {
  const t = useTexts();
  // Makes its own edit function, so a caller needs to pass only the path and the storage.
  const edit = useStorageEdit(path, storage);
  const isShared = useDesign(({ kzProject, imageSettingsMap }) => {
    const macros = kzProject?.macros ?? [];
    // A macro set on the image wins. If it is missing or only spaces, the one found for this image
    // among the project's macros counts, so sharing is noticed for images without a macro of their
    // own too.
    const macro = storage.macro?.trim() || findResourceDataMacro(macros, 'image', path) || '';
    // The group counts this image as well, so two images at one macro give 2 and the warning,
    // while an image alone gives 1 and none.
    return (groupVirtualImagesByMacro(macros, imageSettingsMap).get(macro)?.length ?? 0) > 1;
  });
  return (
    <>
      <AddressMacroSelect
        label={t('resource.image.settings.storageMacro')}
        resource={{ type: 'image', ref: path }}
        value={storage.macro}
        onChange={(macro) => edit({ macro })}
      />
      {isShared && <small className="warn">{t('macroPanel.sharedAddress')}</small>}
    </>
  );
}
