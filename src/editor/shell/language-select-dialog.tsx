/*
 * Asks which language the interface should have, unless the user has turned that question off.
 * Callers share one promise, which settles once the question is answered or skipped, so they can
 * hold back their own messages until then. The dialog only hands back what was chosen; changing
 * the language and storing the suppression happen afterwards.
 */
import { useState } from 'react';
import type { UiLanguage } from '../../bridge/app-operations.ts';
import { DialogFrame } from '../controls/dialog-frame.tsx';
import { askUser, type OpenedDialogProps } from '../controls/open-dialog.tsx';
import {
  changeUiLanguage,
  currentUiLanguage,
  t,
  type TextKey,
  tFor,
  uiLanguages,
  useUiLanguage,
} from '../i18n/texts.ts';
import { isWarningSuppressed, setWarningSuppressed } from '../state/warnings.ts';
import { uiLanguageNames } from './ui-language.ts';
import './language-select-dialog.css';

/**
 * Kept as long as the module is loaded, so that later calls get the same promise instead of a
 * second dialog.
 */
let choice: Promise<void> | undefined;

/** Offers the languages of the interface at the start. Other questions wait until one is chosen. */
export const chooseLanguage = (): Promise<void> => (choice ??= askForLanguage());

async function askForLanguage(): Promise<void> {
  if (isWarningSuppressed('languageSelect')) return;
  const answer = await askUser(LanguageSelectDialog);
  if (!answer) return;
  const { language, isLastTime } = answer;
  // Confirming the language already in use changes nothing, but the checkbox below still counts.
  if (language !== currentUiLanguage()) changeUiLanguage(language);
  if (isLastTime) setWarningSuppressed('languageSelect', true);
}

interface LanguageChoice {
  readonly language: UiLanguage;
  /** The user doesn't want to be asked again. */
  readonly isLastTime: boolean;
}

/** Asks for the language of the interface, in all of them. */
function LanguageSelectDialog({ onClose }: OpenedDialogProps<LanguageChoice>) {
  // Starts with the language in use, so confirming at once keeps it.
  const [chosen, setChosen] = useState(useUiLanguage());
  const [isLastTime, setIsLastTime] = useState(false);
  // Serves the button and `onCancel` alike: dismissing the dialog also answers with the marked
  // language and the state of the checkbox.
  const answer = () => onClose({ language: chosen, isLastTime });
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

/**
 * One text per language, in the order of `uiLanguages`, since it isn't known yet which of them the
 * user reads.
 */
const inAllLanguages = (key: TextKey) => uiLanguages.map((language) => tFor(language)(key));
