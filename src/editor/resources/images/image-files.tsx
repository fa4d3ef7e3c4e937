/*
 * Supplies the shared resource view with images: their usage from the design and a table for
 * editing their settings. For each row ImageTable resolves the stored settings to effective ones
 * and passes them to the cell function, which returns the controls. Headers and cells both derive
 * from the image setting module, so a column added there needs a cell at the same position.
 */
import { Image } from 'lucide-react';
import { ownValue } from '../../../base/own-value.ts';
import type { ResourceFile } from '../../../bridge/image-operations.ts';
import { effectiveImageSettings } from '../../../model/resources/image-settings.ts';
import { useTexts } from '../../i18n/texts.ts';
import { useDesign } from '../../state/use-design.ts';
import { FileTable } from '../file-table.tsx';
import { type FilesView, type FileTableProps, ResourceFiles } from '../resource-files.tsx';
import { HeaderText } from '../table-head.tsx';
import { imageUsage } from '../use-usage.ts';
import { settingColumns, useSettingCells } from './image-setting-cells.tsx';
import { Thumbnail } from './thumbnail.tsx';

export function ImageFiles({ view }: { readonly view: FilesView }) {
  const usage = useDesign(imageUsage);
  return (
    <ResourceFiles kind="image" view={view} usage={usage} nameOf={fileName} Table={ImageTable} />
  );
}

/**
 * Outside the component, so it is the same function on each render.
 */
const fileName = ({ name }: ResourceFile) => name;

/** How each image is converted and stored, to be changed in place. */
function ImageTable(table: FileTableProps) {
  const t = useTexts();
  const settings = useDesign((state) => state.imageSettingsMap);
  // The hook runs once per render of the table; what it returns is a plain function and so may be
  // called for each row.
  const cellsOf = useSettingCells();
  return (
    <FileTable
      table={table}
      label={t('resource.tabs.images')}
      texts="resource.image.settings"
      icon={<Image size={14} />}
      widths={[200, 90, 130]}
      usedLabel={t('resource.image.settings.colUsed')}
      columns={settingColumns.map(([key, width]) => ({
        key,
        width,
        isResizable: true,
        header: <HeaderText text={t(`resource.image.settings.${key}`)} />,
      }))}
      cellsOf={(file) => {
        // The name cell comes first and the setting cells follow in the order of settingColumns.
        const { relativePath: path, name } = file;
        return [
          <span className="resource-name" title={path}>
            <Thumbnail file={file} name={name} />
            <span className="cut">{name}</span>
          </span>,
          ...cellsOf(file, effectiveImageSettings(path, ownValue(settings, path))),
        ];
      }}
      rowHeight={38}
      hasTallRows
    />
  );
}
