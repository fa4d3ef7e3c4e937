import { useEffectEvent, useLayoutEffect, useState } from 'react';
import { isSameValue } from '../state/same-value.ts';

export interface DraftListeners<Draft> {
  /** Gets everything that is tried out. */
  readonly onPreview?: (draft: Draft) => void;
  /** Nothing is tried out any more, whatever the user decided. */
  readonly onPreviewEnd?: () => void;
}

/** What a picker works on until its owner gets the choice. Lasts as long as the picker is open. */
export function useDraft<Draft extends object>(present: Draft, listeners: DraftListeners<Draft>) {
  const [draft, setDraft] = useState(present);
  const endPreview = useEffectEvent(() => listeners.onPreviewEnd?.());
  useLayoutEffect(() => () => endPreview(), []);
  return {
    draft,
    isDirty: !isSameValue(draft, present),
    tryOut(patch: Partial<Draft>) {
      const next = { ...draft, ...patch };
      setDraft(next);
      listeners.onPreview?.(next);
    },
  };
}
