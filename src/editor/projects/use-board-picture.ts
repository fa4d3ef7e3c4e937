import { useEffect, useState } from 'react';
import { host } from '../state/ask-host.ts';

/**
 * The picture of a board. None while it is on its way, for a board without one, and for no board.
 */
export function useBoardPicture(id: string | undefined): string | undefined {
  const [shown, setShown] = useState<{ readonly id: string; readonly url?: string }>();
  useEffect(() => {
    if (id === undefined) return;
    let isShown = true;
    void deviceTemplateScreenshot(id).then((url) => isShown && setShown({ id, url }));
    return () => {
      isShown = false;
    };
  }, [id]);
  return shown?.id === id ? shown?.url : undefined;
}

/** The page asks once for each: the list and the last step show the same ones. */
const pictures = new Map<string, Promise<string | undefined>>();

function deviceTemplateScreenshot(id: string): Promise<string | undefined> {
  const known = pictures.get(id);
  if (known) return known;
  const picture = loadPicture(id).catch(() => undefined);
  pictures.set(id, picture);
  return picture;
}

async function loadPicture(id: string): Promise<string | undefined> {
  const answer = await host().deviceTemplateGetScreenshot({ id });
  return answer.success ? answer.dataUrl : undefined;
}
