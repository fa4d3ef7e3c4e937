/*
 * Shows where rows are stored in a table that can be filtered and searched, and changes the
 * storage of many rows in one go. The caller owns the rows and supplies columns and cells; the
 * filter, the search text and the set of selected keys are state here, and what is shown or chosen
 * is derived from them at each render. Filter and search narrow the table only, so a selection
 * outlives them. While something is chosen, a bar gathers one source and medium and hands them
 * with the chosen rows to the caller's onApply.
 */
import { type ReactNode, useState } from 'react';
import { isFound } from '../../../base/search.ts';
import { DataTable, type TableColumn } from '../../controls/data-table.tsx';
import { SearchField } from '../../controls/search-field.tsx';
import { useColumnWidths } from '../../controls/use-column-widths.ts';
import { useTexts } from '../../i18n/texts.ts';
import { SelectAllBox } from '../table-head.tsx';
import {
  MediumSelect,
  SourceSelect,
  type StorageSource,
  storageSources,
  useStorageMedia,
} from './storage-selects.tsx';

/** Where one image or font lies. */
export interface StorageRow {
  /**
   * Must be unique among the rows, since both the selection and the table rows are tracked by it.
   */
  readonly key: string;
  readonly source: StorageSource;
  /** "SD card (S:)"; empty for what lies on none. */
  readonly medium: string;
  /** The file's full path or the address macro. */
  readonly location: string;
  /** Why it is compiled into the program all the same. */
  readonly issue?: 'mediumMissing' | 'macroMissing';
  /** What it is called, for the search. */
  readonly names: readonly string[];
  /** Animations always lie in the program. */
  readonly isFixed?: boolean;
}

/** What all selected rows are to have in common. */
export interface BulkStorage {
  readonly source: StorageSource;
  /** None: a path of its own for each. */
  readonly media: string | undefined;
}

export interface StorageOverviewProps<Row extends StorageRow> {
  readonly label: string;
  /**
   * Prefix of the text keys: '.search', '.hint', '.noMatch' and others are appended to it, so both
   * groups of texts need the same endings.
   */
  readonly texts: 'resource.image.overview' | 'properties.typography.storageOverview';
  readonly rows: readonly Row[];
  readonly emptyText: string;
  /** The first column is that of the boxes. */
  readonly columnsOf: (shown: readonly Row[]) => readonly TableColumn[];
  /**
   * Cells stand in the order of the columns from columnsOf, without the box, which is put in front
   * of both.
   */
  readonly cellsOf: (row: Row, shown: readonly Row[]) => readonly ReactNode[];
  /**
   * Receives the chosen rows even where the filter or the search hides them at the moment; fixed
   * rows are left out beforehand.
   */
  readonly onApply: (rows: readonly Row[], storage: BulkStorage) => Promise<void> | void;
  /** What else can be chosen for files. */
  readonly fileOptions?: ReactNode;
  readonly actions?: ReactNode;
}

type Filter = 'all' | StorageSource | 'issue';

/** Lists where everything of a kind is stored, to be changed one by one or many at once. */
export function StorageOverview<Row extends StorageRow>({
  label,
  texts,
  rows,
  emptyText,
  columnsOf,
  cellsOf,
  onApply,
  fileOptions,
  actions,
}: StorageOverviewProps<Row>) {
  const t = useTexts();
  // Stays 'issue' after the last issue is solved; only the derived filter falls back to 'all', so
  // the issue filter is in force again if an issue returns.
  const [chosenFilter, setFilter] = useState<Filter>('all');
  const [search, setSearch] = useState('');
  // Holds keys and not rows, so a selection survives new row objects. Keys whose row is gone may
  // linger, but have no effect because chosen is looked up in rows.
  const [selected, setSelected] = useState<ReadonlySet<string>>(new Set());

  // When the last issue is solved, its button goes, and the list would stay empty.
  const isSolved = chosenFilter === 'issue' && !rows.some(({ issue }) => issue);
  const filter = isSolved ? 'all' : chosenFilter;
  // Names, medium and location are joined into one text for each row, so a search can match any of
  // the three.
  const shown = rows
    .filter((row) => isOf(row, filter))
    .filter(({ names, medium, location }) =>
      isFound(search, [[...names, medium, location].join(' ')]),
    );
  // Ticking the box in the header affects only these: of 10 rows with 4 shown, one of them fixed,
  // it toggles 3 keys.
  const selectable = shown.filter(({ isFixed }) => !isFixed).map(({ key }) => key);
  const chosen = rows.filter(({ key, isFixed }) => selected.has(key) && !isFixed);
  const toggle = (keys: readonly string[], isOn: boolean) => {
    // A new set is needed, because React compares state by identity and would not render again for
    // a changed old one.
    const next = new Set(selected);
    for (const key of keys) {
      if (isOn) next.add(key);
      else next.delete(key);
    }
    setSelected(next);
  };
  // Built from the shown rows, so the columns may change with filter and search; their joined keys
  // form the key of the table below.
  const columns = columnsOf(shown);
  return (
    <div className="storage-overview">
      <div className="resource-toolbar">
        <StorageFilters texts={texts} rows={rows} filter={filter} onFilter={setFilter} />
        <SearchField label={t(`${texts}.search`)} value={search} onChange={setSearch} />
        {actions}
      </div>
      {chosen.length > 0 && (
        <BulkBar
          texts={texts}
          count={chosen.length}
          fileOptions={fileOptions}
          onApply={(storage) => onApply(chosen, storage)}
          onClear={() => setSelected(new Set())}
        />
      )}
      <OverviewTable
        // Another set of columns begins with widths of its own.
        key={columns.map(({ key }) => key).join()}
        label={label}
        columns={[
          {
            key: 'select',
            width: 32,
            header: (
              <SelectAllBox
                label={t(`${texts}.selectAll`)}
                keys={selectable}
                selected={selected}
                onToggleAll={() =>
                  toggle(selectable, !selectable.every((key) => selected.has(key)))
                }
              />
            ),
          },
          ...columns,
        ]}
        search={filter + search}
        rowCount={shown.length}
        rowAt={(index) => {
          const row = shown[index];
          // An index past the end of the shown rows gives no row.
          if (!row) return undefined;
          const isSelected = selected.has(row.key) && !row.isFixed;
          return {
            key: row.key,
            isSelected,
            cells: [
              <input
                type="checkbox"
                aria-label={row.names[0]}
                checked={isSelected}
                disabled={row.isFixed}
                onChange={({ target }) => toggle([row.key], target.checked)}
              />,
              ...cellsOf(row, shown),
            ],
          };
        }}
        emptyText={rows.length === 0 ? emptyText : t(`${texts}.noMatch`)}
      />
      <p className="resource-note muted">{t(`${texts}.hint`)}</p>
    </div>
  );
}

/**
 * An issue cuts across the sources: a row with source 'file' and issue 'mediumMissing' belongs to
 * 'all', 'file' and 'issue' alike, so the counts on the buttons can add up to more than the rows.
 */
const isOf = ({ source, issue }: StorageRow, filter: Filter): boolean =>
  filter === 'all' || (filter === 'issue' ? issue !== undefined : source === filter);

type OverviewTableProps = Omit<Parameters<typeof DataTable>[0], 'widths'>;

const columnMinWidth = 60;

/**
 * Calls the width hook in a component of its own, so that the key set by StorageOverview renews
 * the widths without resetting filter, search or selection.
 */
function OverviewTable(props: OverviewTableProps) {
  return (
    <DataTable {...props} widths={useColumnWidths(columnMinWidth)} hasTallRows rowHeight={34} />
  );
}

interface StorageFiltersProps extends Pick<StorageOverviewProps<StorageRow>, 'texts' | 'rows'> {
  readonly filter: Filter;
  readonly onFilter: (filter: Filter) => void;
}

function StorageFilters({ texts, rows, filter, onFilter }: StorageFiltersProps) {
  const t = useTexts();
  const filters: readonly (readonly [Filter, string])[] = [
    ['all', t(`${texts}.filterAll`)],
    ...storageSources.map(
      (source) => [source, t(`resource.image.settings.storageSource.${source}`)] as const,
    ),
    ['issue', t(`${texts}.filterIssue`)],
  ];
  return (
    <div className="storage-filters">
      {filters.map(([key, text]) => {
        // Counted over all rows, regardless of the search, so a button can say 5 while the table
        // shows fewer.
        const count = rows.filter((row) => isOf(row, key)).length;
        // Without issues there is no such button, which is why StorageOverview must not keep that
        // filter in force.
        if (key === 'issue' && count === 0) return null;
        return (
          <button
            key={key}
            type="button"
            className={`btn ghost small ${key === 'issue' ? 'danger' : ''}`}
            aria-pressed={key === filter}
            onClick={() => onFilter(key)}
          >
            {text}（{count}）
          </button>
        );
      })}
    </div>
  );
}

interface BulkBarProps extends Pick<StorageOverviewProps<StorageRow>, 'texts' | 'fileOptions'> {
  readonly count: number;
  readonly onApply: (storage: BulkStorage) => Promise<void> | void;
  readonly onClear: () => void;
}

/**
 * Mounted only while rows are chosen, so clearing the selection also forgets the source and medium
 * picked here.
 */
function BulkBar({ texts, count, fileOptions, onApply, onClear }: BulkBarProps) {
  const t = useTexts();
  const media = useStorageMedia();
  const [source, setSource] = useState<StorageSource>('file');
  // Undefined means that nothing was picked yet, whereas { media: undefined } means that a custom
  // path was picked.
  const [choice, setChoice] = useState<{ readonly media: string | undefined }>();
  const [isApplying, setIsApplying] = useState(false);
  // A picked medium counts only while it still exists. With media S and T and T picked, removing T
  // falls back to S; without any media the result is undefined, thus a path of its own for each
  // row.
  const isKnown = choice && (!choice.media || media.some(({ id }) => id === choice.media));
  const medium = isKnown ? choice.media : media[0]?.id;
  const apply = async () => {
    setIsApplying(true);
    // Works for both kinds of onApply, as awaiting a plain undefined just continues; the button is
    // disabled meanwhile to prevent a second run.
    await onApply({ source, media: medium });
    setIsApplying(false);
  };
  return (
    <div className="bulk-bar">
      {t(`${texts}.selectedCount`, { count })}
      <SourceSelect
        label={t('resource.image.settings.colStorage')}
        value={source}
        onChange={setSource}
      />
      {source === 'file' && (
        <>
          <MediumSelect
            label={t('resource.image.settings.storageMedium')}
            value={medium}
            onChange={(id) => setChoice({ media: id })}
          />
          {fileOptions}
        </>
      )}
      <button
        type="button"
        className="btn primary small"
        disabled={isApplying}
        onClick={() => void apply()}
      >
        {t(`${texts}.applyBatch`)}
      </button>
      <button type="button" className="btn ghost small" onClick={onClear}>
        {t(`${texts}.clearSelection`)}
      </button>
    </div>
  );
}
