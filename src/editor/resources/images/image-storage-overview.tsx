/*
 * Lists the images of all folders with their storage, to be changed row by row or for several
 * chosen rows at once. useAllImages reads the files, and each path is combined with its settings,
 * the media and the macros into a row. Single cells save through useStorageEdit, while a bulk
 * change computes the new storage of each chosen row and saves them in one call. The location and
 * usages columns come and go with the rows shown, so headers and cells have to ask the same
 * questions about the same rows.
 */
import { RefreshCw } from 'lucide-react';
import { useEffect, useMemo, useReducer, useState } from 'react';
import { ownValue } from '../../../base/own-value.ts';
import type { ResourceFile } from '../../../bridge/image-operations.ts';
import { effectiveImageSettings } from '../../../model/resources/image-settings.ts';
import type { TableColumn } from '../../controls/data-table.tsx';
import { IconButton } from '../../controls/icon-button.tsx';
import { listAllImages } from '../../controls/images/list-all-images.ts';
import { useTexts } from '../../i18n/texts.ts';
import { useProjectDir } from '../../preview/use-project-dir.ts';
import { saveImageStorage } from '../../state/image-settings-changes.ts';
import { useDesign } from '../../state/use-design.ts';
import { useFolderWork } from '../folder-work.ts';
import { LazySelect } from '../lazy-select.tsx';
import { byName } from '../resource-order.ts';
import { StorageOverview } from '../storage/storage-overview.tsx';
import { MediumSelect, SourceSelect, useStorageMedia } from '../storage/storage-selects.tsx';
import { imageVariantUsage } from '../use-usage.ts';
import { FileFormatSelect, ImageMacroSelect, useStorageEdit } from './image-storage-cell.tsx';
import {
  applyBulkImageStorage,
  type BulkImageStorage,
  type ImageStorageRow,
  imageStorageRow,
} from './image-storage-rows.ts';
import { ImageVariantsButton } from './image-variants-button.tsx';
import { StoragePathField } from './storage-path-field.tsx';
import { Thumbnail } from './thumbnail.tsx';

/** Every image of the project, in whatever folder, with where it lies in the product. */
export function ImageStorageOverview() {
  const t = useTexts();
  // The number itself means nothing; each refresh makes it a new one, which causes the folders to
  // be read again.
  const [visit, refresh] = useReducer((visits: number) => visits + 1, 0);
  const { files, isLoading } = useAllImages(visit);
  const media = useStorageMedia();
  const macros = useDesign(({ kzProject }) => kzProject?.macros);
  const settings = useDesign((state) => state.imageSettingsMap);
  const variants = useDesign(imageVariantUsage);
  // Kept here and not in the shared overview, since only images have this choice; it joins the
  // bulk values when they are applied.
  const [format, setFormat] = useState<BulkImageStorage['format']>('native');
  const rows = useMemo(
    () =>
      [...files.keys()].map((path) => {
        // Images without stored settings get a row too, from the effective ones.
        const { storage } = effectiveImageSettings(path, ownValue(settings, path));
        return imageStorageRow(path, storage, media, macros ?? []);
      }),
    [files, settings, media, macros],
  );
  // A direct image is left out even if it is used in sizes, because it lies in the program and has
  // no places to manage.
  const hasVariants = ({ source, key }: ImageStorageRow) =>
    source !== 'direct' && variants.has(key);
  // One row with an issue, or one stored outside the program without variants, is enough. A direct
  // image and a file with variants, both without issues, need no location column.
  const showsLocation = (shown: readonly ImageStorageRow[]) =>
    shown.some((row) => row.issue || (row.source !== 'direct' && !hasVariants(row)));

  // Location fills the remaining width when it is there; format does so only when neither optional
  // column follows it.
  const columnsOf = (shown: readonly ImageStorageRow[]): readonly TableColumn[] => [
    {
      key: 'name',
      width: 260,
      isResizable: true,
      header: t('resource.image.settings.colName'),
    },
    {
      key: 'storage',
      width: 130,
      isResizable: true,
      header: t('resource.image.settings.colStorage'),
    },
    {
      key: 'medium',
      width: 150,
      isResizable: true,
      header: t('resource.image.overview.colMedium'),
    },
    {
      key: 'format',
      width: 90,
      isResizable: true,
      isFilling: !showsLocation(shown) && !shown.some(hasVariants),
      header: t('resource.image.overview.colFormat'),
    },
    ...(showsLocation(shown)
      ? [
          {
            key: 'location',
            width: 240,
            isResizable: true,
            isFilling: true,
            header: t('resource.image.overview.colLocation'),
          },
        ]
      : []),
    ...(shown.some(hasVariants)
      ? [{ key: 'usages', width: 130, header: t('resource.image.overview.colManage') }]
      : []),
  ];
  // Cells repeat the conditions of columnsOf, or they would slip under the wrong header. On
  // applying, rows whose storage would stay as it is are dropped by comparing JSON text, in which
  // two direct images, both undefined, count as equal. The empty text stays blank during loading
  // so that it doesn't claim there are no images.
  return (
    <StorageOverview
      label={t('resource.image.storageTabLabel')}
      texts="resource.image.overview"
      rows={rows}
      emptyText={isLoading ? '' : t('resource.image.empty')}
      columnsOf={columnsOf}
      cellsOf={(row, shown) => [
        <span className="resource-name" title={row.key}>
          <ImageOfRow file={files.get(row.key)} />
          <span className="cut">{row.key}</span>
        </span>,
        ...storageCells(row),
        ...(showsLocation(shown)
          ? [<ImageLocation row={row} hasVariants={hasVariants(row)} />]
          : []),
        ...(shown.some(hasVariants)
          ? [<ImageVariantsButton path={row.key} storage={row.storage} />]
          : []),
      ]}
      onApply={(chosen, bulk) =>
        saveImageStorage(
          chosen
            .map((row) => ({
              path: row.key,
              storage: applyBulkImageStorage(row, { ...bulk, format }, media),
              present: row.storage,
            }))
            .filter(({ storage, present }) => JSON.stringify(storage) !== JSON.stringify(present)),
        )
      }
      fileOptions={
        <LazySelect
          aria-label={t('resource.image.overview.colFormat')}
          value={format}
          options={[
            { value: 'native', label: t('resource.image.overview.formatNative') },
            { value: 'bin', label: '.bin' },
          ]}
          onChange={setFormat}
        />
      }
      actions={
        <IconButton
          label={t('resource.image.overview.refresh')}
          disabled={isLoading}
          onClick={refresh}
        >
          <RefreshCw size={16} className={isLoading ? 'spinning' : ''} />
        </IconButton>
      }
    />
  );
}

/**
 * A dash takes the place of a missing control, so this yields three cells for each row. The
 * controls are components because each calls hooks, which a function run per row can't do.
 */
const storageCells = (row: ImageStorageRow) => [
  <RowSource row={row} />,
  row.storage?.source === 'file' ? <RowMedium row={row} /> : <span className="muted">—</span>,
  row.storage?.source === 'file' ? <RowFormat row={row} /> : <span className="muted">—</span>,
];

interface RowProps {
  readonly row: ImageStorageRow;
}

function ImageOfRow({ file }: { readonly file: ResourceFile | undefined }) {
  // The lookup by path can give undefined, and then the name stands without a thumbnail.
  return file && <Thumbnail file={file} name={file.name} />;
}

/**
 * A fixed row keeps its source select, disabled and with the reason as its tooltip.
 */
function RowSource({ row: { key, storage, source, isFixed } }: RowProps) {
  const t = useTexts();
  const edit = useStorageEdit(key, storage);
  return (
    <SourceSelect
      label={t('resource.image.settings.colStorage')}
      value={source}
      disabled={isFixed}
      title={isFixed ? t('resource.image.settings.storageGifDisabledHint') : undefined}
      onChange={(next) => edit({ source: next })}
    />
  );
}

function RowMedium({ row: { key, storage } }: RowProps) {
  const t = useTexts();
  const edit = useStorageEdit(key, storage);
  return (
    <MediumSelect
      label={t('resource.image.settings.storageMedium')}
      value={storage?.media}
      onChange={(media) => edit({ media })}
    />
  );
}

function RowFormat({ row: { key, storage } }: RowProps) {
  // Called before the storage is tested, since a hook may not depend on a condition.
  const edit = useStorageEdit(key, storage);
  return storage && <FileFormatSelect path={key} storage={storage} edit={edit} />;
}

/** Where an image lies. Each variant of an image has a place of its own. */
function ImageLocation({ row, hasVariants }: RowProps & { readonly hasVariants: boolean }) {
  const t = useTexts();
  const { key, storage, issue } = row;
  const edit = useStorageEdit(key, storage);
  // The issue shows whatever the source and also when variants hide the field, so a missing medium
  // is still reported for an image used in sizes.
  return (
    <div className="image-storage">
      {!storage && <span className="muted">—</span>}
      {storage?.source === 'file' && !hasVariants && (
        <StoragePathField path={key} storage={storage} edit={edit} />
      )}
      {storage?.source === 'virtual' && !hasVariants && (
        <ImageMacroSelect path={key} storage={storage} />
      )}
      {issue && (
        <small className="error">
          {t(
            issue === 'mediumMissing'
              ? 'resource.image.overview.issueMediumMissing'
              : 'resource.image.overview.issueMacroMissing',
          )}
        </small>
      )}
    </div>
  );
}

/** The images of the project by path, with all folders below. */
function useAllImages(visit: number) {
  const projectDir = useProjectDir();
  // Serves as a signal only: when the project gains or loses an image the number changes and the
  // files are read again.
  const assetCount = useDesign(({ kzProject }) => kzProject?.assets.images.length);
  // The files are kept with the occasion they were read for, which tells whether they answer the
  // present one.
  const [read, setRead] = useState<{ readonly files: ImageFiles; readonly occasion: string }>();
  const { isBusy } = useFolderWork();
  // Joins all that calls for a new reading into one comparable text: after a refresh "shop,0,12"
  // becomes "shop,1,12".
  const occasion = [projectDir, visit, assetCount].join();
  useEffect(() => {
    // Nothing is read while work on the folders is going on; isBusy is a dependency, so the
    // reading starts once that ends.
    if (!projectDir || isBusy) return;
    // Belongs to this run of the effect alone. The cleanup turns it off, so a slow answer to an
    // earlier occasion can't replace a later one.
    let isWanted = true;
    void listAllImages(projectDir).then((files) => {
      const sorted = files.toSorted((a, b) => byName.compare(a.relativePath, b.relativePath));
      // A Map keeps the order of insertion, so the rows made from its keys come out sorted by
      // path.
      const byPath = new Map(sorted.map((file) => [file.relativePath, file]));
      if (isWanted) setRead({ files: byPath, occasion });
    });
    return () => {
      isWanted = false;
    };
  }, [projectDir, occasion, isBusy]);
  // Files from the last reading stay visible while a new one is under way, and only isLoading
  // tells the difference. Without a project the list is empty and nothing counts as loading.
  return {
    files: (projectDir && read?.files) || noFiles,
    isLoading: projectDir !== undefined && read?.occasion !== occasion,
  };
}

type ImageFiles = ReadonlyMap<string, ResourceFile>;

/**
 * One shared map, because a new one on each render would make the memoised rows be computed again
 * each time.
 */
const noFiles: ImageFiles = new Map();
