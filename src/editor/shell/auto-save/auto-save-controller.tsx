import { Check } from 'lucide-react';
import { useEffect, useState } from 'react';
import { useTexts } from '../../i18n/texts.ts';
import { useDesign } from '../../state/use-design.ts';
import { saveProjectIfDirty } from '../../state/save-project.ts';
import { keepCodeDrafts } from './code-drafts.ts';
import { keepRecoverySnapshots } from './recovery-snapshot.ts';
import './notices.css';

/** A browser takes a longer one for none at all. */
const longestTimerMs = 2 ** 31 - 1;

/** Keeps unsaved work safe: by a copy whenever editing pauses, and by saving every few minutes. */
export function AutoSaveController() {
  const t = useTexts();
  const minutes = useDesign((state) => state.autoSaveIntervalMinutes);
  const [savedTimes, setSavedTimes] = useState(0);
  const [isToastShown, setIsToastShown] = useState(false);

  useEffect(keepRecoverySnapshots, []);
  useEffect(keepCodeDrafts, []);
  useEffect(() => {
    if (minutes <= 0) return;
    const saveNow = async () => {
      if ((await saveProjectIfDirty('logs.autoSaved')) !== 'saved') return;
      setSavedTimes((times) => times + 1);
      setIsToastShown(true);
    };
    const timer = setInterval(saveNow, Math.min(minutes * 60_000, longestTimerMs));
    return () => clearInterval(timer);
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
