import { useState } from 'react';
import { DialogFrame } from '../../controls/dialog-frame.tsx';
import {
  changeUiLanguage,
  t,
  type TextKey,
  tFor,
  uiLanguages,
  useUiLanguage,
} from '../../i18n/texts.ts';
import { setWarningSuppressed } from '../../state/warnings.ts';
import { shellStore, useShell } from '../shell-store.ts';
import { normalizeUiLanguage, uiLanguageNames } from '../ui-language.ts';
import './notices.css';

/** Offers the languages of the interface at the start, in all of them. */
export function LanguageSelectDialog() {
  const current = normalizeUiLanguage(useUiLanguage());
  const isOpen = useShell((state) => state.isLanguageAsked);
  const [chosen, setChosen] = useState(current);
  const [isLastTime, setIsLastTime] = useState(false);
  if (!isOpen) return null;

  const answer = () => {
    if (chosen !== current) changeUiLanguage(chosen);
    if (isLastTime) setWarningSuppressed('languageSelect', true);
    shellStore.setState({ isLanguageAsked: false });
  };
  return (
    <DialogFrame
      heading={inAllLanguages('languageSelectDialog.title').join(' / ')}
      subtext={inAllLanguages('languageSelectDialog.description').map((text) => (
        <span key={text} className="paragraph">
          {text}
        </span>
      ))}
      footer={
        <button type="button" className="btn primary" autoFocus onClick={answer}>
          {inAllLanguages('languageSelectDialog.confirm').join(' / ')}
        </button>
      }
      onCancel={answer}
    >
      <div role="radiogroup" className="languages">
        {uiLanguages.map((language) => (
          <button
            key={language}
            type="button"
            role="radio"
            className="btn"
            aria-checked={language === chosen}
            onClick={() => setChosen(language)}
          >
            {t(uiLanguageNames[language])}
          </button>
        ))}
      </div>
      <label className="check">
        <input
          type="checkbox"
          checked={isLastTime}
          onChange={(event) => setIsLastTime(event.target.checked)}
        />
        {inAllLanguages('common.dontShowAgain').join(' / ')}
      </label>
    </DialogFrame>
  );
}

const inAllLanguages = (key: TextKey) => uiLanguages.map((language) => tFor(language)(key));
