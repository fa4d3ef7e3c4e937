import { useEffect } from 'react';
import { hostApi } from '../state/host-api.ts';
import { designStore } from '../state/design-store.ts';
import { useDesign } from '../state/use-design.ts';
import { isSameDesign, jumpToCode, refreshCode } from './generated-code.ts';

/** Long enough that typing a value makes the code once. */
const editPauseMs = 300;

/** A request is answered once, also when the page has been away meanwhile. */
let lastJumpToken = 0;

/** Keeps the code up to date for as long as the user looks at it. */
export function useCodeRefresh(): void {
  const isShown = useDesign((state) => state.activeCenterTab === 'code');
  const filePath = useDesign((state) => state.projectFilePath);
  const jump = useDesign((state) => state.codeJumpRequest);
  useEffect(() => {
    if (!isShown) return;
    void refreshCode();
    let pause: ReturnType<typeof setTimeout>;
    const unsubscribe = designStore.subscribe((state, previous) => {
      if (isSameDesign(state, previous)) return;
      clearTimeout(pause);
      pause = setTimeout(refreshCode, editPauseMs);
    });
    const unfollow = hostApi()?.onCustomFilesChanged(() => void refreshCode());
    return () => {
      clearTimeout(pause);
      unsubscribe();
      unfollow?.();
    };
  }, [isShown, filePath]);
  useEffect(() => {
    if (!jump || jump.token === lastJumpToken) return;
    lastJumpToken = jump.token;
    jumpToCode(jump);
  }, [jump]);
}
