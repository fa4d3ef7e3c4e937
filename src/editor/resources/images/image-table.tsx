/*
 * Shows image files as a table whose cells change the settings in place. Files, selection, sorting
 * and usage come from the caller through the props, while the settings are read from the design
 * store. The table asks for its rows by index, and each row joins a file with its settings and its
 * users. A click on the button for the users stores the path of the image, which opens the usage
 * window until it is closed.
 */
import { Image } from 'lucide-react';
import { useState } from 'react';
import { ownValue } from '../../../base/own-value.ts';
import { effectiveImageSettings } from '../../../model/resources/image-settings.ts';
import { DataTable, type TableColumn } from '../../controls/data-table.tsx';
import { useColumnWidths } from '../../controls/use-column-widths.ts';
import { useTexts } from '../../i18n/texts.ts';
import { useDesign } from '../../state/use-design.ts';
import type { FileTableProps } from '../resource-files.tsx';
import { HeaderText, SelectAllBox, SortHeaderButton } from '../table-head.tsx';
import { UsageWindow } from '../usage-window.tsx';
import { settingColumns, useSettingCells } from './image-setting-cells.tsx';
import { Thumbnail } from './thumbnail.tsx';

/**
 * Meant for the columns that can be resized. The select column is narrower, at 32, and isn't one
 * of them.
 */
const columnMinWidth = 56;

/** How each image is converted and stored, to be changed in place. */
export function ImageTable(table: FileTableProps) {
  const t = useTexts();
  const { files, usage, selected } = table;
  const widths = useColumnWidths(columnMinWidth);
  // Takes the whole map, so a change to the settings of one image renders the table again.
  const settings = useDesign((state) => state.imageSettingsMap);
  // Called here because a hook can't be called in rowAt, which runs for single rows. The function
  // it returns makes the cells of one file.
  const cellsOf = useSettingCells();
  // A path and not its entries, so an open window shows the usage of the latest render, down to an
  // empty list when the last user is gone.
  const [shownUsage, setShownUsage] = useState<string>();
  const name = (key: 'colName' | 'colUsed') => t(`resource.image.settings.${key}`);
  // The order must match that of the cells in rowAt: select, name, the settings, used, users. The
  // name column sticks at 32 because the select column before it is 32 wide, so both numbers
  // change together.
  const columns: readonly TableColumn[] = [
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
      width: 200,
      stickyAt: 32,
      isResizable: true,
      header: <SortHeaderButton {...table} label={name('colName')} column="name" />,
    },
    ...settingColumns.map(([key, width]) => ({
      key,
      width,
      isResizable: true,
      header: <HeaderText text={t(`resource.image.settings.${key}`)} />,
    })),
    {
      key: 'used',
      width: 90,
      isResizable: true,
      header: <SortHeaderButton {...table} label={name('colUsed')} column="used" />,
    },
    {
      key: 'users',
      width: 130,
      isFilling: true,
      header: <HeaderText text={t('resource.image.settings.colViewRef')} />,
    },
  ];
  return (
    <>
      <DataTable
        label={t('resource.tabs.images')}
        columns={columns}
        widths={widths}
        search={table.filter}
        rowCount={files.length}
        rowHeight={38}
        hasTallRows
        rowAt={(index) => {
          // An index past the end, such as 12 for 12 files, gives no row.
          const file = files[index];
          if (!file) return undefined;
          const { relativePath: path } = file;
          // A path that usage doesn't know counts as 0, and then the last cell is plain text
          // instead of a button.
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
              <span className="resource-name" title={path}>
                <Thumbnail file={file} name={file.name} />
                <span className="cut">{file.name}</span>
              </span>,
              ...cellsOf(file, effectiveImageSettings(path, ownValue(settings, path))),
              <span>{t(`resource.image.settings.${users > 0 ? 'usedYes' : 'usedNo'}`)}</span>,
              users > 0 ? (
                <button type="button" className="btn small" onClick={() => setShownUsage(path)}>
                  {t('resource.image.settings.viewRefAction', { count: users })}
                </button>
              ) : (
                <span className="cut muted">{t('resource.image.settings.noRef')}</span>
              ),
            ],
          };
        }}
        emptyText=""
      />
      {shownUsage !== undefined && (
        <UsageWindow
          title={t('resource.image.settings.usageDialogTitle', {
            name: shownUsage,
            count: usage.get(shownUsage)?.length ?? 0,
          })}
          icon={<Image size={14} />}
          entries={usage.get(shownUsage) ?? []}
          onClose={() => setShownUsage(undefined)}
        />
      )}
    </>
  );
}
