import { setTimeout as sleep } from 'node:timers/promises';
import type { DebuggingPipe, SendCommand } from './debugging-pipe.ts';

/** The page in a browser's only window, and whom to ask for what. */
export interface BrowserPage {
  readonly events: DebuggingPipe;
  readonly browser: SendCommand;
  readonly page: SendCommand;
  readonly targetId: string;
}

export async function attachToPage(pipe: DebuggingPipe): Promise<BrowserPage> {
  const browser = pipe.commands();
  const targetId = await firstPage(browser);
  const { sessionId } = await browser('Target.attachToTarget', { targetId, flatten: true });
  return { events: pipe, browser, page: pipe.commands(sessionId), targetId };
}

const firstLookMs = 10;

async function firstPage(browser: SendCommand): Promise<string> {
  for (;;) {
    const { targetInfos } = await browser('Target.getTargets');
    const page = targetInfos.find(({ type }) => type === 'page');
    if (page) return page.targetId;
    await sleep(firstLookMs);
  }
}

/** Events come from now on, and one for a page that has loaded already. */
export async function startEvents({ browser, page }: BrowserPage): Promise<void> {
  await Promise.all([
    browser('Target.setDiscoverTargets', { discover: true }),
    page('Page.enable'),
    page('Page.setLifecycleEventsEnabled', { enabled: true }),
  ]);
}
