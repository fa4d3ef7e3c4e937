import { numberedName } from '../../../model/naming/free-name.ts';
import { defaultMenuItems } from '../../../model/widgets/default-pages.ts';
import { ListEditor } from '../../controls/list-editor.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { TranslatableInput } from '../lists/translatable-input.tsx';
import { writePageList } from '../lists/write-page-list.ts';
import type { WidgetSectionProps } from '../widget-section.ts';

export function MenuItemsEditor({ widget }: WidgetSectionProps) {
  const t = useTexts();
  const items = widget.menuItems?.length ? widget.menuItems : defaultMenuItems;
  return (
    <ListEditor
      title={t('properties.menu.title')}
      items={items}
      onChange={(menuItems, change) => writePageList(widget, { menuItems }, change)}
      adders={[
        {
          label: t('properties.menu.add'),
          create: () => numberedName('menu', (name) => items.includes(name), items.length + 1),
        },
      ]}
      removeLabel={t('properties.menu.remove')}
      least={1}
    >
      {({ item, index, replace }) => (
        <TranslatableInput
          widget={widget}
          field="menuItems"
          index={index}
          value={item}
          placeholder={t('properties.menu.placeholder')}
          onChange={replace}
        />
      )}
    </ListEditor>
  );
}
