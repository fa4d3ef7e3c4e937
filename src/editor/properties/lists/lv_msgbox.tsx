import { ListEditor } from '../../controls/list-editor.tsx';
import { useTexts } from '../../i18n/texts.ts';
import type { WidgetSectionProps } from '../widget-section.ts';
import { withoutBlankButtons } from './button-events.ts';
import { TranslatableInput } from './translatable-input.tsx';
import { writeEventList } from './write-list.ts';

export function MsgboxButtonsEditor({ widget }: WidgetSectionProps) {
  const t = useTexts();
  const { msgboxButtons: buttons = [] } = widget;
  return (
    <ListEditor
      title={t('properties.msgbox.title')}
      items={buttons}
      onChange={(msgboxButtons, change) =>
        writeEventList(
          widget,
          { msgboxButtons },
          change && withoutBlankButtons(change, buttons, msgboxButtons),
        )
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
