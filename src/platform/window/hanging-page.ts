/*
 * Follows each hang from its report to its end. The function that hangingPageWatch returns logs
 * the change and starts offerToClose, which asks through wantsToClose and closes the editor on a
 * yes, or else asks again after a pause. Both share the signal of one AbortController, which is
 * aborted when the page runs again or has gone; that ends the pause as well as an open question.
 */
import { setTimeout as sleep } from 'node:timers/promises';
import type { UiLanguage } from '../../bridge/app-operations.ts';
import type { AppLogWriter } from '../log/push-log.ts';
import type { HostBridge } from '../server/host-bridge.ts';
import { type OpenShell, type ShellWindow, tooLate } from '../shell/shell.ts';
import { centredIn } from './window-places.ts';

export interface HangingPageContext {
  readonly bridge: HostBridge;
  readonly window: ShellWindow;
  readonly openShell: OpenShell;
  /** Shows the question. */
  readonly address: string;
  readonly dataDir: string;
  readonly uiLanguage: () => UiLanguage;
  readonly appLog: AppLogWriter;
}

const askAgainMs = 30_000;

/**
 * A page whose scripts hang can't be closed: the browser waits for its consent. So the host offers
 * to close it, in a second window, until the page runs again.
 */
export function hangingPageWatch(context: HangingPageContext): (isHanging: boolean) => void {
  // Replaced at each hang, because an aborted signal stays aborted. This first one only gives the
  // listeners something to abort before any hang.
  let hanging = new AbortController();
  context.bridge.onPageGone(() => hanging.abort());
  return (isHanging) => {
    context.appLog.write({
      level: isHanging ? 'warn' : 'info',
      source: 'app',
      proc: 'main',
      message: isHanging ? 'window unresponsive' : 'window responsive again',
    });
    if (isHanging) {
      hanging = new AbortController();
      // Not awaited, so the caller goes on at once. An abort during the pause makes `sleep`
      // reject, which leaves the loop and ends up here.
      offerToClose(context, hanging.signal).catch(tooLate);
    } else {
      hanging.abort();
    }
  };
}

async function offerToClose(context: HangingPageContext, signal: AbortSignal): Promise<void> {
  while (!signal.aborted) {
    if (await wantsToClose(context, signal)) return context.window.close();
    await sleep(askAgainMs, undefined, { signal });
  }
}

async function wantsToClose(
  { window, openShell, address, dataDir, uiLanguage }: HangingPageContext,
  signal: AbortSignal,
): Promise<boolean> {
  // Listens before the first await, since the event fires only once. If the page recovers while
  // the question is still being opened, the race below is then over at once.
  const pageRunsAgain = new Promise((resolve) => signal.addEventListener('abort', resolve));
  const place = centredIn(await window.place(), 460, 220);
  const question = await openShell({ url: address, place, dataDir });
  const answer = question.call('ask', questions[uiLanguage()]).catch(tooLate);
  // The abort resolves with an event, not with `true`, so a recovered page is never taken for a
  // yes.
  const isToClose = (await Promise.race([answer, pageRunsAgain])) === true;
  // Closed on either outcome, and before the caller closes the editor.
  await question.close().catch(tooLate);
  return isToClose;
}

const questions: Record<UiLanguage, object> = {
  'zh-CN': {
    title: '编辑器没有响应',
    message: '可以继续等待，也可以关闭编辑器。关闭后，未保存的更改会丢失。',
    wait: '等待',
    close: '不保存并关闭',
  },
  'en-US': {
    title: 'The editor does not respond',
    message: 'You can wait for it, or close it. Changes that are not saved are lost then.',
    wait: 'Wait',
    close: 'Close without saving',
  },
};
