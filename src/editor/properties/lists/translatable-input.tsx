import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { Input } from '../../controls/text-fields.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { TranslationKeyBinder } from './translation-key-binder.tsx';
import { useTranslations } from './use-translations.ts';

export interface TranslatableInputProps {
  readonly widget: WidgetNode;
  /** The list that the text stands in, as `listTextKeys` names it. */
  readonly field: string;
  /** The item's place in the list, counted row by row. */
  readonly index: number;
  /** Project files may lack it. */
  readonly value?: string;
  readonly onChange: (text: string) => void;
  readonly placeholder?: string;
  /** For a field without a label beside it. */
  readonly name?: string;
  /** A translation stays one while the project shows its texts in a single language. */
  readonly staysBound?: boolean;
}

/** One text of a list. It can be a translation instead. */
export function TranslatableInput({
  widget: { id, listTextKeys },
  field,
  index,
  value = '',
  onChange,
  placeholder,
  name,
  staysBound = false,
}: TranslatableInputProps) {
  const t = useTexts();
  const { areUsed, translate } = useTranslations();
  const key = areUsed || staysBound ? listTextKeys?.[field]?.[index] : undefined;
  return (
    <>
      {key ? (
        <span className="field bound-text">
          <span className="cut">{translate(key) || t('i18nPanel.orphanKey')}</span>
        </span>
      ) : (
        <Input
          value={value}
          placeholder={placeholder}
          aria-label={name}
          onChange={({ target }) => onChange(target.value)}
        />
      )}
      <TranslationKeyBinder
        boundKey={key}
        staticText={value}
        onBind={(chosen) => design.bindWidgetListTextKey(id, field, index, chosen)}
        onChange={onChange}
      />
    </>
  );
}
