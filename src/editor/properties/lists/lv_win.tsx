import { newId } from '../../../base/ids.ts';
import type { WinButton } from '../../../model/widgets/widget-lists.ts';
import { ImageField } from '../../controls/images/image-field.tsx';
import { ListEditor, type ListEntry } from '../../controls/list-editor.tsx';
import { PropertyRow } from '../../controls/property-row.tsx';
import { Select } from '../../controls/select.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { firstSymbol, SymbolSelect } from '../../controls/symbols/symbol-select.tsx';
import type { WidgetSectionProps } from '../widget-section.ts';
import { FreeNumberInput } from './free-number-input.tsx';
import { writeEventList } from './write-list.ts';

/** The buttons in the header of a window. */
export function WinButtonsEditor({ widget }: WidgetSectionProps) {
  const t = useTexts();
  return (
    <ListEditor<WinButton>
      title={t('properties.win.buttons')}
      items={widget.winButtons ?? []}
      onChange={(winButtons, change) => writeEventList(widget, { winButtons }, change)}
      adders={[
        {
          label: t('properties.win.add'),
          create: () => ({
            id: newId(),
            type: 'SYMBOL',
            width: 40,
            height: 40,
            symbol: firstSymbol,
          }),
        },
      ]}
      removeLabel={t('properties.win.remove')}
      emptyText={t('properties.win.empty')}
      opensNewEntry
      entryWindow={{
        title: () => t('properties.win.buttons'),
        initialWidth: 340,
        initialHeight: 220,
        minWidth: 300,
        minHeight: 180,
        children: (entry) => <ButtonFields {...entry} />,
      }}
    >
      {({ index }) => `btn_${index}`}
    </ListEditor>
  );
}

function ButtonFields({ item, replace }: ListEntry<WinButton>) {
  const t = useTexts();
  return (
    <>
      <PropertyRow label={t('properties.win.type')}>
        <Select
          value={item.type}
          options={[
            { value: 'SYMBOL', label: t('properties.win.typeSymbol') },
            { value: 'IMAGE', label: t('properties.win.typeImage') },
          ]}
          onChange={(type) => replace({ ...item, type })}
        />
      </PropertyRow>
      <PropertyRow label={t('properties.win.size')}>
        <FreeNumberInput
          value={item.width}
          onChange={(side = 0) => replace({ ...item, width: side, height: side })}
        />
      </PropertyRow>
      {item.type === 'IMAGE' ? (
        <PropertyRow label={t('properties.win.image')}>
          <ImageField
            value={item.imageSrc ?? ''}
            onChange={(imageSrc) => replace({ ...item, imageSrc })}
          />
        </PropertyRow>
      ) : (
        <PropertyRow label={t('properties.win.symbol')}>
          <SymbolSelect value={item.symbol} onChange={(symbol) => replace({ ...item, symbol })} />
        </PropertyRow>
      )}
    </>
  );
}
