/*
 * Lets the user give each variant of an image a file path or an address macro of its own. The
 * button passes the storage and the variants found in the design to a window, which shows an
 * editor for each variant that matches the search. A change in an editor makes a complete new
 * storage, which goes up to the window and from there to saveImageStorage. The fields are filled
 * from the storage prop, while the search text and what is unfolded are local state.
 */
import { ChevronDown, ChevronRight } from 'lucide-react';
import { useEffect, useEffectEvent, useState } from 'react';
import { fileNameOf } from '../../../base/file-name.ts';
import { isFound } from '../../../base/search.ts';
import type { ImageStorage } from '../../../model/resources/image-settings.ts';
import {
  countCustomVariants,
  fillVariantPaths,
  repeatedVariantPlaces,
  setImageVariantStorage,
} from '../../../model/resources/image-variant-storage.ts';
import type { ImageVariant } from '../../../model/resources/image-variant-usage.ts';
import { DialogWindow } from '../../controls/dialog-window.tsx';
import { SearchField } from '../../controls/search-field.tsx';
import { jumpToUsage } from '../../controls/usage-list.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { saveImageStorage } from '../../state/image-settings-changes.ts';
import { useDesign } from '../../state/use-design.ts';
import { AddressMacroSelect } from '../storage/storage-selects.tsx';
import { imageVariantUsage } from '../use-usage.ts';
import type { ImageStorageProps } from './image-storage-cell.tsx';
import { PathInput } from './storage-path-field.tsx';

/** Only there for an image that lies outside the program and that the design shows in some size. */
export function ImageVariantsButton({ path, storage }: ImageStorageProps) {
  const t = useTexts();
  const variants = useDesign((state) => imageVariantUsage(state).get(path));
  const [isOpen, setIsOpen] = useState(false);
  // Also takes down an open window when the design no longer shows the image in a variant. isOpen
  // stays true then, so the window is back as soon as there are variants again.
  if (!storage || !variants) return null;
  return (
    <>
      <button type="button" className="btn small" onClick={() => setIsOpen(true)}>
        {t('resource.image.settings.variantManage')}
      </button>
      {isOpen && (
        <ImageVariantsWindow
          path={path}
          storage={storage}
          variants={variants}
          onClose={() => setIsOpen(false)}
        />
      )}
    </>
  );
}

interface ImageVariantsWindowProps {
  readonly path: string;
  /**
   * Not optional here, as the button shows nothing without a storage.
   */
  readonly storage: ImageStorage;
  readonly variants: readonly ImageVariant[];
  readonly onClose: () => void;
}

/** The converted copies of one image, each with a file or an address of its own. */
function ImageVariantsWindow({ path, storage, variants, onClose }: ImageVariantsWindowProps) {
  const t = useTexts();
  const [search, setSearch] = useState('');
  const isFile = storage.source === 'file';
  // Takes the complete storage and not just a change, so callers must build it from the current
  // one. Nobody waits for the promise.
  const save = (next: ImageStorage) => void saveImageStorage([{ path, storage: next }]);
  // An effect event, so that the effect below can run just once and still read the current props.
  const fillMissing = useEffectEvent(() => {
    const filled = fillVariantPaths(path, storage, variants, 'missing');
    // Paths are filled in for file storage only. Getting the same object back means that nothing
    // was missing, and then opening the window writes nothing.
    if (isFile && filled !== storage) save(filled);
  });
  // Once: settings that can't be written would be tried again for ever.
  useEffect(() => fillMissing(), []);

  // Matches the label as shown, such as "FIT 120×80", or the variable name of a user. The search
  // narrows only the list: a reset still covers the variants that it hides.
  const found = variants.filter((variant) =>
    isFound(search, [variantLabel(variant), ...variant.users.map(({ varName }) => varName)]),
  );
  // Taken from the whole storage, so an editor can also warn of a place it shares with a variant
  // that the search hides.
  const repeated = repeatedVariantPlaces(storage);
  // With files, the paths of all variants are filled in anew, not just the missing ones as on
  // opening. With addresses the entries are dropped, so the macro selects are left without a
  // value.
  const reset = () =>
    save(
      isFile
        ? fillVariantPaths(path, storage, variants, 'all')
        : { ...storage, variants: undefined },
    );
  return (
    <DialogWindow
      open
      onClose={onClose}
      title={t('resource.image.settings.variantDialogTitle', { name: fileNameOf(path) })}
      initialWidth={520}
      initialHeight={460}
      minWidth={400}
      minHeight={280}
      footer={
        <>
          <button
            type="button"
            className="btn"
            disabled={countCustomVariants(path, storage, variants) === 0}
            onClick={reset}
          >
            {t('resource.image.settings.variantResetAll')}
          </button>
          <button type="button" className="btn primary" onClick={onClose}>
            {t('common.close')}
          </button>
        </>
      }
    >
      <p className="hint">
        {t(`resource.image.settings.${isFile ? 'variantHintFile' : 'variantHintVirtual'}`)}
      </p>
      <SearchField
        label={t('resource.image.settings.variantSearch')}
        value={search}
        onChange={setSearch}
      />
      {found.length === 0 && <p>{t('resource.image.settings.variantEmpty')}</p>}
      {found.map((variant) => (
        <ImageVariantEditor
          key={variant.variant}
          path={path}
          storage={storage}
          variant={variant}
          repeated={repeated}
          onChange={save}
        />
      ))}
    </DialogWindow>
  );
}

interface ImageVariantEditorProps {
  readonly path: string;
  readonly storage: ImageStorage;
  readonly variant: ImageVariant;
  /**
   * Paths or macros, depending on the source, since either is looked up in it.
   */
  readonly repeated: ReadonlySet<string>;
  /**
   * Gets the storage of the whole image, not just the entry of this variant.
   */
  readonly onChange: (storage: ImageStorage) => void;
}

/**
 * Reads the entry of one variant by its key and writes it back under the same key through
 * setImageVariantStorage. Unfolding it lists the users, and a click on one jumps there.
 */
function ImageVariantEditor({
  path,
  storage,
  variant,
  repeated,
  onChange,
}: ImageVariantEditorProps) {
  const t = useTexts();
  const [isOpen, setIsOpen] = useState(false);
  const { variant: key, users } = variant;
  // Undefined as long as nothing is stored for the variant. The path field then shows its
  // placeholder, and there is no warning.
  const entry = storage.variants?.[key];
  // Only the field that belongs to the current source is checked for repetition, so a path in the
  // entry doesn't matter while the source is virtual.
  const place = storage.source === 'virtual' ? entry?.macro : entry?.path;
  const Chevron = isOpen ? ChevronDown : ChevronRight;
  return (
    <div className="image-variant">
      <button
        type="button"
        className="btn ghost small"
        aria-expanded={isOpen}
        onClick={() => setIsOpen(!isOpen)}
      >
        <Chevron size={14} />
        <code>{variantLabel(variant)}</code>
        <span className="muted">
          {t('resource.image.settings.variantUsers', { count: users.length })}
        </span>
      </button>
      <div className="image-variant-place">
        {storage.source === 'virtual' ? (
          <AddressMacroSelect
            label={t('resource.image.settings.storageMacro')}
            resource={{ type: 'image', ref: path, variant: key }}
            value={entry?.macro}
            onChange={(macro) => onChange(setImageVariantStorage(storage, key, { macro }))}
          />
        ) : (
          <PathInput
            value={entry?.path ?? ''}
            placeholder={t('resource.image.settings.variantAutoPath')}
            onCommit={(text) => onChange(setImageVariantStorage(storage, key, { path: text }))}
          />
        )}
        {place && repeated.has(place) && (
          <small className="warn">{t('resource.image.settings.variantDuplicate')}</small>
        )}
      </div>
      {isOpen &&
        users.map((user) => (
          <button
            key={user.screenId + user.widgetId}
            type="button"
            className="btn ghost small usage-entry"
            onClick={() => jumpToUsage(user)}
          >
            {user.screenName}
            <span className="muted">
              {user.widgetId ? user.varName : t('resource.image.settings.variantScreenBackground')}
            </span>
          </button>
        ))}
    </div>
  );
}

/** "FIT 120×80" */
const variantLabel = ({ variant, width, height }: ImageVariant): string =>
  `${variant.replace(/_.*$/, '')} ${width}×${height}`;
