/*
 * Shows where each vector font is stored and lets the user change that, row by row or for chosen
 * rows at once. The rows are worked out anew on each render from the typographies, macros and
 * media, and no copy of them is kept here. A control in a row turns its new value into a patch
 * through useEdit, a bulk change goes through applyBulkFontStorage, and both end in
 * design.updateTypographyVariants. The changed design then leads to new rows.
 */
import { defaultFontFilePath } from '../../../model/resources/storage-paths.ts';
import { withDefaultTypography } from '../../../model/typographies/default-typography.ts';
import {
  applyVectorStorageEdit,
  type VectorStorageEdit,
} from '../../../model/typographies/vector-storage-edits.ts';
import { TextField } from '../../controls/text-fields.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { useDesign } from '../../state/use-design.ts';
import { StorageOverview } from '../storage/storage-overview.tsx';
import {
  AddressMacroSelect,
  MediumSelect,
  SourceSelect,
  useStorageMedia,
} from '../storage/storage-selects.tsx';
import { useLanguageName } from '../typographies/variant-tabs.tsx';
import { applyBulkFontStorage, type FontStorageRow, fontStorageRows } from './font-storage-rows.ts';

/** Where the vector fonts of all styles lie in the product. */
export function FontStorageOverview() {
  const t = useTexts();
  const typographies = useDesign(({ kzProject }) => kzProject?.typographies);
  // The fallback is one shared array, so a missing list is the same value on each render.
  const macros = useDesign(({ kzProject }) => kzProject?.macros) ?? none;
  const media = useStorageMedia();
  const languageName = useLanguageName();
  const rows = fontStorageRows(withDefaultTypography(typographies), media, macros, languageName);
  // The key is limited to the four headers that lie under storageOverview; the headers for source
  // and medium have texts elsewhere.
  const header = (key: 'colStyle' | 'colLanguage' | 'colFont' | 'colLocation') =>
    t(`properties.typography.storageOverview.${key}`);
  // cellsOf gives six cells in the order of the six columns, so a column added to one must be
  // added to the other. A medium can be chosen only for the source "file"; the other sources show
  // a dash in that place.
  return (
    <StorageOverview
      label={t('properties.typography.storageTabLabel', { count: rows.length })}
      texts="properties.typography.storageOverview"
      rows={rows}
      emptyText={t('properties.typography.storageOverview.empty')}
      columnsOf={() => [
        { key: 'style', width: 130, isResizable: true, header: header('colStyle') },
        { key: 'language', width: 90, isResizable: true, header: header('colLanguage') },
        { key: 'font', width: 170, isResizable: true, header: header('colFont') },
        {
          key: 'source',
          width: 160,
          isResizable: true,
          header: t('properties.typography.vectorSource'),
        },
        {
          key: 'medium',
          width: 150,
          isResizable: true,
          header: t('properties.typography.vectorMedium'),
        },
        {
          key: 'location',
          width: 240,
          isResizable: true,
          isFilling: true,
          header: header('colLocation'),
        },
      ]}
      cellsOf={(row) => [
        <span className="cut">{row.typographyId}</span>,
        <span className="cut">{languageName(row.variant.language)}</span>,
        <span className="cut" title={row.variant.fontFile}>
          {row.fontLabel}
        </span>,
        <RowSource row={row} />,
        row.source === 'file' ? <RowMedium row={row} /> : <span className="muted">—</span>,
        <FontLocation row={row} />,
      ]}
      onApply={(chosen, bulk) =>
        design.updateTypographyVariants(applyBulkFontStorage(chosen, bulk, media))
      }
    />
  );
}

interface RowProps {
  readonly row: FontStorageRow;
}

/**
 * Gives a function that writes one edit of this row to the design. The patch is computed from the
 * variant as it was at this render, and style and language together tell the store which variant
 * to change. It is a hook because it reads the media, so it has to be called while rendering and
 * not inside an event handler.
 */
function useEdit({ typographyId, variant }: FontStorageRow) {
  const media = useStorageMedia();
  return (edit: VectorStorageEdit) =>
    design.updateTypographyVariants([
      {
        id: typographyId,
        language: variant.language,
        patch: applyVectorStorageEdit(variant, edit, media),
      },
    ]);
}

function RowSource({ row }: RowProps) {
  const t = useTexts();
  const edit = useEdit(row);
  return (
    <SourceSelect
      label={t('properties.typography.vectorSource')}
      value={row.source}
      onChange={(source) => edit({ source })}
    />
  );
}

/**
 * The value is the medium stored in the variant and not the label in row.medium, which is empty
 * when the medium can't be found.
 */
function RowMedium({ row }: RowProps) {
  const t = useTexts();
  const edit = useEdit(row);
  return (
    <MediumSelect
      label={t('properties.typography.vectorMedium')}
      value={row.variant.vectorMedia}
      onChange={(media) => edit({ media })}
    />
  );
}

/**
 * What stands here depends on the source: a dash for "direct", a path field for "file", and a
 * choice of address macro for "virtual". Below it come the issue of the row and the warning about
 * differing storage, which can appear together.
 */
function FontLocation({ row }: RowProps) {
  const t = useTexts();
  const edit = useEdit(row);
  // The full path is shown only when medium is filled in, that is, for a medium that was found.
  // With a known medium and no path, the placeholder shows the default path and the line below
  // shows that same default placed on the medium. With no medium chosen, the placeholder names the
  // font file and there is no line below.
  const { variant, source, medium, location, issue, isInconsistent, fontLabel } = row;
  return (
    <div className="image-storage">
      {source === 'direct' && <span className="muted">—</span>}
      {source === 'file' && (
        <TextField
          aria-label={t('properties.typography.vectorPath')}
          value={variant.vectorPath ?? ''}
          placeholder={
            variant.vectorMedia
              ? defaultFontFilePath(variant.fontFile)
              : t('properties.typography.vectorPathPlaceholder', { name: fontLabel })
          }
          onCommit={(path) => edit({ path })}
        />
      )}
      {source === 'file' && medium && (
        <small className="cut muted" title={t('properties.typography.vectorFinalPath')}>
          {location}
        </small>
      )}
      {source === 'virtual' && (
        <AddressMacroSelect
          label={t('properties.typography.vectorMacro')}
          resource={{ type: 'font', ref: variant.fontFile }}
          value={variant.vectorMacro}
          onChange={(macro) => edit({ macro })}
        />
      )}
      {issue && (
        <small className="error">
          {t(
            issue === 'mediumMissing'
              ? 'properties.typography.storageOverview.issueMediumMissing'
              : 'properties.typography.storageOverview.issueMacroMissing',
          )}
        </small>
      )}
      {isInconsistent && (
        <small className="warn">{t('properties.typography.storageOverview.inconsistent')}</small>
      )}
    </div>
  );
}

/**
 * Typed as never so that it fits a list of any element type.
 */
const none: readonly never[] = [];
