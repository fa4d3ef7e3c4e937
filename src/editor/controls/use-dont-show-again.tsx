import { useState } from 'react';
import { useTexts } from '../i18n/texts.ts';
import { setWarningSuppressed, type SuppressibleWarning } from '../state/warnings.ts';

/** The "Don't show again" box of a warning, unticked at first. */
export function useDontShowAgain(warning: SuppressibleWarning | undefined) {
  const t = useTexts();
  const [isTicked, setIsTicked] = useState(false);
  return {
    box: warning && (
      <div>
        <label className="check">
          <input
            type="checkbox"
            checked={isTicked}
            onChange={(event) => setIsTicked(event.target.checked)}
          />
          {t('common.dontShowAgain')}
        </label>
        {isTicked && <p className="hint">{t('common.dontShowAgainHint')}</p>}
      </div>
    ),
    /** Only an answer that goes on may silence the question for good. */
    remember() {
      if (warning && isTicked) setWarningSuppressed(warning, true);
    },
  };
}
