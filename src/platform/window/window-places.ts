import { clampValue } from '../../base/clamp-value.ts';
import type { Rect, ShellWindow } from '../shell/shell.ts';

/** Where a window opens before the shell can tell how large the display is. */
export const likelyWorkArea: Rect = { x: 0, y: 0, width: 1920, height: 1040 };

export const splashPlace = (workArea: Rect): Rect =>
  centredIn(workArea, clampValue(workArea.width, 600, 900), clampValue(workArea.height, 336, 504));

export const mainWindowPlace = (workArea: Rect): Rect =>
  centredIn(workArea, Math.min(workArea.width, 1280), Math.min(workArea.height, 800));

export const centredIn = (area: Rect, width: number, height: number): Rect => ({
  x: area.x + Math.round((area.width - width) / 2),
  y: area.y + Math.round((area.height - height) / 2),
  width,
  height,
});

/** A window that the shell can't move stays where it is. */
export async function moveTo(
  window: ShellWindow,
  placeIn: (workArea: Rect) => Rect,
): Promise<void> {
  try {
    await window.move(placeIn(await window.workArea()));
  } catch {
    // Its size matters less than that it is there.
  }
}
