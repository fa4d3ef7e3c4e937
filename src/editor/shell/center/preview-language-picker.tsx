import { Globe } from 'lucide-react';
import { readI18n } from '../../../model/texts/languages.ts';
import type { Command } from '../../controls/command.ts';
import { MenuButton } from '../../controls/menu-button.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { useDesign, useProjectFields } from '../../state/use-design.ts';

/** The language in which the canvas shows a project that has several. */
export function PreviewLanguagePicker() {
  const t = useTexts();
  const project = useProjectFields('i18n', 'settings');
  const chosen = useDesign((state) => state.previewLanguage);
  const { languages } = readI18n(project);
  if (!project?.settings?.useMultiLanguage || languages.length === 0) return null;
  const entries = languages.map(({ code, displayName }): Command => ({
    id: `preview-language.${code}`,
    label: { text: displayName },
    isChosen: (state) => state.previewLanguage === code,
    run: () => design.setPreviewLanguage(code),
  }));
  const isKnown = languages.some(({ code }) => code === chosen);
  return (
    <MenuButton entries={entries}>
      <button
        type="button"
        className="btn icon ghost preview-language"
        title={t('i18nPanel.previewLanguage')}
      >
        <Globe size={14} />
        <small className="cut">{isKnown ? chosen : '--'}</small>
      </button>
    </MenuButton>
  );
}
