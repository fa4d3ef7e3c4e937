import { saveProjectIfDirty } from '../../state/save-project.ts';
import { mayBeDiscarded } from '../project-actions/leaving.ts';

/** A browser takes a longer one for none at all. */
const longestTimerMs = 2 ** 31 - 1;

/** Saves the project every few minutes, until the returned function is called. */
export function savePeriodically(minutes: number, onSaved: () => void): () => void {
  if (minutes <= 0) return () => {};
  const saveNow = async () => {
    if (mayBeDiscarded()) return;
    if ((await saveProjectIfDirty('logs.autoSaved')) === 'saved') onSaved();
  };
  const timer = setInterval(() => void saveNow(), Math.min(minutes * 60_000, longestTimerMs));
  return () => clearInterval(timer);
}
