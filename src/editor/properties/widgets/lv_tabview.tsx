import { newId } from '../../../base/ids.ts';
import { numberedName } from '../../../model/naming/free-name.ts';
import { ListEditor } from '../../controls/list-editor.tsx';
import { PropertyRow } from '../../controls/property-row.tsx';
import { Section } from '../../controls/section.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { LiveTextArea } from '../lists/live-text-area.tsx';
import { TranslatableInput } from '../lists/translatable-input.tsx';
import { useTranslations } from '../lists/use-translations.ts';
import { writePageList } from '../lists/write-page-list.ts';
import { EnumRow } from '../rows/enum-row.tsx';
import { NumbersRow } from '../rows/numbers-row.tsx';
import type { WidgetSectionProps } from '../widget-section.ts';

export function TabviewSection({ widget }: WidgetSectionProps) {
  const t = useTexts();
  return (
    <Section caption={t('properties.widgetProps')}>
      <EnumRow
        widget={widget}
        propertyKey="dir"
        label={t('properties.tabview.position')}
        options={{
          TOP: t('properties.tabview.positionTop'),
          BOTTOM: t('properties.tabview.positionBottom'),
          LEFT: t('properties.tabview.positionLeft'),
          RIGHT: t('properties.tabview.positionRight'),
        }}
      />
      <NumbersRow
        widget={widget}
        label={t('properties.tabview.tabSize')}
        numbers={[{ key: 'tab_size', min: 1, max: 1000 }]}
      />
    </Section>
  );
}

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
