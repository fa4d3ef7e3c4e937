import { numberedName } from '../../../model/naming/free-name.ts';
import { newId } from '../../../base/ids.ts';
import { ListEditor } from '../../controls/list-editor.tsx';
import { PropertyRow } from '../../controls/property-row.tsx';
import { useTexts } from '../../i18n/texts.ts';
import type { WidgetSectionProps } from '../widget-section.ts';
import { LiveTextArea } from './live-text-area.tsx';
import { TranslatableInput } from './translatable-input.tsx';
import { useTranslations } from './use-translations.ts';
import { writePageList } from './write-list.ts';

export function TabviewTabsEditor({ widget }: WidgetSectionProps) {
  const t = useTexts();
  const { areUsed: areTranslationsUsed } = useTranslations();
  const { tabPages: tabs = [] } = widget;
  const names = tabs.map(({ name }) => name);
  return (
    <ListEditor
      title={t('properties.tabview.tabs')}
      items={tabs}
      onChange={(tabPages, change) => writePageList(widget, { tabPages }, change)}
      adders={[
        {
          label: t('properties.tabview.add'),
          create: () => ({
            id: newId(),
            name: numberedName('tab_', (name) => names.includes(name), tabs.length + 1),
            content: '',
          }),
        },
      ]}
      removeLabel={t('properties.tabview.remove')}
      emptyText={t('properties.tabview.empty')}
      opensNewEntry
      entryWindow={{
        title: () => t('properties.tabview.tabs'),
        closeLabel: t('common.confirm'),
        initialWidth: 340,
        initialHeight: 280,
        minWidth: 300,
        minHeight: 240,
        children: ({ item, index, replace }) => (
          <>
            <PropertyRow label={t('properties.tabview.name')}>
              <TranslatableInput
                widget={widget}
                field="tabPages"
                index={index}
                value={item.name}
                onChange={(name) => replace({ ...item, name })}
              />
            </PropertyRow>
            <PropertyRow label={t('properties.tabview.content')}>
              {areTranslationsUsed ? (
                <TranslatableInput
                  widget={widget}
                  field="tabPageContents"
                  index={index}
                  value={item.content}
                  onChange={(content) => replace({ ...item, content })}
                />
              ) : (
                <LiveTextArea
                  rows={4}
                  value={item.content}
                  onChange={(content) => replace({ ...item, content })}
                />
              )}
            </PropertyRow>
          </>
        ),
      }}
    >
      {({ item }) => (
        <span className="cut">{item.name || t('properties.tabview.placeholder')}</span>
      )}
    </ListEditor>
  );
}
