import { Type } from 'lucide-react';
import { useState } from 'react';
import type { ResourceFile } from '../../../bridge/image-operations.ts';
import type { FontMeta } from '../../../model/resources/font-meta.ts';
import { DataTable, type TableColumn } from '../../controls/data-table.tsx';
import { fontFaceName, useFontMeta } from '../../controls/fonts/project-fonts.ts';
import { useColumnWidths } from '../../controls/use-column-widths.ts';
import { useTexts } from '../../i18n/texts.ts';
import { formatFileSize } from '../format-file-size.ts';
import type { FileTableProps } from '../resource-files.tsx';
import { HeaderText, SelectAllBox, SortHeaderButton } from '../table-head.tsx';
import { UsageWindow } from '../usage-window.tsx';
import { useFontSample } from './use-font-sample.ts';

const columnMinWidth = 56;

/** The font files of the project, each written in itself. */
export function FontTable(table: FileTableProps) {
  const t = useTexts();
  const { files, usage, selected } = table;
  const widths = useColumnWidths(columnMinWidth);
  const meta = useFontMeta(files);
  const [shownUsage, setShownUsage] = useState<string>();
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
      width: 360,
      stickyAt: 32,
      isResizable: true,
      header: <SortHeaderButton {...table} label={t('resource.font.colName')} column="name" />,
    },
    {
      key: 'size',
      width: 100,
      isResizable: true,
      header: <SortHeaderButton {...table} label={t('resource.font.colSize')} column="size" />,
    },
    {
      key: 'used',
      width: 130,
      isResizable: true,
      header: <SortHeaderButton {...table} label={t('resource.font.colRefCount')} column="used" />,
    },
    {
      key: 'users',
      width: 110,
      isFilling: true,
      header: <HeaderText text={t('resource.font.colViewRef')} />,
    },
  ];
  return (
    <>
      <DataTable
        label={t('resource.tabs.fonts')}
        columns={columns}
        widths={widths}
        search={table.filter}
        rowCount={files.length}
        rowAt={(index) => {
          const file = files[index];
          if (!file) return undefined;
          const { relativePath: path } = file;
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
              <FontName file={file} meta={meta[path]} />,
              <span className="muted">{formatFileSize(file.sizeBytes)}</span>,
              <span>{t(`resource.font.${users > 0 ? 'usedYes' : 'usedNo'}`)}</span>,
              users > 0 ? (
                <button type="button" className="btn small" onClick={() => setShownUsage(path)}>
                  {t('resource.font.viewRefAction', { count: users })}
                </button>
              ) : (
                <span className="cut muted">{t('resource.font.noRef')}</span>
              ),
            ],
          };
        }}
        emptyText=""
      />
      {shownUsage !== undefined && (
        <UsageWindow
          title={t('resource.font.usageDialogTitle', {
            name: shownUsage,
            count: usage.get(shownUsage)?.length ?? 0,
          })}
          icon={<Type size={14} />}
          entries={usage.get(shownUsage) ?? []}
          onClose={() => setShownUsage(undefined)}
        />
      )}
    </>
  );
}

function FontName({ file, meta }: { readonly file: ResourceFile; readonly meta?: FontMeta }) {
  const t = useTexts();
  const faceName = fontFaceName(meta);
  const name = faceName ? faceName + (/\.[^.]*$/.exec(file.name)?.[0] ?? '') : file.name;
  const fontFamily = useFontSample(file, name);
  return (
    <span className="resource-name" title={faceName ? `${name} (${file.name})` : file.name}>
      <Type size={14} className="muted" />
      <span className="cut font-sample" style={{ fontFamily }}>
        {name}
      </span>
      {meta?.origin === 'system' && (
        <small
          className="origin-badge"
          title={t('resource.font.originSystemTooltip', { sourcePath: meta.sourcePath ?? '' })}
        >
          {t('resource.font.originSystem')}
        </small>
      )}
    </span>
  );
}
