import { setTimeout as sleep } from 'node:timers/promises';
import { errorText } from '../../base/error-text.ts';
import type { Rect, ShellWindow } from '../../platform/shell/shell.ts';
import { failed, type ToolResult } from '../calls/tool-result.ts';
import { within } from '../within.ts';
import type { HostToolContext } from './host-tool-handlers.ts';

const maxSide = 1600;

type PictureContext = Pick<HostToolContext, 'askPage' | 'window'>;

/** A window that never answers must not keep the next client from its picture for ever. */
const maxPictureMs = 15_000;

let lastPicture: Promise<unknown> = Promise.resolve();

/**
 * A picture of the active screen as the editor draws it. One at a time: clients ask for several at
 * once, and the page has room for one copy of the canvas.
 */
export function canvasScreenshot(context: PictureContext): Promise<ToolResult> {
  const picture = lastPicture.then(() => takePicture(context));
  lastPicture = within(maxPictureMs, picture).catch(() => {});
  return picture;
}

async function takePicture({ askPage, window }: PictureContext): Promise<ToolResult> {
  return withCapturableWindow(window, async () => {
    const answer = await askPage('canvas_get_rect', { fit: true });
    if (!answer.ok) return answer;
    const canvas = answer.data as CanvasRect;
    if (!isRect(canvas)) {
      return failed('internal', 'The app returned an invalid canvas position.');
    }
    try {
      return await capture(window, canvas);
    } catch (error) {
      const details = { reason: errorText(error) };
      return failed('internal', 'Failed to capture the app window.', withoutPictures, details);
    } finally {
      if (canvas.fitted) await askPage('canvas_restore_view', {});
    }
  });
}

const withoutPictures =
  'Use canvas_describe instead: it tells in text what the screen shows. Where the user has opened the app in a browser of their own, no picture can ever be taken, so do not retry; ask them for a screenshot if you need to look.';

/** Where the page shows the canvas, and how. */
interface CanvasRect extends Rect {
  readonly screen: unknown;
  readonly zoom: number;
  readonly clipped: boolean;
  readonly renderer: string;
  /** A copy of the canvas covers the window until the page is told to take it away. */
  readonly fitted?: boolean;
}

const isRect = (canvas: Partial<CanvasRect> | undefined): boolean =>
  [canvas?.x, canvas?.y, canvas?.width, canvas?.height].every(Number.isFinite) &&
  Number(canvas?.width) > 0 &&
  Number(canvas?.height) > 0;

async function capture(window: ShellWindow, canvas: CanvasRect): Promise<ToolResult> {
  const { x, y, width, height, screen, zoom, clipped, renderer } = canvas;
  const picture = await window.capture({ x, y, width, height });
  if (picture.length === 0) {
    return failed(
      'no-window',
      'The screenshot came back empty.',
      'The app window may be hidden. Ask the user to bring it to the front, then retry.',
    );
  }
  const { default: sharp } = await import('sharp');
  const { data, info } = await sharp(picture)
    .resize({ width: maxSide, height: maxSide, fit: 'inside', withoutEnlargement: true })
    .png()
    .toBuffer({ resolveWithObject: true });
  return {
    ok: true,
    data: { width: info.width, height: info.height, screen, zoom, clipped, renderer },
    images: [{ mimeType: 'image/png', data: data.toString('base64') }],
  };
}

// The page draws itself anew in its old size.
const restoredMs = 200;

/** No picture of a minimised window ever arrives: it comes up for a moment. */
export async function withCapturableWindow<T>(
  window: ShellWindow,
  work: () => Promise<T>,
): Promise<T> {
  const place = await window.place().catch(() => undefined);
  if (place?.mode !== 'minimised') return work();
  await window.setMode('normal');
  try {
    await sleep(restoredMs);
    return await work();
  } finally {
    // It may have been closed meanwhile.
    await window.setMode('minimised').catch(() => {});
  }
}
