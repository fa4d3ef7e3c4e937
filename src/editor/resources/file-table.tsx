/*
 * Draws the table shared by the kinds of resource files: tick boxes, sortable headers, the columns
 * of the kind and the usage of each file. Files, selection, filter and usage come from the table
 * props, and ticks and clicks are handed back through their callbacks. The only state kept here is
 * the column widths and the file whose usage window is open. A file is identified throughout by
 * its relative path.
 */
import { type ReactNode, useState } from 'react';
import type { ResourceFile } from '../../bridge/image-operations.ts';
import { DataTable, type TableColumn } from '../controls/data-table.tsx';
import { useColumnWidths } from '../controls/use-column-widths.ts';
import { useTexts } from '../i18n/texts.ts';
import type { FileTableProps } from './resource-files.tsx';
import { HeaderText, SelectAllBox, SortHeaderButton } from './table-head.tsx';
import { UsageWindow } from './usage-window.tsx';

export interface KindOfFileTableProps {
  readonly table: FileTableProps;
  readonly label: string;
  /** Where the texts of this kind of file stand. */
  readonly texts: 'resource.font' | 'resource.image.settings';
  readonly icon: ReactNode;
  /** The widths of the columns: the names, whether a file is used, and who uses it. */
  readonly widths: readonly [name: number, used: number, users: number];
  readonly usedLabel: string;
  /** Between the name and the usage. */
  readonly columns: readonly TableColumn[];
  /** The name, and what stands in the columns of this kind. */
  readonly cellsOf: (file: ResourceFile) => readonly ReactNode[];
  /**
   * This and hasTallRows aren't read by FileTable; they reach the DataTable through the rest
   * props.
   */
  readonly rowHeight?: number;
  readonly hasTallRows?: boolean;
}

const columnMinWidth = 56;

/** Files that can be ticked and sorted, with who uses them. */
export function FileTable({
  table,
  label,
  texts,
  icon,
  widths: [nameWidth, usedWidth, usersWidth],
  usedLabel,
  columns,
  cellsOf,
  ...rows
}: KindOfFileTableProps) {
  const t = useTexts();
  const { files, usage, selected } = table;
  const widths = useColumnWidths(columnMinWidth);
  // Holds the path and not the entries, so an open window takes its list and count from the
  // current usage on each render. Undefined means that no window is open.
  const [shownUsage, setShownUsage] = useState<string>();
  // The cells in rowAt must come in the order of these columns. cellsOf therefore has to give one
  // node for the name and one for each entry of columns: with a single extra column that is 2
  // nodes, which with the tick box and the two usage cells fill 5 columns. The name sticks at 32,
  // the width of the tick box column, so those two numbers must change together.
  const allColumns: readonly TableColumn[] = [
    {
      key: 'select',
      width: 32,
      stickyAt: 0,
      header: (
        <SelectAllBox
          label={t('resource.selectAll')}
          keys={files.map(({ relativePath }) => relativePath)}
          selected={selected}
          onToggleAll={table.onToggleAll}
        />
      ),
    },
    {
      key: 'name',
      width: nameWidth,
      stickyAt: 32,
      isResizable: true,
      header: <SortHeaderButton {...table} label={t(`${texts}.colName`)} column="name" />,
    },
    ...columns,
    {
      key: 'used',
      width: usedWidth,
      isResizable: true,
      header: <SortHeaderButton {...table} label={usedLabel} column="used" />,
    },
    {
      key: 'users',
      width: usersWidth,
      isFilling: true,
      header: <HeaderText text={t(`${texts}.colViewRef`)} />,
    },
  ];
  return (
    <>
      <DataTable
        {...rows}
        label={label}
        columns={allColumns}
        widths={widths}
        search={table.filter}
        rowCount={files.length}
        rowAt={(index) => {
          const file = files[index];
          // An index past the end of the list gives no row.
          if (!file) return undefined;
          const { relativePath: path } = file;
          // A file without an entry in usage counts as used by nobody, and then shows a muted text
          // where the button for the usage window would be.
          const users = usage.get(path)?.length ?? 0;
          return {
            key: path,
            isSelected: selected.has(path),
            onClick: (event) => table.onSelect(path, event),
            cells: [
              <input
                type="checkbox"
                aria-label={file.name}
                checked={selected.has(path)}
                onChange={() => table.onToggle(path)}
              />,
              ...cellsOf(file),
              <span>{t(`${texts}.${users > 0 ? 'usedYes' : 'usedNo'}`)}</span>,
              users > 0 ? (
                <button type="button" className="btn small" onClick={() => setShownUsage(path)}>
                  {t(`${texts}.viewRefAction`, { count: users })}
                </button>
              ) : (
                <span className="cut muted">{t(`${texts}.noRef`)}</span>
              ),
            ],
          };
        }}
        emptyText=""
      />
      {shownUsage !== undefined && (
        <UsageWindow
          title={t(`${texts}.usageDialogTitle`, {
            name: shownUsage,
            count: usage.get(shownUsage)?.length ?? 0,
          })}
          icon={icon}
          entries={usage.get(shownUsage) ?? []}
          onClose={() => setShownUsage(undefined)}
        />
      )}
    </>
  );
}
