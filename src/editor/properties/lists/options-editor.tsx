import { Languages } from 'lucide-react';
import { shownOptions } from '../../../model/widgets/shown-entries.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { IconButton } from '../../controls/icon-button.tsx';
import { ListEditor } from '../../controls/list-editor.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import type { WidgetSectionProps } from '../widget-section.ts';
import { TranslatableInput } from './translatable-input.tsx';
import { useTranslations } from './use-translations.ts';

/** What a dropdown or a roller offers. */
export function OptionsEditor({ widget }: WidgetSectionProps) {
  const t = useTexts();
  const [field, texts] =
    widget.type === 'lv_roller'
      ? (['rollerOptions', 'properties.roller'] as const)
      : (['dropdownOptions', 'properties.dropdown'] as const);
  return (
    <ListEditor
      title={t(`${texts}.title`)}
      items={shownOptions(widget)}
      onChange={(options, change) => design.setWidgetLists(widget.id, { [field]: options }, change)}
      actions={<LanguagesButton widget={widget} field={field} />}
      adders={[{ label: t(`${texts}.add`), create: () => 'list' }]}
      removeLabel={t(`${texts}.remove`)}
      least={1}
    >
      {({ item, index, replace }) => (
        <TranslatableInput
          widget={widget}
          field={field}
          index={index}
          value={item}
          placeholder={t(`${texts}.placeholder`)}
          staysBound
          onChange={replace}
        />
      )}
    </ListEditor>
  );
}

interface LanguagesButtonProps {
  readonly widget: WidgetNode;
  readonly field: 'dropdownOptions' | 'rollerOptions';
}

/** For a widget that switches the language: its options have to be the languages, in their order. */
function LanguagesButton({ widget: { id }, field }: LanguagesButtonProps) {
  const t = useTexts();
  const { areUsed, i18n } = useTranslations();
  if (!areUsed || i18n.languages.length === 0) return null;
  const fill = () => {
    const names = i18n.languages.map(({ displayName }) => displayName);
    design.updateWidget(id, { [field]: names, listTextKeys: undefined });
  };
  return (
    <IconButton label={t('properties.fillWithLanguagesHint')} onClick={fill}>
      <Languages size={16} />
    </IconButton>
  );
}
