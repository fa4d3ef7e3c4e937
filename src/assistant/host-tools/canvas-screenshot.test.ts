/*
 * Checks that two screenshots asked for together do not overlap on the page, using a fake page
 * that records the tools it is asked for and a fake window whose capture comes back empty.
 */
import { expect, test } from 'vitest';
import type { ShellWindow } from '../../platform/shell/shell.ts';
import { canvasScreenshot } from './canvas-screenshot.ts';
import type { AskPage } from './host-tool-handlers.ts';

test('a client that asks for two pictures at once gets one after the other', async () => {
  const asked: string[] = [];
  const askPage: AskPage = async (tool) => {
    asked.push(tool);
    return { ok: true, data: { x: 0, y: 0, width: 8, height: 8, fitted: true } };
  };
  const window = {
    place: async () => ({ mode: 'normal' }),
    capture: async () => Buffer.alloc(0),
  } as unknown as ShellWindow;
  const take = () => canvasScreenshot({ askPage, window });
  expect(await Promise.all([take(), take()])).toMatchObject([
    { error: { code: 'no-window' } },
    { error: { code: 'no-window' } },
  ]);
  // Had the two overlapped, both rect requests would come before the first restore.
  const one = ['canvas_get_rect', 'canvas_restore_view'];
  expect(asked).toEqual([...one, ...one]);
});
