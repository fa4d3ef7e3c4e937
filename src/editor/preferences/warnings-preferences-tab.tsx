/*
 * Lists the warnings that are suppressed, with a button to restore each and one for all. The list
 * is read through a plain function, so the tab holds a copy and reads it again after every change
 * made here.
 */
import { useState } from 'react';
import { useTexts } from '../i18n/texts.ts';
import {
  clearSuppressedWarnings,
  listSuppressedWarnings,
  setWarningSuppressed,
} from '../state/warnings.ts';

/** The warnings that the user has turned off, to turn them on again. */
export function WarningsPreferencesTab() {
  const t = useTexts();
  // The function itself is passed, so React calls it for the first render only.
  const [suppressed, setSuppressed] = useState(listSuppressedWarnings);
  // The order counts: read before `turnOn`, the list would still hold what has just been restored.
  const restore = (turnOn: () => void) => {
    turnOn();
    setSuppressed(listSuppressedWarnings());
  };
  return (
    <>
      <p className="muted">{t('preferences.description')}</p>
      {suppressed.length === 0 && <p>{t('preferences.noneSuppressed')}</p>}
      {suppressed.map((warning) => (
        <div key={warning} className="preference-line">
          {t(`preferences.warnings.${warning}`)}
          <button
            type="button"
            className="btn small"
            onClick={() => restore(() => setWarningSuppressed(warning, false))}
          >
            {t('preferences.restore')}
          </button>
        </div>
      ))}
      {suppressed.length > 0 && (
        <button type="button" className="btn" onClick={() => restore(clearSuppressedWarnings)}>
          {t('preferences.restoreAll')}
        </button>
      )}
    </>
  );
}
