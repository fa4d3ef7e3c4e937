import { lookupTranslation } from '../../../model/texts/translations.ts';
import { textSetterTable } from '../../../model/texts/text-setters.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { useDesign } from '../../state/use-design.ts';

export interface TextBinderProps {
  readonly widget: WidgetNode;
  readonly propertyKey: string;
  readonly text: string;
}

/** Shows a translation in place of a text that the widget holds itself. */
export function TextBinder(_: TextBinderProps) {
  return null;
}

/** What the canvas shows of a translation. It is edited with the other translations. */
export function BoundText({ textKey }: { readonly textKey: string }) {
  const t = useTexts();
  const text = useDesign(({ kzProject, previewLanguage }) =>
    kzProject?.i18n ? lookupTranslation(kzProject.i18n, textKey, previewLanguage) : '',
  );
  return <p className="field area bound-text">{text || t('i18nPanel.orphanKey')}</p>;
}
