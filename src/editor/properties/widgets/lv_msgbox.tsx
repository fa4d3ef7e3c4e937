import { propsOf } from '../../../model/widgets/props-of.ts';
import { ListEditor } from '../../controls/list-editor.tsx';
import { PropertyRow } from '../../controls/property-row.tsx';
import { LabeledSwitch } from '../../controls/switches.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { TranslatableInput } from '../lists/translatable-input.tsx';
import { NumbersRow } from '../rows/numbers-row.tsx';
import type { WidgetSectionProps } from '../widget-section.ts';

export function MsgboxRows({ widget }: WidgetSectionProps) {
  const t = useTexts();
  return (
    <>
      <NumbersRow
        widget={widget}
        label={t('properties.msgbox.btnSize')}
        numbers={[
          { key: 'btn_width', letter: 'W', otherwise: 60 },
          { key: 'btn_height', letter: 'H', otherwise: 30 },
        ]}
      />
      <PropertyRow label={t('properties.msgbox.closeBtn')}>
        <LabeledSwitch
          checked={propsOf(widget, 'lv_msgbox').close_btn}
          onCheckedChange={(isShown) => design.setWidgetProperty(widget.id, 'close_btn', isShown)}
          onLabel={t('properties.msgbox.show')}
          offLabel={t('properties.msgbox.hide')}
        />
      </PropertyRow>
    </>
  );
}

export function MsgboxButtonsEditor({ widget }: WidgetSectionProps) {
  const t = useTexts();
  const { msgboxButtons: buttons = [] } = widget;
  return (
    <ListEditor
      title={t('properties.msgbox.title')}
      items={buttons}
      onChange={(msgboxButtons, change) =>
        design.setWidgetLists(widget.id, { msgboxButtons }, change)
      }
      adders={[
        {
          label: t('properties.msgbox.add'),
          create: () => t('properties.msgbox.defaultButtonText'),
        },
      ]}
      removeLabel={t('properties.msgbox.remove')}
      emptyText={t('properties.msgbox.empty')}
    >
      {({ item, index, replace }) => (
        <TranslatableInput
          widget={widget}
          field="msgboxButtons"
          index={index}
          value={item}
          placeholder={t('properties.msgbox.placeholder')}
          onChange={replace}
        />
      )}
    </ListEditor>
  );
}
