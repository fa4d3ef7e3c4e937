import { Maximize2 } from 'lucide-react';
import { useState } from 'react';
import { newId } from '../../../base/ids.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WinButton } from '../../../model/widgets/widget-lists.ts';
import { FloatingWindow } from '../../controls/floating-window.tsx';
import { IconButton } from '../../controls/icon-button.tsx';
import { ImageField } from '../../controls/images/image-field.tsx';
import { ListEditor, type ListEntry } from '../../controls/list-editor.tsx';
import { PropertyRow } from '../../controls/property-row.tsx';
import { Section } from '../../controls/section.tsx';
import { Select } from '../../controls/select.tsx';
import { firstSymbol, SymbolSelect } from '../../controls/symbols/symbol-select.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { FreeNumberInput } from '../lists/free-number-input.tsx';
import { LiveTextArea } from '../lists/live-text-area.tsx';
import { BoundText, TextBinder } from '../rows/text-binding.tsx';
import type { WidgetSectionProps } from '../widget-section.ts';

/** The text inside a window, which can be long. */
export function WindowContentSection({ widget }: WidgetSectionProps) {
  const t = useTexts();
  const [isExpanded, setIsExpanded] = useState(false);
  const { content: text } = propsOf(widget, 'lv_win');
  const textKey = widget.textKeys?.content;
  const area = {
    value: text,
    placeholder: t('properties.win.contentPlaceholder'),
    onChange: (typed: string) => design.setWidgetProperty(widget.id, 'content', typed),
  };
  return (
    <Section
      caption={t('properties.win.content')}
      actions={
        <>
          <TextBinder widget={widget} propertyKey="content" text={text} />
          <IconButton label={t('properties.win.contentEdit')} onClick={() => setIsExpanded(true)}>
            <Maximize2 size={14} />
          </IconButton>
        </>
      }
    >
      <div className="text-value">
        {textKey ? <BoundText textKey={textKey} /> : <LiveTextArea {...area} rows={4} />}
      </div>
      <FloatingWindow
        open={isExpanded}
        isBesideField
        onOpenChange={setIsExpanded}
        title={t('properties.win.content')}
        initialWidth={420}
        initialHeight={360}
      >
        <div className="window-text">
          <LiveTextArea {...area} />
        </div>
      </FloatingWindow>
    </Section>
  );
}

/** The buttons in the header of a window. */
export function WinButtonsEditor({ widget }: WidgetSectionProps) {
  const t = useTexts();
  return (
    <ListEditor<WinButton>
      title={t('properties.win.buttons')}
      items={widget.winButtons ?? []}
      onChange={(winButtons, change) => design.setWidgetLists(widget.id, { winButtons }, change)}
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
