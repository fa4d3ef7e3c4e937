import { useEffect, useState } from 'react';
import { askHost } from '../state/ask-host.ts';
import { hostApi } from '../state/host-api.ts';
import { useDesign } from '../state/use-design.ts';
import { useDisplaySize } from './use-display-size.ts';

/** Covers the canvas until the host's own canvas has started once, and says why it can't. */
export function NativeCanvasVeil() {
  const { isReady, error } = useNativeCanvas();
  if (isReady) return null;
  return <div className="canvas-veil">{error !== undefined && `LVGL Error: ${error}`}</div>;
}

/** Starts the host's canvas for the display of the project, anew when that changes. */
function useNativeCanvas(): { readonly isReady: boolean; readonly error?: string } {
  const { w, h } = useDisplaySize();
  const versionId = useDesign((state) => state.kzProject?.lvglVersion ?? '');
  const [status, setStatus] = useState<{ isReady: boolean; error?: string }>({
    isReady: !hostApi(),
  });
  useEffect(() => {
    let isCurrent = true;
    void startNativeCanvas(w, h, versionId).then((error) => {
      if (isCurrent)
        setStatus(({ isReady }) => ({ isReady: isReady || error === undefined, error }));
    });
    return () => {
      isCurrent = false;
    };
  }, [w, h, versionId]);
  useEffect(
    () => () =>
      void hostApi()
        ?.stopLvgl()
        .catch(() => {}),
    [],
  );
  return status;
}

/** Answers what went wrong. */
async function startNativeCanvas(
  width: number,
  height: number,
  versionId: string,
): Promise<string | undefined> {
  if (!hostApi()) return undefined;
  const answer = await askHost((api) => api.initLvglCanvas(width, height, versionId));
  if (!answer.success) return answer.error;
  console.log('[DesignCanvas] LVGL initialized:', `${width}x${height}`);
  return undefined;
}
