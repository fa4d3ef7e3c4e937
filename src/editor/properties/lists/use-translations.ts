import { type I18nView, readI18n } from '../../../model/texts/languages.ts';
import { lookupTranslation } from '../../../model/texts/translations.ts';
import { useDesign, useProjectFields } from '../../state/use-design.ts';

export interface Translations {
  /** The project shows its texts in several languages. */
  readonly areUsed: boolean;
  readonly i18n: I18nView;
  /** What the canvas shows of a key. */
  readonly translate: (key: string) => string;
}

export function useTranslations(): Translations {
  const project = useProjectFields('i18n', 'settings');
  const language = useDesign((state) => state.previewLanguage);
  const i18n = readI18n(project);
  return {
    areUsed: project?.settings?.useMultiLanguage === true,
    i18n,
    translate: (key) => lookupTranslation(i18n, key, language),
  };
}
