/*
 * Renders the project's font files as rows of the shared file table, with a sortable size column.
 * FontTable asks for the metadata of all files together and hands each row its entry, looked up by
 * relative path. FontName makes a display name from that entry, then requests a sample of the font
 * for exactly the characters it writes. Until the sample is there the family is undefined, so the
 * name stands in the inherited font.
 */
import { Type } from 'lucide-react';
import type { ResourceFile } from '../../../bridge/image-operations.ts';
import type { FontMeta } from '../../../model/resources/font-meta.ts';
import { fontFaceName, useFontMeta } from '../../controls/fonts/project-fonts.ts';
import { useTexts } from '../../i18n/texts.ts';
import { FileTable } from '../file-table.tsx';
import { formatFileSize } from '../format-file-size.ts';
import type { FileTableProps } from '../resource-files.tsx';
import { SortHeaderButton } from '../table-head.tsx';
import { useFontSample } from './use-font-sample.ts';

/** The font files of the project, each written in itself. */
export function FontTable(table: FileTableProps) {
  const t = useTexts();
  const meta = useFontMeta(table.allFiles);
  return (
    <FileTable
      table={table}
      label={t('resource.tabs.fonts')}
      texts="resource.font"
      icon={<Type size={14} />}
      widths={[360, 130, 110]}
      usedLabel={t('resource.font.colRefCount')}
      columns={[
        {
          key: 'size',
          width: 100,
          isResizable: true,
          header: <SortHeaderButton {...table} label={t('resource.font.colSize')} column="size" />,
        },
      ]}
      cellsOf={(file) => [
        <FontName file={file} meta={meta[file.relativePath]} />,
        <span className="muted">{formatFileSize(file.sizeBytes)}</span>,
      ]}
    />
  );
}

function FontName({ file, meta }: { readonly file: ResourceFile; readonly meta?: FontMeta }) {
  const t = useTexts();
  const faceName = fontFaceName(meta);
  // The face name replaces the base name but keeps the last extension: a face "Sans Bold" in
  // font01.ttf reads "Sans Bold.ttf". A name without a dot adds no extension, and without a face
  // name the file name stands whole.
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
          className="badge"
          title={t('resource.font.originSystemTooltip', { sourcePath: meta.sourcePath ?? '' })}
        >
          {t('resource.font.originSystem')}
        </small>
      )}
    </span>
  );
}
