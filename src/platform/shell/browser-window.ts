/*
 * Turns the calls of a ShellWindow into commands of the debugging protocol. Size and mode go to
 * the browser under its window id, while scripts, keys and pictures go to the page's session. Both
 * load and call wait on one shared record of the page's loading, which load starts afresh.
 */
import type { BrowserPage } from './browser-page.ts';
import type { EditCommand, Rect, ShellWindow, WindowMode } from './shell.ts';

export async function browserWindow(target: BrowserPage, program: string): Promise<ShellWindow> {
  const { browser, page, targetId } = target;
  const [{ windowId }, { product }] = await Promise.all([
    browser('Browser.getWindowForTarget', { targetId }),
    browser('Browser.getVersion'),
  ]);
  const pageLoad = followPageLoad(target);

  const evaluate = async (expression: string): Promise<unknown> => {
    const { result, exceptionDetails } = await page('Runtime.evaluate', {
      expression,
      awaitPromise: true,
      returnByValue: true,
    });
    if (exceptionDetails) throw new Error(result.description ?? exceptionDetails.text);
    return result.value;
  };

  const window: ShellWindow = {
    // The browser always draws a title bar, a slim one on Windows.
    frame: 'system',
    program,
    browserVersion: product,

    async workArea() {
      return (await evaluate(workAreaExpression)) as Rect;
    },
    async place() {
      const { bounds } = await browser('Browser.getWindowBounds', { windowId });
      const { left: x = 0, top: y = 0, width = 0, height = 0, windowState = 'normal' } = bounds;
      return { x, y, width, height, mode: modes[windowState] };
    },
    // JSON drops undefined fields, so { width: 800 } sends only the width and the browser keeps
    // the rest.
    async move({ x: left, y: top, width, height }) {
      await browser('Browser.setWindowBounds', { windowId, bounds: { left, top, width, height } });
    },
    async setMode(mode) {
      await browser('Browser.setWindowBounds', {
        windowId,
        bounds: { windowState: windowStates[mode] },
      });
    },
    async focus() {
      await page('Page.bringToFront');
    },

    async load(url) {
      // Before the navigation: otherwise done() could return the promise that the previous page
      // has fulfilled, and not wait at all.
      pageLoad.restart();
      await page('Page.navigate', { url });
      await pageLoad.done();
      // Only the new page stays in the history, so going back can't leave it.
      await page('Page.resetNavigationHistory');
    },
    async call(name, ...args) {
      await pageLoad.done();
      // With the name 'show' and the arguments 1 and 'a' this evaluates show(1,"a").
      return evaluate(`${name}(${args.map((arg) => JSON.stringify(arg)).join()})`);
    },
    async edit(command) {
      // The event names no key. The editing command attached to it does the work.
      const commands = [editingCommands[command]];
      await page('Input.dispatchKeyEvent', { type: 'rawKeyDown', commands });
      await page('Input.dispatchKeyEvent', { type: 'keyUp' });
    },
    async capture(area) {
      // No picture of a minimised window ever arrives.
      if ((await window.place()).mode === 'minimised') await window.setMode('normal');
      const clip = area && { ...area, scale: 1 };
      const { data } = await page('Page.captureScreenshot', { format: 'png', clip });
      return Buffer.from(data, 'base64');
    },
    async close() {
      // Once the target is destroyed, keepToOneWindow ends the whole browser, and its exit reports
      // onGone.
      await browser('Target.closeTarget', { targetId });
    },
  };
  return window;
}

const workAreaExpression =
  '({ x: screen.availLeft, y: screen.availTop, width: screen.availWidth, height: screen.availHeight })';

const windowStates = {
  normal: 'normal',
  minimised: 'minimized',
  maximised: 'maximized',
  fullscreen: 'fullscreen',
} as const satisfies Record<WindowMode, string>;

/**
 * The reverse of windowStates: a mode added to one needs its entry in the other.
 */
const modes = {
  normal: 'normal',
  minimized: 'minimised',
  maximized: 'maximised',
  fullscreen: 'fullscreen',
} as const;

const editingCommands: Record<EditCommand, string> = {
  copy: 'copy',
  cut: 'cut',
  paste: 'paste',
  'select-all': 'selectAll',
};

/** A page that is still loading has none of its functions yet. */
function followPageLoad({ events }: BrowserPage) {
  let finish = () => {};
  let loading = Promise.resolve();
  const restart = () => {
    loading = new Promise((resolve) => {
      finish = resolve;
    });
  };
  events.on('Page.lifecycleEvent', ({ name }) => {
    if (name === 'load') finish();
  });
  // Counts as loading from the start, so a call made before the first load event waits for it.
  restart();
  return { restart, done: () => loading };
}
