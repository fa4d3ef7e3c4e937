import { textSetterTable } from '../../../model/texts/text-setters.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { TranslationKeyBinder } from '../lists/translation-key-binder.tsx';
import { useTranslations } from '../lists/use-translations.ts';

export interface TextBinderProps {
  readonly widget: WidgetNode;
  readonly propertyKey: string;
  readonly text: string;
}

/** Lets a text of a widget be one of the project's translations. */
export function TextBinder({ widget, propertyKey, text }: TextBinderProps) {
  if (!textSetterTable[widget.type]?.[propertyKey]) return null;
  return (
    <TranslationKeyBinder
      boundKey={widget.textKeys?.[propertyKey]}
      staticText={text}
      onBind={(key) => design.bindWidgetTextKey(widget.id, propertyKey, key)}
      onChange={(shown) => design.setWidgetProperty(widget.id, propertyKey, shown)}
    />
  );
}

/** Stands in place of the field while the text is a translation. That is edited elsewhere. */
export function BoundText({ textKey }: { readonly textKey: string }) {
  const t = useTexts();
  const { translate } = useTranslations();
  return <p className="field area bound-text">{translate(textKey) || t('i18nPanel.orphanKey')}</p>;
}
