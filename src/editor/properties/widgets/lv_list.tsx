import {
  type ListItemType,
  normalizeListItems,
  type NormalListItem,
} from '../../../model/widgets/list-items.ts';
import { ImageField } from '../../controls/images/image-field.tsx';
import { ListEditor, type ListEntry } from '../../controls/list-editor.tsx';
import { PropertyRow } from '../../controls/property-row.tsx';
import { Select } from '../../controls/select.tsx';
import { firstSymbol, SymbolSelect } from '../../controls/symbols/symbol-select.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { FreeNumberInput } from '../lists/free-number-input.tsx';
import { TranslatableInput } from '../lists/translatable-input.tsx';
import type { WidgetSectionProps } from '../widget-section.ts';

export function ListItemsEditor({ widget }: WidgetSectionProps) {
  const t = useTexts();
  const items = normalizeListItems(widget.listItems);
  return (
    <ListEditor<NormalListItem>
      title={t('properties.list.title')}
      items={items}
      onChange={(listItems, change) => design.setWidgetLists(widget.id, { listItems }, change)}
      adders={[
        {
          label: t('properties.list.add'),
          create: () => ({ type: 'button', text: `Item ${items.length + 1}` }),
        },
      ]}
      removeLabel={t('properties.list.remove')}
      least={1}
      entryWindow={{
        title: () => t('properties.list.editTitle'),
        initialWidth: 380,
        initialHeight: 230,
        minHeight: 150,
        children: (entry) => <ItemFields widget={widget} {...entry} />,
      }}
    >
      {({ item: { type, text, symbol } }) => (
        <>
          {type === 'symbol' && <span>{symbol}</span>}
          <span className="cut">{text || t('properties.list.placeholder')}</span>
        </>
      )}
    </ListEditor>
  );
}

const defaultImageSide = 20;

function ItemFields({
  widget,
  item,
  index,
  replace,
}: WidgetSectionProps & ListEntry<NormalListItem>) {
  const t = useTexts();
  const {
    type,
    symbol,
    imageSrc = '',
    imageW = defaultImageSide,
    imageH = defaultImageSide,
  } = item;
  const change = (patch: Partial<NormalListItem>) => replace({ ...item, ...patch });
  return (
    <>
      <PropertyRow label={t('properties.list.type')}>
        <Select<ListItemType>
          value={type}
          options={[
            { value: 'text', label: t('properties.list.typeText') },
            { value: 'button', label: t('properties.list.typeButton') },
            { value: 'symbol', label: t('properties.list.typeSymbol') },
            { value: 'image', label: t('properties.list.typeImage') },
          ]}
          onChange={(chosen) =>
            change({
              type: chosen,
              ...(chosen === 'symbol' && { symbol: symbol || firstSymbol }),
              ...(chosen === 'image' && { imageW, imageH }),
            })
          }
        />
      </PropertyRow>
      <PropertyRow label={t('properties.list.text')}>
        <TranslatableInput
          widget={widget}
          field="listItems"
          index={index}
          value={item.text}
          onChange={(text) => change({ text })}
        />
      </PropertyRow>
      {type === 'symbol' && (
        <PropertyRow label={t('properties.list.symbol')}>
          <SymbolSelect value={symbol} onChange={(chosen) => change({ symbol: chosen })} />
        </PropertyRow>
      )}
      {type === 'image' && (
        <>
          <PropertyRow label={t('properties.list.image')}>
            <ImageField value={imageSrc} onChange={(path) => change({ imageSrc: path })} />
          </PropertyRow>
          <PropertyRow label={t('properties.list.size')}>
            <FreeNumberInput
              letter="W"
              value={imageW}
              onChange={(pixels) => change({ imageW: pixels })}
            />
            <FreeNumberInput
              letter="H"
              value={imageH}
              onChange={(pixels) => change({ imageH: pixels })}
            />
          </PropertyRow>
        </>
      )}
    </>
  );
}
