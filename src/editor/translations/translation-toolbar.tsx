/*
 * Draws the controls that go with the translations, from managing languages to the choice of view.
 * The component keeps no state of its own. Search, view and selection come in as props, and a
 * change goes back through the matching callback, so the control shows it once the parent passes
 * the new value down. The preview language takes another path: it is read from the design store
 * and handed straight back to it, without the parent.
 */
import { Languages, Plus, Trash2 } from 'lucide-react';
import type { I18nView } from '../../model/texts/languages.ts';
import type { TranslationSearch } from '../../model/texts/translation-search.ts';
import { ChoiceButtons } from '../controls/choice-buttons.tsx';
import { SearchField } from '../controls/search-field.tsx';
import { Select } from '../controls/select.tsx';
import { LabeledSwitch } from '../controls/switches.tsx';
import { useTexts } from '../i18n/texts.ts';
import { design } from '../state/design-store.ts';
import { useDesign } from '../state/use-design.ts';
import { CsvButtons } from './csv-buttons.tsx';
import { ToolButton } from './tool-button.tsx';

/**
 * The delete button is there in 'byKey' and left out in 'byWidget'. Both names are also the last
 * part of a text key, as in i18nPanel.view.byKey, so a new view needs a text of that name and a
 * place in the list of choices.
 */
export type TranslationView = 'byKey' | 'byWidget';

export interface TranslationToolbarProps {
  readonly i18n: I18nView;
  readonly view: TranslationView;
  readonly onView: (view: TranslationView) => void;
  /**
   * The text and the filter for untranslated entries travel as one object. Each of the two
   * controls hands back a copy with its own field changed, so typing leaves the filter as it was.
   */
  readonly search: TranslationSearch;
  readonly onSearch: (search: TranslationSearch) => void;
  readonly onAddKey: () => void;
  /**
   * Without a selection the delete button stays in sight but is disabled.
   */
  readonly hasSelection: boolean;
  readonly onRemoveSelected: () => void;
  readonly onManageLanguages: () => void;
}

export function TranslationToolbar({
  i18n: { languages },
  view,
  onView,
  search,
  onSearch,
  onAddKey,
  hasSelection,
  onRemoveSelected,
  onManageLanguages,
}: TranslationToolbarProps) {
  const t = useTexts();
  const previewLanguage = useDesign((state) => state.previewLanguage);
  return (
    <div className="translation-toolbar">
      <ToolButton
        label={t('i18nPanel.manageLanguages')}
        icon={<Languages size={14} />}
        onClick={onManageLanguages}
      />
      <label className="preview-language">
        <span className="muted">{t('i18nPanel.previewLanguage')}</span>
        <Select
          aria-label={t('i18nPanel.previewLanguage')}
          value={previewLanguage}
          placeholder={t('i18nPanel.selectLanguage')}
          options={languages.map(({ code, displayName }) => ({
            value: code,
            label: displayName || code,
          }))}
          onChange={design.setPreviewLanguage}
        />
      </label>
      <span className="toolbar-line" />
      <ToolButton
        label={t('i18nPanel.addKey')}
        icon={<Plus size={14} />}
        // Without a language a key has no place to show.
        disabled={languages.length === 0}
        onClick={onAddKey}
      />
      <CsvButtons />
      <SearchField
        label={t('i18nPanel.searchPlaceholder')}
        value={search.text}
        onChange={(text) => onSearch({ ...search, text })}
      />
      <label className="check">
        <LabeledSwitch
          checked={search.isUntranslatedOnly}
          onCheckedChange={(isUntranslatedOnly) => onSearch({ ...search, isUntranslatedOnly })}
        />
        {t('i18nPanel.untranslatedOnly')}
      </label>
      {view === 'byKey' && (
        <ToolButton
          label={t('i18nPanel.deleteSelected')}
          icon={<Trash2 size={14} />}
          disabled={!hasSelection}
          onClick={onRemoveSelected}
        />
      )}
      <ChoiceButtons
        value={view}
        options={(['byKey', 'byWidget'] as const).map((value) => ({
          value,
          label: t(`i18nPanel.view.${value}`),
        }))}
        onChange={onView}
      />
    </div>
  );
}
