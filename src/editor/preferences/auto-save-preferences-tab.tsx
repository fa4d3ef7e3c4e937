/*
 * Edits the auto-save interval as a draft that reaches the store only on submit. While nothing is
 * typed, the field shows the stored value; after that the typed text takes over, and is read as a
 * number for the check. Submitting drops the draft, so the field falls back to the store.
 */
import { type FormEvent, useState } from 'react';
import { readNumber, tidyNumericText } from '../controls/numeric-text.ts';
import { PropertyRow } from '../controls/property-row.tsx';
import { Input } from '../controls/text-fields.tsx';
import { useTexts } from '../i18n/texts.ts';
import { design } from '../state/design-store.ts';
import { useDesign } from '../state/use-design.ts';

const minAutoSaveIntervalMinutes = 1;

export function AutoSavePreferencesTab() {
  const t = useTexts();
  const stored = useDesign((state) => state.autoSaveIntervalMinutes);
  const [typed, setTyped] = useState<string>();
  // Undefined stands for typed text that gives no number, and makes the field invalid.
  const minutes = typed === undefined ? stored : readNumber(typed);
  // What is stored may be a negative one, which turns the auto-save off.
  const isValid =
    minutes !== undefined && (minutes >= minAutoSaveIntervalMinutes || minutes === stored);
  const save = (event: FormEvent) => {
    event.preventDefault();
    // With 5 stored, a typed 0 is invalid and a typed 5 is nothing new, so neither is written.
    if (isValid && minutes !== stored) design.setAutoSaveIntervalMinutes(minutes);
    setTyped(undefined);
  };
  return (
    <>
      <p className="muted">{t('autoSave.settingsDescription')}</p>
      <form noValidate onSubmit={save}>
        <PropertyRow label={t('autoSave.intervalLabel')}>
          <Input
            type="number"
            min={minAutoSaveIntervalMinutes}
            value={typed ?? stored}
            aria-invalid={!isValid}
            onChange={(event) => setTyped(tidyNumericText(event.target.value, {}))}
          />
          {t('autoSave.minutesUnit')}
          <button type="submit" className="btn small" disabled={!isValid || minutes === stored}>
            {t('common.save')}
          </button>
        </PropertyRow>
      </form>
      {!isValid && <p className="error">{t('autoSave.intervalInvalid')}</p>}
    </>
  );
}
