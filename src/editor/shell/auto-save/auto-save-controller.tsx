import { Check } from 'lucide-react';
import { useEffect, useState } from 'react';
import { useTexts } from '../../i18n/texts.ts';
import { useDesign } from '../../state/use-design.ts';
import { keepCodeDrafts } from './code-drafts.ts';
import { savePeriodically } from './periodic-save.ts';
import { keepRecoverySnapshots } from './recovery-snapshot.ts';
import './notices.css';

/** Keeps unsaved work safe: by a copy whenever editing pauses, and by saving every few minutes. */
export function AutoSaveController() {
  const t = useTexts();
  const minutes = useDesign((state) => state.autoSaveIntervalMinutes);
  const [savedTimes, setSavedTimes] = useState(0);
  const [isToastShown, setIsToastShown] = useState(false);

  useEffect(keepRecoverySnapshots, []);
  useEffect(keepCodeDrafts, []);
  useEffect(() => {
    const showToast = () => {
      setSavedTimes((times) => times + 1);
      setIsToastShown(true);
    };
    return savePeriodically(minutes, showToast);
  }, [minutes]);

  if (!isToastShown) return null;
  return (
    // A new one runs its time from the start.
    <output key={savedTimes} className="notice toast" onAnimationEnd={() => setIsToastShown(false)}>
      <Check size={16} />
      {t('autoSave.savedToast')}
    </output>
  );
}
