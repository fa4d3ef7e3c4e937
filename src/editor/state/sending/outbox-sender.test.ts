import { afterEach, expect, test, vi } from 'vitest';
import type { CanvasCommand } from '../../../bridge/canvas-operations.ts';
import type { Outgoing } from '../outbox.ts';
import { createOutboxSender } from './outbox-sender.ts';

afterEach(() => vi.unstubAllGlobals());

/** Hands one thing to a page with this host, and lets all answers arrive. */
async function send(outgoing: Outgoing, api: Readonly<Record<string, unknown>> | undefined) {
  vi.stubGlobal('api', api);
  const onFontFolderRead = vi.fn();
  const never = () => () => {};
  createOutboxSender({ onNextFrame: never, afterPause: never, onFontFolderRead })([outgoing]);
  await new Promise((resolve) => setTimeout(resolve));
  return onFontFolderRead.mock.calls;
}

const create: CanvasCommand = { type: 'CREATE_WIDGET', widgetId: 'a', widgetType: 'lv_btn' };
const setUp: CanvasCommand = { type: 'MOVE_BACKGROUND', widgetId: 'a' };
const newWidget: Outgoing = { to: 'new-widget', create, then: [setUp] };

test('a widget is set up once the canvas has answered, whatever the answer is', async () => {
  const events: unknown[] = [];
  await send(newWidget, {
    async sendToLvgl(command: CanvasCommand) {
      events.push(command);
      await Promise.resolve();
      events.push('answer');
      return { success: false, error: 'busy' };
    },
  });
  expect(events).toEqual([create, 'answer', setUp, 'answer']);
});

test('a widget that could not be made is not set up', async () => {
  const report = vi.spyOn(console, 'error').mockImplementation(() => {});
  const sendToLvgl = vi.fn().mockRejectedValue(new Error('gone'));
  await send(newWidget, { sendToLvgl });
  expect(sendToLvgl.mock.calls).toEqual([[create]]);
  expect(report).toHaveBeenCalledTimes(1);
  report.mockRestore();
});

test('the font folder is read beside the project file; a failure is no answer', async () => {
  const fontPaths = ['C:/old/assets/fonts/gone.ttf', 'C:/old/assets/fonts/b.ttf'];
  const projectFilePath = 'C:\\work\\demo.kzlvgl';
  const read: Outgoing = { to: 'font-folder', projectFilePath, fontPaths };
  const files = [{ relativePath: 'ui/a.ttf' }];
  const fontList = vi.fn(async () => ({ success: true, folders: [], files }) as never);
  const fontImport = vi.fn(async ({ sourcePath }: { sourcePath: string }) => {
    if (sourcePath.includes('gone')) throw new Error('gone');
    files.push({ relativePath: 'b.ttf' });
    return { success: true, relativePath: 'b.ttf' } as const;
  });
  expect(await send(read, { fontList, fontImport })).toEqual([
    [projectFilePath, ['ui/a.ttf', 'b.ttf']],
  ]);
  expect(fontList.mock.calls).toEqual([[{ projectDir: 'C:/work', includePrebuilt: true }]]);

  fontList.mockRejectedValue(new Error('gone'));
  expect(await send(read, { fontList, fontImport })).toEqual([]);
  expect(await send(read, undefined)).toEqual([]);
});
