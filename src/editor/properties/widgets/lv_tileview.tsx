import { numberedName } from '../../../model/naming/free-name.ts';
import { defaultTilePages } from '../../../model/widgets/default-pages.ts';
import { ListEditor } from '../../controls/list-editor.tsx';
import { Input } from '../../controls/text-fields.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { writePageList } from '../lists/write-page-list.ts';
import type { WidgetSectionProps } from '../widget-section.ts';

export function TileviewTilesEditor({ widget }: WidgetSectionProps) {
  const t = useTexts();
  const tiles = widget.tilePages?.length ? widget.tilePages : defaultTilePages;
  return (
    <ListEditor
      title={t('properties.tileview.title')}
      items={tiles}
      onChange={(tilePages, change) => writePageList(widget, { tilePages }, change)}
      adders={[
        {
          label: t('properties.tileview.add'),
          create: () => numberedName('tile_', (name) => tiles.includes(name), tiles.length + 1),
        },
      ]}
      removeLabel={t('properties.tileview.remove')}
      least={1}
    >
      {({ item, replace }) => (
        <Input
          value={item}
          placeholder={t('properties.tileview.placeholder')}
          onChange={({ target }) => replace(target.value)}
        />
      )}
    </ListEditor>
  );
}
