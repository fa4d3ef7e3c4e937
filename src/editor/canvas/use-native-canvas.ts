import { useEffect } from 'react';
import { askHost } from '../state/ask-host.ts';
import { hostApi } from '../state/host-api.ts';
import { useDesign } from '../state/use-design.ts';
import { useDisplaySize } from './use-display-size.ts';

/**
 * Starts the host's own canvas for the display of the project, anew when that changes. Nobody sees
 * it, so work goes on without it: the host tells in the log when it can't run.
 */
export function useNativeCanvas(): void {
  const { w, h } = useDisplaySize();
  const versionId = useDesign((state) => state.kzProject?.lvglVersion ?? '');
  useEffect(() => void startNativeCanvas(w, h, versionId), [w, h, versionId]);
  useEffect(
    () => () =>
      void hostApi()
        ?.stopLvgl()
        .catch(() => {}),
    [],
  );
}

async function startNativeCanvas(width: number, height: number, versionId: string): Promise<void> {
  if (!hostApi()) return;
  const answer = await askHost((api) => api.initLvglCanvas(width, height, versionId));
  if (answer.success) console.log('[DesignCanvas] LVGL initialized:', `${width}x${height}`);
  else console.warn('[DesignCanvas] LVGL not initialized:', answer.error);
}
