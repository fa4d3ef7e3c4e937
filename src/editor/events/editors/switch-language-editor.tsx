import type { ActionOf } from '../../../model/events/event-action.ts';
import { readI18n } from '../../../model/texts/languages.ts';
import { Select } from '../../controls/select.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { useProjectFields } from '../../state/use-design.ts';
import type { ActionEditorProps } from '../action-editor.tsx';

/** Shows the product in another language. */
export function SwitchLanguageActionEditor({
  action,
  onPatch,
}: ActionEditorProps<ActionOf<'switch-language'>>) {
  const t = useTexts();
  const project = useProjectFields('i18n');
  const languages = readI18n(project).languages;
  const { id, languageMode = 'follow-target', languageCode = '' } = action;
  const isFixed = languageMode === 'fixed';
  return (
    <div className="action-choices">
      <label className="check">
        <input
          type="radio"
          name={`language-${id}`}
          checked={!isFixed}
          onChange={() => onPatch({ languageMode: 'follow-target' })}
        />
        {t('event.switchLanguage.followTarget')}
      </label>
      <p className="hint">{t('event.switchLanguage.followTargetHint')}</p>
      <div className="fields">
        <label className="check">
          <input
            type="radio"
            name={`language-${id}`}
            checked={isFixed}
            onChange={() =>
              onPatch({
                languageMode: 'fixed',
                languageCode: languageCode || languages[0]?.code,
              })
            }
          />
          {t('event.switchLanguage.fixed')}
        </label>
        <Select
          aria-label={t('event.switchLanguage.fixed')}
          value={languageCode}
          placeholder={t('i18nPanel.selectLanguage')}
          options={languages.map(({ code, displayName }) => ({ value: code, label: displayName }))}
          onChange={(code) => onPatch({ languageMode: 'fixed', languageCode: code })}
        />
      </div>
      {languages.length === 0 && <p className="hint">{t('i18nPanel.disabledHint')}</p>}
    </div>
  );
}
